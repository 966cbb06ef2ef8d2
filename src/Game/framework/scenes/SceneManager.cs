namespace ZevLib;

/// <summary>Keeps the one active scene, the stack of those to return to, and one request for the next.</summary>
/// <remarks>A request for a scene that has no root class is refused with a line in the log, and the present scene stays.</remarks>
public abstract class SceneManager : Immortal<SceneManager>
{
    private readonly Stack<TEntryData> _m_sceneStack = new();
    private readonly List<FuncSceneEvent> _m_funcSceneEvtList = [];
    private SceneRootBase? _m_activeScene;
    private TEntryData? _m_activeEntry;

    /// <summary>Waits for the active scene to end. A later request replaces it.</summary>
    private Request? _m_entry;

    /// <summary>Waits only for the change that is running.</summary>
    private Request? offhand;

    public delegate void FuncSceneEvent(SceneEvent sceneEvent);

    public enum EntryType { Next, Push, Pop }

    /// <summary>A new root is attached; a change begins.</summary>
    public enum SceneEvent { START, END }

    public bool IsEntryScene => _m_entry != null;

    public bool IsChanging { get; private set; }

    /// <summary>The entries to return to, the next one first.</summary>
    public IReadOnlyCollection<TEntryData> SceneStack => _m_sceneStack;

    /// <summary>The name of the attached scene, or null.</summary>
    public string? ActiveSceneName => _m_activeEntry is { } entry ? GetSceneName(entry._m_sceneID) : null;

    /// <summary>The class names of the screens left by a push. With the two names below, screens decide whether to fade.</summary>
    public Stack<string> sceneName { get; } = new();

    public string? OldSceneName { get; set; }

    public string? NextSceneName { get; set; }

    protected override int UpdateOrder => GameUpdateOrder.Scenes;

    public abstract string? GetSceneName(int sceneID);

    public bool HasScene(int sceneID) => GetSceneClass(sceneID)?.IsSubclassOf(typeof(SceneRootBase)) ?? false;

    public T? GetActiveScene<T>() where T : SceneRootBase => _m_activeScene == null ? null : _m_activeScene as T;

    /// <param name="onLoadComplete">Called once, with the new root.</param>
    public virtual void Next(TEntryData entry, Action<SceneRootBase>? onLoadComplete = null) =>
        Ask(new(entry, EntryType.Next, onLoadComplete));

    public virtual void Push(TEntryData entry, Action<SceneRootBase>? onLoadComplete = null) =>
        Ask(new(entry, EntryType.Push, onLoadComplete));

    /// <summary>Takes the entry off the stack at once. On an empty stack it does nothing.</summary>
    public void Pop(Action<SceneRootBase>? onLoadComplete = null)
    {
        if (_m_sceneStack.TryPop(out var entry)) Ask(new(entry, EntryType.Pop, onLoadComplete));
    }

    /// <summary>Does not wait for the active scene to end, and drops a request that does.</summary>
    public virtual void OffhandNext(TEntryData entry, Action<SceneRootBase>? onLoadComplete = null) =>
        Insist(new(entry, EntryType.Next, onLoadComplete));

    /// <inheritdoc cref="OffhandNext"/>
    public virtual void OffhandPush(TEntryData entry, Action<SceneRootBase>? onLoadComplete = null) =>
        Insist(new(entry, EntryType.Push, onLoadComplete));

    /// <inheritdoc cref="OffhandNext"/>
    public virtual void OffhandPop(Action<SceneRootBase>? onLoadComplete = null)
    {
        if (_m_sceneStack.TryPop(out var entry)) Insist(new(entry, EntryType.Pop, onLoadComplete));
    }

    /// <summary>Empties the stack, and leaves the given entry as its only one.</summary>
    public void ResetSceneStack(TEntryData? entry)
    {
        _m_sceneStack.Clear();
        sceneName.Clear();
        if (entry != null) _m_sceneStack.Push(entry);
    }

    public void EventFuncEntry(FuncSceneEvent callback) => _m_funcSceneEvtList.Add(callback);

    public void EventFuncRemove(FuncSceneEvent callback) => _m_funcSceneEvtList.Remove(callback);

