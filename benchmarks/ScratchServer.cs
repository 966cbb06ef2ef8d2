using Desktop;
using Server;

namespace Benchmarks;

/// <summary>The real server in this process, on a data folder that goes with it.</summary>
internal sealed class ScratchServer : IDisposable
{
    private readonly LocalServer server;

    public ScratchServer(TimeProvider? clock = null) => server = LocalServer.StartAsync(new ServerOptions
    {
        DataFolder = DataFolder,
        GameDataFolder = Folders.GameData,
        ArchiveFolder = Folders.Archives,
        Dev = true,
        TimeProvider = clock ?? TimeProvider.System,
    }).Result;

    public string DataFolder { get; } = Directory.CreateTempSubdirectory("solumea-bench-").FullName;

    public Uri Address => server.Address;

    /// <summary>For measurements that skip the boot, in which the game would learn it.</summary>
    public string ArchiveAddress => $"{Address}content/1/cdn/AssetBundles/Android/";

    public void Dispose()
    {
        server.DisposeAsync().AsTask().Wait();
        Directory.Delete(DataFolder, recursive: true);
    }
}
