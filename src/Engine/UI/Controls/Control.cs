namespace Engine;

/// <summary>A standard control: it can be locked while it stays visible, and it darkens while it is pressed.</summary>
public abstract class Control : Component, IPointerHandler
{
    private static readonly Tint PressedTint = new(Blend.Multiply, new Color(0.85f, 0.85f, 0.88f), Rate: 1);
    private static readonly Tint LockedTint = new(Blend.Mix, new Color(0.89f, 0.85f, 0.82f), Rate: 0.7f);

    [Stored]
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            if (IsActive) ShowState(pressed: false);
        }
    } = true;

    /// <summary>The graphic that shows whether it is pressed or locked. May be none.</summary>
    [Stored] public Graphic? Face { get; set; }

    /// <summary>Neither it nor a group above it is locked.</summary>
    public bool AcceptsInput
    {
        get
        {
            for (var node = GameObject; node is not null; node = node.Parent)
            {
                if (node.GetComponent<CanvasGroup>() is { IsActive: true, Interactable: false }) return false;
            }

            return Interactable;
        }
    }

    void IPointerHandler.OnPointerEnter(PointerEvent pointer) => ShowState(pressed: !Host.Current.Pointer.IsDragging);

    void IPointerHandler.OnPointerExit(PointerEvent pointer) => ShowState(pressed: false);

    void IPointerHandler.OnPressTaken(PointerEvent pointer) => ShowState(pressed: false);

    void IPointerHandler.OnPointerUp(PointerEvent pointer) => ShowState(pressed: false);

    public virtual void OnPointerDown(PointerEvent pointer) { }

    public virtual void OnPointerClick(PointerEvent pointer) { }

    protected override void OnEnabled() => ShowState(pressed: false);

    private void ShowState(bool pressed)
    {
        if (Face != null) Face.Tint = !Interactable ? LockedTint : pressed ? PressedTint : default;
    }
}
