using System.Text.RegularExpressions;
using Engine;

namespace ContentBuilder.Templates;

/// <summary>Writes out the lines that stand for others: <c>use</c> for a part, and <c>each=</c> for a row of near-copies.</summary>
internal static partial class Shorthand
{
    private const int DeepestUse = 16;

    public static List<TreeLine> Unfold(IEnumerable<TreeLine> lines, Theme theme, int depth = 0) =>
        [.. lines.SelectMany(Repeat).Select(line => Unfold(line, theme, depth))];

    private static TreeLine Unfold(TreeLine line, Theme theme, int depth)
    {
        if (depth > DeepestUse) throw line.Mistake("a part uses itself");
        if (line.Word == "use") return Unfold(Use(line, theme), theme, depth + 1);

        var children = Unfold(line.Children, theme, depth);
        line.Children.Clear();
        line.Children.AddRange(children);
        return line;
    }

    private static IEnumerable<TreeLine> Repeat(TreeLine line) =>
        line.TakeWords("each")?.Select(word => Fill(line, new() { ["each"] = word })) ?? [line];

    /// <summary>What the <c>use</c> line says beyond the part's blanks goes to the part's outermost line.</summary>
    private static TreeLine Use(TreeLine use, Theme theme)
    {
        var part = theme.Find("part", use.TakeName() ?? throw use.Mistake("\"use\" needs the name of a part"), use);
        if (part.Children is not [var body]) throw part.Mistake("a part has one outermost line");

        use["text"] ??= part["text"] is null ? null : use.TakeText() is { } text ? new TreeValue.Quoted(text) : null;
        var blanks = part.Settings.Keys.ToList().ToDictionary(key => key, key => use.TakeWord(key) ?? part.TakeWord(key)!);
        var filled = Fill(body, blanks);
        var (ownName, givenName) = (filled.TakeName(), use.TakeName());
        TreeValue[] name = (givenName ?? ownName) is { } chosen ? [chosen] : [];
        // A part that is itself only another part keeps that part's name in front.
        if (filled.Word == "use" && givenName != null) name = [ownName!, givenName];

        var root = new TreeLine(filled.Word, [.. name, .. use.Arguments, .. filled.Arguments]) { Place = use.Place };
        root.Inherit(use);
        root.Inherit(filled);
        root.Children.AddRange([.. filled.Children, .. use.Children]);
        return root;
    }

    /// <summary>A copy with every <c>%blank</c> filled in. A line or a setting whose blank is <c>none</c> is left out.</summary>
    private static TreeLine Fill(TreeLine line, Dictionary<string, string> blanks)
    {
        var filled = new TreeLine(Written(line.Word), line.Arguments.Select(Filled)) { Place = line.Place };
        foreach (var (key, value) in line.Settings) filled[key] = BecomesNone(value) ? null : Filled(value);
        foreach (var child in line.Children.Where(child => !child.Arguments.Any(BecomesNone))) filled.Children.Add(Fill(child, blanks));
        return filled;

        bool BecomesNone(TreeValue value) => value is TreeValue.Word(['%', .. var blank]) && blanks.GetValueOrDefault(blank) == "none";

        string Written(string text) => Blank().Replace(text, match => blanks.GetValueOrDefault(match.Groups[1].Value, match.Value));

        TreeValue Filled(TreeValue value) => value switch
        {
            TreeValue.Scalar scalar => scalar with { Text = Written(scalar.Text) },
            TreeValue.List list => LineReading.ListOf(list.Items.Select(Filled)),
            _ => value,
        };
    }

    [GeneratedRegex("%([a-z]+)")]
    private static partial Regex Blank();
}
