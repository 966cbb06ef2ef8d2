using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

/// <summary>Home: the classroom from which the player goes everywhere else. The first visit of a day begins with the login bonus.</summary>
[AlsoOpenedAs(FirstVisit)]
public sealed partial class S100_Home : VeskSceneBase
{
    public const string Template = "100_Home";

    /// <summary>Opened alone under this name, it has not been visited that day.</summary>
    public const string FirstVisit = "FirstVisit";

    private const float LeavingSeconds = 0.5f;

    private S100_ModelHome model = null!;
    private ModelCostume? modelCostume;
    private ViewS100_Home view = null!;
    private ViewS105_1_LoginBonus viewLogin = null!;
    private ApClock apClock = null!;
    private bool opendErrorDialog;
    private int unansweredBefore;

    /// <summary>The login bonus is due, or is being shown.</summary>
    private bool loginBonus;

    /// <summary>Seconds since it began to leave.</summary>
    private float timer;

    /// <summary>Nobody is in it while the developers' switch is off.</summary>
    public CommunicationManager condition { get; } = new();

    /// <summary>Nobody speaks, the player presses nothing, and no card, menu, dialog or page lies over the room.</summary>
    private bool IsQuiet =>
        !IsLeaving && !loginBonus && EventActive && !condition.IsTalking
        && !Host.Current.Input.PointerHeld && HitTest.At(Host.Current.ScreenSize / 2) == null;

    public override void CbRequestSuccess(ResponseBase response)
    {
        response.Dump();
        model = S100_ModelHome.CreateFromResponse((ResponseHome)response);
        loginBonus = Cache.unseenBonus != null;
        if (ViewCharacterManager.GetPartnerPack(model.player.characters, model.Player.db_player) is { } partner)
            modelCostume = ModelCostume.CreateModel(partner, model.player.costumes);
        if (FirstDraw.Unanswered is { } friend) Send(FirstDraw.CallFor(friend), CbLateFirstDraw);
        else if (SceneStatusTutorial.WasCutOff) Send(Calls.API_TutorialGacha, ResumeFirstRun);     // which tells of the draw again
        else APIRequestComplete = true;
    }

    protected override void RequestNetworkAPI()
    {
        var api = Calls.API_Home;
        api.AddGameError(Error.NoPlayer, CbGameErrorNoUser);
        api.AddGameError(Error.QuestRunning, CbGameErrorQuestProgress);
        api.AddGameError(Error.NoFirstDraw, CbGameErrorTutorialBadgeNotDone);
        Send(api, CbRequestSuccess);
    }

    protected override void LoadEntry()
    {
        var status = StatusManager.Instance.SceneData;
        var comesFromQuest = status.Quest._m_quest_end_goto_home;
        (status.Tutorial.isTutorial, status.Quest._m_quest_end_goto_home) = (false, false);
        status.Tutorial.Init();     // the next story would go on with a first run that was cut off
        if (comesFromQuest && !loginBonus)
        {
            SceneOffhandClearSet(eSCENE.S200_3_QuestSelect);
            return;
        }

        SceneBGM = "003_home";
        LoadUI(Template, main: false);
        LoadUI(ViewS105_1_LoginBonus.Template, main: false);
        SideMenuManager.Instance.Active = false;
        if (status.Debug.Communication) InvitePeople();
        if (loginBonus) LoadLoginBonus();
        Load(model.GetEventAssetID(), isBundle: true);
        SetInfoText(
        [
            "「メンバー」でチームの組み換えやバッジの装備ができます。",
            "「バッジ」でバッジを強化したり売ったりできます。",
            "「クエスト」で物語を進めることができます。",
            "「メニュー」で各画面に行けます。",
            "「プレゼントボックス」でプレゼントを受け取れます。",
        ]);
    }

    /// <summary>A partner who cannot be built leaves the place empty. Only if the server did not answer may coming again help.</summary>
    protected override bool LoadWait()
    {
        if (opendErrorDialog) return false;
        if (!condition.IsDownloadError || AssetBundleManager.Instance.UnansweredCount == unansweredBefore)
            return condition._m_partner == null || condition.IsPartnerComplete();

        opendErrorDialog = true;
        UIConnectionManager.Instance.Close();
        OnAssetBundleDownloadError();
        return false;
    }

    protected override void LoadFinish()
    {
        SetupView();
        condition.SetupMessanger(view.SpeakerName, view.Speech);
        ApClock.SetLocalPush(model.Player);

        viewLogin = new ViewS105_1_LoginBonus(uiObjTable[ViewS105_1_LoginBonus.Template]);
        viewLogin.SetActive(loginBonus);
        view.SetActive(!loginBonus);
        if (Cache.unseenBonus is { } bonus) viewLogin.Show(bonus, GetResourceSprite);
        else CheckPendingTransaction();
        Cache.unseenBonus = null;
    }

