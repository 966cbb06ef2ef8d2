using ZevLib;
using static VeskSceneDefine;
using static ZevLib.SceneManager;

// A screen moves on by Next, Push and Pop. The resident menus only ask it to, by MenuNext, MenuPush and MenuPop: the screen may
// hold such a request (WaitNext …) or drop it (isEntryMenu), and ignores all other requests meanwhile.
public abstract partial class VeskSceneBase
{
    private eSCENE _m_eSceneID;
    private EntryType? _m_EntryType;

    /// <summary>The kind of the last request that the screen made.</summary>
    private EntryType _m_Entry = EntryType.Push;

    /// <summary>A menu's request is waiting.</summary>
    public bool IsEntryScene => _m_EntryType != null;

    /// <summary>Whether a menu's request is carried out or dropped when its wait ends. Set again after each.</summary>
    protected bool isEntryMenu { get; set; } = true;

    /// <summary>The answer of the waits: the player has nothing more to decide. Cleared after each request of a menu.</summary>
    protected bool isEntryScene { get; set; } = true;

    /// <summary>It is on its way out, or gone: a question that it opened now would lie over the next screen.</summary>
    protected bool IsLeaving => !MayMove || SceneManager.Instance.IsEntryScene;

    private bool MayMove => !IsEntryScene && !IsLeft;

    /// <summary>Goes there at once, without "out" or fade, and keeps the present screen on the stack.</summary>
    public static void SceneOffhandPush(eSCENE scene) => SceneManager.Instance.OffhandPush(new TEntryData((int)scene));

    /// <summary>As <see cref="SceneOffhandPush"/>, with an emptied stack.</summary>
    public static void SceneOffhandClearSet(eSCENE scene)
    {
        SceneManager.Instance.ResetSceneStack(null);
        SceneOffhandPush(scene);
    }

    public virtual void Next(eSCENE scene, Action<SceneRootBase>? onLoadComplete = null)
    {
        if (!MayMove) return;
        SceneManager.Instance.Next(new TEntryData((int)scene, sceneSubID: 0), onLoadComplete);
        NoteMove(EntryType.Next, SceneManager.Instance.GetSceneName((int)scene));
    }

    public virtual void Push(eSCENE scene, Action<SceneRootBase>? onLoadComplete = null)
    {
        if (!MayMove) return;
        SceneManager.Instance.Push(new TEntryData((int)scene, sceneSubID: 0), onLoadComplete);
        NoteMove(EntryType.Push, SceneManager.Instance.GetSceneName((int)scene));
    }

    public virtual void Pop(Action<SceneRootBase>? onLoadComplete = null)
    {
        if (!MayMove) return;
        var scenes = SceneManager.Instance;
        NoteMove(EntryType.Pop, scenes.sceneName.TryPop(out var name) ? name : "");
        scenes.Pop(onLoadComplete);
    }

    public virtual void MenuNext(eSCENE scene) => AskToMove(EntryType.Next, scene);

    public virtual void MenuPush(eSCENE scene) => AskToMove(EntryType.Push, scene);

    public virtual void MenuPop() => AskToMove(EntryType.Pop, _m_eSceneID);

    public void EntryTypeClear() => _m_EntryType = null;

    /// <summary>Leaves only the home screen to return to.</summary>
    public void SceneStackClear()
    {
        if (MayMove) SceneManager.Instance.ResetSceneStack(new TEntryData((int)eSCENE.S100_Home, sceneSubID: 0));
    }

    public void SetSceneTitle()
    {
        var status = StatusManager.Instance.SceneData;
        if (status.Tutorial.isTutorial) status.Quest.Init();
        if (!_m_initFlag || IsLeft)
        {
            CbNextTitle();      // only a running screen notices a request
        }
        else if (MayMove)
        {
            SceneManager.Instance.ResetSceneStack(new TEntryData((int)eSCENE.BOOT, sceneSubID: 0));
            Next(eSCENE.TITLE);
        }
    }

    /// <summary><see cref="Pop"/> as the answer to a button.</summary>
    protected bool CbPop()
    {
        Pop();
        return true;
    }

    /// <summary>Moves on to the next screen of the first run, and names its story if it has one.</summary>
    /// <returns>False if there is none to come.</returns>
    protected bool ContinueFirstRun()
    {
        if (!MayMove) return true;      // a second press would take away the screen after the next
        var status = StatusManager.Instance.SceneData;
        if (status.Tutorial.Dequeue() is not { } next) return false;
        Next(next._m_scene);
        status.Quest._m_scenarioID = next._m_adventureName;
        return true;
    }

    /// <summary>A screen with unsaved changes opens its question here, and answers true. The request waits for either button.</summary>
    protected virtual bool AskBeforeLeaving(DialogManager.CbFuncBtEvent leave, DialogManager.CbFuncBtEvent stay) => false;

    /// <summary>Answers false while the screen must finish something before a menu may move it.</summary>
    protected virtual bool WaitNext() => isEntryScene;

    /// <inheritdoc cref="WaitNext"/>
    protected virtual bool WaitPush() => isEntryScene;

    /// <inheritdoc cref="WaitNext"/>
    protected virtual bool WaitPop() => isEntryScene;

    private void NoteMove(EntryType type, string? nextName)
    {
        _m_Entry = type;
        SceneManager.Instance.OldSceneName = GetType().Name;
        SceneManager.Instance.NextSceneName = nextName;
    }

    private void AskToMove(EntryType type, eSCENE scene)
    {
        if (IsLeaving) return;
        (_m_EntryType, _m_eSceneID) = (type, scene);
        isEntryScene = !AskBeforeLeaving(() => Decide(leaves: true), () => Decide(leaves: false));

        bool Decide(bool leaves)
        {
            (isEntryMenu, isEntryScene) = (leaves, true);
            CloseDialog();
            return true;
        }
    }

    private void HandleMenuRequest()
    {
        if (_m_EntryType is not { } type) return;
        var isReady = type switch { EntryType.Next => WaitNext(), EntryType.Push => WaitPush(), _ => WaitPop() };
        if (!isReady) return;
        _m_EntryType = null;
        if (isEntryMenu) CarryOut(type);
        (isEntryMenu, isEntryScene) = (true, false);
    }

    private void CarryOut(EntryType type)
    {
        switch (type)
        {
            case EntryType.Pop:
                Pop();
                break;
            case EntryType.Push:
                Push(_m_eSceneID);
                break;
            case EntryType.Next:
                SceneStackClear();
                Next(_m_eSceneID);
                break;
        }
    }
}
