namespace Engine;

/// <summary>A value between two bounds, from left to right. Locked, it is a gauge.</summary>
/// <remarks>Value and bounds may be set in any order: the value is kept as given and brought into the bounds when it is read.</remarks>
public class Slider : Control, IDragHandler
{
    [Stored] private float value;
    private float min;
    private float max = 1;

    /// <summary>What <see cref="Value"/> reads has changed, by the player or by code.</summary>
    public event Action<float>? Changed;

    [Stored] public List<BoundAction> OnValueChanged { get; set; } = [];

    /// <summary>Stretched from its parent's left edge as far as the value reaches.</summary>
    [Stored] public GameObject? Fill { get; set; }

    /// <summary>Anchored along its parent where the value is.</summary>
    [Stored] public GameObject? Handle { get; set; }

    [Stored] public bool WholeNumbers { get; set; }

    [Stored] public float Min { get => min; set => Set(ref min, value); }

    [Stored] public float Max { get => max; set => Set(ref max, value); }

    public float Value
    {
        get => MathF.Max(min, MathF.Min(max, WholeNumbers ? MathF.Round(value) : value));
        set => Set(ref this.value, value);
    }

    /// <summary>The value as a share of the range, from 0 to 1.</summary>
    public float Share => max > min ? (Value - min) / (max - min) : 0;

    float IDragHandler.DragThreshold => 0;

    public override void OnPointerDown(PointerEvent pointer) => OnDrag(pointer);

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer)
    {
        var track = (Handle ?? Fill)?.Parent ?? GameObject;
        Value = float.Lerp(min, max, Math.Clamp((pointer.In(track).X - track.Rect.X) / track.Rect.Width, 0, 1));
    }

    public void OnEndDrag(PointerEvent pointer) { }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    private void Set(ref float target, float number)
    {
        var before = Value;
        target = float.IsNaN(number) ? 0 : number;
        if (IsActive) Show();
        if (Value == before) return;
        if (IsActive) BoundAction.InvokeAll(OnValueChanged);
        Changed?.Invoke(Value);
    }

    private void Show()
    {
        Fill?.AnchorMin = Fill.AnchorMin with { X = 0 };
        Fill?.AnchorMax = Fill.AnchorMax with { X = Share };
        Handle?.AnchorMin = Handle.AnchorMin with { X = Share };
        Handle?.AnchorMax = Handle.AnchorMax with { X = Share };
    }
}