    protected override void StartScene()
    {
        condition.Start();
        if (!loginBonus)
        {
            ShowUnseenDraw();
            return;
        }

        viewLogin.PlayAnimeGetItem();
        condition.PlayLoginVoice(viewLogin.SpeakerName, viewLogin.Speech);
        if (condition._m_partner is { } partner) viewLogin.SetSpeaker(partner._m_charaID);
    }

    protected override void EventUpdate()
    {
        apClock.Update(model.Player);
        condition.Update();

        // Left open overnight, it begins the new day, with its login bonus.
        if (!ApiCaller.Instance.IsNeedToRefresh(model.player.server_time) || !IsQuiet) return;
        NextSceneFade = true;       // people and light change at once
        Next(eSCENE.S100_Home);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return condition.OnEvent(info);
        switch (info.buttonName)
        {
            case "BT_Home_Home": Push(eSCENE.S700_1_OrderHome); return true;
            case "BT_Home_Member": Push(eSCENE.S400_1_1_MemberHome); return true;
            case "BT_Home_Badge": Push(eSCENE.S600_1_1_BadgeHome); return true;
            case "BT_Home_Gacha": Push(eSCENE.S350_1_GachaView); return true;
            case "BT_Home_Presentbox": Push(eSCENE.S104_1_PresentboxHome); return true;
            case "BT_Home_Quest": Push(eSCENE.S200_1_QuestHome); return true;
            case "BT_Home_Banner": Push(eSCENE.S1000_1_EventHome); return false;
            case "BT_Home_Menu": MainMenuManager.Instance.Open(); return true;
            case "BT_Home_Information": OpenInBrowser(UIWebViewDialog.URL_INFOMATION); return true;
            case "BtLoginBonusNext" when loginBonus: CloseLoginBonus(); return true;
            default: return false;
        }
    }

    protected override void TermStart()
    {
        view.HideBalloon();
        view.AnimOut();
    }

    protected override bool TermWait() => (timer += Time.Delta) > LeavingSeconds;

    protected override void Term()
    {
        condition.Release();
        DropPurchaseCheck();
    }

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

    private void CbLateFirstDraw(ResponsePboxReceive response)
    {
        FirstDraw.Receive(response);
        if (SceneStatusTutorial.WasCutOff) ResumeFirstRun(response);
        else APIRequestComplete = true;
    }

    /// <summary>Home comes last in it.</summary>
    private static void ResumeFirstRun(ResponsePboxReceive response)
    {
        var status = StatusManager.Instance.SceneData;
        StageSelect.Manager.Rewind();
        status.Tutorial.Resume();
        FirstDraw.KeepBadges(response);
        var next = status.Tutorial.Dequeue()!;
        status.Quest._m_scenarioID = next._m_adventureName;
        SceneOffhandClearSet(next._m_scene);
        UIConnectionManager.Instance.Close();
    }

    private void InvitePeople()
    {
        unansweredBefore = AssetBundleManager.Instance.UnansweredCount;
        condition.Setup(model.player.communication, model.player.characters, GameObject.GetComponentBelow<CommunicationMoveNodeManager>());
        if (modelCostume != null) condition.SetupPartner(modelCostume.GetSetupInfo());
        condition.SetupLoginMode(loginBonus);
    }

    private void LoadLoginBonus()
    {
        foreach (var present in Cache.unseenBonus!.presents) Load(present.assetPath, isBundle: true);
        LoadHelp("101_1", opensAtStart: false);
    }

    private void SetupView()
    {
        var (home, player) = (model.player, model.Player);
        view = new ViewS100_Home(uiObjTable[Template]);
        view.SetPlayerStatus(player.db_player.level, player.next_exp_progress, player.next_exp_required);
        view.SetGachaText(visible: false);
        view.SetBannerAsset(model.HasEvent ? GetResourceSprite(model.GetEventAssetID()) : null);
        view.SetPboxNum(home.present_count);
        view.SetOrderNum(home.order_count);
        MainMenuManager.Instance.SetPresentNum(home.present_count);
        MainMenuManager.Instance.SetOrderNum(home.order_count);
        apClock = new ApClock((ap, max, untilFull) => view.SetQuestBt(ap, max, untilFull, model.HasNewQuest));
        apClock.Update(player);
    }

    /// <summary>Nothing can be pressed until home has slid in: the second click of a double one would meet its buttons.</summary>
    private void CloseLoginBonus()
    {
        (loginBonus, EventActive) = (false, false);
        viewLogin.AnimOut();
        view.AnimIn(OnAnimInEnd);
        condition.SetupLoginMode(false);
        CheckPendingTransaction();
        OpenHelpOnFirstVisit();
    }

    private void OnAnimInEnd()
    {
        EventActive = true;
        ShowUnseenDraw();
    }

    private void ShowUnseenDraw()
    {
        if (UnseenDraw.Take(model.Player) is { } draw) Push(eSCENE.S350_3_GachaDirect, root => ((S350_3_GachaDirect)root).Result = draw);
    }
}
