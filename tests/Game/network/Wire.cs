namespace Game.Tests;

/// <summary>The way to the server, which a test can listen to, cut or answer in the server's place.</summary>
public sealed class Wire : IHttpTransport
{
    private readonly WebTransport real = new();

    public bool IsOnline { get; set; } = true;

    public List<HttpRequest> Sent { get; } = [];

    /// <summary>Gets the requests in place of the server, while it is set.</summary>
    public Action<HttpRequest>? Intercept { get; set; }

    public static void Silence(HttpRequest request) { }

    public static void Refuse(HttpRequest request) => request.Fail("connection refused");

    /// <summary>The answer of a server that refuses the call with this code.</summary>
    public static Action<HttpRequest> Refusal(string code) =>
        request => request.Answer(400, Json.WriteBytes(new VeskNetwork.Api.RespnoseError { error = code }));

    public bool CanReach(Uri address) => IsOnline;

    public void Send(HttpRequest request)
    {
        Sent.Add(request);
        (Intercept ?? Deliver)(request);
    }

    public void Deliver(HttpRequest request) => real.Send(request);

    /// <summary>The server does what it is asked, and the game never hears of it.</summary>
    public void LoseAnswer(HttpRequest request)
    {
        real.Send(request.Copy());
        Refuse(request);
    }

    /// <summary>Only requests to this path meet the trouble.</summary>
    public void Disturb(string path, Action<HttpRequest> trouble) =>
        Intercept = request => (request.Url.AbsolutePath.EndsWith(path) ? trouble : Deliver)(request);

    public List<HttpRequest> SentTo(string path) => Sent.FindAll(request => request.Url.AbsolutePath.EndsWith(path));
}
