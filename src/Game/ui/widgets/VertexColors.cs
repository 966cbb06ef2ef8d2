/*
 * Recolours the vertices of a UI graphic before it is drawn. Both effects receive the quads in
 * Modify and pass Recolor a function that works out one vertex's new colour. One raises the red,
 * green and blue channels to a power, while the other multiplies by a colour blended from the
 * vertex's place within the bounds.
 */
namespace uGUI;

/// <summary>Brightens the graphic on its object. Black and white stay as they are.</summary>
public sealed class BlightenColor : MeshEffect
{
    public float lightPow = 2;

    public static Color32 GetPowedColor(Color32 color, float exponent) => new(
        GetPowedColorElement(color.R, exponent), GetPowedColorElement(color.G, exponent), GetPowedColorElement(color.B, exponent), color.A);

    /// <summary>
    /// Scales the channel to 0..1, raises it to the power and rounds up: 64 with exponent 0.5 gives
    /// 127.75, so 128.
    /// </summary>
    public static byte GetPowedColorElement(byte channel, float exponent) => (byte)MathF.Ceiling(MathF.Pow(channel / 255f, exponent) * 255);

    /// <summary>
    /// The inverse makes a larger lightPow brighter: 2 becomes the exponent 0.5.
    /// </summary>
    public override void Modify(List<Quad> quads) => Recolor(quads, vertex => GetPowedColor(vertex.Color, 1 / lightPow));
}

/// <summary>Multiplies the graphic on its object by colours that change from edge to edge.</summary>
public sealed class GradientColor : MeshEffect
{
    public DIRECTION direction = DIRECTION.Both;
    public Color colorTop = Color.White;
    public Color colorBottom = Color.Black;
    public Color colorLeft = new(1, 0, 0);
    public Color colorRight = new(0, 0, 1);

    public enum DIRECTION { Vertical, Horizontal, Both }

    /// <summary>The bounds of all corners, and of the origin.</summary>
    public static Rect GetRect(List<Quad> quads)
    {
        // Starting from zero rather than the first corner is what takes the origin in; an empty
        // list yields a rect without size.
        var (min, max) = (Vector2.Zero, Vector2.Zero);
        foreach (var quad in quads)
        {
            foreach (var corner in (ReadOnlySpan<UiVertex>)[quad.LowerLeft, quad.UpperLeft, quad.UpperRight, quad.LowerRight])
                (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        }

        return new Rect(min, max - min);
    }

    public override void Modify(List<Quad> quads)
    {
        // A flat rect would make the share a division by zero, so its colours stay unchanged.
        if (GetRect(quads) is { Width: > 0, Height: > 0 } bounds)
            Recolor(quads, vertex => (Color)vertex.Color * ColorAt((vertex.Position - bounds.Min) / bounds.Size));
    }

    private Color ColorAt(Vector2 share)
    {
        // Shares run from 0 at the left and bottom to 1 at the right and top.
        var (vertical, horizontal) = (Color.Lerp(colorBottom, colorTop, share.Y), Color.Lerp(colorLeft, colorRight, share.X));
        return direction switch
        {
            DIRECTION.Vertical => vertical,
            DIRECTION.Horizontal => horizontal,
            DIRECTION.Both => vertical * horizontal,
            _ => Color.White,
        };
    }
}
