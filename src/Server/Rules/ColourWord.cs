namespace Server;

/// <summary>What people call a colour, in the words of the dyes' names.</summary>
internal static class ColourWord
{
    /// <summary>By the hue at which each range ends, with the lightness from which it goes by its lighter word.</summary>
    private static readonly (float Hue, int Lightness, string Light, string Dark)[] Ranges =
    [
        (12, 155, "桃色", "赤"), (38, 130, "橙", "茶"), (66, 105, "黄", "茶"), (160, 0, "緑", "緑"), (205, 110, "水色", "緑"),
        (238, 165, "水色", "青"), (245, 165, "紫", "青"), (300, 0, "紫", "紫"), (345, 140, "桃色", "紫"), (360, 155, "桃色", "赤"),
    ];

    /// <param name="colour">Red, green, blue and opacity, from the highest byte down.</param>
    public static string Of(uint colour)
    {
        var (red, green, blue) = ((int)(colour >> 24), (int)(colour >> 16 & 0xFF), (int)(colour >> 8 & 0xFF));
        var (most, least) = (Math.Max(red, Math.Max(green, blue)), Math.Min(red, Math.Min(green, blue)));
        var (range, lightness) = ((float)(most - least), (most + least) / 2);
        var isPale = lightness > 190;
        if (range < (isPale ? 16 : 26)) return isPale ? "白" : lightness > 100 ? "灰" : "墨";

        var hue = most == red ? (green - blue) / range : most == green ? 2 + (blue - red) / range : 4 + (red - green) / range;
        var (_, limit, light, dark) = Array.Find(Ranges, entry => (60 * hue + 360) % 360 < entry.Hue);
        return lightness >= limit ? light : dark;
    }
}
