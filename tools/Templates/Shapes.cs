/*
 * Turns parsed source lines into the plain object trees that get written out. Expand sets theme
 * entries apart from the rest, unfolds the shorthand and hands each root except a record to Build,
 * which picks a builder by the line's word. A builder such as Group runs Open for the object and
 * its box, Show for its picture, then Close, which builds the children through Build again.
 * Settings are taken off the line as they are read, and Close refuses what is left, so a builder
 * must read its own settings before calling Close.
 */
using Engine;
using ZevLib.SpriteStudioEngine;

namespace ContentBuilder.Templates;

/// <summary>Writes a source out as the plain lines that the game loads: each shape becomes its objects and components.</summary>
internal sealed partial class Shapes
{
    /// <summary>
    /// Shared by the fade in Panel and the slide in Enter, so that both end on the same frame.
    /// </summary>
    private const int FramesIn = 8;
    private const int FramesOut = 6;

    /// <summary>Stands in an image until code gives it a picture.</summary>
    private const string NoPicture = "$ui_clear";

    private const string White = "#FFFFFF";

    /// <summary>
    /// The shared theme widened by the entries of the one file being expanded.
    /// </summary>
    private readonly Theme theme;

    private Shapes(Theme theme) => this.theme = theme;

    /// <returns>One plain tree for each template, scene or record of the file.</returns>
    /// <exception cref="InvalidDataException">With file and line of the mistake.</exception>
    public static List<TreeLine> Expand(List<TreeLine> source, Theme shared)
    {
        // The file's own entries go into a copy of the shared theme, so they stay unknown to other
        // files. One that repeats the kind and name of a shared entry is a mistake.
        var shapes = new Shapes(shared.With(source.Where(Theme.IsEntry)));
        return Shorthand.Unfold(source.Where(line => !Theme.IsEntry(line)), shapes.theme)
            .ConvertAll(root => root.Word == "record" ? root : shapes.Build(root, parent: null, Placing.Around(Canvas.Size)).ToLine());
    }

    /// <summary>Its object, in its place and with its tag, but still without anything to show.</summary>
    private static Node Open(TreeLine line, Node? parent, Rect room, string? name = null, string word = "object")
    {
        // Without a name the object is called after its word, so a bare image line gives an object
        // named image.
        name ??= line.TakeName() ?? line.Word;
        // A name with a slash doubles as the tag: Button/Close gives that tag and an object named
        // Close. A tag setting wins over the name.
        var tag = line.TakeWord("tag") ?? (name.Contains('/') ? name : null);
        var box = line.TakeBox(room);
        // Without a slash IndexOf gives -1, so the cut starts at 0 and keeps the whole name.
        var node = new Node(line.Derive(word, name[(name.IndexOf('/') + 1)..]), parent) { Label = name, Box = box };
        var isStretched = line.TakeFlag("stretch");
        if (isStretched) node.Line.Arguments.Add("stretch");
        if (line.TakeFlag("hidden")) node.Line.Arguments.Add("hidden");
        if (box.Middle() != Vector2.Zero) node.Line["at"] = box.Middle();
        // A stretched object is written with the difference to its parent: a box of 380 by 280 in
        // a parent of 400 by 300 gives -20, -20. Plain does the reverse sum when it reads such a
        // size.
        node.Line["size"] = isStretched ? box.Size - (parent?.Size ?? room.Size) : box.Size;
        if (line.TakePair("scale") is { } scale) node.Line["scale"] = new Vector3(scale, 1);
        if (line.TakeNumber("angle") is { } angle) node.Line["angles"] = new Vector3(0, 0, angle);
        (node.Line["id"], node.Line["layer"]) = (line.Take("id"), line.Take("layer"));
        if (line.TakeNumber("opacity") is { } opacity) (node.Opacity, node.IsAnimated) = (opacity, true);
        if (tag is null) return node;

        // Exactly two parts, neither empty, make a tag; A/B/C and /B both end here.
        if (tag.Split('/') is not [not "" and var type, not "" and var tagName]) throw line.Mistake($"{tag} is no tag: write Type/Name");
        node.Add<SpriteStudioEngineCustomTag>(("tagType", type), ("tagName", tagName));
        node.IsAnimated = true;
        return node;
    }

