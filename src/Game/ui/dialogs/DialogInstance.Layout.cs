using static DialogPartsBase;

// The window's size and the places of its parts. Nothing is kept between frames, so the window follows whatever changes inside it.
public sealed partial class DialogInstance
{
    private const float SideMargins = 120;

    /// <summary>What stays free above a window without a title, and below one without buttons.</summary>
    private const float BareEdge = 40;

    private const float PlateShare = 0.8f;

    /// <summary>A little less than the canvas, since the title and the cross stand out over the edge.</summary>
    public static Vector2 MaxSize => Canvas.Size - new Vector2(16);

    /// <summary>A window is wider than its widest part, and as high as all of them together.</summary>
    public static Vector2 AddWindowSize(Vector2 now, Vector2 partsSize) =>
        new(MathF.Max(now.X, partsSize.X + SideMargins), now.Y + partsSize.Y);

    private List<DialogPartsBase> Slot(Layout slot) => layoutTable[(int)slot];

    private void Arrange()
    {
        if (partsTable == null || windowRoot == null) return;
        foreach (var part in Slot(Layout.CCenter))
        {
            if (part is DialogPartsFooterParts text) text.FitInto(MaxSize.Y - Measure().Y + text.GetInnerSize().Y);
        }

        var size = Measure();
        tagMgrWindow.SetSize("Window", "Base", size);
        tagMgrWindow.SetSize("Window", "Sitaji", size * PlateShare);

        // What is still too large, and cannot scroll, is shown smaller.
        var fit = Vector2.Min(MaxSize / size, Vector2.One);
        windowRoot.Parent?.LocalScale = new Vector3(MathF.Min(fit.X, fit.Y));

        var window = new Rect(-size / 2, size);
        var height = window.Max.Y - (Slot(Layout.TCenter) is [var title, ..] ? title.GetInnerSize().Y : BareEdge);
        foreach (var part in partsTable) height = part.LayoutWindow(window, height);
    }

    /// <summary>Only the middle column counts.</summary>
    private Vector2 Measure()
    {
        var size = Vector2.Zero;
        foreach (var slot in (ReadOnlySpan<Layout>)[Layout.TCenter, Layout.CCenter, Layout.BCenter])
        {
            foreach (var part in Slot(slot)) size = AddWindowSize(size, part.GetInnerSize());
            if (slot != Layout.CCenter && Slot(slot).Count == 0) size.Y += BareEdge;
        }

        return size;
    }
}
