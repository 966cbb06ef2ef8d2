namespace Engine;

/// <summary>Shows which part of a scroll view's content is in sight, and moves it. It hides while everything is.</summary>
public sealed class Scrollbar : Control, IDragHandler
{
    private const float ShortestHandle = 40;

    private ScrollView? view;
    private int axis;

    /// <summary>The handle's length, as a share of the track.</summary>
    private float length;

    /// <summary>How far from its middle the handle was taken, as a share of the track.</summary>
    private float grip;

    /// <summary>Stretched over a part of its parent, which is the track.</summary>
    [Stored] public GameObject? Handle { get; set; }

    float IDragHandler.DragThreshold => 0;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (Handle == null) return;
        grip = Along(pointer) - (Handle.AnchorMin[axis] + length / 2);
        if (MathF.Abs(grip) > length / 2) grip = 0;
        OnDrag(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer)
    {
        if (view == null || length >= 1) return;
        view.NormalizedPosition = view.NormalizedPosition.WithElement(axis, (Along(pointer) - grip - length / 2) / (1 - length));
    }

    public void OnEndDrag(PointerEvent pointer) { }

    /// <param name="slack">How far the content can move.</param>
    internal void Show(ScrollView view, int axis, float slack)
    {
        (this.view, this.axis) = (view, axis);
        GameObject.SetActive(slack >= 1);
        if (slack < 1 || Handle?.Parent is not { } track) return;

        var seen = view.View.Size[axis];
        length = MathF.Min(1, MathF.Max(seen / (seen + slack), ShortestHandle / track.Size[axis]));
        var start = view.NormalizedPosition[axis] * (1 - length);
        Handle.AnchorMin = Handle.AnchorMin.WithElement(axis, start);
        Handle.AnchorMax = Handle.AnchorMax.WithElement(axis, start + length);
    }

    private float Along(PointerEvent pointer)
    {
        var track = Handle?.Parent ?? GameObject;
        return (pointer.In(track) - track.Rect.Min)[axis] / track.Size[axis];
    }
}
