namespace Engine;

/// <summary>A switch that each click turns over.</summary>
public class Toggle : Control
{
    /// <summary>By the player or by code.</summary>
    public event Action<bool>? Changed;

    [Stored] public List<BoundAction> OnValueChanged { get; set; } = [];

    /// <summary>Shown while it is on.</summary>
    [Stored] public GameObject? Mark { get; set; }

    [Stored]
    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsActive)
            {
                Mark?.SetActive(value);
                BoundAction.InvokeAll(OnValueChanged);
            }

            Changed?.Invoke(value);
        }
    }

    public override void OnPointerClick(PointerEvent pointer) => IsOn = !IsOn;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Mark?.SetActive(IsOn);
    }
}
