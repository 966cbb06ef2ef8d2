/*
 * Writes out what shows characters: texts, with their icons and colours, and two kinds of digits
 * made from pictures. Text gives way to FollowCells for its colour if it stands on a picture with
 * cells. Digits and Glyphs set the line's size from the number of slots before Open, build that
 * many hidden images and list them in a component. The column of an alignment, its value modulo 3,
 * is 0 for left, 1 for centre and 2 for right, and the placing sums rest on that.
 */
using Engine;
using ZevLib.SpriteStudioEngine;
using static ContentBuilder.Templates.LineReading;

namespace ContentBuilder.Templates;

internal sealed partial class Shapes
{
    /// <summary>The height of a line of text, as a share of its size.</summary>
    private const float LineHeight = 1.35f;

    private const float OutlineWidth = 2;
    private const float IconGap = 8;

    /// <summary>
    /// Rounds a half to the even number: font 24 gives 30, and font 18 gives 22, from 22.5.
    /// </summary>
    private static float IconSize(float font) => MathF.Round(font * 1.25f);

    /// <summary>Good enough to centre an icon and a text together: a narrow letter takes a little over half a square.</summary>
    private static float WidthOf(string text, float font) => text.Sum(letter => char.IsAscii(letter) ? 0.6f : 1) * font;

    /// <summary>Unless it says otherwise, a text keeps to the side from which it is placed.</summary>
    private static TextAlignment TakeAlignment(TreeLine line) =>
        (line.TakeWord("align") ?? (line["left"] != null ? "left" : line["right"] != null ? "right" : "center")) switch
        {
            "left" => TextAlignment.MiddleLeft,
            "center" => TextAlignment.MiddleCenter,
            "right" => TextAlignment.MiddleRight,
            "topleft" => TextAlignment.UpperLeft,
            "top" => TextAlignment.UpperCenter,
            _ => throw line.Mistake("align is left, center, right, topleft or top"),
        };

    private Node Text(TreeLine line, Node? parent, Rect room)
    {
        theme.Apply("style", line, otherwise: "body");
        // The alignment has to be read before TakeBox, which removes the left and right that it
        // falls back on.
        var (font, lines, alignment) = (line.TakeNumber("font") ?? 0, line.TakeNumber("lines") ?? 1, TakeAlignment(line));
        // Without this a text would fill the height of its room. One line at font 24 gets 33, from
        // 32.4. A size or height on the line wins.
        if (line["size"] is null) line["height"] ??= MathF.Ceiling(font * LineHeight * lines);
        var (sample, icon, color) = (line.TakeText() ?? "", line.TakeWord("icon"), theme.Color(line.TakeWord("color") ?? "ink", line));
        var box = line.TakeBox(room);
        // The icon's share of the box: at font 24 it is 30 + 8 = 38. The text's own box starts
        // that much further right and is narrower by as much.
        var indent = icon is null ? 0 : IconSize(font) + IconGap;
        var node = Open(line, parent, box with { X = box.X + indent, Width = box.Width - indent });
        node.IsAnimated = true;
        if (icon != null)
        {
            // The free width that the alignment leaves before the text. Five ASCII letters at font
            // 24 take 72, so in a width of 300 centred text starts at 114, and the icon at 114 -
            // 38 = 76. For left alignment the icon lies at -38, outside the text's box. The Min
            // keeps a text that is too long from making this negative.
            var before = (node.Size.X - MathF.Min(WidthOf(sample, font), node.Size.X)) * ((int)alignment % 3) / 2;
            Icon(node, icon, color, $"left={before - indent} size={IconSize(font)}");
        }

        // The component's line is kept, because named styles and cells still change it below.
        var text = node.Add<SpriteStudioEngineCustomText>(
            ("Value", new TreeValue.Quoted(sample)),
            ("FontSize", (int)font),
            ("Style", line.TakeWord("weight") ?? nameof(FontStyle.Normal)),
            ("Color", color),
            ("Alignment", $"{alignment}"),
            ("Wraps", lines > 1),
            ("ShrinksToFit", true),
            ("RichText", !line.TakeFlag("plain")),
            ("TakesHits", false));

        var outline = line.TakeWord("outline") is { } around ? theme.Color(around, line) : null;
        if (outline != null) node.Add<CircleOutLine>(("m_EffectColor", outline), ("m_EffectDistance", OutlineWidth));
        if (line.TakeNamed() is [_, ..] named)
        {
            // The text's own colour goes first, under the default name. It passes through
            // theme.Color a second time below, so that method must accept a colour that it has
            // returned.
            named.Insert(0, (SpriteStudioEngineCustomText.DEFAULT_FONT_STYLE, color));
            text["_m_fontData"] = ListOf(named.Select(style => RecordOf(
                ("_m_name", style.Name),
                ("_m_color", theme.Color(style.Value, line)),
                ("_m_outlineFlag", outline != null),
                ("_m_outline", new Vector2(OutlineWidth)),
                ("_m_outlineColor", outline ?? color))));
        }

        // Comes after the component is made, since it replaces the Color set there with that of
        // the starting cell.
        if (line.TakeWord("cells") is { } cells) text["Color"] = FollowCells(node, line, cells, (int)font);
        return Close(node, line);
    }

    /// <summary>Beside white text it is the white one.</summary>
    private Node Icon(Node parent, string name, string textColor, string place) =>
        Build(parent, $"image icon {place} picture=$icon_{name}{(textColor == White ? "_white" : "")}");

