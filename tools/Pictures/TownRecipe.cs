using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>The ground of the quest map, cut into tiles: <c>map_town_0</c> and on, row by row from the upper left.</summary>
internal sealed class TownRecipe : IRecipe
{
    private const string Source = "content/backgrounds/town.svg";
    private const int Columns = 5;
    private const int Rows = 2;

    /// <summary>As fine as the backgrounds.</summary>
    private const float Scale = 1.5f;

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var painter = new Painter(sources);
        yield return new Job("town", [Source, "tools/Pictures/TownRecipe.cs", .. Painter.Inputs], output =>
        {
            using var town = painter.Draw("town", sources.Text(Source), Scale);
            var (width, height) = (town.Width / Columns, town.Height / Rows);
            for (var i = 0; i < Columns * Rows; i++)
            {
                using var tile = town.Subset(SKRectI.Create(i % Columns * width, i / Columns * height, width, height));
                output.BuiltIn(painter.ToFile($"map_town_{i}", tile, new PictureInfo(Scale), Packing.Opaque));
            }
        })
        { Settings = painter.Settings };
    }
}
