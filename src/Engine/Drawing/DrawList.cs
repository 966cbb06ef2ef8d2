using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How the shader treats a quad. It travels in the vertices, so none of it ends a draw call.</summary>
[Flags]
internal enum QuadMode : byte
{
    None = 0,

    /// <summary>It has no picture, and so joins a draw call with any page.</summary>
    Plain = 1,

    /// <summary>The offset is taken away instead of added.</summary>
    Subtract = 2,

    /// <summary>It adds light and hides nothing.</summary>
    Glow = 4,

    /// <summary>The picture is a rule, the offset's red says how far the cover has spread, and its green inverts that.</summary>
    Wipe = 8,
}

/// <summary>A pixel shows picture × colour + offset. The alpha of the offset holds the <see cref="QuadMode"/>.</summary>
internal record struct DrawVertex(Vector4 Position, Vector2 TexturePoint, Color32 Color, Color32 Offset);

/// <summary>Where quads may show: inside a box of the view, which runs from −1 to 1, and as far as a mask's alpha lets them.</summary>
internal readonly record struct Clip(Vector2 Min, Vector2 Max, Page? Mask)
{
    public static Clip None => new(-Vector2.One, Vector2.One, null);

    public bool IsEmpty => Min.X >= Max.X || Min.Y >= Max.Y;

    public Clip Within(Vector2 min, Vector2 max) => new(Vector2.Max(Min, min), Vector2.Min(Max, max), Mask);
}

/// <summary>The quads of one draw call.</summary>
internal record struct Batch(Page Target, Clip Clip, Page? Page, int FirstQuad, int QuadCount);

/// <summary>A stretch of what one camera draws into one target: some models, then the batches of a range that name this target.</summary>
internal readonly record struct Pass(
    Page Target, Color? Background, int FirstBatch, int EndBatch, float Blur = 0, ModelPass? Models = null);

/// <summary>What a frame cost, and why its draw calls could not be fewer.</summary>
public record struct DrawCounters
{
    public int Quads { get; internal set; }

    public int DrawCalls { get; internal set; }

    /// <summary>What blurs draw on top of <see cref="DrawCalls"/>.</summary>
    public int BlurDraws { get; internal set; }

    /// <summary>Draw calls begun by another camera, a group of models, or the shape of a mask.</summary>
    public int TargetBreaks { get; internal set; }

    public int ClipBreaks { get; internal set; }

    /// <summary>Draw calls begun by a picture on another page.</summary>
    public int TextureBreaks { get; internal set; }

    /// <summary>Pixels and vertices together.</summary>
    public int UploadedBytes { get; internal set; }
}

/// <summary>One frame as plain data: the vertices of all cameras in one buffer, and the draw calls over them.</summary>
internal sealed class DrawList
{
    public DrawCounters Counters;

    private DrawVertex[] vertices = new DrawVertex[4096];
    private Page target = null!;
    private Clip clip;
    private Page? page;
    private bool batchIsOpen;
    private bool targetIsNew;
    private int quadCount;
    private int firstOpenQuad;

    public List<Pass> Passes { get; } = [];

    public List<Batch> Batches { get; } = [];

    public ModelList Models { get; } = new();

    public ReadOnlySpan<DrawVertex> Vertices => vertices.AsSpan(0, quadCount * 4);

    public void Clear()
    {
        Passes.Clear();
        Batches.Clear();
        Models.Clear();
        (quadCount, Counters) = (0, default);
    }

    /// <summary>Says where the following quads go.</summary>
    public void Aim(Page newTarget, Clip newClip)
    {
        if (newTarget == target && newClip == clip) return;
        EndBatch();
        targetIsNew |= newTarget != target;
        (target, clip) = (newTarget, newClip);
    }

    /// <summary>Room for the four corners of one more quad.</summary>
    public Span<DrawVertex> AddQuad(Page? picturePage)
    {
        if (!batchIsOpen || (picturePage != page && picturePage != null)) Continue(picturePage);
        if (quadCount * 4 == vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(quadCount++ * 4, 4);
    }

    /// <summary>Ends the last draw call of a camera, or the last one below a group of models.</summary>
    public void EndPass()
    {
        EndBatch();
        targetIsNew = true;
        (Counters.Quads, Counters.DrawCalls) = (quadCount, Batches.Count);
    }

    public bool HasVerticesOf(DrawList other) => MemoryMarshal.AsBytes(Vertices).SequenceEqual(MemoryMarshal.AsBytes(other.Vertices));

    public bool HasCallsOf(DrawList other) =>
        CollectionsMarshal.AsSpan(Passes).SequenceEqual(CollectionsMarshal.AsSpan(other.Passes))
        && CollectionsMarshal.AsSpan(Batches).SequenceEqual(CollectionsMarshal.AsSpan(other.Batches))
        && Models.IsSameAs(other.Models);

    private void Continue(Page? picturePage)
    {
        if (batchIsOpen && page == null)
        {
            page = picturePage;
            return;
        }

        if (batchIsOpen) Counters.TextureBreaks++;
        else if (Batches.Count > 0 && targetIsNew) Counters.TargetBreaks++;
        else if (Batches.Count > 0) Counters.ClipBreaks++;

        EndBatch();
        (batchIsOpen, targetIsNew, page, firstOpenQuad) = (true, false, picturePage, quadCount);
    }

    private void EndBatch()
    {
        if (batchIsOpen) Batches.Add(new Batch(target, clip, page, firstOpenQuad, quadCount - firstOpenQuad));
        batchIsOpen = false;
    }
}
