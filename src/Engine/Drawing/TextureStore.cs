using System.Buffers;
using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One texture of the graphics card: an atlas, one large picture, or a target that is drawn into.</summary>
internal sealed class Page(int width, int height, TextureUse use = TextureUse.Flat)
{
    public int Width => width;

    public int Height => height;

    public bool Repeats => use is TextureUse.Tiled or TextureUse.Model;

    public bool HasLevels => use is TextureUse.Model or TextureUse.Shrunk;

    /// <summary>Only an atlas has one.</summary>
    public RowPacker? Packer { get; init; }
}

/// <summary>Pixels on their way to a rectangle of a page.</summary>
internal readonly record struct Upload(Page Page, int X, int Y, int Width, int Height, ReadOnlyMemory<byte> Pixels);

/// <summary>Where a texture lies. Its texture point p is the point <c>Origin + p * Scale</c> of the page.</summary>
internal sealed class Placement(TextureStore store, Texture texture, Page page)
{
    public TextureStore Store => store;

    public WeakReference<Texture> Texture { get; } = new(texture);

    public Page Page => page;

    public Vector2 Origin { get; init; }

    public Vector2 Scale { get; init; } = Vector2.One;

    /// <summary>What it took from an atlas.</summary>
    public (int X, int Y, int Width) Slot { get; init; }

    public int MissingRows { get; set; }
}

/// <summary>Decides where textures lie on the graphics card and what must be sent there. It keeps none of them alive.</summary>
internal sealed class TextureStore
{
    public const int AtlasSide = 2048;

    /// <summary>How much a frame sends of large pictures that are loaded but not shown yet.</summary>
    public const int BytesAheadPerFrame = 4 << 20;

    /// <summary>How often the bytes of a model's picture count there: making its smaller levels takes longer than sending it.</summary>
    private const int WeightWithLevels = 3;

    private readonly List<Page> atlases = [];
    private readonly List<Placement> placements = [];
    private readonly ConcurrentQueue<WeakReference<Texture>> expected = new();
    private readonly ArrayBufferWriter<byte> staging = new();
    private int sweptAtCollection;

    public List<Upload> Uploads { get; } = [];

    public List<Page> Released { get; } = [];

    /// <summary>The place of a texture that is about to be drawn. What is still missing of it is sent now, so nothing pops in.</summary>
    public Placement Place(Texture texture)
    {
        var placement = PlacementOf(texture);
        if (placement.MissingRows > 0) SendRows(texture, placement, placement.MissingRows);
        return placement;
    }

    /// <summary>Hears of a freshly decoded picture, on any thread.</summary>
    public void Expect(Texture texture)
    {
        if (!SharesAtlas(texture)) expected.Enqueue(new WeakReference<Texture>(texture));
    }

    public void SendAhead()
    {
        var budget = BytesAheadPerFrame;
        while (budget > 0 && expected.TryPeek(out var next))
        {
            if (!next.TryGetTarget(out var texture) || PlacementOf(texture) is not { MissingRows: > 0 } placement)
            {
                expected.TryDequeue(out _);
                continue;
            }

            var weight = placement.Page.HasLevels ? WeightWithLevels : 1;
            budget -= weight * SendRows(texture, placement, Math.Clamp(budget / (weight * texture.Width * 4), 1, placement.MissingRows));
        }
    }

    /// <summary>Gives back the room of textures that the garbage collector has taken since the last call.</summary>
    public void Sweep()
    {
        if (sweptAtCollection == GC.CollectionCount(0)) return;
        sweptAtCollection = GC.CollectionCount(0);
        for (var i = placements.Count - 1; i >= 0; i--)
        {
            if (!placements[i].Texture.TryGetTarget(out _)) Free(i);
        }
    }

    /// <summary>For targets, whose weight the garbage collector cannot see.</summary>
    public void Release(RenderTexture texture)
    {
        if (texture.Placement?.Store == this) Free(placements.IndexOf(texture.Placement));
        texture.Placement = null;
    }

