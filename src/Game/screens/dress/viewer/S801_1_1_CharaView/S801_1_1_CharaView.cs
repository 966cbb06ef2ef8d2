/*
 * Lets the player try and choose extras for one friend, who is loaded in the outfit held by
 * Studio. Buttons open panels in the view; a list row is shown on the figure at once, and Choose
 * records it in localViewCostume and in Studio. OK in the menu writes the choice to the local
 * data. GoBack and OpenUI handle the way between panels by means of uiType. LoadEntry must come
 * before LoadFinish, which builds the view that all later steps use.
 */
using Localdata;
using VeskNetwork.Manager;
using ZevLib;
using static UICharaView;
using static VeskSceneDefine;

/// <summary>
/// The photo studio: the player chooses voice, movement, face, camera and background for a friend, plays a short scene and takes shots.
/// </summary>
public sealed partial class S801_1_1_CharaView : WardrobeScene
{
    private const string DEFAULT_MOTION = "motion_pos_00010";
    private const string DEFAULT_FACIAL = "0";

    private readonly ViewCameraControll viewControllCamera = new();

    /// <summary>What is chosen now. Only the menu's OK keeps it beyond this visit.</summary>
    private ViewCostume localViewCostume = null!;

    private ModelCostume modelCostume = null!;
    private ModelS801_1_1_CharaView model = null!;
    private UICharaView view = null!;
    private int charaID;

    /// <summary>The panel to go back to.</summary>
    private UIType uiType = UIType.NONE;

    /// <summary>Null if the figure could not be built.</summary>
    private static VeskCharacterController? _m_ctrl => ViewCharacterManager.Instance.GetCharaMain.Controller;

    /// <summary>Dressing up reads the outfit from here, and hands it back.</summary>
    private static SceneStatusCharaView Studio => StatusManager.Instance.SceneData.CharaView;

    /// <summary>
    /// Looked up at each use from data set 0, for the current friend.
    /// </summary>
    private ViewCostume Saved => LocalDataUtilty.LoadDataSet(0).GetCostume(charaID);

    /// <summary>
    /// Depends on the local time, so it is worked out when needed and not kept.
    /// </summary>
    private int RoomID => BackgroundID(VeskDefine.GetRoomBGID(charaID), Time.LocalNow);

    /// <summary>The id of what is chosen of the kind that the list shows.</summary>
    private ref int ChosenID
    {
        // Returned by reference so that Choose can write through it: with the motion list open,
        // ChosenID = 12 sets MotionID. The default case also takes ListType.none, so a list type
        // must be set before this is used.
        get
        {
            switch (view.GetSelectListType())
            {
                case ListType.Voice: return ref localViewCostume.VoiceID;
                case ListType.Motion: return ref localViewCostume.MotionID;
                case ListType.Facial: return ref localViewCostume.FacialID;
                case ListType.Camera: return ref localViewCostume.CameraID;
                default: return ref localViewCostume.BackGroundID;
            }
        }
    }

    protected override void LoadEntry()
    {
        // Set first, as Saved, RoomID and the lookups below depend on it.
        charaID = (int)wardrobe.Member.master_character.id;
        modelCostume = ModelCostume.CreateModel(wardrobe.Member, wardrobe.Costumes);
        model = new();

        string[] templates =
        [
            UI_NAME_MENU, UI_NAME_LIST, UI_NAME_BUTTONS, UI_NAME_INFO_WINDOW, UI_NAME_FREE_CAMERA, UI_NAME_PLAY_SCENE, UI_NAME_BASE_OBJECT2,
        ];
        foreach (var template in templates) LoadUI(template, main: false);
        LoadUI(UI_NAME_BASE_OBJECT, main: true);
        foreach (var icon in modelCostume.GetAssetIDList()) Load(icon, isBundle: true);
        LoadShotCameras();

        // Coming back from the costume change, Studio holds the new outfit and the choices made so
        // far, which the saved costume would overwrite. From any other scene the visit starts with
        // what was saved.
        if (SceneManager.Instance.OldSceneName != nameof(S802_1_CostumeChange)) Studio.SetCostumeData(Saved);
        localViewCostume = Studio.GetCostumeData();
        modelCostume.TakeOver(localViewCostume);
        LoadCharacter(modelCostume.GetSetupInfo());
        // Where no background is chosen or held, the friend's own room is loaded.
        LoadBG(BackgroundManager.IdOf(model.GetBGAssetID(localViewCostume.BackGroundID)) ?? RoomID);
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        PlaceShotCameras();
        // The view needs the loaded templates; the lists and names below need the view.
        view = new(uiObjTable);
        var flags = model.flagModel;
        Fill(view.AddVoiceList, flags.GetVoiceList(charaID));
        // The row for "none" carries the default movement, so pressing it has something to show.
        Fill(view.AddMotionList, flags.GetMotionList(charaID), DEFAULT_MOTION);
        Fill(view.AddFacialList, flags.GetFacialList(charaID), DEFAULT_FACIAL);
        Fill(view.AddCameraList, flags.GetCameraList());
        Fill(view.AddBackGroundList, flags.GetBGList());
        NameChoices();

        static void Fill(Action<string?, int, string> add, List<Packdata.Flag?> extras, string none = "")
        {
            // A null flag becomes the row for "none": no name, id 0 and the given default asset.
            // The view puts a name in place of the missing one.
            foreach (var extra in extras.Select(flag => flag?.master_flag))
                add(extra?.name, (int)(extra?.id ?? 0), extra?.asset_id ?? none);
        }
    }

