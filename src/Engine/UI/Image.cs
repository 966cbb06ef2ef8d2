namespace Engine;

/// <summary>Shows a sprite; one with borders stretches between them. Without a sprite it is a plain rectangle.</summary>
public class Image : Graphic
{
    [Stored] public Sprite? Sprite { get; set => Change(ref field, value); }

    /// <summary>The share of its width that is shown, from the left. The rest is cut off.</summary>
    [Stored] public float FillAmount { get; set => Change(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Gives the object the size of its sprite.</summary>
    public void SetNativeSize()
    {
        if (Sprite != null) GameObject.Size = Sprite.Size;
    }

    protected override void Build(Rect area, List<Quad> quads)
    {
        if (Sprite == null || Sprite.Slice == default)
        {
            AddFilled(area, Sprite?.Source ?? Rect.Unit, area, quads);
            return;
        }

        var low = new Vector2(Sprite.Slice.Left, Sprite.Slice.Bottom);
        var high = new Vector2(Sprite.Slice.Right, Sprite.Slice.Top);
        // Borders that have no room shrink together, so a nearly empty gauge keeps both of its ends.
        var fit = Vector2.Clamp(area.Size / Vector2.Max(low + high, Vector2.One), Vector2.Zero, Vector2.One);
        var (source, whole) = (Sprite.Source, Sprite.Texture.Size);
        ReadOnlySpan<Vector2> places = [area.Min, area.Min + low * fit, area.Max - high * fit, area.Max];
        ReadOnlySpan<Vector2> points = [source.Min, source.Min + low / whole, source.Max - high / whole, source.Max];

        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var cell = Cell(places, column, row);
                if (cell is { Width: > 0, Height: > 0 }) AddFilled(cell, Cell(points, column, row), area, quads);
            }
        }
    }

    private void AddFilled(Rect cell, Rect source, Rect whole, List<Quad> quads)
    {
        var share = FillAmount == 1 ? 1 : Math.Min((whole.X + whole.Width * FillAmount - cell.X) / cell.Width, 1);
        if (share > 0) quads.Add(new Quad(LeftOf(cell, share), Sprite?.Texture, LeftOf(source, share), OpaqueColor));
    }

    private static Rect LeftOf(Rect whole, float share) => new(whole.X, whole.Y, whole.Width * share, whole.Height);

    private static Rect Cell(ReadOnlySpan<Vector2> lines, int column, int row) =>
        new(lines[column].X, lines[row].Y, lines[column + 1].X - lines[column].X, lines[row + 1].Y - lines[row].Y);
}

/// <summary>Shows a texture as it is, such as what a camera draws.</summary>
public class RawImage : Graphic
{
    [Stored] public Texture? Texture { get; set => Change(ref field, value); }

    /// <summary>In texture points. Over a tiled texture it may run past 0 and 1.</summary>
    [Stored] public Rect Source { get; set => Change(ref field, value); } = Rect.Unit;

    protected override void Build(Rect area, List<Quad> quads) => quads.Add(new Quad(area, Texture, Source, OpaqueColor));
}

/// <summary>A cover that spreads from nothing to its whole rectangle, in the order that the greys of a rule picture give.</summary>
public class FadeImage : Graphic
{
    /// <summary>0 covers nothing, 1 everything.</summary>
    [Stored] public float Range { get; set; }

    /// <summary>Dark pixels are covered first. Without one the cover grows evenly.</summary>
    [Stored] public Texture? Rule { get; set; }

    protected override void Build(Rect area, List<Quad> quads) => quads.Add(new Quad(area, null, Rect.Unit, OpaqueColor));
}
