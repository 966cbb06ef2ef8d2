/*
 * Shows the characters of the school table, one page for each school, and opens the screen for the
 * one that is pressed. LoadEntry loads the portraits, which SlotOf fetches as sprites when
 * LoadFinish builds the pages. Clicks on a character or a badge go through Open, which notes the
 * character in Record before it pushes the next screen. Record is shared by the member screens:
 * TakeChosenCharacter reads the choice there, and this screen uses it to pick its first page.
 */
using ZevLib;
using static UIStatusAllParamChara001;
using static VeskDefine;
using static VeskSceneDefine;

/// <summary>Everybody, school by school. From here the player goes to a profile, to the team and to the badges.</summary>
public sealed class S400_1_1_MemberHome : MemberScene<S400_1_1_ModelMemberHome>
{
    public const int VOICE_NUM = 40;

    private const string Template = "400_1_1_MemberHome";

    private ViewS400_1_1_MemberHome view = null!;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("400_1_1", "BT_MemberHome_Help");
        foreach (var id in SCHOOL_CHARA_TABLE_FULL.SelectMany(school => school)) Load(Portrait.Whole(id), isBundle: true);
    }

    protected override void LoadFinish()
    {
        ParamUtility.RepairEquipment(model.response.characters, model.badges);
        view = new ViewS400_1_1_MemberHome(uiObjTable[Template]);

        // Back from somebody's profile, the player leafs on from there.
        var seen = Array.FindIndex(SCHOOL_CHARA_TABLE_FULL, school => school.Contains(Record._m_character_id));
        // Zip pairs the two tables by index, so both must list the schools in the same order.
        // FindIndex gives -1 if no school has the noted character, and Max turns that into page 0.
        view.SetTeamList([.. SCHOOL_TABLE_FULL.Zip(SCHOOL_CHARA_TABLE_FULL, PageOf)], first: Math.Max(0, seen));
        SoundManager.Instance.playSystemVoice(VOICE_CATEGORY, VOICE_NUM, volume: 1);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_MemberHome_Return": Pop(); return true;
            case "BT_MemberHome_TeamEdit": Push(eSCENE.S400_2_1_TeamEdit); return true;
            case "BT_MemberHome_TeamBadgeEdit": Push(eSCENE.S400_5_1_TeamBadgeSet); return true;
            case "BT_CharaSelect00" or "BT_CharaSelect01" or "BT_CharaSelect02" or "BT_CharaSelect03":
                // The buttonID is a slot of the view, not a character's id; Open has the view
                // translate it.
                return Open(eSCENE.S400_3_1_MemberProfile, info.buttonID);
            case UIStatusAllParamBadge.BUTTON_NAME: return Open(eSCENE.S400_4_1_BadgeChange, info.buttonID);
            default: return false;
        }
    }

    private TInfoPage PageOf(int schoolID, int[] characterIDs) =>
        new() { _m_schoolID = schoolID, _m_members = Array.ConvertAll(characterIDs, SlotOf) };

    /// <summary>
    /// The model supplies the card, and the scene adds the portrait because it holds the loaded
    /// resources.
    /// </summary>
    private TInfoMember SlotOf(int characterID)
    {
        var slot = model.CardOf(characterID);
        slot._m_image_character = GetResourceSprite(Portrait.Whole(characterID));
        return slot;
    }

    private bool Open(eSCENE scene, int slot)
    {
        // A click that arrives while the pages are being dragged must not open a screen.
        if (view.IsDrag) return false;
        Record._m_character_id = view.GetCharacterID(slot);
        // True for the profile and false for the badge screen, so a value left from an earlier
        // change of screen is overwritten. It is set before Push starts the change.
        NextSceneFade = scene == eSCENE.S400_3_1_MemberProfile;
        Push(scene);
        return true;
    }
}
