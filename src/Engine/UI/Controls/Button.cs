namespace Engine;

/// <summary>A plain button: a click calls its stored actions, then its handlers.</summary>
public class Button : Control
{
    public event Action? Clicked;

    [Stored] public List<BoundAction> OnClick { get; set; } = [];

    public override void OnPointerClick(PointerEvent pointer)
    {
        BoundAction.InvokeAll(OnClick);
        Clicked?.Invoke();
    }
}
