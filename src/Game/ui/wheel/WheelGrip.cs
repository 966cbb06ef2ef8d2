using ZevLib;

/// <summary>Reports flicks and the mouse wheel over a wheel as events of their own. Whatever covers the wheel keeps them from it.</summary>
public sealed class WheelGrip : Component, IDragHandler, IWheelHandler
{
    /// <summary>The button name of its events, whose flick is up or down.</summary>
    public const string EventName = "Wheel";

    public float DragThreshold => 30;

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) { }

    public void OnEndDrag(PointerEvent pointer)
    {
        var moved = Canvas.ToUnits(pointer.Position) - Canvas.ToUnits(pointer.PressPosition);
        if (MathF.Abs(moved.Y) > MathF.Max(DragThreshold, MathF.Abs(moved.X))) Report(isUp: moved.Y > 0);
    }

    // Scrolling down brings up what lies below, as a flick up does.
    public void OnWheel(PointerEvent pointer)
    {
        if (pointer.Delta.Y != 0) Report(isUp: pointer.Delta.Y < 0);
    }

    private static void Report(bool isUp) => EventManager.Instance.SendEvent(new EventInfo
    {
        type = EventTrigger.Type.PointerUp,
        buttonName = EventName,
        flickType = isUp ? EventInfo.Flick.UP : EventInfo.Flick.DOWN,
    });
}
