namespace ZevLib;

/// <summary>Collects the pointer events of a frame, those of objects and those of the screen, and offers them to the listeners.</summary>
public sealed class EventManager : Immortal<EventManager>
{
    private const int LowestPriority = -10;
    private const float FlickDistance = 30;

    private readonly List<EventInfo> m_eventInfos = [];
    private readonly List<EventListener> m_listeners = [];
    private readonly List<EventListener> m_entryAdd = [];
    private readonly List<EventListener> m_entryDel = [];
    private Vector2 m_touchStartPos;
    private Vector2 m_touchEndPos;

    /// <summary>A listener has reacted to an event.</summary>
    public event Action<EventInfo>? Consumed;

    /// <summary>While set, events are lost, not delayed.</summary>
    public bool Disable { get; set; }

    /// <summary>The pointer was held when it was last looked at.</summary>
    public bool TouchPress { get; private set; }

    /// <summary>The pointer in pixels, as it was last looked at.</summary>
    public Vector2 ScreenOriginalPos { get; private set; }

    protected override int UpdateOrder => GameUpdateOrder.Events;

    /// <summary>The listeners of one frame are sorted by priority among themselves, and go behind all earlier ones.</summary>
    public void AddEventListener(EventListener listener) =>
        m_entryAdd.Insert(m_entryAdd.FindLastIndex(other => other.Primary >= listener.Primary) + 1, listener);

    /// <summary>Has every standard button, toggle and slider report its events.</summary>
    public void AddEventListener()
    {
        foreach (var control in Host.Current.World.FindComponents<Control>())
        {
            if (control is Button or Toggle or Slider) control.GameObject.GetOrAddComponent<EventTrigger>();
        }
    }

    public void DelEventListener(EventListener listener)
    {
        m_entryAdd.Remove(listener);
        m_entryDel.Add(listener);
    }

    public void SetEventInfo(EventTrigger.Type type, PointerEvent? pointer, Vector2 position, GameObject? target,
        string? buttonName, int buttonID, EventInfo.Flick flick = EventInfo.Flick.NONE)
    {
        var control = target == null ? null : StandardControlAround(target);
        target = control ?? target;
        m_eventInfos.Add(new EventInfo
        {
            type = type,
            name = control?.Name,
            hash = (target == null ? "" : target.Path + "/").GetHashCode(),
            pos = position,
            gameObj = target,
            buttonName = buttonName,
            buttonID = buttonID,
            dragPos = pointer is { } drag ? Canvas.ToUnits(drag.PressPosition) - Canvas.ToUnits(drag.Position) : Vector2.Zero,
            flickType = flick,
        });
    }

    public void SendEvent(EventInfo info) => m_eventInfos.Add(info);

    public void Clear() => m_eventInfos.Clear();

    public IReadOnlyList<EventInfo> GetEventInfo() => m_eventInfos;

    /// <summary>In canvas units from the centre.</summary>
    public Vector2 GetTouchPosition()
    {
        ScreenOriginalPos = Host.Current.Input.PointerPosition;
        return Canvas.ToUnits(ScreenOriginalPos);
    }

    public Vector2 GetTouchStartPosition() => m_touchStartPos;

    public Vector2 GetTouchEndPos() => m_touchEndPos;

    /// <summary>The flick of the last press.</summary>
    public EventInfo.Flick GetDirection()
    {
        // Rounded, so that exactly 30 units stay 30 after the way through pixels.
        var moved = Vector2.Round((m_touchEndPos - m_touchStartPos) * 100) / 100;
        var (across, up) = (MathF.Abs(moved.X), MathF.Abs(moved.Y));
        if (across == up || MathF.Max(across, up) <= FlickDistance) return EventInfo.Flick.NONE;
        if (across > up) return moved.X > 0 ? EventInfo.Flick.RIGHT : EventInfo.Flick.LEFT;
        return moved.Y > 0 ? EventInfo.Flick.UP : EventInfo.Flick.DOWN;
    }

    protected override void Update()
    {
        RecordScreenPress();
        try
        {
            if (!Disable) Dispatch();
        }
        finally
        {
            m_eventInfos.Clear();
            foreach (var listener in m_entryDel) m_listeners.Remove(listener);
            m_listeners.AddRange(m_entryAdd);
            m_entryDel.Clear();
            m_entryAdd.Clear();
        }
    }

    private static GameObject? StandardControlAround(GameObject target) =>
        target.GetComponentAbove<Button>()?.GameObject
        ?? target.GetComponentAbove<Toggle>()?.GameObject
        ?? target.GetComponentAbove<Slider>()?.GameObject;

    /// <summary>Offers one event to one listener, and lets the event's object know how it went.</summary>
    private static bool Offer(EventInfo info, EventListener listener)
    {
        if (info.gameObj == null) return listener.Event(info);
        if (info.gameObj.GetComponent<EventTrigger>() is not { Enable: true } trigger) return false;
        var reacted = listener.Event(info);
        if (trigger != null) trigger.EventReaction(info.type, reacted);
        return reacted;
    }

    private void RecordScreenPress()
    {
        var position = GetTouchPosition();
        var held = Host.Current.Input.PointerHeld;
        if (held && !TouchPress)
        {
            m_touchStartPos = position;
            SetEventInfo(EventTrigger.Type.PointerDown, null, position, null, EventInfo.Screen, 0);
        }

        if (held) SetEventInfo(EventTrigger.Type.PointerEnter, null, position, null, EventInfo.Screen, 0);
        if (!held && TouchPress)
        {
            m_touchEndPos = position;
            SetEventInfo(EventTrigger.Type.PointerUp, null, position, null, EventInfo.Screen, 0, GetDirection());
        }

        TouchPress = held;
    }

    private void Dispatch()
    {
        var threshold = LowestPriority;
        foreach (var listener in m_listeners)
        {
            if (!listener.Active || listener.Primary < threshold) continue;
            for (var i = 0; i < m_eventInfos.Count; i++)
            {
                var info = m_eventInfos[i];
                if (!Offer(info, listener)) continue;
                Consumed?.Invoke(info);
                threshold = listener.Primary;
                break;
            }
        }
    }
}
