using Engine;

namespace ContentBuilder.Templates;

/// <summary>Templates, scenes and records: every .tree file below content/. Those below a folder called packed become archives.</summary>
internal sealed class TreeRecipe : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources)
    {
        var theme = new Lazy<Theme>(() => Theme.Read(sources));
        return
            from path in SourceFiles(sources)
            select new Job(path, [path, Theme.Folder, Painter.StyleSheet, "tools/Templates"], output =>
            {
                foreach (var root in Expand(sources, path, theme.Value))
                {
                    var file = TreeText.ToFile(root.Word == "scene" ? root.Name + ".scene" : NameOf(root, path), root);
                    if (IsPacked(path)) output.Packed(file);
                    else output.BuiltIn(file);
                }
            });
    }

    /// <summary>Loads every tree as the game will, but from lines that still know their place in the source.</summary>
    public void Check(Sources sources, Shelves built)
    {
        var theme = Theme.Read(sources);
        var mistakes = SourceFiles(sources).AsParallel().AsOrdered().Select(MistakeIn).OfType<string>().ToList();
        if (mistakes.Count > 0) throw new InvalidDataException(string.Join('\n', mistakes));

        string? MistakeIn(string path)
        {
            try
            {
                foreach (var root in Expand(sources, path, theme)) TreeLoader.Load([root], built.BuiltIn);
                return null;
            }
            catch (InvalidDataException mistake)
            {
                return mistake.Message;
            }
        }
    }

    private static IEnumerable<string> SourceFiles(Sources sources) =>
        sources.Files("content", "*" + TreeText.Extension).Where(path => !path.StartsWith(Theme.Folder + "/", StringComparison.Ordinal));

    private static bool IsPacked(string path) => path.Contains("/packed/");

    /// <summary>A record's line names its class, so the record itself goes by a second word, or else by its file.</summary>
    private static string NameOf(TreeLine root, string path) => root switch
    {
        { Word: "record", Arguments: [_, TreeValue.Word name] } => name.Text,
        { Word: "record" } => Path.GetFileNameWithoutExtension(path),
        _ => root.Name,
    };

    private static List<TreeLine> Expand(Sources sources, string path, Theme theme) =>
        Shapes.Expand(TreeText.Parse(sources.Text(path), path), theme);
}
