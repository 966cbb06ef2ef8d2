/*
 * Writes out the shapes that a user operates: buttons, sliders, tabs, input fields and dropdowns.
 * The usual path is that a look fills in defaults, Open makes the node, Build adds its parts, a
 * component ties these together by their References, and Close gets node and line. Order counts,
 * because a Take call removes what it reads: a setting that two steps need is only looked at by
 * the first. Button captions go through Text, and the dropdown shares Viewport, Bar and BarWidth
 * with the lists.
 */
using Engine;
using ZevLib.SpriteStudioEngine;
using static ContentBuilder.Templates.LineReading;

namespace ContentBuilder.Templates;

internal sealed partial class Shapes
{
    private const float LabelMargin = 12;

    private Node Button(TreeLine line, Node? parent, Rect room)
    {
        theme.Apply("look", line, otherwise: "plain");
        var name = line.TakeName() ?? throw line.Mistake("a button needs a name");
        if (name.Contains('/')) throw line.Mistake($"a button's name is no tag: write NAME tag={name}");
        var node = Open(line, parent, room, name);
        node.Animations = new Animations(node, theme);
        node.Add<SpriteStudioEngineCustomButton>(("buttonName", name), ("mgr", node.Reference));

        // Caption and hasCells look at cells without taking it, before the line goes to Show: the
        // one to colour the label by cell, the other to drop the state pictures further down.
        var caption = Caption(node, line);
        var hasCells = line["cells"] != null;
        Show(node, line);
        TakeHits(node);
        AnimateStates(node, line, caption, hasCells);
        return Close(node, line);
    }

    /// <summary>The label and the icon of a button, side by side in its middle.</summary>
    private ButtonCaption Caption(Node button, TreeLine line)
    {
        var (text, icon) = (line.TakeText(), line.TakeWord("icon"));
        var (font, color) = (line.TakeNumber("font") ?? 24, theme.Color(line.TakeWord("label") ?? "ink", line));
        // Without labelat the caption sits one unit above the middle, as y counts upwards.
        var middle = line.TakePair("labelat") ?? Vector2.UnitY;
        var place = $"at={middle.X},{middle.Y}";
        if (text is null)
            return new ButtonCaption(null, icon is null ? null : Icon(button, icon, color, $"{place} size={IconSize(font)}"), color);

        var name = line.TakeWord("labeltag") ?? "label";
        var written = line.Write($"text {name} {place} inset={LabelMargin},0 style=button font={font} color={color}");
        // The text is added after parsing, so quotes or spaces in it never reach the parser.
        written.Arguments.Add(new TreeValue.Quoted(text));
        if (icon != null) written["icon"] = icon;
        // FollowCells throws for a set without labels, so cells is passed on only if the set has
        // them. The cell goes along to give the label its starting colour.
        if (line["cells"] is TreeValue.Word cells && theme.Find("set", cells.Text, line)["labels"] != null)
            (written["cells"], written["cell"]) = (cells, line["cell"]);
        var label = Text(written, button, Placing.Around(button.Size));
        // Text builds the icon before anything else below the label, so the first child is the
        // icon, or null if none was asked for.
        return new ButtonCaption(label, label.Children.FirstOrDefault(), color);
    }

    /// <summary>A disabled face is tinted if its look has no picture for that, or if code chooses its cell.</summary>
    private static void AnimateStates(Node button, TreeLine line, ButtonCaption caption, bool hasCells)
    {
        var animations = button.Animations!;
        var (pressed, chosen, off) = (line.TakeWord("pressed"), line.TakeWord("chosen"), line.TakeWord("off"));
        // The three are taken first and dropped afterwards, so that they do not stay behind on the
        // line as unused settings.
        if (hasCells) (pressed, chosen, off) = (null, null, null);
        var face = button.Pictures.Count > 0 ? button : null;

        animations.Declare("select_on", "off", "none");
        animations.Add("on", button, "scale 0:0.94 1:0.94 5:1 ease=out");
        // The pressed picture stands from key 0 and gives way at key 4 to the one shown at rest.
        if (pressed != null) animations.Add("on", face, $"picture 0:{pressed} 4:{face?.Pictures[face.Cell]}");
        if (chosen != null)
        {
            animations.Add("select_on", face, $"picture 0:{chosen}");
            if (caption.IsWhite) animations.Add("select_on", caption.Label, "tint 0:ink");
            if (caption.IsWhite) animations.Add("select_on", caption.Icon, "tint 0:ink");
        }

        // Both states get the same tracks. The label turns to off-ink whatever its colour, but the
        // icon does so only beside white text.
        foreach (var state in (string[])["off", "none"])
        {
            animations.Add(state, face, off is null ? "tint 0:off*0.9" : $"picture 0:{off}");
            animations.Add(state, caption.Label, "tint 0:off-ink");
            animations.Add(state, caption.Icon, caption.IsWhite ? "tint 0:off-ink" : "tint 0:off*0.4");
        }
    }

