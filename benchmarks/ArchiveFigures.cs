using Desktop;
using Engine;
using ZevLib;

namespace Benchmarks;

internal static class ArchiveFigures
{
    private const int Count = 200;

    /// <summary>
    /// 200 voices whose archives are in the cache, asked for by name with frames stepped as fast as they go, over a plain loop that
    /// fetches each manifest from the same server and reads, checks and decodes each file. Also the frames that our way takes.
    /// </summary>
    [Measures("archive.load", "archive.load.frames")]
    public static IEnumerable<Figure> Load()
    {
        using var server = new ScratchServer();
        var address = server.ArchiveAddress;
        var paths = Directory.GetFiles(Folders.Archives, "s0*.bundle").Order().ToArray()[..Count];
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = server.DataFolder });
        var managers = new GameObject("Managers");
        var resources = managers.AddComponent<ResourceManager>();
        managers.AddComponent<AssetBundleManager>();
        AssetBundleManager.AssetBundleDirectoryURL = address;

        var frames = 0;
        Ours();     // fills the cache
        return [new("archive.load", Measure.Ratio(Ours, Bare, rounds: 20), "ratio"), new("archive.load.frames", frames, "frames")];

        void Ours()
        {
            var items = Array.ConvertAll(paths, path => resources.Load(Path.GetFileName(path), isBundle: true));
            for (frames = 0; !items.All(item => item.IsComplete); frames++)
            {
                host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30));
                host.Step();
            }

            if (items.Any(item => item.resource is not AudioClip)) throw new InvalidOperationException("Not all voices were loaded.");
            foreach (var item in items) resources.Unload(item);
        }

        void Bare()
        {
            foreach (var path in paths)
            {
                var manifest = client.GetStringAsync($"{address}{Path.GetFileName(path)}.manifest").Result;
                var bytes = File.ReadAllBytes(path);
                if (!manifest.StartsWith($"CRC: {ArchiveFile.Crc(bytes)}\n")) throw new InvalidDataException($"{path} is damaged.");
                SoundFile.Read(ArchiveFile.Read(bytes)[0].Bytes);
            }
        }
    }
}
