using VeskNetwork.Api;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using static ImageEffectFade;

/// <summary>
/// What every screen is: it asks the server, loads, comes in, runs, goes out and gives back what it loaded.
/// A screen overrides the hooks that it needs; they stand here in the order in which they are called.
/// </summary>
public abstract partial class VeskSceneBase : SceneRootBase, IApiErrorScreen
{
    private const float _m_FadeTime = 1 / 6f;
    private const float PauseAfterLoading = 0.5f;
    private const float PauseBeforeFadeOut = 1 / 3f;

    private readonly FuncFlow _m_funcFlow = new();
    private bool _m_initFlag;
    private bool _m_initWait;

    /// <summary>The name by which it was opened alone; null on the usual way.</summary>
    private string? aloneAs;

    /// <summary>The screen has ended.</summary>
    private bool _m_teamFlag;

    /// <summary>The background is there.</summary>
    private bool _m_bgLoading;

    /// <summary>Seconds until the fade-out begins; below 0 when none is due.</summary>
    private float _m_endSec = -1;

    /// <summary>Set it when the screen's first calls have been answered: loading waits for it.</summary>
    public bool APIRequestComplete { get; set; }

    /// <summary>Clear it in <see cref="RequestNetworkAPI"/> to start without the wait overlay.</summary>
    public bool ViewConnection { get; set; }

    /// <summary>Whether the partner is shown. It is cleared just before <see cref="LoadEntry"/>.</summary>
    public bool ViewCharaActive { get; set; } = true;

    public bool ViewMistActive { get; set; } = true;

    public bool VRModeActive { get; set; }

    /// <summary>The music to start; empty keeps what is playing.</summary>
    public string SceneBGM { get; set; } = "";

    /// <summary>The screen neither fades in nor waits for a fade.</summary>
    public bool notFadeIn { get; set; }

    /// <summary>Fades out on leaving, even to a screen of the same group.</summary>
    public bool NextSceneFade { get; set; }

    /// <summary>It is leaving with a fade.</summary>
    public bool FadeOutScene { get; private set; }

    private static ImageEffectFade Fade => ImageEffectManager.Instance.Fade;

    private static bool FadeIsOver => Fade is { FadeOutEnd: true, isSceneFade: false };

    /// <summary>The load callback of a change that opens a screen alone, without those that lead to it.</summary>
    public static Action<SceneRootBase> Alone(string name) => root => (root as VeskSceneBase)?.aloneAs = name;

    public sealed override void EventExit()
    {
        base.EventExit();
        StopAllTasks();
        onTerm();
    }

    /// <summary>
    /// Only when it is opened alone: provides what the screens before it would have left, such as a status record, a cached reply or
    /// a running quest. The player is logged in and has been home, and may have been here before.
    /// </summary>
    /// <param name="name">Its own, or one that <see cref="AlsoOpenedAsAttribute"/> allows.</param>
    protected virtual IEnumerator PrepareAlone(string name)
    {
        yield break;
    }

    protected virtual void RequestNetworkAPI() => APIRequestComplete = true;

    /// <summary>Asks for templates, pictures, background, music and partner.</summary>
    protected virtual void LoadEntry() { }

    /// <summary>Asked each frame while loading. Like all waits here it answers true when the screen may go on.</summary>
    protected virtual bool LoadWait() => true;

    /// <summary>The templates are placed and not yet seen: the time to fill them.</summary>
    protected virtual void LoadFinish() { }

    protected virtual bool IsInitWait() => true;

    /// <summary>Just before the screen comes in.</summary>
    protected virtual void InitFinish() { }

    protected virtual bool IsAnimeWait() => true;

    protected virtual void AnimeFinish() { }

    /// <summary>From here on it gets pointer events.</summary>
    protected virtual void StartScene() { }

    /// <summary>Each frame while it runs.</summary>
    protected virtual void EventUpdate() { }

    /// <summary>Each frame of its life.</summary>
    protected virtual void AlwaysUpdate() { }

    protected virtual void TermStart() { }

    protected virtual bool TermWait() => true;

    /// <summary>Exactly once, also for a screen that an error ends before it has loaded anything.</summary>
    protected virtual void Term() { }

    protected sealed override SceneBase? CreateSceneSubName(int subID) => null;

    protected sealed override void onInitStart() => StartTask(Initialize());

    protected sealed override bool onInitWait() => _m_initFlag;

    protected sealed override void onInit()
    {
        StartScene();
        if (help is { OpensAtStart: true }) OpenHelpOnFirstVisit();
        EventActive = !IsLeft;
    }

    protected sealed override void onUpdate()
    {
        EventUpdate();
        HandleMenuRequest();
    }

    protected sealed override void onAlwaysUpdate() => AlwaysUpdate();

    protected sealed override void onTermStart()
    {
        EventActive = false;
        TermStart();
        var scenes = SceneManager.Instance;
        if (string.IsNullOrEmpty(scenes.OldSceneName)) return;

        if (playerManager != null && playerManager.PlayAnimName != "out") playerManager.PlayAnimation("out", loop: false);
        var nextName = string.IsNullOrEmpty(scenes.NextSceneName) ? nameof(VeskSceneDefine.eSCENE.S100_Home) : scenes.NextSceneName;
        FadeOutScene = NextSceneFade || GroupOf(scenes.OldSceneName) != GroupOf(nextName);
        if (FadeOutScene) (scenes.OldSceneName, _m_endSec) = (GetType().Name, PauseBeforeFadeOut);
        else Fade.FadeOutEnd = false;

        if (_m_Entry == SceneManager.EntryType.Push) scenes.sceneName.Push(GetType().Name);
        LeftLowerInformation.Instance.OutAnim();
    }

