namespace Engine;

/// <summary>The tags of ordinary texts: <c>b</c>, <c>i</c> and <c>color</c>. Anything else is shown as it is written.</summary>
public sealed class TextMarkup
{
    private static readonly Dictionary<string, Color>.AlternateLookup<ReadOnlySpan<char>> Colors =
        new Dictionary<string, Color>(StringComparer.OrdinalIgnoreCase)
        {
            ["red"] = new(1, 0, 0),
            ["green"] = new(0, 1, 0),
            ["blue"] = new(0, 0, 1),
            ["white"] = Color.White,
            ["black"] = Color.Black,
            ["yellow"] = new(1, 0.9215686f, 0.01568628f),
            ["cyan"] = new(0, 1, 1),
            ["magenta"] = new(1, 0, 1),
            ["gray"] = new(0.5f, 0.5f, 0.5f),
            ["clear"] = Color.Clear,
        }.GetAlternateLookup<ReadOnlySpan<char>>();

    private readonly Stack<Color32> colors = new();
    private int bold;
    private int italic;

    internal Color32? OpenColor => colors.Count > 0 ? colors.Peek() : null;

    internal FontStyle OpenStyle => (bold > 0 ? FontStyle.Bold : 0) | (italic > 0 ? FontStyle.Italic : 0);

    /// <summary>Makes what a player has typed safe to put into a text with tags, be it an ordinary one or a line of a story.</summary>
    public static string Escape(string? plain) => plain?.Replace("&", "&amp;").Replace("<", "&lt;") ?? "";

    /// <summary>Reads a name, <c>#rgb</c>, <c>#rrggbb</c> or <c>#rrggbbaa</c>.</summary>
    public static bool TryParseColor(ReadOnlySpan<char> value, out Color color) => value is ['#', var r, var g, var b]
        ? Color.TryParse(['#', r, r, g, g, b, b], out color)
        : Color.TryParse(value, out color) || Colors.TryGetValue(value, out color);

    /// <returns>How many characters at the start stand for one that was escaped; they are 0 if there is none.</returns>
    internal static (int Character, int Length) Unescape(ReadOnlySpan<char> text) =>
        text.StartsWith("&lt;") ? ('<', 4) : text.StartsWith("&amp;") ? ('&', 5) : default;

    internal void Reset()
    {
        colors.Clear();
        (bold, italic) = (0, 0);
    }

    /// <returns>The length of the tag at the start, which is now in force; 0 if there is none.</returns>
    internal int TakeTag(ReadOnlySpan<char> text)
    {
        var end = text[0] == '<' ? text.IndexOf('>') : -1;
        if (end < 0) return 0;
        switch (text[1..end])
        {
            case "b": bold++; break;
            case "i": italic++; break;
            case "/b" when bold > 0: bold--; break;
            case "/i" when italic > 0: italic--; break;
            case "/color": colors.TryPop(out _); break;
            case var tag when tag.StartsWith("color=") && ColorOf(tag[6..].Trim("\"'")) is { } color: colors.Push(color); break;
            default: return 0;
        }

        return end + 1;
    }

    /// <summary>Ordinary texts know three names more than the lines of a story do.</summary>
    private static Color? ColorOf(ReadOnlySpan<char> value) => value switch
    {
        "grey" => Colors["gray"],
        "lime" => Colors["green"],
        "orange" => new Color(1, 0.65f, 0),
        _ => TryParseColor(value, out var color) ? color : null,
    };
}
