/*
 * Runs the title screen, from the version check to the scene that the player leaves for. The
 * answer to the check completes the request, LoadEntry sets the volumes and creates the page
 * window, and InitFinish labels the buttons, plays a greeting and shows the notices, then the
 * agreement for a player with no stored key. After that OnGUIEvent sends each button to its own
 * action, some behind a confirming dialog. Whether that key exists also decides if Start goes to
 * login or to name entry.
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

    private const string SiteQuery = "?utm_source=solumea&utm_medium=app";
    private const int VoiceCategory = 3;
    private const int TITLE_FULL_NUM = 330;
    private const int TITLE_NUM = 340;
    private const int VOICE_NUM = 30;
    private const int Speakers = 16;

    private ViewS090_Title view = null!;
    private UIWebViewDialog? dialog;
    private int voiceCharaID;

    private static bool IsKnownPlayer => ApiCaller.Instance.IsPlayerPrefHasKeyUUID();

    /// <summary>Shows the part of the background that the title shows. The screens around it share the picture.</summary>
    public static void FrameBackground() => (BackgroundManager.Instance.Scale, BackgroundManager.Instance.Offset) = (1.3f, new(-70, -100));

    protected override void RequestNetworkAPI()
    {
        var api = Calls.Api_AppVerCheck;
        api.Request.app_ver = Config.ApplicationVersion;
        // Only the arrival of an answer matters here; its content is not read.
        Send(api, _ => APIRequestComplete = true);
    }

    protected override void LoadEntry()
    {
        ApplyVolumes();     // before the music starts: the player may have turned it off
        SceneBGM = "title";
        LoadUI(SCENE_NAME, main: true);
        SideMenuManager.Instance.Active = false;
        LoadBG(Background);
        dialog = new UIWebViewDialog(GameObject);
    }

    protected override void LoadFinish() => FrameBackground();

    protected override void InitFinish()
    {
        view = new ViewS090_Title(uiObjTable[SCENE_NAME]);
        view.SetButtonText(ViewS090_Title.eTYPE.BT_LeftUpper, "お問い合わせ");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_LeftLower, "ダウンロード");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_RightUpper, "データ引継");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_RightUpper2, "キャッシュ\nクリア");
        view.SetButtonText(ViewS090_Title.eTYPE.BT_RightLower, "お知らせ");
        view.SetSubText(GameSettings.RightsLine);

        // A draw below 50 picks TITLE_NUM, 50 or more TITLE_FULL_NUM.
        var call = Chance.Below(0, 100) < 50 ? TITLE_NUM : TITLE_FULL_NUM;
        SoundManager.Instance.playSystemVoice(Chance.UpTo(1, Speakers), VoiceCategory, call, volume: 1);
        // Drawn apart from the greeting's speaker, so the two may differ; StartGame plays this
        // one.
        voiceCharaID = Chance.UpTo(1, Speakers);
        // The agreement waits until the last notice is closed, so the dialogs come one at a time.
        DamageNotice.Show(() =>
        {
            if (!IsKnownPlayer) ShowAgreement();
        });
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // Clicks are ignored before the page window exists and while it is open. IsActive stays
        // true for the frame in which the window closes, so the click that closes it cannot also
        // press a title button.
        if (info.type != EventTrigger.Type.PointerClick || dialog is not { IsActive: false }) return false;
        switch (info.buttonName)
        {
            case "BT_Title_Start": StartGame(); return true;
            case "BT_LeftUpper": dialog.Open(UIWebViewDialog.AddressOf(GameSettings.InquiryPage)); return true;
            case "BT_LeftLower": AskToDownload(); return true;
            case "BT_RightUpper": AskToTransfer(); return true;
            case "BT_RightUpper2": AskToClearCache(); return true;
            case "BT_RightLower": OpenInBrowser(UIWebViewDialog.URL_INFOMATION); return true;
            // SiteQuery is appended as it stands, so the PublicSite setting must not bring a query
            // of its own.
            case "BT_EMARK": OpenInBrowser(UIWebViewDialog.AddressOf(GameSettings.PublicSite) + SiteQuery); return true;
            default: return false;
        }
    }

    protected override void Term() => dialog?.Release();

    /// <summary>
    /// Cancel has no handler, so onYes runs only for the second button.
    /// </summary>
    private static void Ask(string title, string question, string yes, Action onYes) =>
        DialogManager.Instance.OpenText(title, question, "キャンセル", null, yes, () =>
        {
            onYes();
            return true;
        });

    private static void ShowAgreement()
    {
        var dialogs = DialogManager.Instance;
        dialogs.OpenDialogAgreement(VeskStringDefine.GetAgreementText(), () =>
        {
            // Opened inside the agreement's own callback, so the guideline appears only once that
            // has been answered.
            dialogs.OpenDialogAgreement("未成年者保護ガイドライン", VeskStringDefine.GetGuardianOfInfantGuidelineText(), dialogs.CbEventClose);
            return true;
        });
    }

    private static void AskToClearCache() => Ask(
        "キャッシュクリア",
        "キャッシュをクリアしてよろしいですか？\nプレイ中に特定の画面から進めなくなる症状が頻発する場合のみ、こちらをお試しください。\n"
        + "※ゲームのプレイデータは消えませんが、チームとバッジの設定\n及びクエストの会話パートにおける既読表記がリセットされます\n"
        + "※キャラクターの解放状況やバッジの所持状況は消えません。",
        "OK",
        ClearCache);

    private static void ClearCache()
    {
        var session = ApiCaller.Instance;
        // Taken before InitDataset, which begins the sets anew; afterwards the old options,
        // costumes and tutorial marks could not be read from the session.
        var before = session.GetDataSet(0);
        session.cache = new ApiCache();
        ApiCaller.InitDataset();
        var set = session.GetDataSet(0);
        (set.option, set.costume, set.miniTutorial) = (before.option, before.costume, before.miniTutorial);     // the player was not asked about them
        session.SaveLocaldata();
    }

    private static void ApplyVolumes()
    {
        // Turns a stored volume into a fraction: MAX_VOLUME gives 1, half of it 0.5, and 0
        // silence.
        const float step = 1f / Localdata.OptionData.MAX_VOLUME;
        var option = LocalDataUtilty.LoadDataSet(0).option;
        var sound = SoundManager.Instance;
        (sound.BGMVolume, sound.SEVolume, sound.VoiceVolume) = (option.BGMVolme * step, option.SEVolume * step, option.VoiceVlome * step);
        sound.EnvSEVolume = sound.SEVolume;
        sound.SetBGMValue(sound.BGMVolume);
        sound.SetSEValue(sound.SEVolume);
        sound.SetVoiceValue(sound.VoiceVolume);
    }

    private void StartGame()
    {
        SoundManager.Instance.playSystemVoice(voiceCharaID, VoiceCategory, VOICE_NUM, volume: 1);
        Next(IsKnownPlayer ? eSCENE.LOGIN : eSCENE.S106_1_UserName);
    }

    private void AskToDownload() => Ask(
        "一括ダウンロード確認",
        "リソースを一括ダウンロードします（最大1GB程度）。\n"
        + "ゲームプレイ中の通信量が減り、スムーズにゲームを遊ぶことができるようになります。\n"
        + "Wi-Fiに接続し、安定した通信環境でダウンロードを行うことをお勧めします。\n",
        "開始",
        () => Push(eSCENE.S109_1_Load));

    // The id is the key to the account, so it is never sent unasked.
    private void AskToTransfer() => Ask("データ引継", "このゲームのアカウントIDをサーバーに送って、\n引き継ぎのページを開きます。よろしいですか？", "OK", () =>
    {
        var session = ApiCaller.Instance;
        session.SaveUUIDonMigrate();
        // The id travels as a form field named UUID, not as part of the address.
        dialog?.PostViaJavascript(Config.GetDravikMigrateURL(), "UUID", session.UUID);
    });
}
