using System.Net.NetworkInformation;

namespace Engine;

/// <summary>Sends requests over the real network, on the host's workers.</summary>
public sealed class WebTransport(Func<bool>? isNetworkAvailable = null) : IHttpTransport
{
    private const int CheckEveryMilliseconds = 2000;

    // This machine is never behind a proxy, whatever the environment says.
    private static readonly HttpClient Local = MakeClient(useProxy: false);
    private static readonly HttpClient Remote = MakeClient(useProxy: true);

    private readonly Func<bool> askSystem = isNetworkAvailable ?? NetworkInterface.GetIsNetworkAvailable;
    private bool online = true;
    private long nextCheck;

    /// <summary>This machine can always be reached. For any other, the system's last word counts; asking it is slow.</summary>
    public bool CanReach(Uri address)
    {
        if (address.IsLoopback) return true;
        if (Environment.TickCount64 >= nextCheck)
        {
            nextCheck = Environment.TickCount64 + CheckEveryMilliseconds;
            Host.Current.Workers.Run(askSystem).Then(answer => online = answer.Value || answer.Error != null);
        }

        return online;
    }

    public void Send(HttpRequest request) => Host.Current.Workers.Run(closing => Transfer(request, closing)).Then(result =>
    {
        if (result.Error != null) request.Fail(result.Error.Message);
        else request.Answer(result.Value.Status, result.Value.Body);
    });

    private static HttpClient MakeClient(bool useProxy) =>
        new(new SocketsHttpHandler { UseProxy = useProxy, UseCookies = false, AllowAutoRedirect = false })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };

    private static async Task<(int Status, byte[] Body)> Transfer(HttpRequest request, CancellationToken closing)
    {
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(closing, request.Aborted);
        using var message = MessageOf(request);
        var client = request.Url.IsLoopback ? Local : Remote;
        using var answer = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, stop.Token);
        await using var stream = await answer.Content.ReadAsStreamAsync(stop.Token);

        var length = answer.Content.Headers.ContentLength;
        var body = new MemoryStream();
        var buffer = new byte[Math.Clamp(length ?? 8192, 1, 65536)];
        while (await stream.ReadAsync(buffer, stop.Token) is > 0 and var count)
        {
            body.Write(buffer, 0, count);
            if (length > 0) request.Progress = (float)body.Length / length.Value;
        }

        var (status, bytes) = ((int)answer.StatusCode, body.ToArray());
        request.Digest(status, bytes);
        return (status, bytes);
    }

    private static HttpRequestMessage MessageOf(HttpRequest request)
    {
        var message = new HttpRequestMessage(request.Upload == null ? HttpMethod.Get : HttpMethod.Post, request.Url);
        if (request.Upload != null) message.Content = new ByteArrayContent(request.Upload);
        foreach (var (name, value) in request.Headers)
        {
            if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);
        }

        return message;
    }
}
