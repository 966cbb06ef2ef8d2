namespace VeskNetwork.Api;

/// <summary>A call to the game server, as the session starts it.</summary>
public interface IApi
{
    IEnumerator ExecApi();

    IEnumerator Timeout(float time);

    IEnumerator TimeConnectionError(float time);

    string GetURL();

    string? GetJSON();

    void Setup(string apiUrl, string authToken);

    void ParseResult(string wwwtext, long rescode);
}

/// <summary>The screen that tells the player about a call that failed.</summary>
public interface IApiErrorScreen
{
    const string Title = "通信エラー";
    const string TimedOut = "タイム・アウトしました。";
    const string NotReachable = "ネットワークに接続されていません";

    /// <summary>The first one on an active object; none between two scenes.</summary>
    static IApiErrorScreen? Current => Host.Current.World.FindComponent<IApiErrorScreen>();

    void OnConnectionErrror();

    void OnNotReachableError();

    void OnMaintenanceError();

    void CbRequestFatalError(ApiException error);
}
