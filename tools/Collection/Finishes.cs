using SkiaSharp;

namespace ContentBuilder.Collection;

/// <summary>
/// Light, shadow and edges, which make the layers of a collage one picture. A finish is a row of filters, each for the result of the one
/// before. Skia could nest them in each other, but would then compute the inner one anew for each time that the outer one reads it.
/// </summary>
internal static class Finishes
{
    private static readonly SKColor Shade = new(0xFF4A3F75);

    /// <summary>Stronger colours, for a place that was drawn to stay behind a whole screen.</summary>
    public static SKImageFilter[] Lively() =>
        [Matrix([1.4f, -0.24f, -0.04f, 0, -0.07f, -0.12f, 1.28f, -0.04f, 0, -0.07f, -0.12f, -0.24f, 1.48f, 0, -0.07f, 0, 0, 0, 1, 0])];

    /// <summary>Makes a flat drawing look solid: lit from the upper left, like the figures.</summary>
    public static SKImageFilter[] Solid(float depth) => [Along(null, Shade.WithAlpha(0x30), new Vector2(0.8f, 1) * depth, depth / 4)];

    /// <summary>In the light of an hour: its tint, and its glow along the edge that the light comes past.</summary>
    public static SKImageFilter[] At(string hour, float depth) => hour switch
    {
        "sunset" => [Along(Tint(1.05f, 0.97f, 0.91f), new(0xB0FFD98A), new Vector2(-1, -0.6f) * depth, depth / 3)],
        "night" => [Along(Tint(1, 0.96f, 1), new(0xA0CFE0FF), new Vector2(1, -0.7f) * depth, depth / 3)],
        _ => [],
    };

    /// <summary>With an edge all round, like a sticker.</summary>
    public static SKImageFilter[] Edged(this SKImageFilter[] before, float width, SKColor colour)
    {
        // A blurred shape, cut off sharply where it is still faint, is the same shape grown with round corners.
        const float faint = 0.05f;
        const float sharpness = 24;
        var blurred = SKImageFilter.CreateBlur(0.6f * width, 0.6f * width);
        var edge = Flat(colour, sharpness, 0.5f - faint * sharpness, blurred);
        return [.. before, SKImageFilter.CreateBlendMode(SKBlendMode.SrcOver, edge)];
    }

    public static SKImageFilter[] Lifted(this SKImageFilter[] before, float height) =>
        [.. before, SKImageFilter.CreateDropShadow(0.4f * height, height, 0.8f * height, 0.8f * height, Shade.WithAlpha(0x68))];

    public static SKImageFilter[] Glowing(this SKImageFilter[] before, float width) =>
        [.. before, SKImageFilter.CreateDropShadow(0, 0, width, width, new(0xFFFFF6D8))];

    private static SKImageFilter Tint(float red, float green, float blue) =>
        Matrix([red, 0, 0, 0, 0, 0, green, 0, 0, 0, 0, 0, blue, 0, 0, 0, 0, 0, 1, 0]);

    /// <summary>Colours the inside of the edges that face one way.</summary>
    private static SKImageFilter Along(SKImageFilter? lit, SKColor colour, Vector2 way, float softness)
    {
        var strength = colour.Alpha / 255f;
        var spared = SKImageFilter.CreateDropShadowOnly(-way.X, -way.Y, softness, softness, SKColors.Black);
        return SKImageFilter.CreateBlendMode(SKBlendMode.SrcATop, lit, Flat(colour, -strength, strength, spared));
    }

    /// <summary>One colour, whose opacity is a multiple of the shape's plus an offset.</summary>
    private static SKImageFilter Flat(SKColorF colour, float times, float plus, SKImageFilter shape) =>
        Matrix([0, 0, 0, 0, colour.Red, 0, 0, 0, 0, colour.Green, 0, 0, 0, 0, colour.Blue, 0, 0, 0, times, plus], shape);

    private static SKImageFilter Matrix(float[] matrix, SKImageFilter? before = null) =>
        SKImageFilter.CreateColorFilter(SKColorFilter.CreateColorMatrix(matrix), before);
}
