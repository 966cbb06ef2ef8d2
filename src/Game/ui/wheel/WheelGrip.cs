using ZevLib;

/// <summary>Reports flicks and the mouse wheel over a wheel or a pager as events of their own. What covers it keeps them from it.</summary>
public sealed class WheelGrip : Component, IDragHandler, IWheelHandler
{
    /// <summary>The button name of its events, which carry a flick.</summary>
    public const string EventName = "Wheel";

    /// <summary>Its flicks are left and right, not up and down.</summary>
    public bool isSideways;

    private WheelTurns turns;

    public float DragThreshold => 30;

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) { }

    public void OnEndDrag(PointerEvent pointer)
    {
        var moved = Canvas.ToUnits(pointer.Position) - Canvas.ToUnits(pointer.PressPosition);
        var (onward, across) = isSideways ? (-moved.X, moved.Y) : (moved.Y, moved.X);
        if (MathF.Abs(onward) > MathF.Max(DragThreshold, MathF.Abs(across))) Report(isOnward: onward > 0);
    }

    // Scrolling down brings what comes next, as a flick up or to the left does.
    public void OnWheel(PointerEvent pointer)
    {
        var pages = turns.Count((isSideways ? pointer.Delta.X : 0) - pointer.Delta.Y);
        for (var i = 0; i < Math.Abs(pages); i++) Report(isOnward: pages > 0);
    }

    public void Report(bool isOnward) => EventManager.Instance.SendEvent(new EventInfo
    {
        type = EventTrigger.Type.PointerUp,
        buttonName = EventName,
        flickType = isSideways
            ? isOnward ? EventInfo.Flick.LEFT : EventInfo.Flick.RIGHT
            : isOnward ? EventInfo.Flick.UP : EventInfo.Flick.DOWN,
    });
}
