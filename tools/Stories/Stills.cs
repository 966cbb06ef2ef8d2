/*
 * Gathers the pictures that a story's nodes name and turns each into a file for the archive,
 * painted from its SVG by Of or as a tiny blank by Blanks; both go through Asked, so they yield
 * the same names.
 */
using Engine;

namespace ContentBuilder.Stories;

/// <summary>The pictures that lie in a story's archive: its stills, and the rules of its wipes.</summary>
internal static class Stills
{
    private const string Blank = """<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"><rect width="1" height="1"/></svg>""";

    private static readonly string[] Folders = ["content/world/stills", "content/pictures/effects/packed"];

    public static IReadOnlyList<string> Inputs { get; } = [.. Folders, .. Painter.Inputs];

    public static IEnumerable<AssetFile> Of(TreeLine story, Sources sources) => Asked(story, sources).Select(picture =>
    {
        var (painter, svg) = (new Painter(sources), sources.Text(picture.Path));
        if (!picture.FillsScreen) return painter.Picture(picture.Name, svg);
        // The same scale goes to Draw and into PictureInfo, so the file states the size it was
        // really drawn at.
        const float scale = 1.5f;
        using var image = painter.Draw(picture.Path, svg, scale);
        return painter.ToFile(picture.Name, image, new PictureInfo(scale), Packing.Opaque);
    });

    public static IEnumerable<AssetFile> Blanks(TreeLine story, Sources sources) =>
        Asked(story, sources).Select(picture => new Painter(sources).Picture(picture.Name, Blank));

    /// <summary>
    /// A leading $ is no part of the file name. DistinctBy keeps the first find, so a name used by
    /// two nodes is painted as the earlier one in tree order asks.
    /// </summary>
    private static IEnumerable<(string Name, string Path, bool FillsScreen)> Asked(TreeLine story, Sources sources) => (
        from node in story.NodesBelow()
        from field in (string[])["stillImage", "miniStillImage", "ruleTexture"]
        let name = node.Field(field).TrimStart('$')
        where name != ""
        from path in Folders.SelectMany(folder => sources.Files(folder, name + ".svg"))
        select (name, path, field == "stillImage")).DistinctBy(picture => picture.name);
}
