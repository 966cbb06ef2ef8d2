namespace ZevLib;

/// <summary>Reports what the pointer does on its object to the event manager, and adds the long press.</summary>
public class EventTrigger : Component, IPointerHandler, IOperations
{
    public const float LONG_PRESS_MAX = 0.3f;

    private GameObject? LongPressObj;
    private float LongPress = -1;

    /// <summary>A long press has fired, and swallows the up and the click that follow.</summary>
    private bool LongPressEnable;

    private bool longPressWasTaken;

    public enum Type { PointerEnter, PointerExit, PointerDown, PointerUp, PointerClick, Drop, LongPress, ValueChangeFloat }

    [Stored] public int ButtonID { get; set; }

    /// <summary>While false, listeners are not offered this object's events.</summary>
    public virtual bool Enable
    {
        get => true;
        set { }
    }

    public virtual string? ButtonName => null;

    protected override int UpdateOrder => GameUpdateOrder.Triggers;

    public virtual void OnPointerEnter(PointerEvent pointer) => Report(Type.PointerEnter, pointer);

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        (LongPressObj, LongPressEnable) = (null, false);
        Report(Type.PointerExit, pointer);
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (EventManager.Instance.TouchPress) return;
        (LongPressObj, LongPress, LongPressEnable) = (GameObject, 0, false);
        Report(Type.PointerDown, pointer);
    }

    /// <summary>A row that travels with the finger while its list scrolls is not being held.</summary>
    public virtual void OnPressTaken(PointerEvent pointer) => LongPressObj = null;

    public virtual void OnPointerUp(PointerEvent pointer) => EndPress(Type.PointerUp, pointer);

    public virtual void OnPointerClick(PointerEvent pointer) => EndPress(Type.PointerClick, pointer);

    public virtual void OnDrop(PointerEvent pointer) => Report(Type.Drop, pointer);

    /// <summary>For a control whose value changes. The value is not passed on: the screen reads it from the control.</summary>
    public void OnValueChanged() => Report(Type.ValueChangeFloat);

    /// <summary>Called after each listener that was offered one of this object's events.</summary>
    public virtual void EventReaction(Type type, bool reacted)
    {
        // One taker is enough: the menus are offered it too, before or after the screen, and ignore it.
        if (type == Type.LongPress) LongPressEnable = longPressWasTaken |= reacted;
    }

    public virtual bool Perform(string operation)
    {
        if (operation != nameof(OnValueChanged)) return false;
        OnValueChanged();
        return true;
    }

    protected override void Update()
    {
        if (LongPressObj == null) return;
        LongPress += Time.Delta;
        if (LongPress <= LONG_PRESS_MAX) return;
        Report(Type.LongPress);
        (LongPressObj, LongPressEnable, longPressWasTaken) = (null, true, false);
    }

    /// <summary>An object that is hidden while it is held never hears of the release.</summary>
    protected override void OnDisabled() => LongPressObj = null;

    private void EndPress(Type type, PointerEvent pointer)
    {
        LongPressObj = null;
        if (!LongPressEnable) Report(type, pointer);
    }

    private void Report(Type type, PointerEvent? pointer = null)
    {
        var position = pointer is { Position: var pixel } ? Canvas.ToUnits(pixel) : Vector2.Zero;
        EventManager.Instance.SetEventInfo(type, pointer, position, GameObject, ButtonName, ButtonID);
    }
}
