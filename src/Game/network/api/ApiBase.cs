using System.Globalization;
using System.Text;
using VeskNetwork.Manager;

namespace VeskNetwork.Api;

/// <summary>One request on its way to the game server and back. It ends in exactly one group of handlers.</summary>
public abstract partial class ApiBase : IApi
{
    /// <summary>The body is enciphered with the session's key, and so is the reply.</summary>
    public bool isUseSSK = true;

    /// <summary>The reply is dropped when it arrives.</summary>
    public bool isAbortApi;

    /// <summary>Another call has come between, so what the reply says of the player's things may have changed.</summary>
    public bool isOutdated;

    protected string url = "";
    protected string authToken = "";

    /// <summary>The key of the body. A login may replace the session's while this call is on its way.</summary>
    private string? key;

    /// <summary>The server has answered, with whatever status.</summary>
    public bool IsApiDone { get; private set; }

    protected static ApiCaller Session => ApiCaller.Instance;

    protected static ApiCache Cache => Session.cache;

    /// <summary>Fills in what every request says.</summary>
    public static T Stamped<T>(T request) where T : RequestBase
    {
        request.current_time = Time.LocalNow.Date.ToString(CultureInfo.CurrentCulture);
        request.device = Host.Current.Options.Device.Name;
        return request;
    }

    public virtual void Setup(string apiUrl, string authToken) => (url, this.authToken) = (apiUrl, authToken);

    public virtual string GetURL() => url;

    public abstract string? GetJSON();

    public virtual IEnumerator Timeout(float time) => Array.Empty<object>().GetEnumerator();

    public virtual IEnumerator TimeConnectionError(float time) => Array.Empty<object>().GetEnumerator();

    public virtual IEnumerator ExecApi()
    {
        AddStandingHandlers();
        yield return null;
        if (!HttpRequest.CanReach(url))
        {
            OnNotReachableError();
            yield break;
        }

        if (BuildBody() is not { } body) yield break;
        var id = Session.requestId;
        Log.Info($"<color=red>request id = {id}</color>");
        yield return Delivery.Run(() => Post(body, id), Receive, onConnectionError, OnNotReachableError);
    }

    /// <exception cref="ApiException">The call needs a key and the session has none, or the cipher failed.</exception>
    public virtual byte[] GetEncryptedPayload(string? json)
    {
        if (json == null) Log.Info("json data null");
        json ??= "emptyjson";
        BodyLog.Write("target json =>", json);

        key = isUseSSK ? Session.SharedSecurityKey : null;
        if (isUseSSK && key == null)
            throw new ApiException(0, VeskErrorCode.CodeOf(Error.Session), "not logged in");

        var result = SarloUtil.Encrypt(ApiCaller.CompGzip2Byte(Encoding.UTF8.GetBytes(json)), key);
        return result.m_data ?? throw new ApiException(0, null, $"encrypt failed, code={result.m_resultCode}");
    }

    /// <exception cref="ApiParserException">The reply is damaged, or was not written with the key of the body.</exception>
    public string GetDecryptedText(byte[] data)
    {
        string text;
        try
        {
            var result = SarloUtil.Decrypt(data, key);
            text = ApiCaller.DecompGzip(result.m_data ?? throw new InvalidDataException($"decrypt failed, code={result.m_resultCode}"));
        }
        catch (InvalidDataException error)
        {
            Log.Error(error.Message);
            onSuccessBeforeParse?.Invoke(error.Message);
            throw new ApiParserException();
        }

        onSuccessBeforeParse?.Invoke("decrypt =>" + text);
        return text;
    }

    /// <summary>Maps the reply, caches it and runs the success handlers. What goes wrong there leads to the error handlers.</summary>
    public virtual void ParseResult(string wwwtext, long rescode) => Guard(() => Succeed(wwwtext, rescode));

    private protected abstract void Succeed(string text, long status);

    private byte[]? BuildBody()
    {
        byte[]? body = null;
        Guard(() => body = GetEncryptedPayload(GetJSON()));
        return body;
    }

    private HttpRequest Post(byte[] body, int id)
    {
        // The server opens a body with the key of its token, so a token of a later login would spoil it.
        if (key == null || key == Session.SharedSecurityKey) authToken = Session.NativeSessionID;
        (string Name, string Value)[] headers =
        [
            ("Content-Type", "application-octet-stream"),
            ("x-authtoken", authToken),
            ("x-requestid", $"{id}"),
            ("x-appver", Config.ApplicationVersion),
        ];
        return HttpRequest.Post(url, body, Array.FindAll(headers, header => header.Value != ""));
    }

    private void Receive(HttpRequest reply)
    {
        IsApiDone = true;
        Session.NoteCall(this);
        if (isAbortApi)
        {
            Log.Info("API Aborted");
            return;
        }

        string? text = null;
        Guard(() => text = reply.Status == 200 ? GetDecryptedText(reply.Body) : Encoding.UTF8.GetString(reply.Body));
        if (text != null) ParseResult(text, reply.Status);
        Log.Info("API END");
    }
}
