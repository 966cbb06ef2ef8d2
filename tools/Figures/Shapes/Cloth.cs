using SkiaSharp;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>Which of a material's three dyes reaches a place, as the colour of its mask.</summary>
internal enum Dye : uint
{
    None = 0x000000,
    Main = 0xFF0000,
    Trim = 0x00FF00,
    Detail = 0x0000FF,
}

/// <summary>A colour picture and its dye mask. Folds and seams weaken the mask, so they show on any dye.</summary>
internal sealed class Cloth(float left, float top, float width, SKColor main, int pixels = 768)
{
    public Painting Colour { get; } = new(pixels, pixels, left, top, width);
    public Painting Mask { get; } = new(pixels * 2 / 3, pixels * 2 / 3, left, top, width);

    public Vector2 Uv(float x, float y) => Colour.Uv(x, y);

    public void Fill(string path, SKColor colour, Dye dye)
    {
        Colour.Fill(path, colour);
        Mask.Fill(path, Paints.Rgb((uint)dye, colour.Alpha));
    }

    public void Line(string path, SKColor colour, Dye dye, float width)
    {
        Colour.Line(path, colour, width);
        Mask.Line(path, Paints.Rgb((uint)dye, colour.Alpha), width);
    }

    /// <summary>Two or three folds make cloth out of a plain area.</summary>
    /// <param name="colour">That of the area, where it is not the main one.</param>
    public void Fold(string path, float strength = 0.5f, float soft = 1.1f, SKColor? colour = null)
    {
        // Dark cloth needs more shadow than white.
        var cloth = colour ?? main;
        var alpha = (byte)(255 * strength * Mix(1, 0.6f, (cloth.Red + 2 * cloth.Green + cloth.Blue) / 1020f));
        Colour.Fill(path, cloth.Times(0.42f, 0.26f, 0.42f).WithAlpha(alpha), soft);
        Mask.Fill(path, SKColors.Black.WithAlpha(alpha), soft);
    }

    /// <summary>A seam or an edge. No outline arises where cloth lies on cloth, so these are painted.</summary>
    public void Ink(string path, float width, float strength, float soft = 0)
    {
        var alpha = (byte)(255 * strength);
        Colour.Line(path, Paints.Rgb(0x3A2230, alpha), width, soft);
        Mask.Line(path, SKColors.Black.WithAlpha(alpha), width, soft);
    }
}
