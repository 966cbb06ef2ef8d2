/*
 * Draws all the cells in parallel, then pastes them one by one into a sheet that it saves as PNG.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Pictures of one size in rows, on chequered paper.</summary>
internal static class ContactSheet
{
    private static readonly SKColor[] Paper = [new(0xFFFFF7EA), new(0xFFF6E9D6)];

    public static void Write<T>(string path, int columns, IEnumerable<T> items, Func<T, SKBitmap> draw)
    {
        // AsOrdered keeps the cells in the order of the items, though draw runs on several threads
        // at once.
        var cells = items.AsParallel().AsOrdered().Select(draw).ToList();
        // The first cell sets the size for all, so there must be at least one item.
        var (width, height) = (cells[0].Width, cells[0].Height);
        // Rounds up: 13 cells in 3 columns need 5 rows.
        using var sheet = new SKBitmap(columns * width, (cells.Count + columns - 1) / columns * height);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(Paper[0]);
        foreach (var (i, cell) in cells.Index())
        {
            var place = SKRect.Create(i % columns * width, i / columns * height, width, height);
            using var paper = new SKPaint { Color = Paper[(i % columns + i / columns) % 2] };
            using var image = SKImage.FromBitmap(cell);
            canvas.DrawRect(place, paper);
            canvas.DrawImage(image, place, SKSamplingOptions.Default);
            // The sheet owns the bitmaps that draw returns.
            cell.Dispose();
        }

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, png.ToArray());
    }
}