    /// <summary>The uploads and releases have been carried out.</summary>
    public void EndFrame()
    {
        Uploads.Clear();
        Released.Clear();
        staging.ResetWrittenCount();
    }

    private static bool SharesAtlas(Texture texture) =>
        texture.Info.Use == TextureUse.Flat
        && Math.Max(texture.Width, texture.Height) <= 1024
        && texture.Width * texture.Height <= 512 * 512;

    private Placement PlacementOf(Texture texture)
    {
        if (texture.Placement is { } known && known.Store == this) return known;
        texture.Placement = texture is RenderTexture ? new Placement(this, texture, new Page(texture.Width, texture.Height, texture.Info.Use))
            : SharesAtlas(texture) ? PlaceInAtlas(texture)
            : PlaceAlone(texture);
        placements.Add(texture.Placement);
        return texture.Placement;
    }

    // Pictures have their top row first, so on a page they stand on their heads.
    private Placement PlaceAlone(Texture texture) => new(this, texture, new Page(texture.Width, texture.Height, texture.Info.Use))
    {
        Origin = Vector2.UnitY,
        Scale = new Vector2(1, -1),
        MissingRows = texture.Height,
    };

    private Placement PlaceInAtlas(Texture texture)
    {
        var (width, height) = (texture.Width + 2, texture.Height + 2);
        var (page, x, y) = FindRoom(width, height);
        Uploads.Add(new Upload(page, x, y, width, height, WithRim(texture)));
        return new Placement(this, texture, page)
        {
            Origin = new Vector2(x + 1, y + 1 + texture.Height) / AtlasSide,
            Scale = new Vector2(texture.Width, -texture.Height) / AtlasSide,
            Slot = (x, y, width),
        };
    }

    private (Page Page, int X, int Y) FindRoom(int width, int height)
    {
        for (var i = 0; ; i++)
        {
            if (i == atlases.Count) atlases.Add(new Page(AtlasSide, AtlasSide) { Packer = new RowPacker(AtlasSide) });
            if (atlases[i].Packer!.Take(width, height) is var (x, y)) return (atlases[i], x, y);
        }
    }

    /// <summary>The picture with its outermost pixels repeated once, so that filtering never reaches a neighbour.</summary>
    private ReadOnlyMemory<byte> WithRim(Texture texture)
    {
        var (width, height) = (texture.Width + 2, texture.Height + 2);
        var bytes = staging.GetMemory(width * height * 4)[..(width * height * 4)];
        staging.Advance(bytes.Length);
        if (texture.Pixels.Length == 0) return bytes;

        var source = MemoryMarshal.Cast<byte, uint>(texture.Pixels);
        for (var y = 0; y < height; y++)
        {
            var row = MemoryMarshal.Cast<byte, uint>(bytes.Span).Slice(y * width, width);
            source.Slice(Math.Clamp(y - 1, 0, texture.Height - 1) * texture.Width, texture.Width).CopyTo(row[1..]);
            (row[0], row[^1]) = (row[1], row[^2]);
        }

        return bytes;
    }

    private int SendRows(Texture texture, Placement placement, int rows)
    {
        var (first, rowBytes) = (texture.Height - placement.MissingRows, texture.Width * 4);
        Uploads.Add(new Upload(placement.Page, 0, first, texture.Width, rows, texture.Pixels.AsMemory(first * rowBytes, rows * rowBytes)));
        placement.MissingRows -= rows;
        return rows * rowBytes;
    }

    private void Free(int index)
    {
        var (page, slot) = (placements[index].Page, placements[index].Slot);
        placements[index] = placements[^1];
        placements.RemoveAt(placements.Count - 1);

        page.Packer?.GiveBack(slot.X, slot.Y, slot.Width);
        if (page.Packer is { IsEmpty: false }) return;
        atlases.Remove(page);
        Released.Add(page);
    }
}
