/*
 * Lets the player browse character cards and profiles until one choice triggers the first draw.
 * The response to the info request fills the model, which LoadFinish needs to build the cards, and
 * the portraits queued in LoadEntry serve both the cards and the profile. From then on
 * selectCharaID decides which buttons count: cards while no profile is open; return, OK and voice
 * while one is. OK sends the draw, whose success leaves the scene.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using static UIStatusAllParamChara001;
using static VeskDefine;

/// <summary>A newcomer leafs through the schools, reads who is who, and chooses the friend for whom the first draw is made.</summary>
public sealed class S106_2_CharaSelect8 : VeskSceneBase
{
    /// <summary>
    /// Zero marks that no profile is open, so a character with this id could not be chosen.
    /// </summary>
    private const int Nobody = 0;

    private ModelS107_TutorialProfile model = null!;
    private ViewUICharacterSelect8 view = null!;
    private ViewS107_TutorialProfile viewProfile = null!;

    /// <summary>Whose profile is open.</summary>
    private int selectCharaID = Nobody;

    /// <summary>Begins the save data anew, with this party and its badges in every set.</summary>
    public static void FirstSettingLocalData(List<int> characterIDs, List<int> mainBadges, List<int> subBadges)
    {
        var session = ApiCaller.Instance;
        ApiCaller.InitDataset();
        for (var set = 0; set < ApiCaller.DataSetCount; set++)
        {
            session.SetPartyData(characterIDs, set);
            // Zip stops at the shortest of the three lists, so a character without both badges
            // stays in the party but gets no equipment entry.
            foreach (var (id, main, sub) in characterIDs.Zip(mainBadges, subBadges)) session.SetEquipData(id, main, sub, set);
        }

        session.SaveLocaldata();
    }

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("home result");
        // The model is stored before the request counts as complete, since Member reads the names
        // from it.
        model = ModelS107_TutorialProfile.CreateModel((ResponseTutorialCharaSelectInfo)response);
        APIRequestComplete = true;
    }

    protected override void RequestNetworkAPI() => Send(Calls.API_GetTutorialCharaSelectInfo, CbRequestSuccess);

    protected override void LoadEntry()
    {
        LoadUI(ViewUICharacterSelect8.Template, main: false);
        LoadUI(ViewS107_TutorialProfile.Template, main: false);
        SideMenuManager.Instance.Active = false;
        foreach (var id in SCHOOL_CHARA_TABLE_PLAYABLE.SelectMany(school => school))
        {
            Load(Portrait.Whole(id), isBundle: true);
            Load(Portrait.Large(id), isBundle: true);
        }
    }

    protected override void LoadFinish()
    {
        view = new ViewUICharacterSelect8(uiObjTable[ViewUICharacterSelect8.Template]);
        view.SetTeamList([.. SCHOOL_TABLE_PLAYABLE.Zip(SCHOOL_CHARA_TABLE_PLAYABLE, (school, ids) =>
            new TInfoPage { _m_schoolID = school, _m_members = Array.ConvertAll(ids, Member) })]);
        viewProfile = new ViewS107_TutorialProfile(uiObjTable[ViewS107_TutorialProfile.Template]);
        viewProfile.SetButtonActive("BtHelp", false);
        viewProfile.SetActive(false);
        SetInfoText(["気になるキャラクターを選択してください。", "<color=red>OK</color>ボタンでキャラクターを決定できます。"]);
    }

    protected override void InitFinish()
    {
        if (!IsLoadFailure()) return;
        view.SetCharacterListActive(false);
        OnAssetBundleDownloadError();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        // Matching the button together with the open profile makes stray presses fall to the
        // default: BtOk with no profile open returns false and sends nothing.
        switch (info.buttonName, selectCharaID)
        {
            case ("BT_CharaSelect00" or "BT_CharaSelect01" or "BT_CharaSelect02" or "BT_CharaSelect03", Nobody):
                OpenProfile(view.GetCharacterID(info.buttonID));
                return true;
            case ("BtReturn", not Nobody): CloseProfile(); return true;
            case ("BtOk", not Nobody): ExecTutorialGachaApi(selectCharaID); return true;
            case ("BtVoice", not Nobody): PlayVoice(); return true;
            default: return false;
        }
    }

    private TInfoMember Member(int id) => new()
    {
        _m_open = true,
        _m_charaID = id,
        _m_name = model.GetModelName(id),
        _m_image_character = GetResourceSprite(Portrait.Whole(id)),
    };

    /// <summary>Nothing can be pressed until the card is there: the second click of a double one would choose for good.</summary>
    private void OpenProfile(int id)
    {
        (selectCharaID, EventActive) = (id, false);
        viewProfile.SetParam(model.CreateProfile(id), GetResourceSprite(Portrait.Large(id)));
        view.AnimOut();
        viewProfile.AnimIn(() => EventActive = true);
        model.ResetVoiceCount();
    }

    private void CloseProfile()
    {
        // Back to Nobody, which lets the cards react again and makes the three profile buttons
        // dead.
        selectCharaID = Nobody;
        view.AnimIn();
        viewProfile.AnimOut();
    }

    private void PlayVoice()
    {
        // The voices go round, and OpenProfile resets the turn: four presses on one profile ask
        // for voice_1, voice_2, voice_3 and voice_1 again. An id missing from the model gives null
        // and no sound.
        if (model.VoiceID(selectCharaID) is { } voice) SoundManager.Instance.playSystemVoice(selectCharaID, voice, volume: 1);
    }

    private void ExecTutorialGachaApi(int characterID) => SendCovered(FirstDraw.CallFor(characterID), CbTutorialGachaSuccess);

    private void CbTutorialGachaSuccess(ResponsePboxReceive response)
    {
        // Stops further presses while the scene is being left.
        EventActive = false;
        AttributionHelper.Instance.TutorialCompleteEvent();
        StageSelect.Manager.Rewind();
        // The draw is taken in before ContinueFirstRun is asked; home is the way out only when
        // that returns false.
        FirstDraw.Receive(response);
        if (!ContinueFirstRun()) Next(VeskSceneDefine.eSCENE.S100_Home);
    }
}
