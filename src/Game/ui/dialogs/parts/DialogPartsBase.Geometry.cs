using ZevLib.SpriteStudioEngine;

// How parts are measured.
public abstract partial class DialogPartsBase
{
    /// <summary>The corner, the middle of an edge, or the centre that a slot stands for.</summary>
    public static Vector2 GetRectWindowPos(Layout slot, Rect window)
    {
        if (slot is < Layout.TLeft or > Layout.BRight) return Vector2.Zero;
        var (row, column) = Math.DivRem((int)slot, 3);
        return window.Min + window.Size * new Vector2(column, 2 - row) / 2;
    }

    /// <summary>The scales of the rectangles from the object up to its canvas, multiplied.</summary>
    public static Vector2 GetParentScale(GameObject target)
    {
        var scale = Vector2.One;
        for (var node = target; node != null && node.GetComponent<Canvas>() == null; node = node.Parent)
        {
            if (node.IsRect) scale *= node.LocalScale.AsVector2();
        }

        return scale;
    }

    /// <summary>The positions of the rectangles from the object up to the root, added.</summary>
    public static Vector2 GetParentPosition(GameObject root, GameObject target)
    {
        var position = Vector2.Zero;
        for (var node = target; node != null && node != root; node = node.Parent)
        {
            if (node.IsRect) position += PositionOf(node);
        }

        return position;
    }

    /// <summary>The bounds of the pictures and texts that are switched on. What scrolls counts as far as it is seen.</summary>
    public static Rect GetObjectChildImageRect(GameObject root) => Widen(null, root, root) ?? default;

    public static Rect GetInnerRect(Layout slot, Rect window, GameObject part) =>
        GetInnerRect(slot, window, part, GetObjectChildImageRect(part));

    /// <summary>The content where the part stands, stretched to those edges of the window that its slot touches.</summary>
    public static Rect GetInnerRect(Layout slot, Rect window, GameObject part, Rect content)
    {
        var (min, max) = (content.Min + PositionOf(part), content.Max + PositionOf(part));
        var (row, column) = Math.DivRem((int)slot, 3);
        if (column == 0) (min.X, max.X) = (window.Min.X, MathF.Max(window.Min.X, max.X));
        if (column == 2) (min.X, max.X) = (MathF.Min(window.Max.X, min.X), window.Max.X);
        if (row == 0) (min.Y, max.Y) = (MathF.Min(window.Max.Y, min.Y), window.Max.Y);
        if (row == 2) (min.Y, max.Y) = (window.Min.Y, MathF.Max(window.Min.Y, max.Y));
        return new Rect(min, max - min);
    }

    private static Rect? Widen(Rect? bounds, GameObject root, GameObject node)
    {
        var clips = node.GetComponent<RectClip>() != null;
        if (clips || node.GetComponent<Graphic>() is SpriteStudioEngineCustomImage or Text)
        {
            var (centre, half) = (GetParentPosition(root, node), Vector2.Abs(node.Size * GetParentScale(node)) / 2);
            var (min, max) = (centre - half, centre + half);
            if (bounds is { } before) (min, max) = (Vector2.Min(min, before.Min), Vector2.Max(max, before.Max));
            bounds = new Rect(min, max - min);
        }

        for (var i = 0; i < node.Children.Count && !clips; i++)
        {
            if (node.Children[i].ActiveSelf) bounds = Widen(bounds, root, node.Children[i]);
        }

        return bounds;
    }
}
