/*
 * Lays out one help page as SVG text. Of reads a table row, and Draw puts the title, the page
 * number, the icon strip and the text on a fixed canvas. Every text passes through Outline, which
 * measures it and turns it into a path, so text that does not fit stops the build with the page's
 * name. Colours stay as style sheet variables, for whoever renders the SVG to supply.
 */
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>One help page: a title, a strip of icons with captions, and two lines of text.</summary>
internal sealed record HelpPage(string Title, string Icons, string Text)
{
    public const string Tile = "content/pictures/kit/ui_icon_back.svg";

    private const float Width = 816;
    private const float Height = 376;
    private const float Margin = 16;
    private const float IconLine = 152;

    public static HelpPage Of(Dictionary<string, string> row)
    {
        return new HelpPage(Cell("title"), Cell("icons"), Cell("text"));

        string Cell(string column) => row[column].Replace("{jewel}", GameSettings.PaidCurrencyName);
    }

    /// <returns>The page as an SVG, with its texts as outlines.</returns>
    public string Draw(Sources sources, int number, int count)
    {
        using var plain = SKTypeface.FromFile(sources.FullPath(FontRecipe.Medium));
        using var bold = SKTypeface.FromFile(sources.FullPath(FontRecipe.Bold));
        var svg = new StringBuilder($"""<svg xmlns="http://www.w3.org/2000/svg" width="{Width}" height="{Height}">""");
        svg.Append(Outline(Title, bold, 32, "navy", Width / 2, 42, room: Width - 200));
        if (count > 1) svg.Append(Outline($"{number} / {count}", bold, 20, "soft", Width - 56, 42, room: 80));
        svg.Append($"""<rect x="{Margin}" y="68" width="{Width - 2 * Margin}" height="204" rx="16" fill="var(--sand)"/>""");
        DrawIcons(svg, sources, bold);

        // A bar parts the two lines, whose baselines are then 316 and 354.
        if (Text.Split('|') is not { Length: <= 2 } lines) throw Mistake("only two lines fit");
        foreach (var (i, line) in lines.Index())
            svg.Append(Outline(line, plain, 24, "ink", Width / 2, 316 + 38 * i, room: Width - 2 * Margin));
        return svg.Append("</svg>").ToString();
    }

    private void DrawIcons(StringBuilder svg, Sources sources, SKTypeface typeface)
    {
        var words = Icons.Split(' ');
        // Signs hold no colon and take no place of their own, so only captioned icons share the
        // width.
        var count = words.Count(word => word.Contains(':'));
        var pitch = Math.Min(240, (Width - 2 * Margin) / count);
        // Centres the row: three icons get a pitch of 240 and stand at 168, 408 and 648. Four get
        // 784 / 4 = 196.
        var x = (Width - pitch * (count - 1)) / 2;
        foreach (var word in words)
        {
            if (word.Split(':') is not [var icon, var caption])
            {
                var sign = word switch { ">" => "right", "+" => "plus", _ => throw Mistake($"{word} is neither name:caption, > nor +") };
                // x already points at the next icon, so half a pitch back is the gap before it; x
                // does not advance. The inline style outranks the stroke that the class gives.
                svg.Append(Place(IconOf(sign).Replace("class=", "style=\"stroke:var(--brick)\" class="), x - pitch / 2, size: 40));
                continue;
            }

            svg.Append(Place(sources.Text(Tile), x, size: 136));
            svg.Append(Place(IconOf(icon), x, size: 84));
            svg.Append(Outline(caption, typeface, 24, "ink", x, 250, room: pitch - Margin));
            x += pitch;
        }

        string IconOf(string name) => sources.Text($"content/pictures/icons/icon_{name}.svg");
    }

    /// <summary>A square picture, centred on the line of icons.</summary>
    private static string Place(string picture, float x, float size)
    {
        var root = XElement.Parse(picture);
        // The root element is dropped and its children scaled, so the root needs a plain number as
        // its width; the height is taken to be the same.
        var scale = size / (float)root.Attribute("width")!;
        return $"""<g transform="translate({x - size / 2} {IconLine - size / 2}) scale({scale})">{string.Concat(root.Elements())}</g>""";
    }

    private string Outline(string text, SKTypeface typeface, float size, string colour, float centre, float baseline, float room)
    {
        using var font = new SKFont(typeface, size) { Hinting = SKFontHinting.None, Subpixel = true };
        // Measured with the same font that makes the path, so the width serves both for centring
        // and for the check against room.
        var width = font.MeasureText(text);
        if (!font.ContainsGlyphs(text)) throw Mistake($"the font lacks a character of {text}");
        if (width > room) throw Mistake($"{text} is too long");
        using var path = font.GetTextPath(text, new SKPoint(centre - width / 2, baseline));
        return $"""<path fill="var(--{colour})" d="{path.ToSvgPathData()}"/>""";
    }

    private InvalidDataException Mistake(string what) => new($"{HelpRecipe.Table}, page {Title}: {what}");
}
