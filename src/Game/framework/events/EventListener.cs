namespace ZevLib;

/// <summary>Is offered the pointer events of each frame while it is entered and active.</summary>
public sealed class EventListener(EventListener.EventCallback? m_event_func = null)
{
    private bool m_is_entry;

    /// <returns>True to consume the event: this listener sees no more of the frame, and later ones of lower priority see nothing.</returns>
    public delegate bool EventCallback(EventInfo info);

    /// <summary>The priority: 2 for the main menu, 1 for the side menu and the help overlay, 0 for all others.</summary>
    public int Primary { get; set; }

    public bool Active { get; set; }

    /// <summary>Takes effect after this frame's events have been offered.</summary>
    public void Entry()
    {
        if (m_is_entry) return;
        EventManager.Instance.AddEventListener(this);
        m_is_entry = Active = true;
    }

    /// <inheritdoc cref="Entry"/>
    public void Exit()
    {
        if (m_is_entry) EventManager.Existing?.DelEventListener(this);
        m_is_entry = false;
    }

    public bool Event(EventInfo info) => Active && m_event_func != null && m_event_func(info);
}
