/*
 * Groups the rows of the table by screen and makes one job for each group. Pack draws the pages as
 * pictures, then writes an object tree that refers to them by name and packs both together.
 */
using Engine;

namespace ContentBuilder;

/// <summary>One archive of help pages for each screen in the table.</summary>
internal sealed class HelpRecipe : IRecipe
{
    public const string Table = "content/help/pages.tsv";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var painter = new Painter(sources);
        string[] inputs = ["tools/Help", "content/pictures/icons", HelpPage.Tile, FontRecipe.Medium, FontRecipe.Bold, .. Painter.Inputs];
        foreach (var screen in sources.Table(Table).GroupBy(row => row["screen"], HelpPage.Of))
        {
            var name = $"mini_tutorial_data_{screen.Key}";
            // The rows of the screen go into the settings, so that a changed text shows up in the
            // job of its own screen.
            yield return new Job(name, inputs, output => Pack(name, [.. screen], sources, painter, output))
            {
                Settings = painter.Settings + string.Join('\n', screen),
            };
        }
    }

    private static void Pack(string name, List<HelpPage> pages, Sources sources, Painter painter, Output output)
    {
        var pictures = pages.Select((page, i) => painter.Picture($"{name}_page{i + 1}", page.Draw(sources, i + 1, pages.Count))).ToList();
        // Both lists need one entry per page, in page order; "none" fills the audio side.
        var (bg, audio) = (string.Join(' ', pictures.Select(picture => "$" + picture.Name)), string.Join(' ', pages.Select(_ => "none")));
        var tree = $"""
            object {name}
              + MiniTutorialData bg=[{bg}] audio=[{audio}]
            """;
        output.Packed(TreeText.ToFile(name, TreeText.Parse(tree, Table)[0]), pictures);
    }
}
