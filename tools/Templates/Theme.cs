using System.Text.RegularExpressions;
using Engine;

namespace ContentBuilder.Templates;

/// <summary>What all templates share: colours, text styles, looks, sets of pictures and parts.</summary>
internal sealed partial class Theme
{
    public const string Folder = "content/templates/shared";

    private readonly Dictionary<string, string> colors;
    private readonly Dictionary<(string Kind, string Name), TreeLine> entries;

    public Theme(string styleSheet, IEnumerable<TreeLine> lines)
    {
        colors = NamedColor().Matches(styleSheet).DistinctBy(match => match.Groups[1].Value)
            .ToDictionary(match => match.Groups[1].Value, match => match.Groups[2].Value);
        entries = [];
        Add(lines);
    }

    private Theme(Theme shared) => (colors, entries) = (shared.colors, new(shared.entries));

    public IEnumerable<TreeLine> Sets => entries.Values.Where(entry => entry.Word == "set");

    public static Theme Read(Sources sources) =>
        new(sources.Text(Painter.StyleSheet), sources.Files(Folder, "*.tree").SelectMany(path => TreeText.Parse(sources.Text(path), path)));

    public static bool IsEntry(TreeLine line) => line.Word is "style" or "look" or "set" or "part";

    /// <summary>This theme and the entries that one file keeps to itself.</summary>
    public Theme With(IEnumerable<TreeLine> lines)
    {
        var wider = new Theme(this);
        wider.Add(lines);
        return wider;
    }

    public bool Has(string kind, string name) => entries.ContainsKey((kind, name));

    /// <summary>A copy of the entry, with what it inherits through <c>like</c>.</summary>
    public TreeLine Find(string kind, string name, TreeLine asker)
    {
        var entry = entries.GetValueOrDefault((kind, name))?.Copy() ?? throw asker.Mistake($"there is no {kind} {name}");
        if (entry.TakeWord("like") is { } other) entry.Inherit(Find(kind, other, entry));
        return entry;
    }

    /// <summary>Takes <c>look=</c> or <c>style=</c> from the line and gives it that entry's settings.</summary>
    public void Apply(string kind, TreeLine line, string otherwise) => line.Inherit(Find(kind, line.TakeWord(kind) ?? otherwise, line));

    /// <summary>A colour of the style sheet by its name, or <c>#rrggbb</c>.</summary>
    public string Color(string name, TreeLine asker) =>
        colors.GetValueOrDefault(name) ?? (Engine.Color.TryParse(name, out _) ? name : throw asker.Mistake($"there is no colour {name}"));

    [GeneratedRegex(@"--([\w-]+):\s*(#[0-9A-Fa-f]{6})\b")]
    private static partial Regex NamedColor();

    private void Add(IEnumerable<TreeLine> lines)
    {
        foreach (var line in lines)
        {
            if (!IsEntry(line)) throw line.Mistake("only style, look, set and part can stand here");
            // Only what stands further up can be inherited from, so inheriting ends.
            if (line["like"] is TreeValue.Word like) Find(line.Word, like.Text, line);
            if (!entries.TryAdd((line.Word, line.Name), line))
                throw line.Mistake($"{line.Word} {line.Name} is already at {entries[(line.Word, line.Name)].Place}");
        }
    }
}
