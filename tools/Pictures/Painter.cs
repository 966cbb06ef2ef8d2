using System.Text;
using System.Text.RegularExpressions;
using Engine;
using SkiaSharp;
using Svg.Model;
using Svg.Skia;

namespace ContentBuilder;

/// <summary>How the pixels of a picture are kept.</summary>
internal enum Packing
{
    /// <summary>As PNG.</summary>
    Exact,

    /// <summary>As JPEG, which is read several times as fast: for large pictures without transparency.</summary>
    Opaque,

    /// <summary>As WebP, a tenth of the PNG's size: for rich pictures that players download.</summary>
    Small,
}

/// <summary>Turns SVG texts into pictures, in the colours of the game's style sheet.</summary>
internal sealed partial class Painter(Sources sources)
{
    /// <summary>The colours by their names, and the line rules.</summary>
    public const string StyleSheet = "content/pictures/look.css";

    /// <summary>Interface pictures are drawn at twice their size, so that they stay sharp in a large window.</summary>
    public const float InterfaceScale = 2;

    /// <summary>Added to the style sheet for icons on navy or red.</summary>
    public const string WhiteIcons = ":root{--icon:#fff;--tint:none}";

    private readonly string css = sources.Text(StyleSheet);

    /// <summary>What every job that paints depends on.</summary>
    public static IReadOnlyList<string> Inputs { get; } = [StyleSheet, "tools/Pictures/Painter.cs", "src/Engine/Assets/PictureFile.cs"];

    /// <summary>What every job that paints must add to its settings.</summary>
    public string Settings => sources.PrintsNames ? "named" : "";

    /// <summary>An interface picture, with the stretch borders that the SVG gives as <c>data-slice="left top right bottom"</c>.</summary>
    public AssetFile Picture(string name, string svg, string moreCss = "")
    {
        using var image = Draw(name, svg, InterfaceScale, moreCss);
        var numbers = SliceAttribute().Match(svg).Groups[1].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var slice = Array.ConvertAll(numbers, float.Parse);
        var borders = slice is [var left, var top, var right, var bottom] ? new Borders(left, top, right, bottom) : default;
        return ToFile(name, image, new PictureInfo(InterfaceScale, borders));
    }

    public SKImage Draw(string name, string svg, float scale, string moreCss = "")
    {
        using var document = new SKSvg();
        SKPicture? picture;
        try
        {
            picture = document.Load(new MemoryStream(Encoding.UTF8.GetBytes(svg)), new SvgParameters(null, css + moreCss));
        }
        catch (System.Xml.XmlException error)
        {
            throw new InvalidDataException($"{name}: {error.Message}");
        }

        if (picture is not { CullRect: { IsEmpty: false } box }) throw new InvalidDataException($"{name}: the picture has no size");
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Round(box.Width * scale), (int)MathF.Round(box.Height * scale)));
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(picture);
        return surface.Snapshot();
    }

    public AssetFile ToFile(string name, SKImage image, PictureInfo info, Packing packing = Packing.Exact)
    {
        using var bitmap = SKBitmap.FromImage(image);
        if (sources.PrintsNames) PrintName(bitmap, name);
        using var pixels = bitmap.PeekPixels();
        using var data = packing switch
        {
            Packing.Opaque => pixels.Encode(new SKJpegEncoderOptions(95, SKJpegEncoderDownsample.Downsample444, default)),
            Packing.Small => pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality: 94)),
            _ => pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 3)),
        };
        return PictureFile.Write(name, info, data!.AsSpan());
    }

    [GeneratedRegex("data-slice=\"([^\"]*)\"")]
    private static partial Regex SliceAttribute();

    private void PrintName(SKBitmap bitmap, string name)
    {
        using var canvas = new SKCanvas(bitmap);
        using var typeface = SKTypeface.FromFile(sources.FullPath(FontRecipe.Medium));
        using var font = new SKFont(typeface, Math.Min(64, 1.7f * bitmap.Width / name.Length));
        using var paint = new SKPaint { Color = SKColors.Magenta, IsAntialias = true };
        canvas.DrawText(name, bitmap.Width / 2f, (bitmap.Height + font.Size) / 2, SKTextAlign.Center, font, paint);
    }
}
