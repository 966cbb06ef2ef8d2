/*
 * Draws one SVG at six sizes and joins the PNGs into a single ICO file. Write draws them all
 * before it opens the file, because the directory at its head needs the byte length of each; Draw
 * also serves alone for one size.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>The file with the program's icon. The compiler wants it before any content is built, so it is kept beside the code.</summary>
internal static class ProgramIcon
{
    public const string Path = "src/Desktop/Solumea.ico";
    public const int LargestSize = 256;

    private const string Drawing = "content/pictures/kit/app_icon.svg";
    private const float DrawingSize = 128;
    private const int SmallestWithSigns = 48;

    private static readonly int[] Sizes = [16, 24, 32, 48, 64, LargestSize];

    public static void Write(Sources sources)
    {
        var pictures = Array.ConvertAll(Sizes, size => Draw(sources, size));
        using var writer = new BinaryWriter(File.Create(sources.FullPath(Path)));
        writer.Write([0, 0, 1, 0, (byte)Sizes.Length, 0]);
        // Pictures begin after the 6-byte header and one 16-byte entry for each size: with six
        // sizes, at 6 + 96 = 102.
        var offset = 6 + 16 * Sizes.Length;
        foreach (var (size, png) in Sizes.Zip(pictures))
        {
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);      // 0 stands for 256
            writer.Write(png.Length);
            writer.Write(offset);
            offset += png.Length;
        }

        // This must keep the order of the entries, or their offsets would point at other pictures.
        foreach (var png in pictures) writer.Write(png);
    }

    /// <returns>A PNG.</returns>
    public static byte[] Draw(Sources sources, int size)
    {
        var css = size < SmallestWithSigns ? ".large{display:none}.cloth{stroke-width:9px}" : "";
        using var image = new Painter(sources).Draw(Path, sources.Text(Drawing), size / DrawingSize, css);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