    public void EventFunc(SceneEvent sceneEvent)
    {
        foreach (var callback in _m_funcSceneEvtList.ToArray()) callback(sceneEvent);
    }

    /// <summary>For a developer's overlay: lists the stack, the next entry first.</summary>
    public void DebugOnGUI(Rect pixels) =>
        Host.Current.Gui.Label(pixels, "SceneStack\n" + string.Join('\n', _m_sceneStack.Select(DebugLabelOf)));

    protected abstract Type? GetSceneClass(int sceneID);

    protected override void Update()
    {
        if (IsChanging) return;
        if (offhand != null) LoadScene(ref offhand);
        else if (_m_entry != null && (_m_activeScene == null || _m_activeScene.IsTerm || _m_activeScene.IsLeft)) LoadScene(ref _m_entry);
    }

    /// <summary>An entry that was put on the stack by hand was never left, and has no label.</summary>
    private string? DebugLabelOf(TEntryData entry) => entry._m_debugLabel ?? GetSceneName(entry._m_sceneID);

    private void Ask(Request request)
    {
        if (Accepts(request)) _m_entry = request;
    }

    private void Insist(Request request)
    {
        if (!Accepts(request)) return;
        (_m_entry, offhand) = (null, request);
        if (!IsChanging) LoadScene(ref offhand);
    }

    private bool Accepts(Request request)
    {
        var id = request.Entry._m_sceneID;
        if (!HasScene(id)) Log.Warning($"There is no screen {GetSceneName(id) ?? id.ToString()}; the present one stays.");
        return HasScene(id);
    }

    private void LoadScene(ref Request? slot)
    {
        var request = slot!;
        slot = null;
        if (_m_activeEntry != null && _m_activeScene != null) _m_activeEntry._m_debugLabel = _m_activeScene.DebugGetSceneName();
        if (_m_activeEntry != null && request.Type == EntryType.Push) _m_sceneStack.Push(_m_activeEntry);
        StartTask(NextScene(request));
    }

    private IEnumerator NextScene(Request request)
    {
        IsChanging = true;
        try
        {
            Leave(request.Type);
            yield return Host.Current.World.LoadSceneAsync(GetSceneName(request.Entry._m_sceneID)!);
            Host.Current.ReleaseUnusedAssets();
            yield return null;
            yield return null;
            Attach(request);
        }
        finally
        {
            IsChanging = false;
        }
    }

    private void Leave(EntryType type)
    {
        try
        {
            if (_m_activeScene != null) _m_activeScene.EventExit();
        }
        catch (Exception error)
        {
            Log.Exception(error);       // a screen that fails on its way out must not hold the player
        }

        EventFunc(SceneEvent.END);
        if (_m_activeScene == null) return;
        if (type == EntryType.Push) _m_activeScene.onSuspend();
        else _m_activeScene.onRelease();
    }

    private void Attach(Request request)
    {
        var root = AddSceneScript(GetSceneClass(request.Entry._m_sceneID)!);
        (_m_activeScene, _m_activeEntry) = (root, request.Entry);
        root.EntrySceneSub(request.Entry._m_sceneSubID);
        request.OnLoadComplete?.Invoke(root);
        EventFunc(SceneEvent.START);
        if (request.Type == EntryType.Pop) root.onResume();
    }

    /// <summary>The root that the scene brought along, or a new one.</summary>
    private static SceneRootBase AddSceneScript(Type rootClass) =>
        Host.Current.World.FindComponents<SceneRootBase>(includeInactive: true).Find(rootClass.IsInstanceOfType)
        ?? new GameObject("_root") { LocalScale = Vector3.Zero }.AddComponent((SceneRootBase)Activator.CreateInstance(rootClass)!);

    /// <summary>A request for a scene. The stack keeps it for the return.</summary>
    public sealed class TEntryData(int sceneID = -1, int sceneSubID = -1)
    {
        public int _m_sceneID = sceneID;
        public int _m_sceneSubID = sceneSubID;
        public object? _m_userData;
        public object? _m_popData;
        public string? _m_debugLabel;
    }

    private sealed record Request(TEntryData Entry, EntryType Type, Action<SceneRootBase>? OnLoadComplete);
}
