/*
 * Runs a grid of debug buttons, each tied to an action by its name. LoadFinish first hides every
 * cell, then calls Offer for those in use, which shows the cell, labels it and stores its handler.
 * OnGUIEvent looks the clicked name up in that table. Buttons with a state, such as OfferSwitch,
 * StepAnimation and StepLog, offer themselves again after each click, which renews label,
 * background and handler together. Jump leaves the menu for another scene, while Push puts a scene
 * on top of it.
 */
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

/// <summary>The debug menu: a grid of jumps, switches and small tests, opened on top of any screen.</summary>
public sealed class S101_Menu : VeskSceneBase
{
    public const int BT_Y_NUM = 4;
    /// <summary>
    /// Must not exceed 10: row and column are written as one digit each, and an eleventh column
    /// would make row 0, column 10 and row 1, column 0 hard to tell apart in longer tags.
    /// </summary>
    public const int BT_X_NUM = 10;

    private const string Template = "101_SideMenu";
    private const string Cell = "BT_ICON";
    /// <summary>
    /// The cell of the background picture that marks a switch as on; 0 marks it as off.
    /// </summary>
    private const int SwitchedOn = 2;

    /// <summary>By the name of the button.</summary>
    private readonly Dictionary<string, Action> handlers = [];

    private TagManager view = null!;
    private UIWebViewDialog? page;

    public enum ANIM_TYPE { Default, TypeA, TypeB }

    /// <summary>The name of the chosen type; empty for the default.</summary>
    public static string AnimationTest { get; private set; } = "";

    public ANIM_TYPE AnimationType { get; private set; }

    private static SceneStatusDebug Switches => StatusManager.Instance.SceneData.Debug;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        (ViewCharaActive, SideMenuManager.Instance.Active) = (false, false);
    }

    protected override void LoadFinish()
    {
        view = new TagManager(uiObjTable[Template]);
        for (var i = 0; i < BT_Y_NUM * BT_X_NUM; i++)
        {
            // Splits the running number into row and column: 13 becomes Index13, and 7 becomes
            // Index07.
            var tag = $"Index{i / BT_X_NUM}{i % BT_X_NUM}";
            view.SetImageCell(Cell, tag, "menu_icon", 0);
            view.SetImageCell(Cell, tag, "menu_sitaji", 0);
            // Cells that no Offer call below claims stay hidden.
            view.SetActive(Cell, tag, false);
        }

        Offer(0, 0, "ホーム", () => Jump(eSCENE.S100_Home));
        OfferSwitch(0, 1, "コレクション\n会話イベント\n全解放", Switches.EventCollectionAllOpen, on => Switches.EventCollectionAllOpen = on);
        Offer(0, 2, "マイルーム", () => Jump(eSCENE.S800_1_MyRoomHome));
        Offer(0, 3, "会話イベント", PlayStory);
        Offer(0, 4, "ロード画面", () => Jump(eSCENE.S109_1_Load));
        Offer(0, 5, "VRテスト", () => Jump(eSCENE.S850_VRMenu));
        Offer(0, 6, "実績テスト", () => Jump(eSCENE.TestAchievement));
        Offer(1, 0, $"アニメ切替\n{AnimationType}", StepAnimation);
        Offer(2, 0, "バッジ作成", () => Push(eSCENE.DebugAddBadge));
        Offer(2, 1, "プレゼント\nAPIEditer", () => Push(eSCENE.DebugPresentsBOX));
        Offer(2, 2, "ログ表示\nOFF", StepLog);
        Offer(2, 3, "本登録", AskToRegister);
        OfferSwitch(2, 4, "コミュ", Switches.Communication, on => Switches.Communication = on);
        Offer(2, 5, "プッシュ", () => LocalPushObject.Instance.SetLocalNotificationInterval(0, seconds: 30));
        Offer(2, 6, "プッシュ\nキャンセル", () => LocalPushObject.Instance.CancelLocalNotification(0));
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // While the web page is open, clicks are left alone so that nothing behind it is
        // triggered.
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: { } name } || page is { IsActive: true }) return false;
        // A name without a handler gives null. Nothing is invoked then, and the event is reported
        // as not handled.
        Action? handler = name switch { "BT_SIDE" => SceneStackClear, "BT_Return" => () => Pop(), _ => handlers.GetValueOrDefault(name) };
        handler?.Invoke();
        return handler != null;
    }

    protected override void Term() => page?.Release();

    private void Offer(int row, int column, string label, Action handler, int background = 0)
    {
        var tag = $"Index{row}{column}";
        view.SetActive(Cell, tag, true);
        view.SetImageCell(Cell, tag, "menu_sitaji", background);
        view.SetText(Cell, tag, "Text", "BT_Txt", label);
        // Assigning by key replaces an earlier handler, which lets a button be offered again with
        // a new state. The digits must match the cell's tag: Index23 goes with BT_23.
        handlers[$"BT_{row}{column}"] = handler;
    }

    /// <summary>
    /// The handler captures isOn as it was when offered. After setting the opposite it has to offer
    /// the switch anew, or the next click would set the same value again.
    /// </summary>
    private void OfferSwitch(int row, int column, string label, bool isOn, Action<bool> set) => Offer(row, column, label, () =>
    {
        set(!isOn);
        OfferSwitch(row, column, label, !isOn, set);
    }, isOn ? SwitchedOn : 0);

    private void Jump(eSCENE scene)
    {
        // Drops the stacked scenes before moving on, so the new scene does not return to this
        // menu.
        SceneStackClear();
        Next(scene);
    }

    private void PlayStory()
    {
        var quest = StatusManager.Instance.SceneData.Quest;
        // Fills in the first story only if none is chosen, so a story picked earlier is played
        // again.
        if (string.IsNullOrEmpty(quest._m_scenarioID)) quest._m_scenarioID = S203_1_Adventure.FirstStory;
        Jump(eSCENE.S203_1_Adventure);
    }

    private void StepAnimation()
    {
        // Goes from Default to TypeA to TypeB and back to Default.
        AnimationType = AnimationType == ANIM_TYPE.TypeB ? ANIM_TYPE.Default : AnimationType + 1;
        AnimationTest = AnimationType == ANIM_TYPE.Default ? "" : $"{AnimationType}";
        // The number of the type doubles as the background cell, 0 to 2, so each type looks
        // different.
        Offer(1, 0, $"アニメ切替\n{AnimationType}", StepAnimation, (int)AnimationType);
    }

    private void StepLog()
    {
        var log = UIDebugTextManager.Instance;
        // Wraps at AllLog, which therefore has to stay the highest log type, with no gaps below
        // it.
        log.DispLogType = log.DispLogType == UIDebugTextManager.LOG_TYPE.AllLog ? UIDebugTextManager.LOG_TYPE.None : log.DispLogType + 1;
        Offer(2, 2, $"ログ表示\n{log.DispLogType}", StepLog, (int)log.DispLogType);
    }

    // The id is the key to the account, so it is never sent unasked.
    private void AskToRegister() => DialogManager.Instance.OpenText(
        "本登録", "このゲームのアカウントIDをサーバーに送って、\n登録のページを開きます。よろしいですか？", "キャンセル", null, "OK", () =>
        {
            // Created on the first consent and reused afterwards. Term releases it if it exists.
            page ??= new UIWebViewDialog(GameObject);
            page.PostViaJavascript(Config.GetDravikRegisterURL(), "UUID", ApiCaller.Instance.UUID);
            return true;
        });
}