    /// <summary>The friend is measured upright, before the chosen movement begins.</summary>
    protected override void InitFinish()
    {
        ViewCharacterManager.Instance.RaiseMain();
        ShowChosenPose();
        ShowChosenCamera();
    }

    protected override void EventUpdate()
    {
        // Moves the mark of the list on in each frame, whatever panel is open.
        view.AnimEvent();
        if (isPlay) UpdatePlay();
        else if (view.GetSelectUIType() == UIType.FREE_CAMERA) viewControllCamera.Update();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // Clicks are refused while a panel is moving, so a second press cannot open another in the
        // middle of a change.
        if (info.type != EventTrigger.Type.PointerClick || view.GetIsAnimation()) return false;
        switch (info.buttonName)
        {
            case "BT_Return": GoBack(); return true;
            case "BT_Help": SetInfoText(["test"]); LeftLowerInformation.Instance.StartText(); return true;
            case "BT_Info": view.ChangeInfoWindow(); return true;
            case "BT_OK": return onClick_OK();
            case "BT_CostumeChange": Push(eSCENE.S802_1_CostumeChange); return true;
            case "BT_Voice": OpenList(ListType.Voice); return true;
            case "BT_Motion": OpenList(ListType.Motion); return true;
            case "BT_Facial": OpenList(ListType.Facial); return true;
            case "BT_Camera": OpenList(ListType.Camera); return true;
            case "BT_BackGround": OpenList(ListType.BackGround); return true;
            case "BT_SelectItem": onClick_ListItem(info.buttonID); return true;
            case "BT_FreeCamera": viewControllCamera.Start(); view.OpenFreeCamera(); return true;
            case "BT_CameraOK": SaveFreeCamera(); return true;
            case "BT_Play": OpenPlay(); return true;
            case "BT_ControllPlay": PlayOrPause(); return true;
            case "BT_Shooting": return Shoot();
            default: return false;
        }
    }

    /// <summary>
    /// Gives the camera fresh default data, so the studio's view does not stay behind for the next
    /// screen.
    /// </summary>
    protected override void Term() => SetSelectCamera("");

    /// <summary>
    /// An empty id means the default movement. Without a figure nothing happens.
    /// </summary>
    private static void SetSelectMotion(string assetID) => _m_ctrl?.SetMotion(assetID == "" ? DEFAULT_MOTION : assetID, 0);

    /// <summary>
    /// The asset id of a face is a number in text: "7" gives face 7, while an empty or unreadable
    /// id gives face 0.
    /// </summary>
    private static void SetSelectFacial(string assetID) => _m_ctrl?.SetFacial(int.TryParse(assetID, out var face) ? face : 0);

    /// <summary>
    /// Only whether the id is empty matters: empty gives default data, any other the camera data of
    /// the saved costume.
    /// </summary>
    private void SetSelectCamera(string assetID) => ViewCameraControll.SetCameraData(assetID == "" ? new() : Saved);

    private void SetSelectBackGround(string assetID)
    {
        // The room is worked out anew, so it fits the present hour.
        if (assetID == "") BackgroundManager.Instance.BuildBG(RoomID, callback: null);
        else BackgroundManager.Instance.BuildBG(assetID, callback: null);
    }

    /// <summary>A friend whose voice is switched off still moves the lips.</summary>
    private void SetSelectVoice(string assetID)
    {
        if (assetID == "") return;
        // The last voice and its lips end before the new one is loaded.
        StopVoice();
        // The volume is 0 for a silenced friend, but voiceFunc is still given the clip that drives
        // the lips.
        SoundManager.Instance.playVoice(assetID, voiceFunc, userdata: null, volume: LocalDataUtilty.CheckPlayVoice(charaID) ? 1 : 0);
    }

    private void voiceFunc(ResourceItem voice, object? userdata)
    {
        // The voice may arrive after the screen has gone, or without a clip; then the lips are
        // left alone.
        if (!IsLeft && voice.GetResource<AudioClip>() is { } clip) _m_ctrl?.SetTalk(clip);
    }

