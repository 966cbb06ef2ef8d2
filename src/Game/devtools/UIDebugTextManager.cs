/// <summary>The last lines of the log, drawn over the running game for developers.</summary>
public sealed class UIDebugTextManager : Immortal<UIDebugTextManager>
{
    public const int LOG_MAX = 20;

    private readonly List<string> logStack = [];

    /// <summary>Made when there first is something to draw.</summary>
    private GuiArea? area;

    private (string? Name, string Line) music;

    /// <summary><see cref="Sound"/> shows only what came by <see cref="SetLog"/>.</summary>
    public enum LOG_TYPE { None, Sound, Warning, AllLog }

    public LOG_TYPE DispLogType
    {
        get;
        set
        {
            field = value;
            Log.Traced -= TakeIn;
            if (value >= LOG_TYPE.Warning) Log.Traced += TakeIn;
        }
    }

    /// <summary>Rich text, the oldest first.</summary>
    public IReadOnlyCollection<string> Lines => logStack;

    public void SetLog(string text) => Add($"<color=#88ff88>{text}</color>");

    protected override void Update()
    {
        var isShown = DispLogType != LOG_TYPE.None && logStack.Count > 0;
        area?.GameObject.SetActive(isShown);
        if (!isShown) return;

        area ??= NewArea();
        if (SoundManager.Instance.audioSources["BGM"].Clip is { Name: var name })
        {
            if (name != music.Name) music = (name, $"<color=#88ddff>Playing BGM : {name}</color>");
            area.Markup(music.Line);
        }

        for (var i = logStack.Count - 1; i >= 0; i--) area.Markup(logStack[i]);
    }

    protected override void OnDestroyed() => Log.Traced -= TakeIn;

    private static GuiArea NewArea()
    {
        var (corner, top) = (Vector2.UnitY, LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.TOP));
        var box = new GameObject("DebugLog", top) { AnchorMin = corner, AnchorMax = corner, Pivot = corner };
        (box.Size, box.AnchoredPosition) = (Canvas.Size * new Vector2(0.6f, 0.5f), new Vector2(16, -16));

        // A middle grey, on which both the blue and the white of a line can be read.
        var grey = new Color(0.42f, 0.42f, 0.45f, 0.85f);
        return box.AddComponent(new GuiArea { FontSize = (int)Canvas.Size.Y / 45, BoxColor = grey, TakesHits = false });
    }

    private void TakeIn(LogLevel level, string message, string trace)
    {
        if (DispLogType == LOG_TYPE.Warning && level == LogLevel.Info) return;
        var color = level switch { LogLevel.Info => "blue", LogLevel.Warning => "yellow", _ => "red" };
        var calls = trace.Split('\n', 3, StringSplitOptions.TrimEntries);
        var caller = level == LogLevel.Exception || calls.Length == 1 ? calls[0] : calls[1];
        Add($"<color={color}>{message}</color> <color=white>{caller}</color>");
    }

    private void Add(string line)
    {
        if (logStack.Count == LOG_MAX) logStack.RemoveAt(0);
        logStack.Add(line);
    }
}
