/*
 * Stands between the player's input and the code that drives the quest. OnGUIEvent turns presses
 * into the public events, while other methods let that code set HP, buttons and the next scene.
 * LoadFinish has the base class build the view and then completes the result of OnLoadedAsync; HP
 * and button calls made earlier show nothing, as view is still null. Input and scene changes share
 * isOpenDialog: while it is true, only clicks on the retire dialog's answers count, and Push, Next
 * and Pop close that dialog first.
 */
using StageSelect;
using ZevLib;
using static ViewS201_1_StageSelect;
using static VeskSceneDefine;

/// <summary>The stage map's screen: it hears the player for the <see cref="Manager"/>, and changes the scene when that asks.</summary>
[AlsoOpenedAs(@"quest_\d+")]
public sealed class S201_1_StageSelect_ : StageSelectScene
{
    public const string RetireDialog = "201_3";

    private readonly Pending<S201_1_StageSelect_> loadedAsyncSubject = new();
    private int maxHP;
    private string? prevButtonName;
    private bool isOpenDialog;

    /// <summary>
    /// Starting with a logging handler keeps the event from being null, so it is raised without a
    /// check, like the events below.
    /// </summary>
    public event Action ScreenClick = () => Log.Info("ScreenClick");

    public event Action AutoButtonClick = () => Log.Info("AutoButtonClick");

    public event Action OpenRetireDialogEvent = () => Log.Info("OpenRetireDialog");

    public event Action RetireButtonClick = () => Log.Info("RetireButtonClick");

    public static S201_1_StageSelect_? Instance { get; private set; }

    /// <summary>There is a quest to ask for.</summary>
    public bool IsPrepared { get; private set; }

    public Pending<S201_1_StageSelect_> OnLoadedAsync() => loadedAsyncSubject;

    public void SetHP(int hp, int max)
    {
        // Stored first, since the other overload clamps to it. A negative maximum becomes 0,
        // because Math.Clamp throws when its upper bound is below its lower one.
        maxHP = Math.Max(0, max);
        SetHP(hp);
    }

    /// <summary>
    /// With a maximum of 100, 130 shows as 100 and -5 as 0. Until a maximum is set, it is 0.
    /// </summary>
    public void SetHP(int hp) => view?.SetHP(Math.Clamp(hp, 0, maxHP), maxHP);

    public void SetAutoButtonStatus(bool isOn) => StartTask(ShowAuto(isOn));

    public void SetGiveUPButtonActive(bool active) => view?.SetBtActiveGiveup(active);

    public void SetGiveUPButtonEnable(bool enable) => view?.SetButtonEnable(BT_GIVEUP, enable);

    public void ChangeSceneToTalk() => Push(eSCENE.S203_1_Adventure);

    public void ChangeSceneToBattle() => Manager.Instance!.Cutin.SearchAnimation().Then(_ => Next(eSCENE.Battle));

    public void ChangeSceneToResult() => Next(eSCENE.S202_1_StageResult);

    public void SceneBack() => Pop();

    /// <summary>There is no quest to show.</summary>
    public void OnQuestError(Exception error) => ShowRefusal(error as ApiException, () =>
    {
        OnApiErrorEvent();
        return true;
    });

    public void OpenRetireDialog()
    {
        OpenDialog(RetireDialog);
        // Set before the event is raised, so a handler that changes the scene also closes the
        // dialog.
        isOpenDialog = true;
        OpenRetireDialogEvent();
    }

    public override void Push(eSCENE scene, Action<SceneRootBase>? onLoadComplete = null)
    {
        CloseRetireDialog();
        base.Push(scene, onLoadComplete);
    }

    public override void Next(eSCENE scene, Action<SceneRootBase>? onLoadComplete = null)
    {
        CloseRetireDialog();
        base.Next(scene, onLoadComplete);
    }

    public override void Pop(Action<SceneRootBase>? onLoadComplete = null)
    {
        CloseRetireDialog();
        base.Pop(onLoadComplete);
    }

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled() => Instance = null;

    /// <summary>
    /// "quest_12" starts quest 12; a name that leaves no valid int falls back to SampleQuest.ID.
    /// </summary>
    protected override IEnumerator PrepareAlone(string name) =>
        SampleQuest.Start(this, int.TryParse(name.Replace("quest_", ""), out var id) ? id : SampleQuest.ID);

    protected override void RequestNetworkAPI()
    {
        // Set before the request, so it is already true when the quest list arrives, even from the
        // cache.
        IsPrepared = true;
        base.RequestNetworkAPI();
    }

    protected override void LoadEntry()
    {
        base.LoadEntry();
        LoadHelp("201_1", opensAtStart: false);
        SceneBGM = "029_map";
    }

    protected override void LoadFinish()
    {
        base.LoadFinish();
        loadedAsyncSubject.Finish(this);
    }

    protected override bool IsInitWait() => Manager.Instance?.IsReady ?? true;

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (isOpenDialog) return info.type == EventTrigger.Type.PointerClick && Answer(info.buttonName);

        // Every release is also reported as "Screen" without an object, wherever it was.
        var isTap = info is { type: EventTrigger.Type.PointerUp, buttonName: EventInfo.Screen, gameObj: not null };
        // A tap needs the event before the release to be on "Screen" too. A press on BtAuto that
        // is let go over the map leaves "BtAuto" in prevButtonName, so it is no tap.
        if (isTap && prevButtonName == EventInfo.Screen) ScreenClick();
        prevButtonName = info.buttonName;

        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_AUTO: AutoButtonClick(); return true;
            case BT_GIVEUP: OpenRetireDialog(); return true;
            default: return false;
        }
    }

    private bool Answer(string? button)
    {
        if (button is not ("BtQs_L" or "BtQs_R")) return false;
        if (button == "BtQs_R") RetireButtonClick();
        // Does nothing if a RetireButtonClick handler has already changed the scene, since that
        // closed the dialog and cleared the flag.
        CloseRetireDialog();
        return true;
    }

    private void CloseRetireDialog()
    {
        if (isOpenDialog) CloseDialog();
        isOpenDialog = false;
    }

    /// <summary>A frame later, since the press that asks for it starts the button's own animation afterwards.</summary>
    private IEnumerator ShowAuto(bool isOn)
    {
        if (view?.GetButtonObject(BT_AUTO) is not { } button) yield break;
        button.GetPlayerManager()?.StopAnimation();
        yield return null;
        if (isOn) button.SetStatusOn(select: true);
        else button.DefaultAct();
    }
}
