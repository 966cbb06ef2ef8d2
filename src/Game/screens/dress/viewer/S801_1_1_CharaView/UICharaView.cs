/*
 * Switches the studio between its panels by playing the "in" and "out" animations of their
 * templates. The constructor wraps and hides the templates, then shows the base and the menu.
 * OpenCommon remembers the current panel on a stack before SetUI changes it; to go back, a caller
 * takes a type with GetOldSelectUIType and hands it to openUI, which pushes nothing. SetUI also
 * decides whether the buttons, the second base and the information window come or go with the
 * change.
 */
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The studio's four panels, of which one is shown at a time, the way back through them, and what stands around them.</summary>
public sealed partial class UICharaView
{
    public const string UI_NAME_MENU = "801_1_1_CharaView";
    public const string UI_NAME_LIST = "801_1_1_CharaViewList";
    public const string UI_NAME_BUTTONS = "801_1_1_CharaViewButton";
    public const string UI_NAME_INFO_WINDOW = "801_1_11_SceneInformation";
    public const string UI_NAME_FREE_CAMERA = "801_1_18_FreeCameraEdit";
    public const string UI_NAME_PLAY_SCENE = "801_2_1_SceneView";
    public const string UI_NAME_BASE_OBJECT2 = "801_1_1_CharaViewbase2";
    public const string UI_NAME_BASE_OBJECT = "801_1_1_CharaViewbase";

    /// <summary>
    /// Indexed by UIType, so it covers MENU (0) and LIST (1), the two types that HasSurroundings
    /// accepts.
    /// </summary>
    private static readonly string[] OK_BUTTON_TEXT = ["保存", "決定"];

    /// <summary>By <see cref="UIType"/>.</summary>
    private static readonly string[] Panels = [UI_NAME_MENU, UI_NAME_LIST, UI_NAME_FREE_CAMERA, UI_NAME_PLAY_SCENE];

    private readonly Dictionary<string, TagManager> uiDatas;
    private readonly Stack<UIType> SelectTypeQueue = [];
    /// <summary>
    /// NONE is -1 and must not reach Panels as an index; it stands here until the constructor shows
    /// the menu.
    /// </summary>
    private UIType selectType = UIType.NONE;
    /// <summary>
    /// What the player chose, kept while the window is hidden with the surroundings, so that it
    /// comes back with them.
    /// </summary>
    private bool isOpenInfo;
    private bool isChangeAnim;

    /// <param name="roots">The eight templates, by their names.</param>
    public UICharaView(IReadOnlyDictionary<string, GameObject> roots)
    {
        uiDatas = roots.ToDictionary(root => root.Key, root => new TagManager(root.Value, force: true));
        // Everything is hidden first; from here on a template becomes visible through PlayIn.
        foreach (var template in uiDatas.Values) template.SetActive(false);
        sceneViewParam = PlayPanel.CreateParamTag<UIStatusAllParam001>();
        SetPictureCount(0, 0);
        foreach (var button in (string[])["BT_CostumeChange", "BT_Voice", "BT_Motion", "BT_Facial", "BT_Camera", "BT_BackGround"])
            uiDatas[UI_NAME_MENU].SetButtonChildActive(button, "Icon", "Exclamation", false);
        InfoWindow.HideIfPresent("Text", "Costume_Txt");
        InfoWindow.HideIfPresent("Text", "Costume_Name");
        uiDatas[UI_NAME_BASE_OBJECT2].SetButtonActive("BT_Help", false);
        PlayIn(UI_NAME_BASE_OBJECT);
        // SetUI rather than OpenMenu, so that the stack starts empty and no NONE lies at its
        // bottom.
        SetUI(UIType.MENU);
    }

    public enum UIType { NONE = -1, MENU, LIST, FREE_CAMERA, PLAY_SCENE }

    private TagManager InfoWindow => uiDatas[UI_NAME_INFO_WINDOW];

    public UIType GetSelectUIType() => selectType;

    /// <summary>A panel is still on its way out.</summary>
    public bool GetIsAnimation() => isChangeAnim;

    /// <summary>Takes the last panel off the way back.</summary>
    public UIType GetOldSelectUIType() => SelectTypeQueue.TryPop(out var type) ? type : UIType.NONE;

    public void OpenMenu() => OpenCommon(UIType.MENU);

