/*
 * Loads the running event and shows it as a page whose buttons lead to other screens.
 * RequestNetworkAPI fetches the event, LoadEntry loads the pictures and help pages it names, and
 * LoadFinish fills the controls and binds the buttons. StartScene fades the page in and TermStart
 * fades it out. A failure in either loading step sets the error flag; the later steps then skip
 * their work, and InitFinish reports it. Input counts while the controls are interactable and no
 * tutorial is open.
 */
using Vesk;
using static VeskSceneDefine;

/// <summary>The front page of the running event. Its scene brings its controls along; it has no template.</summary>
public sealed class S1000_1_EventHome : VeskSceneBase
{
    private const float FadeSeconds = 0.3f;

    public CanvasGroup bgCanvasGroup = null!;
    public CanvasGroup uiCanvasGroup = null!;
    public Image bgImage = null!;
    public Button backButton = null!;
    public GameEvent.Status status = null!;
    public Text startEndText = null!;
    public Button gachaButton = null!;
    public Button questButton = null!;

    /// <summary>It leads to the exchange, not to the orders.</summary>
    public Button orderButton = null!;

    public Button explainButton = null!;

    private readonly AssetBundleLoader<Sprite> spriteLoader = new();
    private readonly AssetBundleLoader<MiniTutorialData> tutorialDataLoader = new();
    /// <summary>
    /// Set by the reply. Without an event it stays null, so whatever reads Master must first make
    /// sure that there was no error.
    /// </summary>
    private Packdata.Event data = null!;
    /// <summary>
    /// Either this or the error flag ends LoadWait.
    /// </summary>
    private bool loaded;
    private bool error;

    public static S1000_1_EventHome? Instance { get; private set; }

    /// <summary>
    /// Guards the page's own buttons and the three menu overrides alike, so neither can leave
    /// during a fade or under a tutorial.
    /// </summary>
    public bool ButtonActive => uiCanvasGroup.Interactable && !MiniTutorialView.Instance.Active;

    private MasterData.Event Master => data.master_event;

    /// <summary>
    /// Used both to load and to get the pages, so the two keys cannot differ.
    /// </summary>
    private string HelpName => "MiniTutorial/" + Master.tutorial_data;

    private MiniTutorialData? HelpPages => tutorialDataLoader.Get(HelpName, asPath: true);

    public override void MenuNext(eSCENE scene)
    {
        if (ButtonActive) base.MenuNext(scene);
    }

    public override void MenuPush(eSCENE scene)
    {
        if (ButtonActive) base.MenuPush(scene);
    }

    public override void MenuPop()
    {
        if (ButtonActive) base.MenuPop();
    }

    protected override void OnEnabled()
    {
        Instance = this;
        // Locked and invisible from the start; InAnimation unlocks the page when its second fade
        // ends.
        SetInteractable(false);
        bgCanvasGroup.Alpha = uiCanvasGroup.Alpha = 0;
    }

    protected override void OnDisabled() => Instance = null;

    // The page shows the player, whom the cache has forgotten since midnight.
    protected override void RequestNetworkAPI() =>
        CachedOrSend(Cache.TryGetResponseMemberList(), Calls.API_MemberList, _ => Send(Calls.API_EventHome, reply =>
        {
            // A missing or empty list, or a first entry of null, counts as an error.
            if (reply.events is [{ } first, ..]) data = first;
            else error = true;
            // Set in both cases: the request is done, and the error flag tells how it ended.
            APIRequestComplete = true;
        }));

    protected override void LoadEntry()
    {
        if (error) return;
        string[] pictures = [Master.bg, Master.banner_gacha, Master.banner_explain];
        // One failed load is enough to make the whole page an error.
        Pending.All([.. pictures.Select(name => spriteLoader.ObservableLoad(name)), tutorialDataLoader.ObservableLoad(HelpName)])
            .Then(all => (loaded, error) = (all.Error == null, all.Error != null));
    }

