using SkiaSharp;

namespace Engine;

/// <summary>One font file: measures its glyphs and paints them.</summary>
internal sealed class Typeface : Asset
{
    public const string Extension = ".ttf";

    /// <summary>Advances are read at this size, so that no rounding to pixels gets into the layout.</summary>
    private const float MeasuringSize = 1000;

    private readonly SKFont font;

    public Typeface(AssetFile file)
    {
        using var data = SKData.CreateCopy(file.Bytes);
        var face = SKTypeface.FromData(data) ?? throw new InvalidDataException($"{file.FileName}: not a font");
        font = new SKFont(face) { Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
    }

    /// <returns>0 if it has none.</returns>
    public ushort GlyphOf(int codePoint) => font.GetGlyph(codePoint);

    /// <summary>As a share of the font size.</summary>
    public float Advance(ushort glyph)
    {
        font.Size = MeasuringSize;
        return font.MeasureText([glyph]) / MeasuringSize;
    }

    /// <summary>In pixels from the pen, y down. The caller disposes it.</summary>
    public SKPath Outline(ushort glyph, float pixels)
    {
        font.Size = pixels;
        return font.GetGlyphPath(glyph) ?? new SKPath();
    }
}
