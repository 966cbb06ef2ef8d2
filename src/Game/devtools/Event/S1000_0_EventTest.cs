/// <summary>The prototype of the event page. It fetches the events and hands them to <see cref="GameEvent.EventTest"/>.</summary>
public sealed class S1000_0_EventTest : ToolScreen
{
    public static S1000_0_EventTest? Instance { get; private set; }

    /// <summary>Ends once, when the screen has loaded. Who asks later gets the events at once.</summary>
    public Pending<List<Packdata.Event>> ObservableOnLoaded { get; } = new();

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled() => Instance = null;

    protected override void RequestNetworkAPI() => Send(Calls.API_EventHome, _ => APIRequestComplete = true);

    protected override void LoadEntry()
    {
        base.LoadEntry();
        if (Cache.events is [var first, ..]) Log.Info(first.master_event.start_end_string);
    }

    protected override void LoadFinish() => ObservableOnLoaded.Finish(Cache.events ?? []);
}
