/*
 * Asks the server about the app's version, loads the title's UI and background, and sets the sound
 * volumes from the saved options. InitFinish labels the buttons, plays a title call, and picks the
 * voice that StartGame will use. Starting leads to the login or, on a device without a saved
 * player, to the choice of a name.
 */
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

/// <summary>The title: the player starts the game here, and returns here when the server cannot be reached.</summary>
public sealed class Title : VeskSceneBase
{
    public const string SCENE_NAME = "090_Title";
    public const int Background = 68;

    private const int VoiceCategory = 3;
    private const int TITLE_FULL_NUM = 330;
    private const int TITLE_NUM = 340;
    private const int VOICE_NUM = 30;
    private const int Speakers = 16;

    private ViewS090_Title view = null!;
    /// <summary>
    /// Picked in InitFinish and used by StartGame. It is a roll of its own, so the voice at the
    /// start may differ from the one that called the title.
    /// </summary>
    private int voiceCharaID;

    /// <summary>
    /// Goes by the UUID key in the local preferences, without asking the server.
    /// </summary>
    private static bool IsKnownPlayer => ApiCaller.Instance.IsPlayerPrefHasKeyUUID();

    /// <summary>Shows the part of the background that the title shows. The screens around it share the picture.</summary>
    public static void FrameBackground() => (BackgroundManager.Instance.Scale, BackgroundManager.Instance.Offset) = (1.3f, new(-70, -100));

    protected override void RequestNetworkAPI()
    {
        var api = ApiFactory.getInstance().Api_AppVerCheck;
        api.Request.app_ver = Config.ApplicationVersion;
        // The content of the reply is not read here; its arrival is what completes the request
        // step.
        Send(api, _ => APIRequestComplete = true);
    }

    protected override void LoadEntry()
    {
        LoadUI(SCENE_NAME, main: true);
        SideMenuManager.Instance.Active = false;
        LoadBG(Background);
    }

    protected override void LoadFinish()
    {
        ApplyVolumes();
        FrameBackground();
    }

    protected override void InitFinish()
    {
        view = new ViewS090_Title(uiObjTable[SCENE_NAME]);
        view.SetButtonText(ViewS090_Title.eTYPE.BT_LeftUpper, "お問い合わせ");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_LeftLower, "ダウンロード");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_RightUpper, "データ引継");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_RightUpper2, "キャッシュ\nクリア");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_RightLower, "お知らせ");
        view.SetSubText(GameSettings.RightsLine);

        // A roll under 50 takes call 340, any other takes 330.
        var call = Chance.Below(0, 100) < 50 ? TITLE_NUM : TITLE_FULL_NUM;
        SoundManager.Instance.playSystemVoice(Chance.UpTo(1, Speakers), VoiceCategory, call, volume: 1);
        voiceCharaID = Chance.UpTo(1, Speakers);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_Title_Start": StartGame(); return true;
            default: return false;
        }
    }

    private static void ApplyVolumes()
    {
        // The options hold whole steps, and this turns them into fractions: 0 gives silence,
        // MAX_VOLUME gives about 1. The 1f keeps the division from being done in integers.
        const float step = 1f / Localdata.OptionData.MAX_VOLUME;
        var (option, sound) = (LocalDataUtilty.LoadDataSet(0).option, SoundManager.Instance);
        // The inner assignment stores the volume in the manager, and the same value then goes to
        // the setter call. Effects and voices follow the same pattern.
        sound.SetBGMValue(sound.BGMVolume = option.BGMVolme * step);
        sound.SetSEValue(sound.SEVolume = option.SEVolume * step);
        sound.SetVoiceValue(sound.VoiceVolume = option.VoiceVlome * step);
    }

    private void StartGame()
    {
        SoundManager.Instance.playSystemVoice(voiceCharaID, VoiceCategory, VOICE_NUM, volume: 1);
        Next(IsKnownPlayer ? eSCENE.LOGIN : eSCENE.S106_1_UserName);
    }
}
