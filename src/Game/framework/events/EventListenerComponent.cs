using ZevLib;

/// <summary>A component that listens to pointer events from its start to its end.</summary>
public class EventListenerComponent : Component
{
    private EventListener? m_event_listener;

    public bool CbEventListener(EventInfo info) => OnEventListener(info);

    protected virtual bool OnEventListener(EventInfo info) => false;

    protected override void Start()
    {
        m_event_listener = new EventListener(CbEventListener);
        m_event_listener.Entry();
    }

    protected override void OnDestroyed() => m_event_listener?.Exit();
}
