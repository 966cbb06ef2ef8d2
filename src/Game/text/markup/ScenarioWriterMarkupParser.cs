/*
 * Parses tagged text and flattens its tree, depth first, into the array of runs of a TextSource. A
 * derived class overrides VisitMarkupElement, handles the tags it knows and passes the others to
 * the base method, which visits their children.
 */
namespace ScenarioWriter.Markup;

/// <summary>Flattens the tree of a text into runs. It knows no tag: each gives just what it encloses.</summary>
public class ScenarioWriterMarkupParserBase : LightweightMarkupParser
{
    public new TextSource Parse(string? value) => ConvertNodeToTextSource(base.Parse(value));

    public virtual TextSource ConvertNodeToTextSource(MarkupNode rootNode) => new([.. VisitMarkupNode(rootNode)]);

    /// <summary>
    /// TextCharacters throws on a line feed, so pieces are joined without one: a, line feed, b
    /// becomes ab.
    /// </summary>
    protected static string OnOneLine(string text) => text.Replace("\n", "").Replace("\r", "");

    protected virtual IEnumerable<TextRun> VisitMarkupNode(MarkupNode node) => node switch
    {
        TextNode text when TreatNewLineAsLineBreak => Lines(text.TextContent),
        TextNode text => [new TextCharacters(OnOneLine(text.TextContent))],
        Element element => VisitMarkupElement(element, element.TagName.ToUpperInvariant()),
        _ => node.Children.SelectMany(VisitMarkupNode),
    };

    protected virtual IEnumerable<TextRun> VisitMarkupElement(Element element, string tagNameUpper) =>
        element.Children.SelectMany(VisitMarkupNode);

    private static IEnumerable<TextRun> Lines(string text)
    {
        // An empty line keeps its place as a run of no length: a, two line feeds, b gives a,
        // break, empty, break, b.
        foreach (var (index, piece) in text.Split('\n').Index())
        {
            if (index > 0) yield return LineBreak.Default;
            yield return new TextCharacters(piece.Contains("ruby") ? piece.Trim() : piece);
        }
    }
}

/// <summary>Adds the tags <c>ruby</c> and <c>br</c>.</summary>
public class ScenarioWriterMarkupParser : ScenarioWriterMarkupParserBase
{
    /// <summary>
    /// A ruby group takes only the characters it encloses, so tags nested there have no effect.
    /// Without a value the reading is empty.
    /// </summary>
    protected override IEnumerable<TextRun> VisitMarkupElement(Element element, string tagNameUpper) => tagNameUpper switch
    {
        "RUBY" => [new TextCharactersRubyGroup(OnOneLine(element.TextContent), OnOneLine(element.GetAttribute("value")))],
        "BR" => [LineBreak.Default],
        _ => base.VisitMarkupElement(element, tagNameUpper),
    };
}