    /// <summary>
    /// An error ends the wait too; otherwise the scene would never get to reporting it.
    /// </summary>
    protected override bool LoadWait() => loaded || error;

    protected override void LoadFinish()
    {
        if (error) return;
        GameObject.GetComponentBelow<Canvas>()?.Camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.UI);
        Show(bgImage, Master.bg);
        Show(gachaButton.Face, Master.banner_gacha);
        Show(explainButton.Face, Master.banner_explain);
        status.Set(Cache.TryGetPlayerPack());
        startEndText.Value = Master.start_end_string;

        Bind(backButton, ResidentSound.GoBack, () => Push(eSCENE.S100_Home));
        Bind(gachaButton, ResidentSound.Decide, () => Push(eSCENE.S350_1_GachaView));
        Bind(questButton, ResidentSound.Decide, () => Push(eSCENE.S200_1_QuestHome));
        Bind(orderButton, ResidentSound.Decide, () => Push(eSCENE.S111_Coupon));
        Bind(explainButton, ResidentSound.Decide, OpenMiniTutorialView);
    }

    protected override void InitFinish()
    {
        // Reported here rather than where it arose, with CbPop as what follows.
        if (error) OnAssetBundleDownloadError(CbPop);
    }

    protected override void StartScene()
    {
        if (error) return;
        // The fade is started first; a tutorial opened on the first visit keeps ButtonActive false
        // even after the fade has unlocked the controls.
        InAnimation();
        MiniTutorialView.Instance.OpenOnFirstVisit(Master.tutorial_data, HelpPages);
    }

    protected override void TermStart()
    {
        if (!error) ExitScene();
    }

    /// <summary>
    /// The picture must be among those that LoadEntry loaded. A graphic that is null or no Image is
    /// passed over.
    /// </summary>
    private void Show(Graphic? image, string picture) => (image as Image)?.Sprite = spriteLoader.Get(picture, asPath: true);

    /// <summary>It gives way and sounds as the buttons of templates do.</summary>
    private void Bind(Button button, int sound, Action action) => button.Clicked += () =>
    {
        // Checked before the tween and the sound, so a press that does not count gives no sign of
        // one.
        if (!ButtonActive) return;
        var pressed = button.GameObject;
        // The button jumps to 94 percent and grows back to full size within a sixth of a second.
        Tween.Value(pressed, 0.94f, 1, new(1 / 6f, Ease.OutQuad), scale => pressed.LocalScale = new Vector3(scale));
        SoundManager.Instance.playSEResident(sound);
        action();
    };

    private void OpenMiniTutorialView() => MiniTutorialView.Instance.Open(HelpPages);

    private void SetInteractable(bool flag) => bgCanvasGroup.Interactable = uiCanvasGroup.Interactable = flag;

    private void BGCanvasGroupSetAlpha(float alpha) => bgCanvasGroup.Alpha = alpha;

    private void UICanvasGroupSetAlpha(float alpha) => uiCanvasGroup.Alpha = alpha;

    private void InAnimation()
    {
        Tween.Value(GameObject, 0, 1, new(FadeSeconds), BGCanvasGroupSetAlpha);
        // The controls wait for the background: it fades from 0 to 0.3 seconds, they from 0.3 to
        // 0.6, and only then can be pressed.
        Tween.Value(GameObject, 0, 1, new(FadeSeconds, Delay: FadeSeconds), UICanvasGroupSetAlpha, () => SetInteractable(true));
    }

    /// <summary>
    /// The reverse order of InAnimation: first the controls go, then the background.
    /// </summary>
    private void OutAnimation()
    {
        Tween.Value(GameObject, 1, 0, new(FadeSeconds), UICanvasGroupSetAlpha);
        Tween.Value(GameObject, 1, 0, new(FadeSeconds, Delay: FadeSeconds), BGCanvasGroupSetAlpha);
    }

    private void ExitScene()
    {
        // Locked before the fade, so that no button starts another change of screen while the page
        // goes.
        SetInteractable(false);
        OutAnimation();
        MiniTutorialView.Instance.Close();
    }
}
