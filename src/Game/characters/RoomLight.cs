/// <summary>The light in which characters stand before a background, so that nobody glows in a dark room.</summary>
public static class RoomLight
{
    private const int Samples = 32;

    /// <summary>A picture this bright on average leaves their colours alone, unless it glows like an evening.</summary>
    private const float Daylight = 0.72f;

    private const float Night = 0.52f;

    /// <summary>Even then a face must be easy to read.</summary>
    private const float LightAtNight = 0.94f;

    public static Color Of(Texture? background)
    {
        if (background is not { Pixels: not [] }) return Color.White;
        var mean = MeanOf(background);
        var hue = mean / Math.Max(Math.Max(mean.X, mean.Y), Math.Max(mean.Z, 0.01f));
        var darkness = Math.Clamp((Daylight - Vector3.Sum(mean) / 3) / (Daylight - Night), 0, 1);
        var glow = Math.Clamp((hue.X - hue.Z - 0.2f) * 6, 0, 1);

        // Skin takes on warm light gladly. In cold light it would turn ashen.
        var light = Vector3.Lerp(Vector3.One, hue, float.Lerp(0.04f * darkness, 0.45f, glow)) * float.Lerp(1, LightAtNight, darkness);
        return new Color(light.X, light.Y, light.Z);
    }

    private static Vector3 MeanOf(Texture picture)
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < Samples * Samples; i++)
        {
            var (x, y) = (i % Samples * picture.Width / Samples, i / Samples * picture.Height / Samples);
            var pixel = picture.Pixels.AsSpan(4 * (y * picture.Width + x));
            sum += new Vector3(pixel[0], pixel[1], pixel[2]);
        }

        return sum / (255 * Samples * Samples);
    }
}
