/*
 * Writes contact sheets of the built textures, to be looked over by eye. Write goes through the
 * same tables and names as the recipes, Cell lays the textures of one item over each other in a
 * bitmap, and Sheet passes the items and that drawing function to ContactSheet.
 */
using Engine;
using SkiaSharp;

namespace ContentBuilder.Collection;

/// <summary>The built badges, icons and banners side by side, at the sizes that players see.</summary>
internal static class CollectionSheets
{
    public static void Write(Sources sources, Shelves built, string folder)
    {
        var badges = sources.Table(Badge.Table);
        // The badge fills 81 of the 108 pixels, and the ring for its rarity lies over it at full
        // size.
        Sheet("badges", columns: 11, badges, row => Cell(108, 108, (Badge.NameOf(row), 0.75f), ($"ring_{row["rarity"]}", 1)));
        foreach (var (page, some) in badges.Chunk(12).Index())
            Sheet($"badges_large_{page + 1}", columns: 4, some, row => Cell(400, 400, (Badge.LargeNameOf(row), 1)));
        Sheet("items", columns: 12, ItemIcon.Rows(sources), row => Cell(64, 64, (row["icon"], 1)));
        Sheet("items_large", columns: 12, ItemIcon.Rows(sources), row => Cell(128, 128, (row["icon"], 1)));
        Sheet("banners", columns: 2, Banner.Rows(sources), banner => Cell(640, 200, (banner.Name, 1)));

        void Sheet<T>(string name, int columns, IEnumerable<T> items, Func<T, SKBitmap> draw) =>
            ContactSheet.Write(Path.Combine(folder, name + ".png"), columns, items, draw);

        SKBitmap Cell(int width, int height, params (string Name, float Share)[] layers)
        {
            // The bitmap is returned and so must not be disposed here; only its canvas is.
            var cell = new SKBitmap(width, height);
            using var canvas = new SKCanvas(cell);
            canvas.Clear();
            foreach (var (name, share) in layers)
            {
                // A name that isn't found among the packed textures is loaded from the built-in
                // ones.
                var texture = (built.Packed(name) ?? built.BuiltIn).Load<Texture>(name)!;
                using var image = SKImage.FromPixelCopy(new(texture.Width, texture.Height, SKColorType.Rgba8888), texture.Pixels);
                var place = SKRect.Create(width * (1 - share) / 2, height * (1 - share) / 2, width * share, height * share);
                canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }

            return cell;
        }
    }
}
