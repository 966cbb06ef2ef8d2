/*
 * Writes out the shapes that repeat one piece: scrolling lists, page views and page dots. List and
 * Pages build a clipped Viewport, take the single row or page line from below their own, turn it
 * into a template with Copied, and hand the References of these parts to a scroll component. Dots
 * builds its two templates itself. Templates carry the word "template", which keeps them out of
 * OwnTree and so out of the owner's animations.
 */
using Engine;
using ZevLib.SpriteStudioEngine;

namespace ContentBuilder.Templates;

internal sealed partial class Shapes
{
    /// <summary>What a scroll bar takes from the width of its list.</summary>
    private const float BarWidth = 20;

    /// <summary>
    /// Exactly one such child must be there: none and two are both a mistake. It is removed from
    /// the line, so that Close does not get it as an ordinary child.
    /// </summary>
    private static TreeLine TakeChild(TreeLine line, string word)
    {
        if (line.Children.FindAll(child => child.Word == word) is not [var only])
            throw line.Mistake($"\"{line.Word}\" needs one \"{word}\" below it");
        line.Children.Remove(only);
        return only;
    }

    /// <summary>With <c>columns</c> it grows downwards and has a scroll bar; with <c>rows</c> it grows to the right.</summary>
    private Node List(TreeLine line, Node? parent, Rect room)
    {
        var node = Open(line, parent, room);
        var rows = (int)(line.TakeNumber("rows") ?? 0);
        var columns = (int)(line.TakeNumber("columns") ?? (rows > 0 ? 0 : 1));
        // Both or neither is refused. With rows=2 alone columns becomes 0, with no setting it
        // becomes 1, and columns=0 alone fails here.
        if (rows > 0 == columns > 0) throw line.Mistake("a list has either columns or rows");
        // The flag is tested first so that it leaves the line even when the list has rows and
        // would get no bar anyway.
        var hasBar = !line.TakeFlag("nobar") && columns > 0;
        var padding = line.TakePair("padding") ?? Vector2.Zero;

        TakeHits(node);
        var (view, content) = Viewport(node, $"stretch right={(hasBar ? BarWidth : 0)}");
        // The room for one row. The count that is 0 is raised to 1, which avoids a division by
        // zero: a view of 600 by 400 with 3 columns and no padding gives 200 by 400.
        var share = (view.Size - 2 * padding) / Vector2.Max(new Vector2(columns, rows), Vector2.One);
        var row = Copied(TakeChild(line, "row"), node, share);
        node.Add<SpriteStudioEngineCustomScrollRect>(
            ("item", row.Reference),
            ("mask", view.Reference),
            ("Viewport", view.Reference),
            ("Content", content.Reference),
            ("Horizontal", rows > 0),
            ("Vertical", columns > 0),
            ("VerticalBar", hasBar ? Bar(node, "right=0 width=12 top=4 bottom=4").Reference : null),
            ("padding", new Vector4(padding, 0, 0)),
            ("margin", line.TakePair("pitch") ?? row.Size),
            ("horizontal_item_count", columns),
            ("vertical_item_count", rows));
        return Close(node, line);
    }

    private Node Pages(TreeLine line, Node? parent, Rect room)
    {
        var node = Open(line, parent, room);
        TakeHits(node);
        var (view, content) = Viewport(node, "");
        // Replaces the upper left corner that Viewport has set with the middle of the left edge,
        // as pages run sideways.
        content.Line["anchors"] = content.Line["pivot"] = new Vector2(0, 0.5f);
        node.Add<SpriteStudioEngineCustomScrollPageRect>(
            ("CloneItem", Copied(TakeChild(line, "page"), node, view.Size).Reference),
            ("Viewport", view.Reference),
            ("Content", content.Reference),
            ("Vertical", false),
            ("Page", line.TakeFlag("snap")));
        return Close(node, line);
    }

    private Node Dots(TreeLine line, Node? parent, Rect room)
    {
        // Must come before Open, which gets the line to place the object.
        line["height"] ??= 24;
        var node = Open(line, parent, room);
        var (dot, pitch) = (line.TakeWord("dot") ?? "dot", line.TakeNumber("pitch") ?? 24);
        var (first, second) = (Build(node, $"use {dot}"), Build(node, $"use {dot} x={pitch}"));
        // The word is changed only after Build, because both dots come from an ordinary "use"
        // line.
        first.Line.Word = second.Line.Word = "template";
        node.Add<SpriteStudioEngineCustomPageIcon>(
            ("PageItem", Build(node, "group dots").Reference),
            ("ClonePageItem1", first.Reference),
            ("ClonePageItem2", second.Reference),
            ("Vertical", false));
        return Close(node, line);
    }

    /// <summary>A row or a page: it stands beside the tree, and code makes as many copies of it as it needs.</summary>
    private Node Copied(TreeLine line, Node owner, Vector2 room)
    {
        var node = Open(line, owner, Placing.Around(room), word: "template");
        // With animations of its own, the copy is the nearest Scope for what is built below it,
        // instead of its owner.
        node.Animations = new Animations(node, theme);
        Show(node, line);
        return Close(node, line);
    }

    /// <summary>What cuts a scroll view's content to size, and that content, which hangs from its upper left corner.</summary>
    private (Node View, Node Content) Viewport(Node scrollView, string place)
    {
        var view = Build(scrollView, $"group view {place}");
        view.Add<RectClip>();
        var content = Build(view, "group content");
        content.Line["anchors"] = content.Line["pivot"] = new Vector2(0, 1);
        return (view, content);
    }

    private Node Bar(Node scrollView, string place)
    {
        // The 12 wide bar of a list stands in the 20 of BarWidth, so 8 stay free beside the view.
        var bar = Build(scrollView, $"image bar {place} picture=$ui_scroll blocks hidden");
        bar.Add<Scrollbar>(("Handle", Build(bar, "image thumb stretch picture=$ui_scroll_thumb").Reference));
        return bar;
    }
}
