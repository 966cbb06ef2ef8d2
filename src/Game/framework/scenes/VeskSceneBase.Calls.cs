using VeskNetwork.Api;
using VeskNetwork.Manager;

// How a screen talks to the server, and what it does when the day's turn has emptied the cache.
public abstract partial class VeskSceneBase
{
    /// <summary>So long a player waits for what they have not asked for.</summary>
    private const float RefreshSeconds = 5;

    private int coveredCalls;

    protected static ApiFactory Calls => ApiFactory.getInstance();

    protected static ApiCache Cache => ApiCaller.Instance.cache;

    /// <summary>
    /// Sends a call whose failures this screen tells the player about. Once the screen has ended, only the cache learns the answer:
    /// neither <paramref name="onSuccess"/> nor any handler of a failure runs.
    /// </summary>
    /// <returns>Done when the call has ended, in whatever way.</returns>
    public IWaitable Send<TRequest, TResponse>(ApiBase<TRequest, TResponse> api, Action<TResponse> onSuccess)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        api.GameErrors.TryAdd(VeskErrorCode.CodeOf(Error.QuestRunning), OfferRunningQuest);
        foreach (var (code, onRefusal) in api.GameErrors.ToList()) api.AddGameError(code, () => UnlessEnded(onRefusal));
        api.OnSuccess = reply => UnlessEnded(() => onSuccess(reply));
        api.SetupDefaultHandler();
        return ApiCaller.Instance.Ask(api).Then(call =>
        {
            if (call.Error is ApiException error) UnlessEnded(() => CbRequestFatalError(error));
        });
    }

    /// <summary>As <see cref="Send"/>, under the wait overlay: nothing can be pressed until the call has ended.</summary>
    /// <param name="onEnd">Runs after the handlers, however the call has ended, if the screen is still there.</param>
    public void SendCovered<TRequest, TResponse>(ApiBase<TRequest, TResponse> api, Action<TResponse> onSuccess, Action? onEnd = null)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        if (!_m_teamFlag) StartTask(Cover(Send(api, onSuccess), onEnd));
    }

    /// <summary>As <see cref="Send"/>, for a task to yield: it goes on after a good answer, and never after a failure.</summary>
    public IWaitable Fetch<TRequest, TResponse>(ApiBase<TRequest, TResponse> api, Action<TResponse>? onSuccess = null)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        var isAnswered = false;
        Send(api, onSuccess + (_ => isAnswered = true));
        return Wait.Until(() => isAnswered);
    }

    /// <summary>
    /// Lets the cache catch up with what a reply has granted and not listed, under the wait overlay. The player has it already, so this
    /// goes on soon, whatever the server answers, and tells of no failure.
    /// </summary>
    protected void Refresh(Action next)
    {
        var (isKnown, end) = (ApiCaller.Instance.CatchUp(), Time.SinceStart + RefreshSeconds);
        if (!_m_teamFlag) StartTask(Cover(Wait.Until(() => isKnown.IsDone || Time.SinceStart > end), next));
    }

    /// <summary>Goes on at once with a reply that the cache still has, and otherwise asks the server for it.</summary>
    protected void CachedOrSend<TRequest, TResponse>(TResponse? cached, ApiBase<TRequest, TResponse> api, Action<TResponse> next)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        if (cached != null) next(cached);
        else Send(api, next);
    }

    /// <summary>For what only home fetches anew. If it is missing, the screen ends inside this call, and the caller must return.</summary>
    protected T? CachedOrHome<T>(T? cached) where T : class
    {
        if (cached == null) UnlessEnded(OnApiErrorEvent);
        return cached;
    }

    private void UnlessEnded(Action? action)
    {
        if (!_m_teamFlag) action?.Invoke();
    }

    private IEnumerator Cover(IWaitable call, Action? onEnd)
    {
        coveredCalls++;
        UIConnectionManager.Instance.Open();
        try
        {
            yield return call;
        }
        finally
        {
            // Also when the screen is left first. Later the overlay would be the next screen's.
            if (--coveredCalls == 0) UIConnectionManager.Instance.Close();
        }

        UnlessEnded(onEnd);
    }
}
