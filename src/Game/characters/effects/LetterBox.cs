/// <summary>Puts four bars around a window in the middle of the screen.</summary>
public sealed class LetterBox : Component
{
    private const float BarLength = 2000;
    private const float BarWidth = 300;

    /// <summary>
    /// Size of the window, read once in Start, so later changes move nothing.
    /// </summary>
    public int width;
    public int height;
    public Image? top;
    public Image? bottom;
    public Image? left;
    public Image? right;

    protected override void Start()
    {
        Place(top, Vector2.UnitY);
        Place(bottom, -Vector2.UnitY);
        Place(left, -Vector2.UnitX);
        Place(right, Vector2.UnitX);
    }

    private void Place(Image? bar, Vector2 outwards)
    {
        if (bar == null) return;
        // The pivot is the bar's inner edge, so it grows away from the window: the top bar gets
        // (0.5, 0), and with a height of 600 it reaches from 300 to 600.
        bar.GameObject.Pivot = (Vector2.One - outwards) / 2;
        bar.GameObject.AnchoredPosition = outwards * new Vector2(width / 2, height / 2);
        bar.GameObject.Size = outwards.X == 0 ? new Vector2(BarLength, BarWidth) : new Vector2(BarWidth, BarLength);
    }
}
