using SkiaSharp;
using static ContentBuilder.Figures.Painting;
using static ContentBuilder.Figures.Paints;

namespace ContentBuilder.Figures;

/// <summary>The pictures of an eye. Both eyes share them, so their highlights lie on the same side, as light does.</summary>
internal static class EyePaint
{
    private static readonly string Iris = Oval(0, -0.5f, 21, 26);

    public static Painting Normal(SKColor colour) => Bright(colour, size: 1);

    /// <summary>White all round the iris belongs to surprise alone.</summary>
    public static Painting Small(SKColor colour) => Bright(colour, size: 0.66f);

    /// <summary>An eye that the light has left.</summary>
    public static Painting Dark(SKColor colour)
    {
        var paint = White(pixels: 128, size: 1);
        paint.Blend(Iris, fromY: 21, toY: -26, (0.3f, Deep(colour)), (1, colour.Times(0.62f, 0.6f, 0.68f)));
        AddShadowOfLid(paint);
        return paint;
    }

    /// <summary>A few large spots, for an eye of a few pixels.</summary>
    public static Painting Plain(SKColor colour)
    {
        var paint = White(pixels: 64, size: 1);
        paint.Fill(Oval(0, -1, 24, 29), Deep(colour));
        paint.Fill(Oval(0, -5, 20, 23), colour);
        paint.Fill(Oval(0, -15, 14, 11), colour.Paler(0.55f));
        paint.Fill(Oval(0, 4, 9, 13), Deep(colour));
        paint.Fill(Oval(9, 10, 8, 9), SKColors.White);
        return paint;
    }

    private static SKColor Deep(SKColor colour) => colour.Times(0.28f, 0.24f, 0.38f);

    private static Painting White(int pixels, float size)
    {
        var paint = new Painting(pixels, pixels, left: -40 / size, top: 40 / size, width: 80 / size);
        paint.Clear(Rgb(0xFFFCF8));
        return paint;
    }

    // Dark above, light below, a coloured ring round the pupil, and highlights: eyes are where a player looks.
    private static Painting Bright(SKColor colour, float size)
    {
        var paint = White(pixels: size < 1 ? 128 : 256, size);
        var deep = Deep(colour);
        colour.ToHsl(out var hue, out var saturation, out var lightness);
        var glow = SKColor.FromHsl((hue + 345) % 360, MathF.Min(100, saturation * 1.5f + 15), MathF.Min(82, lightness + 26));

        paint.Fill(Iris, deep);
        paint.Blend(
            Oval(0, -1.8f, 18.2f, 22.6f), fromY: 21, toY: -24,
            (0.05f, deep), (0.32f, colour.Times(0.76f, 0.72f, 0.84f)), (0.56f, colour), (1, colour.Paler(0.52f)));
        paint.Fill(Oval(0, -14.5f, 13, 8.5f), glow.WithAlpha(0xC0), soft: 3);
        paint.Line(Oval(0, -1, 11, 14.2f), glow.WithAlpha(0x70), 2, soft: 0.8f);
        paint.Fill(Oval(0, 1, 6.4f, 9.6f), deep.Times(0.85f, 0.85f, 0.9f));
        AddShadowOfLid(paint);

        paint.Fill(Oval(8.5f, 8, 6, 6.8f), SKColors.White);
        paint.Fill(Oval(-8.5f, -10.5f, 3.1f, 3.4f), SKColors.White.WithAlpha(0xE8));
        return paint;
    }

    private static void AddShadowOfLid(Painting paint) =>
        paint.Fill("M-70,70 V4 L-40,10 Q0,19 40,10 L70,4 V70 Z", Rgb(0x483058, 0x54), soft: 2);
}
