/*
 * Draws SVG path text onto a bitmap through a canvas whose transform, set once in the constructor,
 * turns millimetres with y up into pixels with y down. The static helpers only build or rewrite
 * path text, so their results can be joined before painting. Fills, blends and lines given as text
 * end in Draw, which disposes the paint it receives. Paints supplies the colour arithmetic.
 */
using SkiaSharp;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>
/// A texture painted in the figure's own millimetres, x towards the wearer's right and y up, so that a pocket is painted where it sits.
/// Shapes are SVG paths.
/// </summary>
internal sealed class Painting
{
    private readonly SKCanvas canvas;
    private readonly Vector2 topLeft;
    private readonly Vector2 size;

    public Painting(int pixelsWide, int pixelsHigh, float left, float top, float width)
    {
        topLeft = new(left, top);
        // The height follows from the pixel ratio, so one scale serves both axes.
        size = new(width, width * pixelsHigh / pixelsWide);
        Bitmap = new(new SKImageInfo(pixelsWide, pixelsHigh, SKColorType.Rgba8888, SKAlphaType.Premul));
        canvas = new(Bitmap);
        canvas.Clear(SKColors.Black);
        canvas.Scale(pixelsWide / width, -pixelsWide / width);
        // The later call acts on points first: left and top move to 0, then get scaled. At 2
        // pixels per millimetre, 10 right of left and 10 below top lands on pixel (20, 20).
        canvas.Translate(-left, -top);
    }

    public SKBitmap Bitmap { get; }

    /// <summary>
    /// Two half arcs are needed because SVG drops an arc that ends where it starts.
    /// </summary>
    public static string Oval(float x, float y, float halfWidth, float halfHeight) =>
        $"M{x - halfWidth},{y} a{halfWidth},{halfHeight} 0 1 0 {2 * halfWidth},0 a{halfWidth},{halfHeight} 0 1 0 {-2 * halfWidth},0 Z";

    public static string Box(float left, float bottom, float right, float top) => $"M{left},{bottom} H{right} V{top} H{left} Z";

    public static string Moved(string path, float x) => Changed(path, SKMatrix.CreateTranslation(x, 0));

    /// <summary>
    /// Turns about the origin before moving, so draw the shape around (0, 0). With x 10, y 5 and 90
    /// degrees, (2, 0) becomes (0, 2), then (10, 7).
    /// </summary>
    public static string Placed(string path, float x, float y, float degrees) =>
        Changed(path, SKMatrix.CreateRotationDegrees(degrees).PostConcat(SKMatrix.CreateTranslation(x, y)));

    /// <summary>The path and its mirror image.</summary>
    public static string Mirrored(string path) => $"{path} {Changed(path, SKMatrix.CreateScale(-1, 1))}";

    /// <summary>The texture point of a place, counted from the lower left.</summary>
    public Vector2 Uv(float x, float y) => Vector2.UnitY + (new Vector2(x, y) - topLeft) / size;

    public void Clear(SKColor colour) => canvas.Clear(colour);

    public void Fill(string path, SKColor colour, float soft = 0) => Draw(path, new() { Color = colour }, soft);

    /// <summary>
    /// The path stays the caller's to dispose; only the paint is released here.
    /// </summary>
    public void Fill(SKPath path, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Fills with colours that change from one height to another.</summary>
    public void Blend(string path, float fromY, float toY, params (float At, SKColor Colour)[] stops)
    {
        SKColor[] colours = [.. stops.Select(stop => stop.Colour)];
        float[] places = [.. stops.Select(stop => stop.At)];
        // Stops run from 0 at fromY to 1 at toY, and Clamp extends the end colours beyond them.
        using var blend = SKShader.CreateLinearGradient(new(0, fromY), new(0, toY), colours, places, SKShaderTileMode.Clamp);
        Draw(path, new() { Shader = blend }, soft: 0);
    }

    public void Line(string path, SKColor colour, float width, float soft = 0)
    {
        var pen = new SKPaint { Color = colour, Style = SKPaintStyle.Stroke, StrokeWidth = width };
        pen.StrokeCap = SKStrokeCap.Round;
        pen.StrokeJoin = SKStrokeJoin.Round;
        Draw(path, pen, soft);
    }

    private static string Changed(string path, SKMatrix change)
    {
        using var shape = SKPath.ParseSvgPathData(path);
        shape.Transform(in change, shape);
        return shape.ToSvgPathData();
    }

    /// <summary>
    /// Takes ownership of the paint, so callers must not use it afterwards. A soft of 0 or less
    /// draws without blur.
    /// </summary>
    private void Draw(string path, SKPaint paint, float soft)
    {
        using (paint)
        {
            using var shape = SKPath.ParseSvgPathData(path);
            using var blur = soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft) : null;
            paint.IsAntialias = true;
            paint.MaskFilter = blur;
            canvas.DrawPath(shape, paint);
        }
    }
}

/// <summary>Mixing of paints.</summary>
internal static class Paints
{
    /// <summary>
    /// The alpha argument replaces whatever the top byte of hex holds.
    /// </summary>
    public static SKColor Rgb(uint hex, byte alpha = 0xFF) => new SKColor(hex).WithAlpha(alpha);

    /// <summary>
    /// Casts cut off fractions, so halfway from 0 to 255 is 127; alpha stays that of the first
    /// colour.
    /// </summary>
    public static SKColor Towards(this SKColor from, SKColor to, float share) => new(
        (byte)Mix(from.Red, to.Red, share), (byte)Mix(from.Green, to.Green, share), (byte)Mix(from.Blue, to.Blue, share), from.Alpha);

    public static SKColor Paler(this SKColor colour, float share) => colour.Towards(SKColors.White, share);

    public static SKColor Times(this SKColor colour, float red, float green, float blue) =>
        new((byte)(colour.Red * red), (byte)(colour.Green * green), (byte)(colour.Blue * blue), colour.Alpha);
}
