/*
 * Sorts a folder's PNG files by name, cuts them into groups of twelve and has ContactSheet write
 * the sheets in parallel, with Cell drawing each picture below its name. The typeface is shared by
 * all of them and lives until the last sheet is done.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>The pictures of a folder side by side under their names, a dozen on a sheet.</summary>
internal static class LabelledSheets
{
    private const int Columns = 3;
    private const int Rows = 4;
    private const int Width = 568;
    private const int LabelHeight = 28;

    /// <summary>Writes FOLDER_1.png and so on beside the folder.</summary>
    public static void Write(Sources sources, string folder)
    {
        using var typeface = SKTypeface.FromFile(sources.FullPath(FontRecipe.Medium));
        var pages = Directory.GetFiles(folder, "*.png").OrderBy(Path.GetFileNameWithoutExtension, StringComparer.Ordinal).Chunk(Columns * Rows);
        // Pages count from 0 and names from 01, so 25 files end in a sheet _03 with one picture.
        Parallel.ForEach(pages, (files, _, page) =>
            ContactSheet.Write($"{Path.TrimEndingDirectorySeparator(folder)}_{page + 1:00}.png", Columns, files, file => Cell(file, typeface)));
    }

    private static SKBitmap Cell(string file, SKTypeface typeface)
    {
        using var picture = SKImage.FromEncodedData(file);
        // Keeps the proportions at the fixed width: 1136 by 640 becomes 568 by 320.
        var height = Width * picture.Height / picture.Width;
        var cell = new SKBitmap(Width, LabelHeight + height);
        using var canvas = new SKCanvas(cell);
        using var font = new SKFont(typeface, 18);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        // Cleared to transparent, so that the chequered paper shows through.
        canvas.Clear();
        canvas.DrawText(Path.GetFileNameWithoutExtension(file), 8, 20, SKTextAlign.Left, font, ink);
        canvas.DrawImage(picture, SKRect.Create(0, LabelHeight, Width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return cell;
    }
}
