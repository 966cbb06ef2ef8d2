/*
 * Shows one character in their room, with a profile panel and buttons that lead to costume, photo,
 * badge and message screens. LoadEntry takes the chosen character and requests the three
 * templates, the figure and the background; LoadFinish builds the view from those templates, fills
 * it and starts the greeting voice. After that OnGUIEvent turns clicks into scene changes, a panel
 * switch or the partner question. The character field is set first in LoadEntry, and nearly
 * everything later reads it.
 */
using ZevLib;
using static VeskSceneDefine;
using static ViewS400_3_1_MemberProfile;

/// <summary>One person stands in their room and greets the player, who can read about them and make them the partner.</summary>
public sealed class S400_3_1_MemberProfile : MemberScene<S400_3_1_ModelMemberProfile>
{
    public const string CLASS_NAME = nameof(S400_3_1_MemberProfile);
    public const int VOICE_NUM = 50;
    public const string BASE_UI_NAME = "400_3_1_MemberProfileBase";
    public const string PROFILE_UI_NAME = "400_3_2_MemberProfile";
    public const string BUTTON_UI_NAME = "400_3_3_Myroom";

    private Packdata.Character character = null!;
    private ViewS400_3_1_MemberProfile view = null!;

    private int CharacterID => (int)character.master_character.id;

    /// <summary>
    /// The id of the player's own record of this character, as against CharacterID, which is the id
    /// in the master data.
    /// </summary>
    private int datebase_id => character.db_character.id;

    protected override void LoadEntry()
    {
        // Must stay first, because the costume setup and the room background below are both looked
        // up from this character.
        character = TakeChosenCharacter();
        LoadUI(PROFILE_UI_NAME, main: false);
        LoadUI(BUTTON_UI_NAME, main: false);
        LoadUI(BASE_UI_NAME, main: true);
        LoadCharacter(ModelCostume.CreateModel(character, Cache.costumes).GetSetupInfo());
        LoadBG(VeskDefine.GetRoomBGID(CharacterID));
    }

    protected override void LoadFinish()
    {
        view = new ViewS400_3_1_MemberProfile(uiObjTable[BASE_UI_NAME], uiObjTable[PROFILE_UI_NAME], uiObjTable[BUTTON_UI_NAME]);
        view.SetParam(model.ProfileOf(character));
        // The messenger button is enabled only if the item flags open it for this character.
        var flags = ModelItemFlag.CreateModel(Cache.flags, model.response.characters);
        view.SetButtonMessangerEnable(flags.GetOpenMessangerCharaIDTable(CharacterID));
        // Lip movement starts from the MoveLips callback, which receives the voice resource.
        SoundManager.Instance.playSystemVoice(CharacterID, VOICE_CATEGORY, VOICE_NUM, MoveLips, userdata: null, volume: 1);
    }

    protected override void InitFinish()
    {
        LayerManager.Instance.SetCameraPers(VeskDefine.CAMERA_TYPE.WORLD3D, 24);
        ViewCharacterManager.Instance.AddPosition(new Vector3(0.3f, 0, 0));
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // Other pointer events are left unhandled, so that one press does not act more than once.
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_RETURN: NextSceneFade = true; Pop(); return true;
            case BT_PROFILE_CHANGE: view.ChangeProfile(); return true;
            case BT_SET_PARTNER: AskForPartner(); return true;
            case BT_CLOTH: Push(eSCENE.S802_1_CostumeChange); return true;
            case BT_PHOTO: Push(eSCENE.S801_1_1_CharaView); return true;
            case BT_MESSANGER: OpenChats(); return true;
            // The change button and the badge icons themselves open the same screen.
            case BT_CHANGE_BADGE or UIStatusAllParamBadge.BUTTON_NAME:
                NextSceneFade = true;
                Push(eSCENE.S400_4_1_BadgeChange);
                return true;
            default: return false;
        }
    }

    protected override void TermStart() => view.PlayOutAnim();

    private void MoveLips(ResourceItem voice, object? userdata)
    {
        // The callback may come after the player has moved on, so nothing is done once IsLeft is
        // set, or if the resource holds no audio clip.
        if (!IsLeft && voice.GetResource<AudioClip>() is { } clip) ViewCharacterManager.Instance.GetCharaMain.PlayLipsync(clip);
    }

    private void AskForPartner() =>
        DialogManager.Instance.OpenText("お気に入りの設定", "このキャラクターをパートナーにしますか？", "Cancel", null, "OK", CbEventChangePartner);

    private bool CbEventChangePartner()
    {
        var api = Calls.API_PlayerUpdate;
        // The request takes the database id and not CharacterID; the two are different kinds of
        // number and both are int, so the compiler would not notice a swap.
        api.Request.fav_character = datebase_id;
        SendCovered(api, _ => { });
        return true;
    }

    private void OpenChats()
    {
        // The message screen gets no arguments through Push, so the character and the entry scene
        // are put into the shared scene data beforehand.
        var collection = StatusManager.Instance.SceneData.Collection;
        (collection._m_character_id, collection._m_sceneEntry) = (CharacterID, eSCENE.S701_1_Messenger);
        Push(eSCENE.S116_5_CollectionEventMessenger);
    }
}
