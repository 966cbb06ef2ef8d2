using System.Net;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Server;

/// <summary>The game API, the account platform and the content files, served on the loopback address.</summary>
public sealed class LocalServer : IAsyncDisposable
{
    private static readonly TimeSpan LastCallsWait = TimeSpan.FromSeconds(2);

    private readonly KestrelServer kestrel;
    private readonly Store store;

    private LocalServer(KestrelServer kestrel, Store store)
    {
        this.kestrel = kestrel;
        this.store = store;
        Address = new Uri(kestrel.Features.Get<IServerAddressesFeature>()!.Addresses.Single());
    }

    /// <summary>Ends with a slash. Below it lie <c>api</c>, <c>platform</c> and <c>content</c>.</summary>
    public Uri Address { get; }

    /// <summary>The files that the start has brought back from their last good copy. The player is to be told.</summary>
    public IReadOnlyList<string> RestoredFiles => store.WasRestored ? [Store.FileName] : [];

    /// <inheritdoc cref="Store.HadAccounts"/>
    public bool HadAccounts => store.HadAccounts;

    /// <exception cref="InvalidDataException">The game data have mistakes; the message lists all of them.</exception>
    /// <exception cref="IOException">The port is taken, or the accounts cannot be opened.</exception>
    public static async Task<LocalServer> StartAsync(ServerOptions options)
    {
        var data = Task.Run(() => GameData.Of(options.GameDataFolder));
        var opening = Task.Run(() => new Store(Path.Combine(options.DataFolder, Store.FileName), options.LogDamage));
        var kestrel = CreateKestrel(options.Port);
        var store = await opening.ConfigureAwait(false);
        try
        {
            var services = new Services(options, await data.ConfigureAwait(false), store);
            await kestrel.StartAsync(new Router(services), CancellationToken.None).ConfigureAwait(false);
            return new LocalServer(kestrel, store);
        }
        catch
        {
            kestrel.Dispose();
            store.Dispose();
            throw;
        }
    }

    public async ValueTask DisposeAsync()
    {
        using var patience = new CancellationTokenSource(LastCallsWait);
        await kestrel.StopAsync(patience.Token).ConfigureAwait(false);
        store.Dispose();
    }

    // No generic host: the game waits for this at every start, and nothing here needs configuration files or a container.
    private static KestrelServer CreateKestrel(int port)
    {
        var settings = new KestrelServerOptions { AddServerHeader = false };
        settings.Limits.MaxRequestBodySize = Envelope.MaxBytes;
        settings.Listen(IPAddress.Loopback, port);
        var sockets = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        return new KestrelServer(Options.Create(settings), sockets, NullLoggerFactory.Instance);
    }
}
