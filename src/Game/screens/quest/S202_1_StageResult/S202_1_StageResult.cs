/*
 * Closes the quest through API_QuestEnd, keeps the reply in the model, and plays the result
 * through the view. The reply has to be in before LoadEntry, which takes the picture paths from
 * it, and LoadFinish then fetches the sprites by those same paths. StartScene starts the count of
 * levels, whose end calls CbEndLevelUp; until then dialogMode is NONE and the buttons are dead.
 * The Next button runs the present events, then offers to follow a player if the reply names one,
 * and ends in NextScene, where failed requests lead too.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static ViewS202_1_StageResult;
using static VeskSceneDefine;

/// <summary>The end of a quest: closes it on the server, shows what it has brought, and leads home.</summary>
public sealed class S202_1_StageResult : VeskSceneBase
{
    private const string Template = "202_1_StageResult";
    private const int RiverAtSunset = 18;

    private S202_1_ModelStageResult model = null!;
    private ViewS202_1_StageResult view = null!;
    private Packdata.QuestResult result = null!;
    private UIPresentEventFlow eventFlow = null!;
    /// <summary>
    /// NONE lasts as long as the levels count. Any other value lets OnGUIEvent take clicks.
    /// </summary>
    private DialogMode dialogMode = DialogMode.NONE;
    private bool isLeaving;

    private enum DialogMode { NONE = -1, GET_ITEM, PLAYER_LV, SCHOOL_LV }

    private string loadModelName => Portrait.Large(model.stage_Character_ID);

    /// <summary>
    /// Serves both to load the pictures and to find them again. An id of 12 ends in chara_m_0012.
    /// The cut at MAX_MEMBER also bounds the rows that SetUI_MemberState fills.
    /// </summary>
    private List<string> loadCharaMName =>
        [.. model.partyMembers.Take(MAX_MEMBER).Select(member => $"2DCharacter/Character_m/chara_m_{member.db_character.character_id:D4}")];

    public override void CbRequestSuccess(ResponseBase response)
    {
        // A reply of another type becomes null here, and CreateFromResponse throws. The model is
        // set before the check below because the dialog text reads it.
        model = S202_1_ModelStageResult.CreateFromResponse(response as ResponseQuestExec);
        if (model is not { questCache.cache: not null, updateResult: { } brought })
        {
            OpenDebugDialogExec(model.questCache.cache == null ? "quest cache null" : "update result null");
            return;
        }

        result = brought;
        eventFlow = GameObject.AddComponent<UIPresentEventFlow>();
        eventFlow.Setup(result.receive_event);
        // Comes last, since LoadEntry needs result. Without a cached player pack, completion waits
        // for the member list, whose callback sets the flag instead.
        if (model.playerPack == null) RequestMemberList();
        else APIRequestComplete = true;
    }

    public override void CbRequestFatalError(ApiException error) => ShowRefusal(error, NextScene);

    protected override IEnumerator PrepareAlone(string name) => SampleQuest.Start(this);

    protected override void RequestNetworkAPI()
    {
        Send(Calls.API_QuestEnd, CbRequestSuccess);
        Log.Info("call result api");
    }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadBG(RiverAtSunset);
        ViewMistActive = false;
        SideMenuManager.Instance.Active = false;
        // An ending may bring no reward, which puts a null in front. The filter drops it along
        // with rewards that have no master, so the path can be read below without a check.
        var rewards = result.GetChests().Prepend(result.ending_reward).Where(reward => reward?.master != null);
        string[] pictures = [loadModelName, .. loadCharaMName, .. rewards.Select(reward => reward!.assetPath)];
        foreach (var picture in pictures) Load(picture, isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new ViewS202_1_StageResult(uiObjTable[Template]);
        view.SetList(result.GetChests().ConvertAll(chest => new TItemInfo(chest, GetResourceSprite(chest.assetPath))));
        // School ids count from 1 and crest cells from 0. A character of no school has 0, which
        // becomes -1 and hides the crest.
        view.SetSchoolSimbol(model.SchoolID - 1);
        // Also sets a result type of its own, so the call to SetResultType further down must stay
        // after it, or the ending from end_id would be overwritten.
        view.SetBustUpChara(GetResourceSprite(loadModelName), model.result_Type);
        view.SetUI_Money(result.player_before.credit, result.Credit);
        SetUI_UserLv();
        SetUI_MemberState();
        view.SetResultType(model.questCache.cache.end_id switch
        {
            0 => eResultType.WITHDRAWAL,
            1 => eResultType.STEGECLEAR,
            _ => eResultType.ROOTCLEAR,
        });
    }

    protected override void StartScene() => view.StartLevelUp(this, CbEndLevelUp);

    protected override bool OnGUIEvent(EventInfo info)
    {
        // A count that is cut short takes two more frames to end, and a new level must be told before anybody leaves.
        if (dialogMode == DialogMode.NONE)
        {
            // Or-ed in, so that a later event of another kind does not take back a skip already
            // asked for.
            view.SkipLevelup |= info is { type: EventTrigger.Type.PointerUp, buttonName: EventInfo.Screen };
            return false;
        }

        if (info.type != EventTrigger.Type.PointerClick || isLeaving) return false;
        switch (info.buttonName)
        {
            case "BT_StageResult_Next": Leave(); return true;
            // The button's ID is the index in the list that LoadFinish gave to the view, so the
            // row leads back to its present.
            case UIStatusWdItem001.BUTTON_NAME: ShowFind(view.GetListItem(info.buttonID).itemID); return true;
            default: return false;
        }
    }

    private static TLevelInfo LevelOf(Packdata.Character member) => new(member.db_character.love_level, member.NextExpRate);

    private void RequestMemberList() => Send(Calls.API_MemberList, RequestMemberListSuccess);

    private void RequestMemberListSuccess(ResponseMemberList list) => (model.playerPack, APIRequestComplete) = (list.player_pack, true);

    private void OpenDebugDialogExec(string text)
    {
        DialogManager.Instance.OpenText("Stage Result", $"クエストの結果を表示できません。ホームに戻ります。\n（{text}）", NextScene);
        UIConnectionManager.Instance.Close();
    }

    private void SetUI_UserLv()
    {
        var (before, now) = (result.player_before, result.player_now);
        var level = new TLevelUpInfo(new(before.level, result.PlayerExpRateBefore), new(now.level, result.PlayerExpRateAfter));
        view.SetUI_UserLv(level, before.experience, now.experience);
    }

    private void SetUI_MemberState()
    {
        // Pairs the lists by position and stops at the shortest, here at most four because of the
        // pictures. The members must stand in the same order before and after, or one would climb
        // from another's level.
        foreach (var (i, (before, now, picture)) in result.members_before.Zip(result.members_now, loadCharaMName).Index())
            view.SetUI_MemberState(i, new(LevelOf(before), LevelOf(now)), now.master_character.name, GetResourceSprite(picture));
    }

    private void ShowFind(Packdata.Present find)
    {
        var isKeptForLater = result.receive_event.failed.Exists(present => present.Name == find.Name);
        var place = isKeptForLater ? "持ちきれないので、プレゼントボックスであずかっています。\n" : "";
        DialogManager.Instance.OpenText("取得アイテム", $"「{find.Name}」\nを取得しました。\n{place}", null);
    }

    private void CbEndLevelUp() => CbGetItemDialog();

    private void CbGetItemDialog()
    {
        var hasRisen = dialogMode != DialogMode.PLAYER_LV && result.player_before.level < result.player_now.level;
        // Set before the dialog opens, so that its callback has the last word with SCHOOL_LV.
        // Without a new level, SCHOOL_LV comes at once; both ways leave NONE and wake the buttons.
        dialogMode = hasRisen ? DialogMode.PLAYER_LV : DialogMode.SCHOOL_LV;
        if (hasRisen) OpenLVUpDialog(result.player_before, result.player_now);
    }

    private void OpenLVUpDialog(Database.Player before, Database.Player now) => DialogManager.Instance.OpenDialog301_2(
        before.level, before.max_ap, before.follow_point, now.level, now.max_ap, now.follow_point, CbUserLvUpDialog);

    private bool CbUserLvUpDialog()
    {
        dialogMode = DialogMode.SCHOOL_LV;
        return true;
    }

    private void Leave()
    {
        // Never taken back: from here on clicks are ignored, so a second press cannot start the
        // events again.
        isLeaving = true;
        eventFlow.StartEvent(CbOpenFollow);
    }

    private void CbOpenFollow()
    {
        // A missing follow fails the pattern just as a nuid of 0 does, and both go on without the
        // question. CbFollowYes relies on this when it reads follow unchecked.
        if (model.questCache.cache.follow is { nuid: > 0 }) DialogManager.Instance.OpenDialog202_5(default, CbFollowYes, CbFollowNo);
        else NextScene();
    }

    private bool CbFollowYes()
    {
        Log.Info("follow yes");
        var api = Calls.API_FollowNew;
        api.Request.follow_ids = [model.questCache.cache.follow!.nuid];
        // The scene changes only in the reply's callback, so the request is answered before this
        // screen goes.
        SendCovered(api, _ => NextScene());
        return true;
    }

    private bool CbFollowNo() => NextScene();

    /// <summary>The list of quests has changed, so the next screen that needs it asks again.</summary>
    private bool NextScene()
    {
        if (EventActive) Next(eSCENE.S100_Home);
        else OnApiErrorEvent();     // a screen that has not started would never notice the request
        Cache.responseQuestList = null;
        return true;
    }
}
