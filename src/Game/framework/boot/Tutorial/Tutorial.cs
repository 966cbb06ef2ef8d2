using VeskNetwork.Api;
using VeskNetwork.Manager;

/// <summary>For developers: behind a black screen it registers a player who has the first run behind them, and logs in.</summary>
public sealed class Tutorial : VeskSceneBase
{
    private static ImageEffectFade Fade => ImageEffectManager.Instance.Fade;

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("next tutorial");
        Send(Calls.DebugAPI_TutorialCharacterInsert, _ =>
        {
            Log.Info("tutorial success");
            APIRequestComplete = true;
        });
    }

    protected override void RequestNetworkAPI() => ApiCaller.Instance.RegisterChain(
        _ => Send(Calls.API_NewPlayer, CbRequestSuccess),
        gameErrs: null,
        OnConnectionErrror,
        OnNotReachableError,
        "tutorial name");

    protected override void LoadEntry()
    {
        notFadeIn = true;
        Fade.Cover(Color.Black);
    }

    protected override void InitFinish() => Next(VeskSceneDefine.eSCENE.LOGIN);

    protected override void Term() => Fade.Cover(Color.White);
}
