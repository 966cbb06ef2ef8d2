using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;

/// <summary>Drives the boot scene: gets everything ready that all screens rely on, then enters the first.</summary>
public sealed partial class BootSetup : Component
{
    private readonly FuncFlow funcFlow = new();

    private static IResidentOverlay[] Overlays =>
    [
        ImageEffectManager.Instance,
        SideMenuManager.Instance,
        LeftLowerInformation.Instance,
        UIConnectionManager.Instance,
        WebViewCloseButton.Instance,
        MiniTutorialView.Instance,
    ];

    protected override void Start()
    {
        if (FixedNames.MissingOn(Host.Current.BuiltIn) is { } missing) Log.Error(missing);
        autologin = VeskGame.Options.FirstScene is { } first && TestScreens.NeedsAccount(first);
        ImageEffectManager.Instance.Fade.SetValue(1);
        funcFlow.NextFunc(FuncInitStart);
    }

    protected override void Update() => funcFlow.Update();

    private void FuncInitStart()
    {
        EffectManager.Instance.Setup();
        foreach (var overlay in Overlays) overlay.LoadSetup();
        funcFlow.NextFunc(FuncInitWait);
    }

    // The overlays are set up before the server is asked: if that takes long, the player sees that the game is waiting.
    private void FuncInitWait()
    {
        if (!Overlays.All(overlay => overlay.IsLoadComplete())) return;
        foreach (var overlay in Overlays) overlay.Setup();
        funcFlow.NextFunc(VeskGame.Options.BootsOffline ? FuncInitFinish : FuncCheckAssetBundle);
    }

    // Twice: the first answer may send a build under review to another server, whose version is the one that counts.
    private void FuncCheckAssetBundle()
    {
        funcFlow.NextFunc(FuncCheckAssetBundleError);
        UIConnectionManager.Instance.Open();
        AskVersion(() =>
        {
            Log.Info("RE CHECK");
            AskVersion(() => funcFlow.NextFunc(FuncInitAssetBundleStart));
        });
    }

    /// <summary>Where the chain waits for the server's answer, or for the player's.</summary>
    private void FuncCheckAssetBundleError() { }

    private void AskVersion(Action next)
    {
        var api = ApiFactory.getInstance().Api_CdnVersion;
        api.Request.app_ver = Config.ApplicationVersion;
        ApiCaller.Instance.Ask(api).Then(call =>
        {
            if (call.Error != null) OnVersionError();
            else if (call.Value != null) next();
        });
    }

    private void OnVersionError() => OfferRetry("失敗", "データバージョンのチェックに失敗しました。　リトライします。");

    private void OfferRetry(string title, string text)
    {
        UIConnectionManager.Instance.Close();
        DialogManager.Instance.OpenText(title, text, () =>
        {
            FuncCheckAssetBundle();
            return true;
        });
    }

    private void FuncInitAssetBundleStart()
    {
        SoundResourceManager.Instance.LoadSEResident();
        funcFlow.NextFunc(FuncInitAssetBundleWait);
    }

    private void FuncInitAssetBundleWait()
    {
        if (SoundResourceManager.Instance.IsReadySEResident) funcFlow.NextFunc(autologin ? FuncBootInitNetwork : FuncInitFinish);
    }

    private void FuncInitFinish()
    {
        UIConnectionManager.Instance.Close();
        var alone = VeskGame.Options.FirstScene;
        if (alone == null) ImageEffectManager.Instance.Fade.Cover(Color.White);    // for the notice to fade in
        GameManager.Instance.StartScene(alone == null ? null : VeskSceneBase.Alone(alone));
        funcFlow.NextFunc(null);
    }
}
