/*
 * Makes one job for each scene in the table, not for each background. Pack keeps a single Backdrop
 * for all the hours of the scene, so its lamps are drawn at most once, and stores each hour's
 * image under every number that asks for it.
 */
using Engine;

namespace ContentBuilder;

/// <summary>The numbered backgrounds: each is one of a few drawn scenes at some hour of the day.</summary>
internal sealed class BackgroundRecipe : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources)
    {
        var painter = new Painter(sources);
        foreach (var rows in sources.Table(Backdrop.Folder + "/backgrounds.tsv").GroupBy(row => row["scene"]))
        {
            // Number 7 becomes bg2d_007; several numbers may share an hour.
            var namesByHour = rows.ToLookup(row => row["time"], row => $"bg2d_{int.Parse(row["number"]):000}");
            string[] inputs = ["tools/Pictures/BackgroundRecipe.cs", .. Backdrop.InputsOf(rows.Key)];
            yield return new Job(Backdrop.PathOf(rows.Key), inputs, output => Pack(rows.Key, namesByHour, sources, painter, output))
            {
                Settings = painter.Settings + string.Join(' ', rows.SelectMany(row => row.Values)),
            };
        }
    }

    private static void Pack(string scene, ILookup<string, string> namesByHour, Sources sources, Painter painter, Output output)
    {
        using var backdrop = new Backdrop(scene, sources, painter);
        foreach (var names in namesByHour)
        {
            using var image = backdrop.At(names.Key);
            foreach (var name in names) output.Packed(painter.ToFile(name, image, new PictureInfo(Scale: 1), Packing.Opaque));
        }
    }
}
