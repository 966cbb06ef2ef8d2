/*
 * Offers a card for each kind of quest that has something to show, and records the choice for the
 * screens that follow. The player comes first, from the cache or the member list, then the quest
 * list, from which CbRequestSuccess builds the model. LoadFinish turns the model into cards, each
 * with a callback. A press goes through the view's ButtonCheck to that callback, which writes the
 * mode to Status and pushes the next screen.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static SceneStatusQuest;
using static VeskSceneDefine;
using static ViewS200_1_QuestHome;

/// <summary>The way into quests: the player chooses between the main story, limited quests and the event.</summary>
public sealed class S200_1_QuestHome : QuestStatusScene
{
    private S200_1_ModelQuestHome model = null!;
    private ViewS200_1_QuestHome view = null!;

    protected override Packdata.Player player { get; set; } = null!;

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("quest home result");
        model = S200_1_ModelQuestHome.CreateFromResponse((ResponseQuestList)response, Cache.events);
        APIRequestComplete = true;
    }

    protected override void RequestNetworkAPI()
    {
        if (Cache.TryGetPlayerPack() is { } cached) RequestQuestList(cached);
        else Send(Calls.API_MemberList, members => RequestQuestList(members.player_pack));
    }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("200_1", "BT_HELP");
    }

    protected override void LoadFinish()
    {
        view = new ViewS200_1_QuestHome(uiObjTable[Template]);
        ShowStatus(view);

        List<TSetupButton> buttons = [];
        if (model.IsQuestMain(out var count)) buttons.Add(new(TYPE.MAIN, count.All, count.Cleared, CbSelectQuestMain));
        if (model.IsQuestLimit(out count)) buttons.Add(new(TYPE.LIMIT, count.All, count.Cleared, CbSelectQuestLimit));
        // Needs both event quests in the reply and a running event.
        if (model.IsQuestEvent(out count) && model.HasEvent) buttons.Add(new(TYPE.EVENT, count.All, count.Cleared, CbSelectQuestEvent));
        view.SetupButton(buttons);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_QuestHome_Return": Pop(); return true;
            // The button's name doesn't tell the kind of quest, as it depends on how many cards
            // there are: a lone card sits on BT_QUEST2, whatever its kind.
            case "BT_QUEST1" or "BT_QUEST2" or "BT_QUEST3": view.ButtonCheck(info); return true;
            case "BT_AP_RECOVER": apRecoveryFlow.StartDialog(); return true;
            default: return false;
        }
    }

    private void RequestQuestList(Packdata.Player known)
    {
        // Kept before the request goes out, since ShowStatus reads it in LoadFinish.
        player = known;
        Send(Calls.API_QuestList, CbRequestSuccess);
    }

    private void CbSelectQuestMain()
    {
        Status._m_mode = Mode.Main;
        Push(eSCENE.S200_2_CharacterSelect);
    }

    private void CbSelectQuestLimit() => OpenQuestsOfNobody(Mode.Limit);

    private void CbSelectQuestEvent() => OpenQuestsOfNobody(Mode.Event);

    /// <summary>
    /// Character 0 drops an earlier pick; the quest screen then shows the first of the team in use.
    /// </summary>
    private void OpenQuestsOfNobody(Mode mode)
    {
        (Status._m_mode, Status._m_character_id) = (mode, 0);
        Push(eSCENE.S200_3_QuestSelect);
    }
}
