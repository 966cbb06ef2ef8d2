namespace Engine;

// An object becomes a rectangle when one of these values is set. A parent that is none counts as a rectangle of size 0.
public sealed partial class GameObject
{
    private static readonly Vector2 Middle = new(0.5f);

    private Vector2 anchorMin = Middle;
    private Vector2 anchorMax = Middle;
    private Vector2 pivot = Middle;
    private Vector2 sizeDelta;
    private Vector2 size;
    private bool sizeIsStale = true;

    public bool IsRect { get; private set; }

    /// <summary>The lower left anchor, as a share of the parent's rectangle.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => Reshape(ref anchorMin, value); }

    public Vector2 AnchorMax { get => anchorMax; set => Reshape(ref anchorMax, value); }

    /// <summary>The point that the position means and that rotation and scale turn about, as a share of the rectangle.</summary>
    public Vector2 Pivot { get => pivot; set => Reshape(ref pivot, value); }

    /// <summary>How much larger the rectangle is than the span of its anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Reshape(ref sizeDelta, value); }

    /// <summary>The resulting size under the present anchors.</summary>
    public Vector2 Size
    {
        get
        {
            if (sizeIsStale) (size, sizeIsStale) = (AnchorSpan + sizeDelta, false);
            return size;
        }
        set => SizeDelta = value - AnchorSpan;
    }

    /// <summary>The pivot, counted from the anchor point. Writing it changes the local position, and the other way round.</summary>
    public Vector2 AnchoredPosition
    {
        get => offset.AsVector2();
        set => MoveTo(new Vector3(value, offset.Z));
    }

    /// <summary>The rectangle in the object's own space, around its pivot.</summary>
    public Rect Rect => new(-pivot * Size, Size);

    private Vector2 AnchorSpan => (Parent?.Size ?? Vector2.Zero) * (anchorMax - anchorMin);

    private Vector2 AnchorPoint =>
        IsRect && Parent is not null ? (Vector2.Lerp(anchorMin, anchorMax, pivot) - Parent.pivot) * Parent.Size : Vector2.Zero;

    /// <summary>Makes it as large as its parent.</summary>
    public void Stretch() => (SizeDelta, AnchorMin, AnchorMax, Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.One, Middle);

    /// <summary>
    /// Where a ray meets this object's x–y plane, in its own space. False if it runs along the plane or the object has no area.
    /// </summary>
    public bool TryMeet(Ray ray, out Vector2 localPoint)
    {
        var (right, up) = (LocalToWorld.X.AsVector3(), LocalToWorld.Y.AsVector3());
        var across = Vector3.Cross(ray.Direction, up);
        var area = Vector3.Dot(right, across);
        var fromPivot = ray.Origin - Position;
        localPoint = area == 0
            ? Vector2.Zero
            : new Vector2(Vector3.Dot(fromPivot, across), Vector3.Dot(ray.Direction, Vector3.Cross(fromPivot, right))) / area;
        return area != 0;
    }

    private void Reshape(ref Vector2 target, Vector2 value)
    {
        if (IsRect && target == value) return;
        (target, IsRect) = (value, true);
        RectChanged();
    }

    private void RectChanged()
    {
        PoseChanged();
        SizeChanged();
    }

    private void SizeChanged()
    {
        if (sizeIsStale) return;    // then so is everything below
        sizeIsStale = true;
        foreach (var child in ChildList) child.SizeChanged();
    }
}
