namespace VeskNetwork.Api;

// Assigning to a handler property adds the handler: write `=`, never `+=`. One that was never assigned reads as a default that logs.
public abstract partial class ApiBase
{
    private Action? onConnectionError;
    private Action? onNotReachableError;
    private Action? onMaintenanceError;
    private Action<ApiException>? onFatalError;
    private Action<string>? onSuccessBeforeParse;

    /// <summary>No answer within the time limit.</summary>
    public Action OnConnectionError
    {
        get => onConnectionError ?? (() => Log.Info("connection error not set"));
        set => onConnectionError += value;
    }

    public Action OnNotReachableError
    {
        get => onNotReachableError ?? (() => Log.Info("connection error not set"));
        set => onNotReachableError += value;
    }

    /// <summary>Every failure that has no handler of its own, one in a success handler included.</summary>
    public Action<ApiException> OnFatalError
    {
        get => onFatalError ?? (error => Log.Warning($"fatal error not set rescode ={error.rescode}"));
        set => onFatalError += value;
    }

    /// <summary>Never run: maintenance always goes to the screens.</summary>
    public Action OnMaintenanceError
    {
        get => onMaintenanceError ?? (() => Log.Info("メンテナンス中"));
        set => onMaintenanceError += value;
    }

    /// <summary>For tracing. A good reply calls it twice before it is mapped: with "decrypt =>" and its text, then with the text.</summary>
    public Action<string> OnSuccessBeforeParse
    {
        get => onSuccessBeforeParse ?? (text => BodyLog.Write("before parse:", text));
        set => onSuccessBeforeParse += value;
    }

    public Dictionary<string, Action> GameErrors { get; } = [];

    /// <summary>A call without a handler for time-outs takes the current screen's.</summary>
    public bool OnConnectionErrorAutoSetting { get; set; } = true;

    /// <summary>A call without a handler for a missing network takes the current screen's.</summary>
    public bool OnNotReachableErrorAutoSetting { get; set; } = true;

    /// <summary>What the present screen does about a time-out. Once it has gone, that is nothing: the next screen asked for nothing.</summary>
    public static Action? OnConnectionProblem() => WhileItStays(screen => screen.OnConnectionErrror());

    /// <inheritdoc cref="OnConnectionProblem"/>
    public static Action? OnNotReachableProblem() => WhileItStays(screen => screen.OnNotReachableError());

    public static void OnMaintenanceProblem()
    {
        foreach (var screen in Host.Current.World.FindComponents<IApiErrorScreen>()) screen.OnMaintenanceError();
    }

    /// <summary>The one handler of that code. It runs in place of the fatal handlers.</summary>
    public void AddGameError(string code, Action action) => GameErrors[code] = action;

    /// <inheritdoc cref="AddGameError(string, Action)"/>
    public void AddGameError(Error error, Action action) => AddGameError(VeskErrorCode.CodeOf(error), action);

    /// <summary>Network trouble goes to the present screen, if it is still there, after the handlers that were added before.</summary>
    public virtual void SetupDefaultHandler()
    {
        onFatalError += _ => { };
        onConnectionError += OnConnectionProblem();
        onNotReachableError += OnNotReachableProblem();
    }

    private static Action? WhileItStays(Action<IApiErrorScreen> tell)
    {
        if (IApiErrorScreen.Current is not { } asker) return null;
        return () =>
        {
            if (IApiErrorScreen.Current == asker) tell(asker);
        };
    }

    private void AddStandingHandlers()
    {
        AddGameError(Error.Maintenance, OnMaintenanceProblem);
        if (OnConnectionErrorAutoSetting && onConnectionError == null)
        {
            Log.Info("onConnectionError is null");
            onConnectionError = OnConnectionProblem();
        }

        if (OnNotReachableErrorAutoSetting && onNotReachableError == null)
        {
            Log.Info("onNotReachableErrorr is null");
            onNotReachableError = OnNotReachableProblem();
        }
    }

    /// <summary>Runs a step; if it fails, runs the handlers that the failure belongs to.</summary>
    private void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (ApiNotConnectedException)
        {
            Log.Warning("Connection Error");
            OnConnectionError();
        }
        catch (ApiParserException error)
        {
            Log.Warning($"<color=red>Parse Error</color> {url}");
            error.msg += "parseerror";
            OnFatalError(error);
        }
        catch (ApiException error)
        {
            HandleGameError(error);
        }
        catch (Exception error)
        {
            Log.Exception(error);
            OnFatalError(new ApiException(0, null, error.Message));
        }
    }

    private void HandleGameError(ApiException error)
    {
        if (error.game_errorcode is { } code && GameErrors.TryGetValue(code, out var handler))
        {
            Log.Info($"Game Error {code}: found expected delegate");
            handler();
            return;
        }

        Log.Warning($"Game Error at {url}: unexpected errorcode {error.game_errorcode}");
        OnFatalError(error);
    }
}
