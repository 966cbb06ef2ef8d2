/*
 * Turns each row of the materials table whose type starts with pallet_ into a job that paints one
 * tile and stores it packed. The row's type settles both the tile's name and whether it comes from
 * an SVG or from a plain square.
 */
using Engine;

namespace ContentBuilder;

/// <summary>For each dye and pattern, the tile that cloth is covered with. A colour's tile is exactly that colour.</summary>
internal sealed class TileRecipe : IRecipe
{
    private const string Table = "content/world/materials.tsv";
    private const float Scale = 2;

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var painter = new Painter(sources);
        foreach (var row in sources.Table(Table).Where(row => row["type"].StartsWith("pallet_")))
        {
            // Patterns are numbered by value and the others by id, filled up to seven digits: id
            // 12 gives pallet_color_0000012_tex.
            var name = row["type"] == MasterData.Material.TYPE_PATTERN
                ? $"pallet_pattern_{int.Parse(row["value"]):0000000}_tex"
                : $"pallet_color_{int.Parse(row["id"]):0000000}_tex";
            // Null means a plain colour; the table then takes the drawing's place among the job's
            // inputs.
            var drawing = row["type"] == MasterData.Material.TYPE_FIX ? null : $"content/tiles/{row["code"]}.svg";
            yield return new Job(name, [drawing ?? Table, "tools/Pictures/TileRecipe.cs", .. Painter.Inputs], output =>
            {
                using var image = painter.Draw(name, drawing is null ? Plain(row["value"]) : sources.Text(drawing), Scale);
                output.Packed(painter.ToFile(name, image, new PictureInfo(Use: TextureUse.Model)));
            })
            { Settings = painter.Settings };
        }
    }

    private static string Plain(string colour) =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4" fill="{colour}"/></svg>""";
}
