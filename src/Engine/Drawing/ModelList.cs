using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How light falls on a surface.</summary>
internal enum Finish { Unlit, Cloth, Skin, Hair, Scenery }

/// <summary>A picture as a shader reads it: its texture point p lies at <c>Place.xy + p * Place.zw</c> of the page.</summary>
internal readonly record struct Sampled(Page Page, Vector4 Place);

/// <summary>What lies on one channel of a mask: a colour, as far as its alpha says, or a pattern that repeats.</summary>
internal readonly record struct Dye(Color Color, Sampled? Pattern = null, Vector2 Repeats = default)
{
    public bool Shows => Color.A > 0 || Pattern != null;
}

/// <summary>A material, read out. It has a mask only while something lies on it.</summary>
internal readonly record struct Surface(Finish Finish, float Fade, Sampled Picture, Sampled? Mask, Dye Red, Dye Green, Dye Blue);

/// <summary>A mesh in its pose.</summary>
/// <param name="FirstNumber">From here on, three vectors for each bone lead into the camera's space; the shapes' weights follow.</param>
/// <param name="Scale">Of its object, which its outline shares.</param>
internal readonly record struct PosedMesh(Mesh Mesh, int FirstNumber, float Scale);

/// <summary>The triangles of one material.</summary>
internal readonly record struct ModelDraw(PosedMesh Model, SubMesh Part, Surface Surface);

/// <summary>The models of one camera or group: a range of draws, and the pixels of the target that they may cover.</summary>
/// <param name="Viewport">The camera's pixels, all of which its scenery may cover.</param>
internal readonly record struct ModelPass(int FirstDraw, int EndDraw, Matrix4x4 Projection, Rect Viewport, Rect Area, Color Tint);

/// <summary>The models of one frame as plain data.</summary>
internal sealed class ModelList
{
    public const int MostBones = 64;
    public const int MostShapes = 16;

    public List<ModelDraw> Draws { get; } = [];

    public List<Vector4> Numbers { get; } = [];

    public void Clear()
    {
        Draws.Clear();
        Numbers.Clear();
    }

    public ReadOnlySpan<float> BonesOf(in PosedMesh model) => Floats(model.FirstNumber, 3 * model.Mesh.BoneBoxes.Length);

    public ReadOnlySpan<float> WeightsOf(in PosedMesh model) => Floats(model.FirstNumber + 3 * model.Mesh.BoneBoxes.Length, MostShapes / 4);

    public bool IsSameAs(ModelList other) =>
        CollectionsMarshal.AsSpan(Numbers).SequenceEqual(CollectionsMarshal.AsSpan(other.Numbers))
        && CollectionsMarshal.AsSpan(Draws).SequenceEqual(CollectionsMarshal.AsSpan(other.Draws));

    private ReadOnlySpan<float> Floats(int first, int count) =>
        MemoryMarshal.Cast<Vector4, float>(CollectionsMarshal.AsSpan(Numbers).Slice(first, count));
}