    /// <summary>A text on a changing picture takes the colour that the set names for each cell.</summary>
    /// <returns>The colour that it starts with.</returns>
    private string FollowCells(Node text, TreeLine line, string cells, int font)
    {
        // The place of a colour in labels is the number of its cell: the second one belongs to
        // cell 1.
        var colors = theme.Find("set", cells, line).TakeWords("labels")?.ConvertAll(color => theme.Color(color, line))
            ?? throw line.Mistake($"the set {cells} names no colours for labels");
        text.Add<SpriteStudioEngineCustomFrameCellTag>(
            ("tagName", cells),
            ("_m_FontList", ListOf(colors.Select((color, cell) => RecordOf(("_m_Frame", cell), ("_m_Size", font), ("_m_Color", color))))));
        text.Add<SpriteStudioEnginePlayer>(("TextObject", text.Reference), ("CellTagObject", text.Reference));
        // A negative cell, or one past the end of the list, gives null here and so a mistake.
        return colors.ElementAtOrDefault((int)(line.TakeNumber("cell") ?? 0)) ?? throw line.Mistake($"the set {cells} has no such cell");
    }

    private Node Digits(TreeLine line, Node? parent, Rect room)
    {
        // There is no default, because the width and the number of images both depend on it.
        var slots = (int)(line.TakeNumber("max") ?? throw line.Mistake("digits need max=, the most characters that they show"));
        var (font, alignment) = (line.TakeNumber("font") ?? 24, TakeAlignment(line));
        var setName = line.TakeWord("set");
        var glyphs = setName is null ? Lettering.Glyphs(font) : GlyphSet.Of(theme.Find("set", setName, line), font);
        var color = theme.Color(line.TakeWord("color") ?? (setName is null ? "ink" : "card"), line);
        var outline = line.TakeWord("outline") is { } around ? theme.Color(around, line) : null;
        // Replaces whatever size the line had. With max=6 and a pitch of 20 the object is 120
        // wide.
        line["size"] = new Vector2(slots * glyphs.Pitch, glyphs.Size.Y);
        var node = Open(line, parent, room);

        // The row grows from the object's origin, which therefore lies on the side that the digits keep to.
        var pivot = new Vector2((int)alignment % 3 / 2f, 0.5f);
        (node.Line["pivot"], node.Line["at"]) = (pivot, node.Box.Min + pivot * node.Size);
        var slot = $"image glyph size={glyphs.Size.X},{glyphs.Size.Y} color={color} hidden";
        // ToList makes Build run once for each slot. Left lazy, the images would be built anew
        // each time the sequence is read.
        var images = Enumerable.Range(0, slots).Select(_ => Build(node, slot)).ToList();
        if (outline != null) images.ForEach(image => image.Add<CircleOutLine>(("m_EffectColor", outline), ("m_EffectDistance", 1.5f)));
        var items = glyphs.Pictures.Select(glyph => RecordOf(
            ("cText", new TreeValue.Quoted($"{glyph.Key}")), ("imageTex", glyph.Value), ("trim", Lettering.TrimOf(glyph.Key))));
        var table = RecordOf(("name", SpriteStudioEngineCustomImageText.DEFAULT_FONT_STYLE), ("table", ListOf(items)));
        // The alignment keeps only its column: "topleft" ends up as MiddleLeft, since the row is
        // one line high.
        node.Add<SpriteStudioEngineCustomImageText>(
            ("text", new TreeValue.Quoted(line.TakeText() ?? "")),
            ("limitNum", slots),
            ("margin", glyphs.Pitch),
            ("alignment", $"{TextAlignment.MiddleLeft + (int)alignment % 3}"),
            ("imageTable", ListOf(images.Select(image => image.Reference))),
            ("imageListTable", ListOf([table])));
        return Close(node, line);
    }

    /// <summary>Digits for screens of plain controls. Their pictures come from the record that <c>data</c> names.</summary>
    private Node Glyphs(TreeLine line, Node? parent, Rect room)
    {
        var count = (int)(line.TakeNumber("max") ?? throw line.Mistake("glyphs need max=, the most characters that they show"));
        var (glyphs, alignment) = (Lettering.Glyphs(line.TakeNumber("font") ?? 24), TakeAlignment(line));
        line["size"] = new Vector2(count * glyphs.Pitch, glyphs.Size.Y);
        var node = Open(line, parent, room);
        var row = Build(node, "group row");
        var look = $"size={glyphs.Size.X},{glyphs.Size.Y} color={line.TakeWord("color") ?? "ink"} hidden";
        // Centres the slots on the row: four with a pitch of 20 stand at -30, -10, 10 and 30.
        var places = Enumerable.Range(0, count).Select(i => (i - (count - 1) / 2f) * glyphs.Pitch);
        var slots = places.Select(x => Build(row, $"image slot x={x} {look}")).ToList();
        foreach (var slot in slots) slot.Add<GameEvent.ImageTextChild>(("image", slot.Reference));
        // The slack is nothing for left, half a pitch for centre and a whole pitch for right.
        node.Add<GameEvent.ImageText>(
            ("data", line.Take("data")),
            ("images", ListOf(slots.Select(slot => slot.Reference))),
            ("slack", (int)alignment % 3 / 2f * glyphs.Pitch));
        return Close(node, line);
    }
}
