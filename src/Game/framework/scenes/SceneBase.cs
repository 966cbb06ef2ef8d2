/*
 * Drives a sub scene through a chain of steps in a FuncFlow, where each step names its successor:
 * start, init, update, term. Initialize has to come before Update, since it sets the first step
 * and enters the event listener. The update step repeats until SceneManager holds a request or the
 * root pops its sub scene, and IsTerm then reports the end.
 */
namespace ZevLib;

/// <summary>A sub scene: the steps of a scene root, run by a root inside its own scene.</summary>
public class SceneBase
{
    private readonly FuncFlow _m_func_flow = new();
    private readonly EventListener _m_event_listener;

    public SceneBase() => _m_event_listener = new EventListener(OnGUIEvent);

    /// <summary>
    /// Must be set before the update step runs, which reads it whenever no scene request is
    /// waiting.
    /// </summary>
    public SceneRootBase Root { private get; set; } = null!;

    public bool IsTerm { get; private set; }

    public void Initialize()
    {
        _m_func_flow.NextFunc(FuncFlowInitStart);
        _m_event_listener.Entry();
    }

    public void Update()
    {
        _m_func_flow.Update();
        // Not tied to a step, so an override also runs while onInitWait still returns false,
        // before onInit has prepared anything.
        onAlwaysUpdate();
    }

    public void NextScene(SceneManager.TEntryData entry) => SceneManager.Instance.Next(entry);

    public void NextScene(int sceneID, int subID, object? userData) => NextScene(new(sceneID, subID) { _m_userData = userData });

    public void PushScene(SceneManager.TEntryData entry) => SceneManager.Instance.Push(entry);

    public void PushScene(int sceneID, int subID, object? userData, object? popData) =>
        PushScene(new(sceneID, subID) { _m_userData = userData, _m_popData = popData });

    public void PopScene() => SceneManager.Instance.Pop();

    public void AddScene(int subID) => Root.AddSceneSub(subID);

    public void SubScene() => Root.SubSceneSub();

    internal void EventExit() => _m_event_listener.Exit();

    /// <summary>What it adds to its root's overlay, whose left half is free for it.</summary>
    protected internal virtual void OnGUI() { }

    protected virtual bool OnGUIEvent(EventInfo info) => false;

    protected virtual void onSuspend() { }

    protected virtual void onResume() { }

    protected virtual void onRelease() { }

    protected virtual void onInitStart() { }

    protected virtual bool onInitWait() => true;

    protected virtual void onInit() { }

    protected virtual void onUpdate() { }

    protected virtual void onAlwaysUpdate() { }

    protected virtual void onTermStart() { }

    protected virtual bool onTermWait() => true;

    protected virtual void onTerm() { }

    private void FuncFlowInitStart()
    {
        onInitStart();
        _m_func_flow.NextFunc(FuncFlowInit);
    }

    private void FuncFlowInit()
    {
        if (!onInitWait()) return;
        onInit();
        _m_func_flow.NextFunc(FuncFlowUpdate);
    }

    private void FuncFlowUpdate()
    {
        onUpdate();
        // Checked after onUpdate, so a NextScene call made there starts the term in this same
        // pass; a refused request leaves IsEntryScene false and the updates go on.
        if (!SceneManager.Instance.IsEntryScene && !Root.IsPopSub) return;
        _m_func_flow.NextFunc(FuncFlowTerm);
        onTermStart();
    }

    private void FuncFlowTerm()
    {
        if (!onTermWait()) return;
        onTerm();
        // Only after onTerm, so the listener stays entered while onTermWait holds the scene back.
        EventExit();
        _m_func_flow.NextFunc(null);
        IsTerm = true;
    }
}
