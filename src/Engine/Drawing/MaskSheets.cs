namespace Engine;

/// <summary>The targets into which a camera's masks are drawn before its picture. Masks that do not overlap share one.</summary>
internal sealed class MaskSheets(TextureStore textures)
{
    private readonly List<RenderTexture> sheets = [];
    private readonly List<(int Sheet, Clip Area)> taken = [];
    private (int Width, int Height) size;

    /// <summary>How many the present camera uses.</summary>
    public int Count { get; private set; }

    public Page this[int index] => textures.Place(sheets[index]).Page;

    public void Resize(int width, int height)
    {
        sheets.ForEach(textures.Release);
        sheets.Clear();
        size = (width, height);
    }

    public void Clear()
    {
        taken.Clear();
        Count = 0;
    }

    /// <summary>A sheet that comes after all on which this area is in use, and so after those of the masks around it.</summary>
    public Page Take(Clip area)
    {
        var index = 0;
        foreach (var other in taken)
        {
            if (!area.Within(other.Area.Min, other.Area.Max).IsEmpty) index = Math.Max(index, other.Sheet + 1);
        }

        if (index == sheets.Count) sheets.Add(new RenderTexture(size.Width, size.Height));
        taken.Add((index, area));
        Count = Math.Max(Count, index + 1);
        return this[index];
    }
}