    /// <summary>A rectangle that is not seen but takes the pointer.</summary>
    private static void TakeHits(Node node) =>
        node.Add<SpriteStudioEngineCustomImage>(("Invisible", node.Pictures.Count == 0))["TakesHits"] = true;

    /// <summary>
    /// Calls itself through Close and Plain, so a tree is built from the top down and a child can
    /// rely on its parent's size. Plain gets no room because it works out its box from its own line
    /// and the parent.
    /// </summary>
    private Node Build(TreeLine line, Node? parent, Rect room) => line.Word switch
    {
        "object" or "template" or "scene" => Plain(line, parent),
        "screen" or "panel" => Panel(line, parent, room),
        "group" or "image" or "cells" => Group(line, parent, room),
        "raw" => Raw(line, parent, room),
        "text" => Text(line, parent, room),
        "digits" => Digits(line, parent, room),
        "glyphs" => Glyphs(line, parent, room),
        "button" => Button(line, parent, room),
        "slider" => Slider(line, parent, room),
        "tabs" => Tabs(line, parent, room),
        "input" => Input(line, parent, room),
        "dropdown" => Dropdown(line, parent, room),
        "list" => List(line, parent, room),
        "pages" => Pages(line, parent, room),
        "dots" => Dots(line, parent, room),
        _ => throw line.Mistake($"\"{line.Word}\" is no shape that can stand here"),
    };

    /// <summary>A part of a shape, written as a source would.</summary>
    private Node Build(Node parent, string text) =>
        Build(Shorthand.Unfold([parent.Line.Write(text)], theme)[0], parent, Placing.Around(parent.Size));

    /// <summary>Builds what stands below the line, and makes sure that nothing on the line was left unread.</summary>
    private Node Close(Node node, TreeLine line)
    {
        // The cast cuts fractions off, so 2.5 counts as 2 and 0.5 becomes 0, which is refused.
        // Without the setting the value is null, which passes the check and gives every child the
        // full area.
        var columns = (int?)line.TakeNumber("columns");
        if (columns < 1) throw line.Mistake("columns must be 1 or more");
        if (line.TakePair("enter") is { } from) Enter(node, from, line);
        line.RefuseTheRest();

        // Component and anim lines are left out before counting, so they use up no cell of the
        // grid. Whatever the order in the source, shapes are built first, then components are
        // overridden, then anim blocks are read.
        var children = line.Children.FindAll(child => child.Word is not ("+" or "anim"));
        foreach (var (index, child) in children.Index())
            Build(child, node, columns is null ? Placing.Around(node.Size) : Placing.Cell(node.Size, columns.Value, children.Count, index));
        foreach (var component in line.Children.Where(child => child.Word == "+")) node.Override(component);
        foreach (var block in line.Children.Where(child => child.Word == "anim"))
            (node.Animations ?? throw block.Mistake("\"anim\" belongs directly below a screen, panel, button, row or page")).Read(block);
        return node;
    }

    /// <summary>Stays as it is written, while shapes below it are placed within its size.</summary>
    private Node Plain(TreeLine line, Node? parent)
    {
        // The copy takes over the settings before size is taken off the line below, so the written
        // object keeps its size. Settings are passed on, not checked, since RefuseTheRest is not
        // called here.
        var plain = new TreeLine(line.Word, line.Arguments) { Place = line.Place };
        plain.Inherit(line);
        plain.Children.AddRange(line.Children.Where(child => child.Word == "+"));

        var size = line["size"] is TreeValue.Word ? line.TakePair("size") : null;
        var around = parent?.Size ?? Canvas.Size;
        // With stretch, size is added to the parent's: -20, -20 in 400 by 300 gives 380 by 280.
        // Without stretch it is the size itself, and without either the parent's area is used.
        var node = new Node(plain, parent) { Box = Placing.Around(line.HasFlag("stretch") ? around + (size ?? default) : size ?? around) };
        foreach (var child in line.Children.Where(child => child.Word != "+")) Build(child, node, Placing.Around(node.Size));
        return node;
    }

