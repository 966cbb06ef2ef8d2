namespace Engine;

/// <summary>One transfer, asked once a frame. It has no time limit: whoever sends it counts the seconds and aborts.</summary>
public sealed class HttpRequest : IWaitable
{
    private readonly CancellationTokenSource abort = new();
    private volatile float progress;
    private Action<int, byte[]>? digest;

    private HttpRequest(string url, byte[]? upload, (string Name, string Value)[] headers)
    {
        Url = new Uri(url);
        Upload = upload;
        Headers = headers;
    }

    public Uri Url { get; }

    /// <summary>The body of a POST; none for a GET.</summary>
    public byte[]? Upload { get; }

    public IReadOnlyList<(string Name, string Value)> Headers { get; }

    public bool IsDone { get; private set; }

    /// <summary>The server has answered, with whatever status.</summary>
    public bool IsAnswered => Status >= 100;

    public int Status { get; private set; }

    public byte[] Body { get; private set; } = [];

    /// <summary>Why there is no answer. A status such as 404 is an answer, not an error.</summary>
    public string? Error { get; private set; }

    /// <summary>How much of the answer has arrived, from 0 to 1. The transport sets it, from any thread.</summary>
    public float Progress
    {
        get => IsAnswered ? 1 : progress;
        set => progress = value;
    }

    /// <summary>Whether there is a network that leads to its address. Cheap enough to ask every frame.</summary>
    public bool IsReachable => Host.Current.Options.Transport.CanReach(Url);

    internal CancellationToken Aborted => abort.Token;

    public static bool CanReach(string url) => Host.Current.Options.Transport.CanReach(new Uri(url));

    /// <param name="digest">Works on status and body the moment they are in, on any thread. The request is done only after it.</param>
    public static HttpRequest Get(string url, Action<int, byte[]>? digest = null) =>
        new HttpRequest(url, null, []) { digest = digest }.Send();

    public static HttpRequest Post(string url, byte[] body, params (string Name, string Value)[] headers) =>
        new HttpRequest(url, body, headers).Send();

    /// <summary>The same request, not yet sent: for a transport that passes a request on and decides itself what comes back.</summary>
    public HttpRequest Copy() => new(Url.OriginalString, Upload, [.. Headers]);

    /// <summary>Ends it without an answer, unless it has ended already.</summary>
    public void Abort()
    {
        Fail("aborted");
        abort.Cancel();
    }

    /// <summary>For the transport. Only the first end counts.</summary>
    public void Answer(int status, byte[] body)
    {
        if (IsDone) return;
        Digest(status, body);
        (IsDone, Status, Body) = (true, status, body);
    }

    /// <summary>For the transport. Only the first end counts.</summary>
    public void Fail(string error)
    {
        if (!IsDone) (IsDone, Error) = (true, error);
    }

    /// <summary>A transport that has a worker calls it there, before <see cref="Answer"/> would. It runs once.</summary>
    internal void Digest(int status, byte[] body) => Interlocked.Exchange(ref digest, null)?.Invoke(status, body);

    private HttpRequest Send()
    {
        Host.Current.Options.Transport.Send(this);
        return this;
    }
}

/// <summary>The way to the network. Tests put one in that is silent, late, wrong or offline.</summary>
public interface IHttpTransport
{
    bool CanReach(Uri address);

    /// <summary>Starts the transfer. Its end is told to the request on the main thread.</summary>
    void Send(HttpRequest request);
}
