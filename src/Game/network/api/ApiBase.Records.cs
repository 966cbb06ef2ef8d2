using System.Text.Json;

namespace VeskNetwork.Api;

/// <summary>A call with its request and reply records: fill <see cref="Request"/>, add handlers, hand it to the session.</summary>
public class ApiBase<TRequest, TResponse> : ApiBase where TRequest : RequestBase, new() where TResponse : ResponseBase
{
    private Action<TResponse>? onSuccess;

    public TRequest Request { get; private set; } = Stamped(new TRequest());

    /// <summary>Assigning adds. An empty reply gives no record; a handler that reads it then ends in the fatal handlers.</summary>
    public Action<TResponse> OnSuccess
    {
        get => onSuccess ?? (_ => Log.Info("on success not set"));
        set => onSuccess += value;
    }

    public virtual void SetRequest(TRequest reqData) => Request = Stamped(reqData);

    public override string? GetJSON() => Request.ToJson();

    public override void SetupDefaultHandler()
    {
        OnSuccess = _ => Cache.player_pack?.CheckString();
        base.SetupDefaultHandler();
    }

    /// <summary>Writes into the response cache, before the success handlers run.</summary>
    public virtual void CacheResult(TResponse res) { }

    /// <exception cref="ApiException">The reply is an error, or cannot be mapped.</exception>
    public virtual TResponse? CreateResultJson(string wwwtext, long rescode)
    {
        switch (rescode)
        {
            case 200:
                OnSuccessBeforeParse(wwwtext);
                return wwwtext is "" or "\"\"" ? null : Map<TResponse>(wwwtext);
            case 0:
                throw new ApiNotConnectedException();
            case 503:
                throw new ApiException(503, "503", "");
            default:
                BodyLog.Write($"<color=red>responsecode={rescode}</color>", wwwtext);
                var error = Map<RespnoseError>(wwwtext);
                throw new ApiException((int)rescode, error.error, error.msg);
        }
    }

    /// <summary>In place of <see cref="CacheResult"/>, for a reply without a record.</summary>
    protected virtual void CacheEmptyResult() { }

    private protected override void Succeed(string text, long status)
    {
        var response = CreateResultJson(text, status);
        if (response != null) CacheResult(response);
        else CacheEmptyResult();
        OnSuccess(response!);
    }

    private static T Map<T>(string text)
    {
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException error)
        {
            Log.Warning($"The reply is no {typeof(T).Name}; see {error.Path ?? "$"}");
            throw new ApiParserException();
        }
    }
}
