using System.Text;
using System.Text.Json;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Api.Request;
using VeskNetwork.Api.Response;
using static VeskErrorCode;

namespace VeskNetwork.Manager;

// Both chains begin alike: the game server gives a token, for which the account platform gives a session id and the shared key.
// A failure that the caller has no handler for goes to the current screen.
public sealed partial class ApiCaller
{
    /// <summary>Logs in an installation that the server knows.</summary>
    public void LoginChain(
        Action<ResponseLoginFinal>? onLoginComplete = null,
        Action? onAccountError = null,
        Action? onDravikTimeout = null,
        Action? onDravikNotReachable = null) =>
        OpenPlatformSession(() => Login(onLoginComplete, onAccountError), onDravikTimeout, onDravikNotReachable);

    /// <summary>Registers this installation under a name and logs it in.</summary>
    /// <param name="gameErrs">Handlers for the codes with which the server may refuse the name.</param>
    public void RegisterChain(
        Action<ResponseLoginFinal>? onRegisterComplete,
        IReadOnlyDictionary<string, Action>? gameErrs,
        Action? onDravikTimeout,
        Action? onDravikNotReachable,
        string userName)
    {
        // The UUID is on the disk before the account exists, or a power cut could leave an account that nobody can open.
        OpenPlatformSession(() => SaveUUID().Then(RegisterIfSaved), onDravikTimeout, onDravikNotReachable);

        void RegisterIfSaved(Pending<bool> saved)
        {
            if (saved.Value) Register(_ => LoginOnRegisterChain(onRegisterComplete), gameErrs, userName);
            else ShowFatalError(new ApiException(0, CodeOf(Error.NoUuid), "the UUID could not be saved"));
        }
    }

    public void Login(Action<ResponseLoginFinal>? onSuccess, Action? onAccountError)
    {
        var api = Factory.API_Login;
        if (onAccountError != null)
        {
            api.AddGameError(Error.NoAccount, onAccountError);
            api.AddGameError(Error.NoPlayer, onAccountError);
        }

        Log.Info("Login Exec Start");
        ExecLoginStep(api, onSuccess);
    }

    public void Register(Action<ResponseLoginFinal>? onRegisterSuccess, IReadOnlyDictionary<string, Action>? gameErrs, string userName)
    {
        var api = Factory.API_Register;
        api.Request.name = userName;
        foreach (var (code, handler) in gameErrs?.AsEnumerable() ?? []) api.AddGameError(code, handler);
        Log.Info("Register Exec Start");
        ExecLoginStep(api, onRegisterSuccess);
    }

    public void LoginOnRegisterChain(Action<ResponseLoginFinal>? onSuccess) => Login(onSuccess, onAccountError: null);

    public void OnLoginSuccess(ResponseLoginFinal loginResult)
    {
        if (loginResult is not { nsid.Length: > 0 }) throw new ApiParserException();
        NativeSessionID = loginResult.nsid;
        Factory.SetAuthToken(loginResult.nsid);
        Preferences.Current.Delete(NoAccountYetKey);
        Preferences.Current.FlushAfterFrame();
    }

    /// <summary>The exchange with the account platform. An answer without both keys counts as a connection error.</summary>
    public IEnumerator Dravik(string strNativeToken, Action? onSuccess, Action? onConnectionError, Action? OnNotReachableError)
    {
        var body = Json.WriteBytes(new RequestDravik { UUID = UUID, deviceType = Config.DeviceType, nativeToken = strNativeToken });
        return Delivery.Run(() => HttpRequest.Post(Config.DravikURL, body), Receive, onConnectionError, OnNotReachableError);

        void Receive(HttpRequest reply)
        {
            if (ReadPlatformReply(reply.Body) is not { nativeSessionId.Length: > 0, sharedSecurityKey.Length: > 0 } keys)
            {
                Log.Warning($"The account platform answered {reply.Status} without a session.");
                onConnectionError?.Invoke();
                return;
            }

            (NativeSessionID, SharedSecurityKey) = (keys.nativeSessionId, keys.sharedSecurityKey);
            Log.Info("Dravik OK");
            onSuccess?.Invoke();
        }
    }

    public void DravikVerify(string token, Action? verifySuccessAction, Action? onTimeout, Action? onNotReachable) =>
        StartTask(Dravik(token, verifySuccessAction, onTimeout, onNotReachable));

    private static ResponseDravik? ReadPlatformReply(byte[] body)
    {
        try
        {
            return Json.Read<ResponseDravik>(body is [0x1F, 0x8B, ..] ? DecompGzip(body) : Encoding.UTF8.GetString(body));
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            return null;
        }
    }

    private static void ShowFatalError(ApiException error) => IApiErrorScreen.Current?.CbRequestFatalError(error);

    private void OpenPlatformSession(Action next, Action? onTimeout, Action? onNotReachable)
    {
        var api = Factory.API_LoginPrepare;
        api.OnSuccess = reply => DravikVerify(reply.nativeToken, next, onTimeout, onNotReachable);
        api.OnFatalError = ShowFatalError;
        api.SetupDefaultHandler();
        ExecAPI(api);
    }

    private void ExecLoginStep(ApiLoginFinal api, Action<ResponseLoginFinal>? next)
    {
        api.Request.nsid = NativeSessionID;
        api.Request.device_type = Config.DeviceType;
        api.OnSuccess = OnLoginSuccess + next;
        api.OnFatalError = ShowFatalError;
        ExecAPI(api);
    }
}
