namespace ZevLib;

/// <summary>
/// The controller of one loaded scene. It starts, waits until it is ready, runs until another scene is asked for, and ends.
/// </summary>
public abstract class SceneRootBase : Component
{
    private readonly FuncFlow _m_func_flow = new();
    private readonly EventListener _m_event_listener;
    private readonly Stack<SceneBase> _m_stackScene = new();
    private int _m_sceneSubID = -1;

    protected SceneRootBase() => _m_event_listener = new EventListener(Hear);

    /// <summary>It has run its last step, and the scene manager may replace it.</summary>
    public bool IsTerm { get; private set; }

    /// <summary>The scene manager has begun to replace it.</summary>
    public bool IsLeft { get; private set; }

    public bool IsPopSub { get; private set; }

    /// <summary>Whether <see cref="OnGUIEvent"/> is offered pointer events. Off at first.</summary>
    public bool EventActive
    {
        get => _m_event_listener.Active;
        set => _m_event_listener.Active = value;
    }

    public void EntrySceneSub(int subID) => _m_sceneSubID = subID;

    public void AddSceneSub(int subID)
    {
        if (CreateSceneSubName(subID) is not { } scene) return;
        scene.Root = this;
        scene.Initialize();
        _m_stackScene.Push(scene);
    }

    /// <summary>Asks the topmost sub scene to end.</summary>
    public void SubSceneSub() => IsPopSub = true;

    public string DebugGetSceneName() => $"{this} : {(_m_stackScene.TryPeek(out var top) ? top : "None")}";

    /// <summary>A change of scene has begun: no more events, and no more steps.</summary>
    public virtual void EventExit()
    {
        (IsLeft, EventActive) = (true, false);
        _m_func_flow.NextFunc(null);
        _m_event_listener.Exit();
        foreach (var scene in _m_stackScene) scene.EventExit();
    }

    /// <summary>It is being left by a push. Like every scene it is loaded anew on return.</summary>
    protected internal virtual void onSuspend() { }

    /// <summary>It was loaded by a pop.</summary>
    protected internal virtual void onResume() { }

    /// <summary>It is being left by a next or a pop.</summary>
    protected internal virtual void onRelease() { }

    protected abstract SceneBase? CreateSceneSubName(int subID);

    /// <returns>True to consume the event.</returns>
    protected virtual bool OnGUIEvent(EventInfo info) => false;

    protected virtual void onInitStart() { }

    /// <returns>True when the wait is over.</returns>
    protected virtual bool onInitWait() => true;

    protected virtual void onInit() { }

    protected virtual void onUpdate() { }

    /// <summary>Each frame, in every step and after the last.</summary>
    protected virtual void onAlwaysUpdate() { }

    /// <summary>A developer's overlay with the scene's name and both stacks. It shows while a scene calls it in each update.</summary>
    protected virtual void onGUI()
    {
        var (gui, cell) = (Host.Current.Gui, Host.Current.ScreenSize / new Vector2(4, 12));
        gui.Label(new Rect(0, 0, 4 * cell.X, cell.Y), DebugGetSceneName(), fontSize: 30);
        if (_m_stackScene.TryPeek(out var top)) top.OnGUI();
        SceneManager.Instance.DebugOnGUI(new Rect(2 * cell.X, cell.Y, cell.X, 5 * cell.Y));
        gui.Label(new Rect(3 * cell.X, cell.Y, cell.X, 5 * cell.Y), "SceneSubStack\n" + string.Join('\n', _m_stackScene));
    }

    protected virtual void onTermStart() { }

    /// <inheritdoc cref="onInitWait"/>
    protected virtual bool onTermWait() => true;

    protected virtual void onTerm() { }

    protected sealed override void Start()
    {
        if (IsLeft) return;
        _m_func_flow.NextFunc(FuncFlowInitStart);
        _m_event_listener.Entry();
        EventActive = false;
    }

    protected sealed override void Update()
    {
        _m_func_flow.Update();
        onAlwaysUpdate();
    }

    protected override void OnDestroyed() => _m_event_listener.Exit();

    private protected virtual bool Hear(EventInfo info) => OnGUIEvent(info);

    // Each step hands over before it calls its hook: the hook may leave the scene at once, which stops the chain for good.
    private void FuncFlowInitStart()
    {
        // A root that its scene brought along is there some frames before the change has ended and told it what it is opened for.
        if (SceneManager.Instance.IsChanging) return;
        _m_func_flow.NextFunc(FuncFlowInit);
        onInitStart();
    }

    private void FuncFlowInit()
    {
        if (!onInitWait() || IsLeft) return;
        _m_func_flow.NextFunc(FuncFlowUpdate);
        onInit();
    }

    private void FuncFlowUpdate()
    {
        onUpdate();
        if (IsLeft || UpdateSubScene() || !SceneManager.Instance.IsEntryScene) return;
        _m_func_flow.NextFunc(FuncFlowTerm);
        onTermStart();
    }

    private void FuncFlowTerm()
    {
        if (!onTermWait()) return;
        _m_func_flow.NextFunc(null);
        IsTerm = true;
        onTerm();
    }

    /// <returns>Whether a sub scene still runs.</returns>
    private bool UpdateSubScene()
    {
        if (_m_stackScene.TryPeek(out var top))
        {
            top.Update();
            if (!top.IsTerm) return true;
        }

        if (IsPopSub) _m_stackScene.TryPop(out _);
        IsPopSub = false;
        if (_m_sceneSubID < 0) return false;
        _m_stackScene.Clear();
        AddSceneSub(_m_sceneSubID);
        _m_sceneSubID = -1;
        return false;
    }
}
