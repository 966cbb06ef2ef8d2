/*
 * Lays out the blocks of a read page inside a scrolling window made from a template. Place copies
 * the template into the popup layer, and the constructor leaves the window hidden. Each Show
 * rebuilds the content: it removes the old pieces, then copies, fills and stacks one sample per
 * block, and sizes the scroll area to fit.
 */
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static PageText;

/// <summary>The window in which a page stands, its blocks one below the other.</summary>
public sealed class PageSheet : TagManager
{
    public const string Template = "UI/WebPage";

    private const float Gap = 20;

    public PageSheet() : base(Place(), force: true) => SetActive(false);

    /// <param name="lowerLeft">In canvas units from that corner.</param>
    /// <param name="upperRight">In canvas units from that corner.</param>
    public void SetMargins(Vector2 lowerLeft, Vector2 upperRight)
    {
        // The frame shrinks by both margins and moves by half their difference: margins of (10,
        // 100) and (10, 10) take (20, 110) off the canvas size and give the position (0, 45).
        if (GetGameObject("Page", "Frame") is not { } frame) return;
        (frame.Size, frame.AnchoredPosition) = (Canvas.Size - lowerLeft - upperRight, (lowerLeft - upperRight) / 2);
    }

    /// <summary>A link's button has the index of its block as its id.</summary>
    public void Show(List<Block> blocks, bool canGoBack)
    {
        SetButtonActive("BT_PageReturn", canGoBack);
        SetPlainText("Text", "Title", blocks.Find(block => block.Kind == Kind.Title).Text);
        if (GetComponent<ScrollView>("Page", "Scroll") is not { Content: { } content } scroll) return;
        foreach (var old in content.Children.ToArray()) old.DestroyNow();

        var height = Gap;
        // The index counts skipped blocks too, so a link's button id fits the list that was passed
        // in.
        foreach (var (index, block) in blocks.Index())
        {
            if (block.Kind == Kind.Title || GetGameObject("Sample", $"{block.Kind}")?.Copy(content) is not { } piece) continue;
            if (block.Kind == Kind.Heading && height > Gap) height += Gap;
            // Before the placing, because Fill may change the height of a paragraph.
            Fill(piece, block, index);
            (piece.AnchorMin, piece.AnchorMax) = (Vector2.UnitY, Vector2.UnitY);
            // A first piece of 200 by 40 lands at (100, -40), and height then grows from 20 to 80,
            // or to 60 after a link.
            piece.AnchoredPosition = new Vector2(piece.Size.X / 2, -height - piece.Size.Y / 2);
            height += piece.Size.Y + (block.Kind == Kind.Link ? 0 : Gap);
        }

        (content.Size, content.AnchoredPosition) = (content.Size with { Y = height + Gap }, Vector2.Zero);
        scroll.StopMovement();
    }

    private static GameObject? Place()
    {
        if (Host.Current.BuiltIn.Load<GameObject>(Template) is not { } template) return null;
        return LayerManager.Instance.SetGameObject(VeskDefine.Layer.POPUP, template, copy: true);
    }

    private static void Fill(GameObject piece, Block block, int index)
    {
        var text = piece.GetComponentBelow<Text>(includeInactive: true)!;
        text.Value = block.Text;
        piece.GetComponentBelow<SpriteStudioEngineCustomButton>(includeInactive: true)?.ButtonID = index;
        if (block.Kind == Kind.Paragraph) piece.Size = piece.Size with { Y = text.PreferredHeight };
    }
}
