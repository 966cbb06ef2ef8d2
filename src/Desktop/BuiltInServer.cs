using Server;

namespace Desktop;

/// <summary>The server inside the program. It starts on other threads while the window opens.</summary>
internal sealed class BuiltInServer(ServerOptions options) : IDisposable
{
    private readonly Task<LocalServer> starting = Task.Run(() => LocalServer.StartAsync(options));

    /// <summary>Waits until it listens, and throws what kept it from that.</summary>
    public LocalServer Running => starting.GetAwaiter().GetResult();

    public void Dispose()
    {
        Task.WaitAny(starting);
        if (starting.IsCompletedSuccessfully) starting.Result.DisposeAsync().AsTask().Wait();
    }
}
