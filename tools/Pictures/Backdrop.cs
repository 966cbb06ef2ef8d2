/*
 * Renders a scene's SVG under the style of an hour and lights the result. At draws the plain
 * scene, and Light recolours it, adds lamplight and glow if the hour has a light colour, and lays
 * the fades on top in their listed order. The black picture of the lamps is drawn on first need
 * and shared by later hours, so one instance should serve a whole scene and be disposed after its
 * last picture.
 */
using System.Text.Json;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>One of the drawn scenes, which can be lit for any hour of the day.</summary>
internal sealed class Backdrop : IDisposable
{
    public const string Folder = "content/backgrounds";

    private const string HoursFile = Folder + "/times.json";

    /// <summary>An SVG blurs in linear light unless told otherwise, and the way there and back costs more than the blur.</summary>
    private const string QuickBlurs = "filter{color-interpolation-filters:sRGB}";

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Painter painter;
    private readonly Daylight daylight;
    private readonly string path;
    private readonly string svg;
    private readonly float scale;

    /// <summary>The scene once more, black but for what shines. That is the same at every hour.</summary>
    private readonly Lazy<SKImage> lamps;

    public Backdrop(string scene, Sources sources, Painter painter, float scale = 1)
    {
        (this.painter, this.scale) = (painter, scale);
        daylight = JsonSerializer.Deserialize<Daylight>(sources.Text(HoursFile), JsonSerializerOptions.Web)!;
        path = PathOf(scene);
        svg = sources.Text(path);
        // Half the scale is enough for light that is stretched smoothly over the scene, and an
        // instance that meets no lit hour never draws it.
        lamps = new(() => painter.Draw(path, svg, scale / 2, QuickBlurs + daylight.Lamps));
    }

    public static string PathOf(string scene) => $"{Folder}/{scene}.svg";

    public static string[] InputsOf(string scene) => [PathOf(scene), HoursFile, "tools/Pictures/Backdrop.cs", .. Painter.Inputs];

    public SKImage At(string time)
    {
        var hour = daylight.Times.GetValueOrDefault(time) ?? throw new InvalidDataException($"{HoursFile} has no hour {time}");
        using var plain = painter.Draw(path, svg, scale, QuickBlurs + hour.Css);
        // The scene itself tells on which side its sun stands; on the right, the fades are
        // flipped.
        return Light(plain, hour, mirrored: svg.Contains("data-sun=\"right\""));
    }

    public void Dispose()
    {
        // Asking for Value without this check would draw the lamps just to throw them away.
        if (lamps.IsValueCreated) lamps.Value.Dispose();
    }

    private SKImage Light(SKImage plain, Hour hour, bool mirrored)
    {
        using var surface = SKSurface.Create(plain.Info);
        var (canvas, all) = (surface.Canvas, SKRect.Create(plain.Width, plain.Height));

        using var colours = new SKPaint { ColorFilter = hour.Matrix is null ? null : SKColorFilter.CreateColorMatrix(hour.Matrix) };
        canvas.DrawImage(plain, all, Smooth, colours);
        // Lamps count only when the hour gives exactly three numbers; a missing light skips both
        // steps.
        if (hour.Light is [var red, var green, var blue])
        {
            AddLampLight(canvas, all, plain, lamps.Value, new Vector3(red, green, blue));
            AddGlow(canvas, all, lamps.Value, hour);
        }

        foreach (var fade in hour.Fades ?? []) AddFade(canvas, all, fade, mirrored);
        return surface.Snapshot();
    }

    private static void AddLampLight(SKCanvas canvas, SKRect all, SKImage plain, SKImage lamps, Vector3 light)
    {
        // Scales red, green and blue by the hour's light and leaves alpha alone.
        using var strength = SKColorFilter.CreateColorMatrix(
            [light.X, 0, 0, 0, 0, 0, light.Y, 0, 0, 0, 0, 0, light.Z, 0, 0, 0, 0, 0, 1, 0]);
        using var add = new SKPaint { BlendMode = SKBlendMode.Screen, ColorFilter = strength };
        using var multiply = new SKPaint { BlendMode = SKBlendMode.Multiply };
        // Within the layer the lamps are multiplied by the scene, so light takes the colour of
        // what it falls on. Restore then applies the strength and screens the layer over the
        // canvas: 0.6 at strength 0.5 over 0.2 gives 1 - 0.8 * 0.7 = 0.44.
        canvas.SaveLayer(all, add);
        canvas.DrawImage(lamps, all, Smooth);
        canvas.DrawImage(plain, all, Smooth, multiply);
        canvas.Restore();
    }

    /// <summary>Only what is brighter than half glows in the air, and always warm.</summary>
    private void AddGlow(SKCanvas canvas, SKRect all, SKImage lamps, Hour hour)
    {
        // All three channels come from red: 0.5 gives black, and 0.75 gives 0.5, 0.4 and 0.275.
        using var warm = SKColorFilter.CreateColorMatrix([2, 0, 0, 0, -1, 1.6f, 0, 0, 0, -0.8f, 1.1f, 0, 0, 0, -0.55f, 0, 0, 0, 1, 0]);
        using var bright = SKImageFilter.CreateColorFilter(warm);
        // GlowSize is in units of the scene, while the blur runs on the smaller lamp picture. At
        // scale 1 a size of 20 becomes about 10 pixels there.
        var size = hour.GlowSize * scale * lamps.Width / all.Width;
        // The colour filter is the blur's input, so dim parts are cut off before the light
        // spreads.
        using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(size, size, bright) };
        using var small = SKSurface.Create(lamps.Info);
        small.Canvas.DrawImage(lamps, 0, 0, Smooth, blur);

        using var blurred = small.Snapshot();
        using var glow = new SKPaint { BlendMode = SKBlendMode.Screen, ColorF = new SKColorF(1, 1, 1, hour.Glow) };
        canvas.DrawImage(blurred, all, Smooth, glow);
    }

    private static void AddFade(SKCanvas canvas, SKRect all, Fade fade, bool mirrored)
    {
        var colours = Array.ConvertAll(fade.Colors, SKColor.Parse);
        // Without a To the fade is round, and its radius is a share of the width, even on a tall
        // picture.
        using var shader = fade.To is null
            ? SKShader.CreateRadialGradient(Point(fade.From), fade.Radius * all.Width, colours, fade.At, SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(Point(fade.From), Point(fade.To), colours, fade.At, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = Enum.Parse<SKBlendMode>(fade.Blend), Shader = shader };
        canvas.DrawRect(all, paint);

        // Mirroring changes only the horizontal share: 0.2 becomes 0.8.
        SKPoint Point(float[] share) => new((mirrored ? 1 - share[0] : share[0]) * all.Width, share[1] * all.Height);
    }

    private sealed record Daylight(string Lamps, Dictionary<string, Hour> Times);

    private sealed record Hour(float[]? Matrix, float[]? Light, float Glow, float GlowSize, Fade[]? Fades, string Css = "");

    /// <summary>Straight from one point to another, or round with a radius; points are shares of width and height.</summary>
    private sealed record Fade(string Blend, float[] From, float[]? To, float Radius, string[] Colors, float[] At);
}