    private void StopVoice()
    {
        _m_ctrl?.SetTalk(0);
        SoundManager.Instance.stopVoice();
    }

    private void ShowChosenPose()
    {
        // The model looks up ids in what the player holds, so a saved id that is no longer held
        // falls back to the default pose.
        SetSelectMotion(model.GetMotionAssetID(charaID, localViewCostume.MotionID));
        SetSelectFacial(model.GetFacialAssetID(charaID, localViewCostume.FacialID));
    }

    private void ShowChosenCamera() => SetSelectCamera(model.GetCameraAssetID(localViewCostume.CameraID));

    private void NameChoices()
    {
        view.SetInfoText_Voice(model.GetVoiceName(charaID, localViewCostume.VoiceID));
        view.SetInfoText_Motion(model.GetMotionName(charaID, localViewCostume.MotionID));
        view.SetInfoText_Facial(model.GetFacialName(charaID, localViewCostume.FacialID));
        view.SetInfoText_Camera(model.GetCameraName(localViewCostume.CameraID));
        view.SetInfoText_BackGround(model.GetBGName(localViewCostume.BackGroundID));
    }

    private void OpenList(ListType type)
    {
        // The type must be set before ChosenID is read, as it decides which field that is.
        view.OpenList(type);
        view.SetSelectButtonID(ChosenID);
    }

    /// <summary>A voice or a camera is only tried until OK; the others are chosen at once.</summary>
    private void onClick_ListItem(int row)
    {
        // The mark is what OK later reads through GetSelectListItem.
        view.SetSelectButtonNum(row);
        var item = view.GetListItem(row);
        switch (view.GetSelectListType())
        {
            // These two return before Choose, so going back without OK leaves the recorded choice
            // as it was.
            case ListType.Voice: SetSelectVoice(item.assetID); return;
            case ListType.Camera: SetSelectCamera(item.assetID); return;
            case ListType.Motion: SetSelectMotion(item.assetID); break;
            case ListType.Facial: SetSelectFacial(item.assetID); break;
            case ListType.BackGround: SetSelectBackGround(item.assetID); break;
        }

        Choose(item);
    }

    private bool onClick_OK()
    {
        // OK has two meanings: in the menu it saves all choices, elsewhere it takes the marked
        // row.
        if (view.GetSelectUIType() == UIType.MENU)
        {
            // The costume is handed over before Save writes the local data.
            ApiCaller.Instance.SetCostumeData(charaID, localViewCostume);
            StartTask(Save());
            return true;
        }

        // With no row marked there is nothing to take, and the click counts as unhandled.
        if (view.GetSelectListItem() is not { } item) return false;
        // Choose must precede GoBack, which sets the camera again from the recorded id.
        Choose(item);
        GoBack();
        return true;
    }

    private void Choose(ListItem item)
    {
        ChosenID = item.itemID;
        // Keeps the choice for a visit to the costume change, from which LoadEntry reads it back.
        Studio.SetCostumeData(localViewCostume);
        NameChoices();
    }

    /// <summary>The view stays on the screen, but what is chosen among the cameras does not change.</summary>
    private void SaveFreeCamera()
    {
        // The view is put into the costume before saving, and before End closes the free camera.
        viewControllCamera.SaveInfoData(Saved);
        StartTask(Save());
        viewControllCamera.End();
        uiType = view.GetOldSelectUIType();
        OpenUI();
    }

    private IEnumerator Save()
    {
        // The write runs on its own; the view is told the result only once it is done.
        var file = ApiCaller.Instance.SaveLocaldata();
        while (!file.IsDone) yield return null;
        view.ShowSaved(file.Value);
    }

    private void GoBack()
    {
        // Read before anything is opened, as it decides both whether to leave and what to open.
        uiType = view.GetOldSelectUIType();
        switch (view.GetSelectUIType())
        {
            // No former panel means this is the first one, so back leaves the screen. This case
            // must stay first to win over the panel types.
            case var _ when uiType == UIType.NONE:
                Pop();
                return;
            case UIType.PLAY_SCENE:
                // Returns without OpenUI, because LeavePlay opens the panel itself or waits for
                // the shots.
                BreakOffPlay();
                return;
            case UIType.FREE_CAMERA:
                // Going back drops the free view: the chosen camera is set again.
                viewControllCamera.End();
                ShowChosenCamera();
                break;
            // A camera may have been tried without OK, so the chosen one is put back.
            case UIType.LIST when view.GetSelectListType() == ListType.Camera:
                ShowChosenCamera();
                break;
        }

        OpenUI();
    }

    private void OpenUI()
    {
        view.openUI(uiType);
        // On return to a list, the mark is set on the chosen row again.
        if (uiType == UIType.LIST) view.SetSelectButtonID(ChosenID);
        // Used up, so an old target is not opened a second time.
        uiType = UIType.NONE;
    }
}
