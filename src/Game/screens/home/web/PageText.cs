/*
 * Turns HTML into a flat list of blocks with regular expressions instead of a parser. Read first
 * removes scripts, styles and comments, then takes headings, paragraphs and list items in page
 * order, and adds the links of each directly after it. Plain cleans each text on the way.
 */
using System.Net;
using System.Text.RegularExpressions;

/// <summary>Reads a simple HTML page as a row of headings, paragraphs and links. Everything else in it is dropped.</summary>
public static partial class PageText
{
    public enum Kind { Title, Heading, Paragraph, Link }

    public static List<Block> Read(string html)
    {
        List<Block> blocks = [];
        foreach (Match element in Element().Matches(Hidden().Replace(html, "")))
        {
            var inner = element.Groups["inner"].Value;
            var kind = element.Groups["name"].Value.ToLowerInvariant() switch
            {
                "h1" => Kind.Title,
                ['h', _] => Kind.Heading,
                _ => Kind.Paragraph,
            };
            // Text outside the links decides whether the element gets its own block: a paragraph
            // holding only a link yields just the link, while "See" followed by the link "Help"
            // yields the paragraph "See Help" and then the link "Help".
            if (Plain(Link().Replace(inner, "")) != "") blocks.Add(new Block(kind, Plain(inner)));
            foreach (Match link in Link().Matches(inner))
                blocks.Add(new Block(Kind.Link, Plain(link.Groups["inner"].Value), WebUtility.HtmlDecode(link.Groups["href"].Value)));
        }

        return blocks;
    }

    /// <summary>
    /// The order matters: line breaks of the source become spaces before br tags add real ones, and
    /// entities are decoded last, so an escaped angle bracket is not taken for a tag.
    /// </summary>
    private static string Plain(string html) =>
        WebUtility.HtmlDecode(Tag().Replace(LineBreak().Replace(Blanks().Replace(html, " "), "\n"), "")).Trim(' ');

    [GeneratedRegex(@"<(script|style)\b.*?</\1>|<!--.*?-->", RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex Hidden();

    [GeneratedRegex(@"<(?<name>h\d|p|li)\b[^>]*>(?<inner>.*?)</\k<name>>", RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex Element();

    /// <summary>
    /// Only an href in double quotes counts; other links remain plain text.
    /// </summary>
    [GeneratedRegex("""<a\b[^>]*\bhref="(?<href>[^"]*)"[^>]*>(?<inner>.*?)</a>""", RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex Link();

    [GeneratedRegex(@" ?<br ?/?> ?", RegexOptions.IgnoreCase)]
    private static partial Regex LineBreak();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    [GeneratedRegex(@"[ \t\r\n]+")]
    private static partial Regex Blanks();

    /// <summary>One piece of a page. Only a link has an address.</summary>
    public readonly record struct Block(Kind Kind, string Text, string? Address = null);
}