    /// <summary>
    /// Without a knob this only displays a value: it is not Interactable, has no Handle and skips
    /// TakeHits.
    /// </summary>
    private Node Slider(TreeLine line, Node? parent, Rect room)
    {
        theme.Apply("look", line, otherwise: "slider");
        var node = Open(line, parent, room);
        var (fill, knob) = (line.TakeWord("fill") ?? NoPicture, line.TakeWord("knob"));
        // The track can be thinner than the slider: size=300,40 with thickness=10 gives a track 10
        // high, while the knob stays 40 by 40.
        var thickness = line.TakeNumber("thickness") ?? node.Size.Y;
        var track = Build(node, $"image track height={thickness} picture={line.TakeWord("track") ?? NoPicture}");
        var pictures = line.TakeNamed().Prepend((Name: SpriteStudioEngineCustomSlider.DEFAULT_FILL, Value: fill));
        if (knob != null) pictures = pictures.Append((SpriteStudioEngineCustomSlider.DEFAULT_HANDLE, knob));

        // The fill is built below the track and not below the slider, so that stretching gives it
        // the track's thickness.
        var slider = node.Add<SpriteStudioEngineCustomSlider>(
            ("value", line.TakeNumber("value") ?? 0),
            ("Interactable", knob != null),
            ("Fill", Build(track, $"image fill stretch picture={fill}").Reference),
            ("_m_imageList", ListOf(pictures.Select(picture => RecordOf(("_m_name", picture.Name), ("_m_image", picture.Value))))));
        if (knob != null)
        {
            slider["Handle"] = Build(node, $"image knob size={node.Size.Y} picture={knob} blocks").Reference;
            TakeHits(node);
        }

        return Close(node, line);
    }

    /// <summary>One tab for each text on the line, or whatever panels stand below it.</summary>
    private Node Tabs(TreeLine line, Node? parent, Rect room)
    {
        var node = Open(line, parent, room);
        // Each text becomes a child line, just as if a tab had been written below this one.
        // TakeText removes what it returns, which ends the loop.
        while (line.TakeText() is { } text)
            line.Children.AddRange(Shorthand.Unfold([line.Write($"use tab {TreeText.Write(new TreeValue.Quoted(text))}")], theme));
        // A + line stands for a component and takes no column. Three tabs give 3 columns, and none
        // at all still gives 1.
        line["columns"] ??= Math.Max(1, line.Children.Count(child => child.Word != "+"));
        Close(node, line);

        // The child lines are nodes only after Close, so the component that refers to them has to
        // be added last.
        var tabs = ListOf(node.Children.Select(tab => tab.Reference));
        node.Add<SpriteStudioEngineCustomSwitchTab>(("tabList", tabs), ("tabAnimList", tabs));
        return node;
    }

    /// <summary>The text on the line is the hint that an empty field shows.</summary>
    private Node Input(TreeLine line, Node? parent, Rect room)
    {
        theme.Apply("look", line, otherwise: "input");
        var node = Open(line, parent, room);
        Show(node, line);
        TakeHits(node);
        var frame = line.TakeWord("chosen") is { } chosen ? Build(node, $"image focus picture={chosen} hidden") : null;
        // The hint and the typed text share this string, so that typing starts where the hint
        // stood.
        var place = $"left=24 right=24 font={line.TakeNumber("font") ?? 24} align={line.TakeWord("align") ?? "left"}";
        var hint = Build(node, $"text hint {place} color=soft {TreeText.Write(new TreeValue.Quoted(line.TakeText() ?? ""))}");
        // The typed text is plain, which turns its RichText off. Without max the Limit is 0.
        node.Add<SpriteStudioEngineCustomInputField>(
            ("Label", Build(node, $"text typed plain {place}").Reference),
            ("Placeholder", hint.Reference),
            ("FocusMark", frame?.Reference),
            ("Limit", (int)(line.TakeNumber("max") ?? 0)));
        return Close(node, line);
    }

    /// <summary>The texts on the line are its options until code sets others.</summary>
    private Node Dropdown(TreeLine line, Node? parent, Rect room)
    {
        const float RowHeight = 52;
        const float Margin = 12;

        theme.Apply("look", line, otherwise: "dropdown");
        var node = Open(line, parent, room);
        Show(node, line);
        TakeHits(node);
        var font = line.TakeNumber("font") ?? 24;
        var caption = Build(node, $"text caption plain left=24 right=52 font={font}");
        Build(node, "image arrow right=20 size=24 picture=$icon_down");

        // The list hangs from the lower edge of the face. Its height is five and a half rows and
        // two margins: 5.5 * 52 + 2 * 12 = 310.
        var list = Build(node, $"image options top={node.Size.Y} height={5.5f * RowHeight + 2 * Margin} picture=$ui_card blocks hidden");
        // The view ends 12 + 20 = 32 before the right edge. The bar runs from 24 to 12 before it,
        // which leaves a gap of 8 between them.
        var (view, content) = Viewport(list, $"stretch left={Margin} top={Margin} bottom={Margin} right={Margin + BarWidth}");
        var row = Build(content, $"group option top=0 height={RowHeight} blocks");
        // Engine.Dropdown is written in full because the short name means this method here.
        Build(row, $"image {Engine.Dropdown.ChosenMark} picture=$ui_option_on");
        Build(row, $"text name plain left=16 right=8 font={font}");
        var bar = Bar(list, $"stretch left={list.Size.X - Margin - 12} right={Margin} top={Margin + 4} bottom={Margin + 4}");
        list.Add<ScrollView>(
            ("Content", content.Reference), ("Viewport", view.Reference), ("Horizontal", false), ("VerticalBar", bar.Reference));

        List<TreeValue> options = [];
        while (line.TakeText() is { } option) options.Add(new TreeValue.Quoted(option));
        node.Add<Dropdown>(
            ("Face", node.Reference), ("Caption", caption.Reference), ("List", list.Reference), ("options", ListOf(options)));
        return Close(node, line);
    }

    private sealed record ButtonCaption(Node? Label, Node? Icon, string Color)
    {
        /// <summary>
        /// Color has been through theme.Color, so another name for the same colour counts as white
        /// too.
        /// </summary>
        public bool IsWhite => Color == White;
    }
}
