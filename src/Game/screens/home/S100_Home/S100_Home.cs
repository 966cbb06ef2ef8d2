using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static VeskSceneDefine;

/// <summary>Home: the classroom from which the player goes everywhere else.</summary>
public sealed class S100_Home : VeskSceneBase
{
    public const string Template = "100_Home";

    private const float LeavingSeconds = 0.5f;

    private S100_ModelHome model = null!;
    private ViewS100_Home view = null!;
    private HomePartner? partner;
    private bool opendErrorDialog;

    /// <summary>It is the first visit of the day.</summary>
    private bool loginBonus;

    /// <summary>Seconds since it began to leave.</summary>
    private float timer;

    private TimeSpan? shownUntilFull;

    /// <summary>The store has not been asked for unfinished purchases since the last login.</summary>
    public static bool PaymentCheck { get; set; } = true;

    public override void CbRequestSuccess(ResponseBase response)
    {
        response.Dump();
        model = S100_ModelHome.CreateFromResponse((ResponseHome)response);
        loginBonus = model.player.login_bonus.current != 0;
        APIRequestComplete = true;
    }

    protected override void RequestNetworkAPI()
    {
        var api = Calls.API_Home;
        api.AddGameError(VeskErrorCode.CodeOf(VeskErrorCode.ErrorType.PLAYER_NO_DATA), CbGameErrorNoUser);
        api.AddGameError(VeskErrorCode.QuestIsRunning, CbGameErrorQuestProgress);
        api.AddGameError(VeskErrorCode.FirstDrawIsDue, CbGameErrorTutorialBadgeNotDone);
        Send(api, CbRequestSuccess);
    }

    protected override void LoadEntry()
    {
        StatusManager.Instance.SceneData.Tutorial.isTutorial = false;
        SceneBGM = "003_home";
        LoadUI(Template, main: false);
        if (loginBonus) LoadHelp("101_1", opensAtStart: false);
        partner = new HomePartner(model.player);
        SideMenuManager.Instance.Active = false;
        SetInfoText(
        [
            "「メンバー」でチームの組み換えやバッジの装備ができます。",
            "「バッジ」でバッジを強化したり売ったりできます。",
            "「クエスト」で物語を進めることができます。",
            "「メニュー」で各画面に行けます。",
            "「プレゼントボックス」でプレゼントを受け取れます。",
        ]);
    }

    protected override bool LoadWait()
    {
        if (opendErrorDialog) return false;
        if (!partner!.IsDownloadError) return partner.IsSettled;
        opendErrorDialog = true;
        UIConnectionManager.Instance.Close();
        OnAssetBundleDownloadError();
        return false;
    }

    protected override void LoadFinish()
    {
        var player = model.Player;
        view = new ViewS100_Home(uiObjTable[Template]);
        view.SetPlayerStatus(player.db_player.level, player.next_exp_progress, player.next_exp_required);
        view.SetPboxNum(model.player.present_count);
        view.SetOrderNum(model.player.order_count);
        view.SetActive("BANNER", "BANNER_INFO", false);
        view.SetSpeechActive(false);
        UpdateView();
    }

    protected override void InitFinish() => partner!.Appear(view);

    protected override void StartScene() => StartTask(Welcome());

    protected override void EventUpdate() => UpdateView();

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return partner!.OnEvent(info);
        switch (info.buttonName)
        {
            case "BT_Home_Home": Push(eSCENE.S700_1_OrderHome); return true;
            case "BT_Home_Member": Push(eSCENE.S400_1_1_MemberHome); return true;
            case "BT_Home_Badge": Push(eSCENE.S600_1_1_BadgeHome); return true;
            case "BT_Home_Gacha": Push(eSCENE.S350_1_GachaView); return true;
            case "BT_Home_Presentbox": Push(eSCENE.S104_1_PresentboxHome); return true;
            case "BT_Home_Quest": Push(eSCENE.S200_1_QuestHome); return true;
            case "BT_Home_Menu": MainMenuManager.Instance.Open(); return true;
            case "BT_Home_Information": OpenInBrowser(UIWebViewDialog.URL_INFOMATION); return true;
            default: return false;
        }
    }

    protected override void TermStart()
    {
        partner!.Leave();
        view.SetSpeechActive(false);
        view.AnimOut();
    }

    protected override bool TermWait() => (timer += Time.Delta) > LeavingSeconds;

    protected override void Term() => partner?.Release();

    private static void CbGameErrorNoUser()
    {
        SceneOffhandClearSet(eSCENE.S106_1_UserName);
        UIConnectionManager.Instance.Close();
    }

    private static void CbGameErrorTutorialBadgeNotDone()
    {
        StatusManager.Instance.SceneData.Tutorial.isTutorial = true;
        StageSelect.Manager.Rewind();
        SceneOffhandClearSet(eSCENE.S201_1_StageSelect_);
        UIConnectionManager.Instance.Close();
    }

    private void CbGameErrorQuestProgress()
    {
        Log.Info("quest progress change scene to stageSelect");
        StageSelect.Manager.Rewind();
        SceneStackClear();
        SceneOffhandPush(eSCENE.S201_1_StageSelect_);
        UIConnectionManager.Instance.Close();
    }

    /// <summary>The greeting waits for the help, behind which nobody would read it.</summary>
    private IEnumerator Welcome()
    {
        OpenHelpOnFirstVisit();
        while (MiniTutorialView.Instance.Active) yield return null;
        partner!.Greet();
    }

    private void UpdateView()
    {
        var player = model.Player;
        var untilFull = player.GetTimespanUntilMaxAp();
        if (untilFull == shownUntilFull) return;
        shownUntilFull = untilFull;
        view.SetQuestBt(player.GetCurrentAp(), player.db_player.max_ap, untilFull, model.HasNewQuest);
    }
}