    /// <summary>
    /// Animations must be set before Close, which refuses anim blocks on a node that has none. "in"
    /// and "out" are declared even under nofade, because Enter adds its slides to them.
    /// </summary>
    private Node Panel(TreeLine line, Node? parent, Rect room)
    {
        var node = Open(line, parent, room);
        var animations = node.Animations = new Animations(node, theme) { FollowsParent = !line.TakeFlag("manual") };
        animations.Declare("in", "out");
        if (!line.TakeFlag("nofade"))
        {
            animations.Add("in", node, $"opacity 0:0 {FramesIn}:1");
            animations.Add("out", node, $"opacity 0:1 {FramesOut}:0");
        }

        Show(node, line);
        return Close(node, line);
    }

    private Node Group(TreeLine line, Node? parent, Rect room)
    {
        // The name is read but not taken, so Open can still use it for the object while Show looks
        // up the set of that name.
        if (line.Word == "cells") line["cells"] = line.Name;
        // An image with neither colour nor picture still gets an image component this way, ready
        // for code to fill.
        if (line.Word == "image" && line["color"] is null) line["picture"] ??= NoPicture;
        var node = Open(line, parent, room);
        Show(node, line);
        return Close(node, line);
    }

    /// <summary>
    /// Show is not called, so a set, cells or color setting stays on the line and Close refuses it.
    /// </summary>
    private Node Raw(TreeLine line, Node? parent, Rect room)
    {
        var node = Open(line, parent, room);
        node.Add<SpriteStudioEngineCustomRawImage>(("Texture", line.Take("picture")), ("TakesHits", line.TakeFlag("blocks")));
        return Close(node, line);
    }

    /// <summary>Gives the object the picture, the cells or the colour that its line asks for, if any.</summary>
    private void Show(Node node, TreeLine line)
    {
        var (picture, cells) = (line.TakeWord("picture"), line.TakeWord("cells"));
        // With both settings given, set chooses the pictures while cells still names the tag added
        // further down.
        if ((line.TakeWord("set") ?? cells) is { } name)
        {
            var set = theme.Find("set", name, line);
            // The set's colour is only a default; one on the line itself stays.
            line["color"] ??= set["color"];
            node.Pictures.AddRange(Lettering.PicturesOf(set));
            node.Cell = (int)(line.TakeNumber("cell") ?? 0);
            // Cells count from 0, so a set of 4 pictures allows 0 to 3, and a set without pictures
            // is refused even for the default 0.
            if (node.Cell < 0 || node.Cell >= node.Pictures.Count) throw line.Mistake($"the set {name} has no cell {node.Cell}");
        }
        else if (picture != null)
        {
            node.Pictures.Add(picture);
        }

        if (cells != null)
        {
            node.Add<SpriteStudioEngineCustomFrameCellTag>(("tagName", cells));
            node.IsAnimated = true;
        }

        var color = line.TakeWord("color");
        if (color != null || node.Pictures.Count > 0)
        {
            var image = node.Add<SpriteStudioEngineCustomImage>(("TakesHits", line.TakeFlag("blocks")));
            if (node.Pictures.Count > 0) image["Sprite"] = node.Pictures[node.Cell];
            if (color != null) image["Color"] = theme.Color(color, line);
        }
        else if (line.TakeFlag("blocks"))
        {
            // Nothing is drawn here, so the component is made invisible and serves only to take
            // the pointer.
            TakeHits(node);
        }
    }

    /// <summary>Slides in from an offset as its screen opens, and back there as it closes.</summary>
    private static void Enter(Node node, Vector2 from, TreeLine line)
    {
        // The slides go into the animations of the surrounding scope, which must already have
        // "in"; this is why Panel declares it before its children are built.
        if (node.Scope is not { } animations || !animations.Has("in"))
            throw line.Mistake("only what stands on a screen or a panel can enter; put a button in a group");
        // dx and dy count from the object's own place, so 0 is where it rests. An x offset of -40
        // runs from -40 at frame 0 to 0 at frame 8, and on closing from 0 to -40 at frame 6.
        foreach (var (axis, offset) in new[] { ("dx", from.X), ("dy", from.Y) })
        {
            animations.Add("in", node, $"{axis} 0:{offset} {FramesIn}:0 ease=out");
            animations.Add("out", node, $"{axis} 0:0 {FramesOut}:{offset} ease=in");
        }
    }
}
