/*
 * Lets the player pick a character on the wheel of schools and opens that character's quests. The
 * quest list is obtained first and the member list second, each from the cache if it is there,
 * because CbRequestSuccess builds the model from both. LoadEntry loads the pictures that School
 * later puts on the wheel. Clicks then change the pick in the view or leave for another screen.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static SchoolWheelView;
using static VeskDefine;
using static VeskSceneDefine;
using static ViewS200_2_CharacterSelect;

/// <summary>The player turns the wheel of schools, and picks the friend whose story is to go on.</summary>
public sealed class S200_2_CharacterSelect : VeskSceneBase
{
    private ResponseQuestList questList = null!;
    private S200_2_ModelCharacterSelect model = null!;
    private ViewS200_2_CharacterSelect view = null!;

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("quest home result");
        model = S200_2_ModelCharacterSelect.CreateFromResponse((ResponseMemberList)response, questList);
        APIRequestComplete = true;
    }

    protected override void RequestNetworkAPI() => CachedOrSend(Cache.TryGetResponseQuestList(), Calls.API_QuestList, quests =>
    {
        questList = quests;
        CachedOrSend(Cache.TryGetResponseMemberList(), Calls.API_MemberList, CbRequestSuccess);
    });

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("200_2", "BT_HELP");
        // Covers characters not yet met as well, since School asks for the sprite of each.
        foreach (var id in SCHOOL_CHARA_TABLE_PLAYABLE.SelectMany(school => school)) Load(GetTexPath(id), isBundle: false);
    }

    protected override void LoadFinish()
    {
        ParamUtility.RepairEquipment(model.memberList.characters, model.memberList.badges);
        view = new ViewS200_2_CharacterSelect(uiObjTable[Template]);
        view.SetupLoopList([.. SCHOOL_TABLE_PLAYABLE.Zip(SCHOOL_CHARA_TABLE_PLAYABLE, School)]);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // The view gets events of all types, before clicks are singled out.
        if (view.TurnsOn(info) || info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_BACK": Pop(); return true;
            // Without a pick the guard fails, and the press falls to the default case.
            case "BT_START" when view.IsStartButton(): OpenQuests(); return true;
            case "BT_TEAMEDIT": Push(eSCENE.S400_2_1_TeamEdit); return true;
            case "BT_BADGEEDIT": Push(eSCENE.S400_5_1_TeamBadgeSet); return true;
            default: return PlaceOf(info.buttonName) is { } place && BtCheckCharacter(info.buttonID, place);
        }
    }

    /// <summary>
    /// Somebody not yet met gets a null name. The place is the index in the school's table, and
    /// must agree with the one that the model works out from the id.
    /// </summary>
    private TListItem School(int schoolID, int[] characterIDs) => new(schoolID, [.. characterIDs.Select((id, place) =>
        new TCharaItem(id, GetResourceSprite(GetTexPath(id)), model.GetMember(schoolID, place)?.member.master_character.name))]);

    private bool BtCheckCharacter(int buttonID, int place)
    {
        // A button with another id than 0 makes no pick and leaves the event unhandled.
        if (buttonID == 0) view.SetBtSelectOn(place);
        return buttonID == 0;
    }

    private void OpenQuests()
    {
        StatusManager.Instance.SceneData.Quest._m_character_id = view.GetSelectCharaID();
        Push(eSCENE.S200_3_QuestSelect);
    }
}
