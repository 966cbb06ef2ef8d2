/*
 * Leads from a list of quests through a list of helpers to a summary and the start of the quest.
 * Requests for quests, members and follows run in a chain, and the last reply builds the model,
 * which LoadEntry already reads. Each step is a panel: front is the one in view and guiEventFunc
 * its click handler, and Show changes both together. The choices stay in the panels, from which
 * ApiStartReadyQuest collects them. Status brings in the mode and character, and later tells
 * whether the quest has started.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

/// <summary>The last steps before a quest: the player chooses it, chooses a helper, and sets out.</summary>
public sealed class S200_3_QuestSelect : QuestStatusScene
{
    private const int VOICE_NUM = 70;
    private const int TeamInUse = 0;

    private ResponseQuestList questList = null!;
    private ResponseMemberList memberList = null!;
    private S200_3_ModelQuestSelect model = null!;
    private ViewS200_3_QuestSelectBase viewBase = null!;
    private ViewS200_3_QuestSelect viewSelect = null!;
    private ViewS200_6_FriendSelect viewFriend = null!;
    private ViewS200_7_QuestStart viewStart = null!;
    private QuestPanel front = null!;
    private GUIEvent guiEventFunc = null!;
    /// <summary>
    /// Whose picture and voice the screen uses; the quests are filtered by the character in Status
    /// instead.
    /// </summary>
    private int charaID;

    private delegate bool GUIEvent(EventInfo info);

    /// <summary>
    /// Lives in the model, so it can't be read before CbRequestSuccess has run; a refill of AP
    /// replaces it there.
    /// </summary>
    protected override Packdata.Player player { get => model.player; set => model.player = value; }

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("quest home result");
        model = S200_3_ModelQuestSelect.CreateFromResponse(memberList.player_pack, questList, (ResponseFollowList)response, Status);
        APIRequestComplete = true;
    }

    protected override IEnumerator PrepareAlone(string name)
    {
        yield return Fetch(Calls.API_MemberList);
        if (Cache.TryGetFavoriteCharacter()?.master_character is not { } partner) yield break;
        Status._m_mode = SceneStatusQuest.Mode.Main;
        (Status._m_character_id, Status._m_school_id) = ((int)partner.id, (int)partner.school_id);
    }

    protected override void RequestNetworkAPI() => CachedOrSend(Cache.TryGetResponseQuestList(), Calls.API_QuestList, RequestMemberListApi);

    protected override void LoadEntry()
    {
        LoadUI(ViewS200_3_QuestSelectBase.Template, main: true);
        LoadUI(ViewS200_3_QuestSelect.Template, main: false);
        LoadUI(ViewS200_6_FriendSelect.Template, main: false);
        LoadUI(ViewS200_7_QuestStart.Template, main: false);
        LoadHelp("200_3", "BT_HELP");
        SceneBGM = "003_home";
        // RowOf fetches these sprites by the same paths, so whatever it shows has to be loaded
        // here.
        foreach (var (_, reward) in model.questList.SelectMany(RewardsOf)) Load(reward.assetPath, isBundle: true);
        // Limited and event quests come with character 0; the first of the team in use then stands
        // in.
        charaID = Status._m_character_id != 0 ? Status._m_character_id : LocalDataUtilty.LoadDataSet(TeamInUse).party.character_ids[0];
        Load(Portrait.Large(charaID), isBundle: false);
    }

    protected override void LoadFinish()
    {
        viewBase = new ViewS200_3_QuestSelectBase(uiObjTable[ViewS200_3_QuestSelectBase.Template]);
        viewSelect = new ViewS200_3_QuestSelect(uiObjTable[ViewS200_3_QuestSelect.Template]);
        viewFriend = new ViewS200_6_FriendSelect(uiObjTable[ViewS200_6_FriendSelect.Template]);
        viewStart = new ViewS200_7_QuestStart(uiObjTable[ViewS200_7_QuestStart.Template]);
        ShowStatus(viewBase, onAP: viewStart.SetAP);
        ShowCharacter();
        viewSelect.SetupList(model.questList.ConvertAll(RowOf));
        viewFriend.SetupList(model.followList);
        (front, guiEventFunc) = (viewSelect, GUIEventQuestSelect);
        SoundManager.Instance.playSystemVoice(charaID, VeskDefine.SYSTEM_VOICE_CATEGORY, VOICE_NUM, volume: 1);
    }

    protected override void InitFinish()
    {
        viewFriend.SetActive(false);
        viewStart.SetActive(false);
        // Cleared before a start is possible, so that true later means that a quest was started
        // from here.
        Status._m_quest_end_goto_home = false;
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_AP_RECOVER": apRecoveryFlow.StartDialog(); return true;
            case "BT_TEAM_BATCH": Push(eSCENE.S400_5_1_TeamBadgeSet); return true;
            case "BT_TEAM_EDIT": Push(eSCENE.S400_2_1_TeamEdit); return true;
            default: return guiEventFunc(info);
        }
    }

    /// <summary>
    /// After a start the front panel has already been sent out; a repeat of the same animation is
    /// ignored by the panel.
    /// </summary>
    protected override void TermStart() => front.AnimOut();

    /// <summary>
    /// Routes keep their numbers when one has no reward: rewards on 1 and 3 alone give 1 and 3, not
    /// 1 and 2.
    /// </summary>
    private static IEnumerable<(int Route, Packdata.Present Reward)> RewardsOf(Packdata.Quest quest) =>
        from route in Enumerable.Range(1, 3)
        let reward = quest.GetReward(route)
        where reward != null
        select (route, reward);

    private void RequestMemberListApi(ResponseQuestList quests)
    {
        questList = quests;
        // Members and follows go through Send, where the quest list may come from the cache.
        Send(Calls.API_MemberList, RequestNetworkAPIFollowList);
    }

    private void RequestNetworkAPIFollowList(ResponseMemberList members)
    {
        memberList = members;
        Send(Calls.API_FollowList, CbRequestSuccess);
    }

    private void ShowCharacter()
    {
        var shown = ParamUtility.GetCharacterByID(charaID, memberList.characters)?.master_character;
        viewBase.SetCharaImage(GetResourceSprite(Portrait.Large(charaID)));
        viewBase.SetCharaName(shown?.name);
        // Only the main story is reached by way of a school.
        var isMain = Status._m_mode == SceneStatusQuest.Mode.Main;
        // Outside the main story the school is that of the character shown, or the one in Status
        // if the member list lacks them.
        viewBase.ChangeSchoolSimbol(isMain || shown == null ? Status._m_school_id : (int)shown.school_id);
    }

    private UIStatusAllParamList015.TInfo RowOf(Packdata.Quest quest)
    {
        var row = new UIStatusAllParamList015.TInfo
        {
            _m_quest_id = (int)quest.master_quest.id,
            _m_title = quest.master_quest.main_title,
            _m_use_ap = (int)quest.master_quest.required_ap,
            _m_complete = quest.CompleteRate,
            _m_diff = $"{quest.master_quest.difficulty}",
        };
        foreach (var (route, reward) in RewardsOf(quest))
            row.SetItemTagInfo(route, new() { _m_image = GetResourceSprite(reward.assetPath), _m_complete = quest.IsRouteDone(route) });
        return row;
    }

    private bool GUIEventQuestSelect(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_BACK": Pop(); return true;
            // EventItem has to run first, as it sets the selection that GetSelectInfo reads. A
            // press in no row makes the guard fail.
            case "BtItem" when viewSelect.EventItem(info): ChooseQuest(viewSelect.GetSelectInfo()!); return true;
            default: return false;
        }
    }

    private bool GUIEventFollowSelect(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_BACK": Show(viewSelect, GUIEventQuestSelect); return true;
            case "BtItem" when viewFriend.EventItem(info): ShowSummary(); return true;
            default: return false;
        }
    }

    private bool GUIEventStart(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_BACK": Show(viewFriend, GUIEventFollowSelect); return true;
            case "BT_START": ApiStartReadyQuest(); return true;
            default: return false;
        }
    }

    /// <summary>
    /// AnimOut must reach the old front, so it comes before the swap. The new handler counts at
    /// once, while the panels still move; the cover that AnimIn puts up lies over the new panel
    /// until it has arrived.
    /// </summary>
    private void Show(QuestPanel panel, GUIEvent handler)
    {
        front.AnimOut();
        (front, guiEventFunc) = (panel, handler);
        front.AnimIn();
    }

    private void ChooseQuest(UIStatusAllParamList015.TInfo quest)
    {
        // Having exactly the cost is enough: 10 AP pay for a quest of 10. With 9 the refill dialog
        // opens and the list stays in front, so the quest has to be pressed again afterwards.
        if (player.GetCurrentAp() < Math.Abs(quest._m_use_ap)) apRecoveryFlow.StartDialogNotEnough();
        else Show(viewFriend, GUIEventFollowSelect);
    }

    private void ShowSummary()
    {
        Show(viewStart, GUIEventStart);
        viewStart.SetParam(viewSelect.GetSelectInfo()!, viewFriend.GetSelectInfo(), player.ShownAp);
    }

    private void ApiStartReadyQuest()
    {
        var api = Calls.API_QuestStart;
        api.Request.quest_id = viewSelect.GetSelectInfo()!._m_quest_id;
        api.Request.cache_key = viewFriend.GetSelectInfo()?._m_cache_key ?? "";
        api.Request.members = ApiCaller.Instance.GetQuestPartyList(TeamInUse);
        SendCovered(api, ApiEndReadyQuest, onEnd: ComeBackUnlessStarted);
        // The reminder, the events and the panel are given up before the reply is known, and
        // ComeBackUnlessStarted restores all three. front and guiEventFunc stay as they are, so
        // the summary works again once it has slid back in.
        ApClock.CancelLocalPush();
        EventActive = false;
        viewStart.AnimOut();
    }

    private void ApiEndReadyQuest(ResponseQuestExec reply)
    {
        Status._m_quest_end_goto_home = true;
        StageSelect.Manager.Rewind();
        Push(eSCENE.S201_1_StageSelect_);
    }

    private void ComeBackUnlessStarted()
    {
        // True once ApiEndReadyQuest has run: the stage map has been pushed, and this screen must
        // not take events again.
        if (Status._m_quest_end_goto_home) return;
        viewStart.AnimIn();
        EventActive = true;
        SetLocalPush();
    }
}
