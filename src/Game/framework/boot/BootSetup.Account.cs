using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

// A screen that is opened alone finds what it would find on the usual way: a player who is logged in and has been home.
// Until there is a screen, the boot is also the one who hears of failed calls.
public sealed partial class BootSetup : IApiErrorScreen
{
    private bool autologin;

    public void OnConnectionErrror() => OfferRetry(IApiErrorScreen.Title, IApiErrorScreen.TimedOut);

    public void OnNotReachableError() => OfferRetry(IApiErrorScreen.Title, IApiErrorScreen.NotReachable);

    public void CbRequestFatalError(ApiException error) =>
        OfferRetry(IApiErrorScreen.Title, VeskErrorCode.SearchCode(error.game_errorcode)._m_text);

    /// <summary>The content is served during maintenance too, so the boot can finish.</summary>
    public void OnMaintenanceError()
    {
        GameManager.Instance.m_FirstBootScene = (int)eSCENE.MAINTENANCE;
        autologin = false;
        funcFlow.NextFunc(FuncInitAssetBundleStart);
    }

    private void FuncBootInitNetwork()
    {
        funcFlow.NextFunc(FuncCheckAssetBundleError);
        var session = ApiCaller.Instance;
        // Only an unknown account is registered: the sample player would replace one whose login merely timed out.
        if (session.IsPlayerPrefHasKeyUUID()) session.LoginChain(_ => VisitHome(), Register, OnConnectionErrror, OnNotReachableError);
        else Register();
    }

    private void Register() => ApiCaller.Instance.RegisterChain(_ =>
    {
        Log.Info("Try Boot Hook Register");
        var calls = ApiFactory.getInstance();
        Send(calls.API_NewPlayer, () => Send(calls.DebugAPI_TutorialCharacterInsert, VisitHome));
    }, gameErrs: null, OnConnectionErrror, OnNotReachableError, "dummy");

    private void VisitHome()
    {
        Log.Info("Try Boot Hook Login");
        const int home = (int)eSCENE.S100_Home;
        S100_Home.PaymentCheck = true;
        if (S100_Home.FirstVisit.Equals(VeskGame.Options.FirstScene))
        {
            FuncInitFinish();       // it makes that call itself, and would miss the day's login bonus
            return;
        }

        if (GameManager.Instance.m_FirstBootScene != home) SceneManager.Instance.ResetSceneStack(new(home, sceneSubID: 0));
        var calls = ApiFactory.getInstance();
        var visit = calls.API_Home;
        visit.AddGameError(Error.QuestRunning, () => Send(calls.API_QuestRetire, VisitHome));
        Send(visit, () =>
        {
            ApiCaller.Instance.cache.unseenBonus = null;
            FuncInitFinish();
        });
    }

    private void Send<TRequest, TResponse>(ApiBase<TRequest, TResponse> api, Action next)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        api.SetupDefaultHandler();
        ApiCaller.Instance.Ask(api).Then(call =>
        {
            if (call.Error is ApiException error) CbRequestFatalError(error);
            else if (call.Value != null) next();
        });
    }
}