    protected sealed override bool onTermWait()
    {
        if (_m_endSec < 0) return MainAnimationsEnded() && TermWait() && (!FadeOutScene || FadeIsOver);
        if (_m_endSec == 0) Fade.PlayFade(0, 1, _m_FadeTime, FadeTarget.Scene, FadeType.FadeOut_Default_, Color.White);
        _m_endSec = _m_endSec == 0 ? -1 : MathF.Max(0, _m_endSec - Time.Delta);
        return false;
    }

    protected sealed override void onTerm()
    {
        if (_m_teamFlag) return;
        _m_teamFlag = true;
        SceneBGM = "";
        ReleaseResources();
        Term();
    }

    private static string GroupOf(string sceneName) => sceneName[..Math.Min(4, sceneName.Length)];

    private IEnumerator Initialize()
    {
        if (aloneAs != null) yield return PrepareAlone(aloneAs);
        ViewConnection = true;
        RequestNetworkAPI();
        if (ViewConnection && !IsLeft) UIConnectionManager.Instance.Open();
        _m_funcFlow.NextFunc(FuncRequestNetworkWait);
        yield return null;

        while (_m_funcFlow.Exist())
        {
            _m_funcFlow.Update();
            yield return _m_initWait ? Wait.Seconds(PauseAfterLoading) : null;
            _m_initWait = false;
        }

        _m_initFlag = true;
    }

    private void FuncRequestNetworkWait()
    {
        if (!APIRequestComplete) return;
        Log.Info("API Check.");
        ResetSurroundings();
        LoadEntry();
        if (IsLeft) return;

        var characters = ViewCharacterManager.Instance;
        if (ViewCharaActive) characters.Setup(_m_viewChara);
        else characters.Release();
        BackgroundManager.Instance.BuildBG(BackgroundID(_m_entryBgID, Time.LocalNow), _ => _m_bgLoading = true);
        if (SceneBGM != "") SoundManager.Instance.playBGM(SceneBGM, volume: 1, fadeIn: false);
        VrModeManager.Instance.SetVRMode(VRModeActive);
        characters.LoadMistItem(ViewCharaActive, ViewMistActive);
        _m_funcFlow.NextFunc(FuncLoadWait);
    }

    /// <summary>Undoes what the screen before may have done to menus, cameras, hints and voices.</summary>
    private void ResetSurroundings()
    {
        SideMenuManager.Instance.SceneSetup(this);
        SideMenuManager.Instance.Active = true;
        MainMenuManager.Instance.SceneSetup(this, Cache.TryGetPlayerPack());
        ViewCharaActive = false;
        foreach (var camera in Enum.GetValues<VeskDefine.CAMERA_TYPE>()) LayerManager.Instance.ResetCameraState(camera);
        ViewCharacterManager.Instance.InitCameraState();
        LayerManager.Instance.RenderTexture3DMode(false);
        LeftLowerInformation.Instance.ClaerList();
        SoundManager.Instance.resetCharaVoice();
    }

    private void FuncLoadWait()
    {
        var loaded = IsLoadFinish() && (!ViewCharaActive || ViewCharacterManager.Instance.IsSettled);
        if (!LoadWait() || !loaded || !_m_bgLoading || IsLeft) return;
        PlaceTemplates();
        _m_funcFlow.NextFunc(FuncLoadFinishWait);
    }

    private void FuncLoadFinishWait()
    {
        LoadFinish();
        _m_initWait = true;
        _m_funcFlow.NextFunc(FuncInitWait);
    }

    private void FuncInitWait()
    {
        if (ViewCharaActive) ViewCharacterManager.Instance.ShowMain();
        if (!IsInitWait()) return;
        InitFinish();
        if (IsLeft) return;
        if (ViewConnection) UIConnectionManager.Instance.Close();
        foreach (var placed in uiObjTable.Values)
        {
            SetInvisible(placed, false);
            playerManager = PlayerOf(placed);
            playerManager?.PlayAnimation("in", loop: false);
        }

        if (Fade.FadeOutEnd && !notFadeIn) Fade.PlayFade(1, 0, _m_FadeTime, FadeTarget.Scene, FadeType.Fade_Custom_, Color.White);
        LeftLowerInformation.Instance.StartText();
        _m_funcFlow.NextFunc(FuncAnimationWait);
    }

    private void FuncAnimationWait()
    {
        var hasFadedIn = notFadeIn || (IsAnimeWait() && (!Fade.FadeOutEnd || FadeIsOver));
        if (!hasFadedIn || !MainAnimationsEnded()) return;
        AnimeFinish();
        _m_funcFlow.NextFunc(null);
        Fade.FadeOutEnd = false;
        foreach (var name in uiMainName)
        {
            if (PlayerOf(uiObjTable.GetValueOrDefault(name)) is not { } player) continue;
            playerManager = player;
            player.PlayAnimation("default", loop: false);
        }
    }

    /// <summary>A template that is missing, or has no player, holds nothing up.</summary>
    private bool MainAnimationsEnded()
    {
        foreach (var name in uiMainName)
        {
            if (PlayerOf(uiObjTable.GetValueOrDefault(name)) is { PlayEnd: false }) return false;
        }

        return true;
    }

    private static SpriteStudioEnginePlayerManager? PlayerOf(GameObject? placed) =>
        placed is { IsActive: true } ? placed.GetComponentBelow<SpriteStudioEnginePlayerManager>() : null;
}