    public void OpenFreeCamera() => OpenCommon(UIType.FREE_CAMERA);

    public void OpenPlayScene() => OpenCommon(UIType.PLAY_SCENE);

    public void OpenCommon(UIType type)
    {
        SelectTypeQueue.Push(selectType);
        SetUI(type);
    }

    /// <summary>Shows a panel and leaves the way back as it is.</summary>
    public void openUI(UIType type)
    {
        // NONE is what GetOldSelectUIType gives for an empty stack; the current panel then stays.
        if (type != UIType.NONE) SetUI(type);
    }

    public void ShowSaved(bool isWritten)
    {
        uiDatas[UI_NAME_BUTTONS].SetText("Text", "Saved", isWritten ? "保存しました" : "保存できませんでした");
        uiDatas[UI_NAME_BUTTONS].PlayAnim("INFO", "Saved", "show", loop: false);
    }

    public void ChangeInfoWindow()
    {
        // Closing plays "out" without PlayOut, so the template stays active and GetIsAnimation
        // does not report it.
        isOpenInfo = !isOpenInfo;
        if (isOpenInfo) PlayIn(UI_NAME_INFO_WINDOW);
        else InfoWindow.PlayAnim("out", loop: false);
        uiDatas[UI_NAME_BASE_OBJECT2].SetImageCellBt("BT_Info", "menu_sitaji", isOpenInfo ? 3 : 1);
    }

    public void SetInfoText_Voice(string text) => SetInfoText("Voice_Name", text);

    public void SetInfoText_Motion(string text) => SetInfoText("Motion_Name", text);

    public void SetInfoText_Facial(string text) => SetInfoText("Face_Name", text);

    public void SetInfoText_Camera(string text) => SetInfoText("Camera_Name", text);

    public void SetInfoText_BackGround(string text) => SetInfoText("BG_Name", text, ModelS801_1_1_CharaView.OwnRoomName);

    /// <summary>The menu and the lists share the buttons and the window around them. The other two have the screen to themselves.</summary>
    private static bool HasSurroundings(UIType type) => type is UIType.MENU or UIType.LIST;

    private void SetInfoText(string tag, string text, string none = ModelS801_1_1_CharaView.NoName) =>
        InfoWindow.SetText("Text", tag, text == "" ? none : text);

    /// <summary>
    /// From LIST to FREE_CAMERA the list and its surroundings go out and the camera panel comes in.
    /// From LIST to MENU the surroundings stay and the button's text changes. Asking for the
    /// current type plays its "in" again without an "out", whose end would hide the panel.
    /// </summary>
    private void SetUI(UIType type)
    {
        var oldType = selectType;
        (selectType, selectListItemNum) = (type, -1);
        if (oldType != UIType.NONE && oldType != type) PlayOut(Panels[(int)oldType]);
        PlayIn(Panels[(int)type]);
        // Compared with the old type, so that surroundings already there do not play again. NONE
        // counts as having none, which brings them in with the first menu.
        if (HasSurroundings(type) != HasSurroundings(oldType)) ShowSurroundings(HasSurroundings(type));
        if (HasSurroundings(type)) uiDatas[UI_NAME_BUTTONS].SetButtonText("BT_OK", OK_BUTTON_TEXT[(int)type]);
        if (type == UIType.LIST) CreateList();
    }

    private void ShowSurroundings(bool show)
    {
        Action<string> play = show ? PlayIn : PlayOut;
        play(UI_NAME_BUTTONS);
        play(UI_NAME_BASE_OBJECT2);
        if (isOpenInfo) play(UI_NAME_INFO_WINDOW);
    }

    private void PlayIn(string template)
    {
        uiDatas[template].SetActive(true);
        uiDatas[template].PlayAnim("in", loop: false);
    }

    private void PlayOut(string template)
    {
        // Without a player there is no end of an animation to wait for: the template stays as it
        // is and isChangeAnim is not set.
        if (uiDatas[template].GetRootObject()?.GetComponentBelow<SpriteStudioEnginePlayerManager>() is not { } player) return;
        isChangeAnim = true;
        player.PlayAnimation("out", loop: false, () =>
        {
            // Hidden when the animation ends, since hiding it at once would cut the animation off.
            uiDatas[template].SetActive(false);
            isChangeAnim = false;
        });
    }
}
