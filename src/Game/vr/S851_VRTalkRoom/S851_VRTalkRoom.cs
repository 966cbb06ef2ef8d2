/*
 * Runs the roof scene around a VRTalkManager, which chooses and loads the talks. The manager is
 * looked up in RequestNetworkAPI because the reply is handed to it there; LoadEntry starts its
 * loading, LoadWait polls it and LoadFinish starts the talk. Two ways lead home: EventUpdate reads
 * the gaze button's flag, and AlwaysUpdate draws the corner button and calls BackScene.
 */
using static VeskSceneDefine;

/// <summary>The school roof, where one talk follows another until the player looks at the sign or presses the button in the corner.</summary>
public sealed class S851_VRTalkRoom : VrScene
{
    private const string BackIcon = "UI/Event/Textures/ico_bt_back";
    private const string BackPlate = "UI/Event/Textures/bt_back";
    private const float Margin = 5;

    private VRTalkManager? talkManager;
    private GazeDecideButton? homeButton;
    private Texture? m_texBackIco;
    private Texture? m_texBackBg;
    private bool m_bBack;

    public void BackScene()
    {
        SoundManager.Instance.playSEResident(ResidentSound.GoBack);
        Push(eSCENE.S100_Home);
    }

    protected override void RequestNetworkAPI()
    {
        talkManager = GameObject.Find("TalkManager")?.GetComponent<VRTalkManager>();
        CachedOrSend(Cache.responseHomeVrTalk, Calls.API_HomeVrTalk, reply =>
        {
            talkManager?.TalkList = reply;
            APIRequestComplete = true;
        });
    }

    protected override void LoadEntry()
    {
        base.LoadEntry();
        talkManager?.LoadEntry();
        homeButton = GameObject.Find("Canvas/HomeButton")?.GetComponent<GazeDecideButton>();
        Load(BackIcon, isBundle: false);
        Load(BackPlate, isBundle: false);
    }

    /// <summary>
    /// A missing manager counts as loaded, so the scene does not wait for it.
    /// </summary>
    protected override bool LoadWait() => talkManager?.IsLoading() != true;

    protected override void LoadFinish()
    {
        base.LoadFinish();
        (m_texBackIco, m_texBackBg) = (GetResourceTexture(BackIcon), GetResourceTexture(BackPlate));
        talkManager?.LoadFinish();
        talkManager?.StartTalk();
    }

    /// <summary>
    /// The corner button is drawn from here until TermStart.
    /// </summary>
    protected override void InitFinish() => m_bBack = true;

    protected override void EventUpdate()
    {
        if (homeButton is not { m_bDecide: true }) return;
        // Cleared here, since GazeButton leaves it raised and the scene would be pushed again on
        // the next update. No sound is needed, as the button has already played its own.
        homeButton.m_bDecide = false;
        Push(eSCENE.S100_Home);
    }

    protected override void AlwaysUpdate()
    {
        if (!m_bBack) return;
        var (gui, screenHeight) = (Host.Current.Gui, Host.Current.ScreenSize.Y);
        var side = screenHeight / 7;
        // At a screen height of 700 the box is 100 wide and starts at (5, 595); the icon is then
        // about 72.7 wide and centred on it.
        var box = new Rect(Margin, screenHeight - side - Margin, side, side);
        if (m_texBackBg != null) gui.Picture(box, m_texBackBg);
        if (m_texBackIco == null) return;

        var iconSize = box.Size * 64 / 88;
        gui.Picture(new Rect(box.Center - iconSize / 2, iconSize), m_texBackIco);
        if (gui.InvisibleButton(box)) BackScene();
    }

    protected override void TermStart() => m_bBack = false;
}
