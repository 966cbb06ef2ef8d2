namespace GameEvent;

/// <summary>Where the widgets of the event board find their data.</summary>
public sealed class EventTest : Component
{
    public static EventTest? Instance { get; private set; }

    /// <summary>Whoever shows the board assigns it.</summary>
    public Pack.Manager? DataManager { get; set; }

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled() => Instance = null;
}
