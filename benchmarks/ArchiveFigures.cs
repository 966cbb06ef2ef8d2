using System.IO.Hashing;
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
        var (address, paths) = (server.ArchiveAddress, Voices(Count));
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = server.DataFolder });
        var resources = MakeManagers(server);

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
                if (!manifest.StartsWith($"CRC: {Crc32.HashToUInt32(bytes)}\n")) throw new InvalidDataException($"{path} is damaged.");
                SoundFile.Read(ArchiveFile.Read(bytes)[0].Bytes);
            }
        }
    }

    /// <summary>
    /// Steps for which a voice holds its slot at the window's pace, when it must be downloaded and when it is in the cache:
    /// the mean of 60 that are asked for at once.
    /// </summary>
    [Measures("archive.steps")]
    public static IEnumerable<Figure> Steps()
    {
        using var server = new ScratchServer();
        using var host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = server.DataFolder });
        var (resources, pace, paths) = (MakeManagers(server), new Pace(), Voices(65));
        StepsOf(paths[..5]);    // the first connection and the first compiling
        return [new("archive.steps.new", StepsOf(paths[5..]), "steps"), new("archive.steps.cached", StepsOf(paths[5..]), "steps")];

        double StepsOf(string[] wanted)
        {
            var items = Array.ConvertAll(wanted, path => resources.Load(Path.GetFileName(path), isBundle: true));
            var held = 0;
            while (!items.All(item => item.IsComplete))
            {
                host.Step(pace.Wait());
                held += Math.Min(items.Count(item => !item.IsComplete), ResourceManager.RESOUCE_SAME_LOAD_NUM);
            }

            foreach (var item in items) resources.Unload(item);
            return held / (double)items.Length;
        }
    }

    /// <summary>Steps that one of the download screen's workers spends on a voice at the window's pace: the mean of 60.</summary>
    [Measures("download.steps")]
    public static IEnumerable<Figure> Download()
    {
        using var server = new ScratchServer();
        using var host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = server.DataFolder });
        var (resources, pace, paths) = (MakeManagers(server), new Pace(), Voices(65));
        StepsOf(paths[..5]);    // the first connection and the first compiling
        return [new("download.steps", StepsOf(paths[5..]), "steps")];

        double StepsOf(string[] wanted)
        {
            var worker = new AssetBundleDownloadInstance([.. wanted.Select(path => Path.GetFileName(path))]);
            var steps = 0;
            for (var task = resources.StartTask(worker.Download()); !task.IsDone; steps++) host.Step(pace.Wait());
            return worker.m_error ? throw new InvalidOperationException("A download has failed.") : steps / (double)wanted.Length;
        }
    }

    private static string[] Voices(int count) => [.. Directory.GetFiles(Folders.Archives, "s0*.bundle").Order().Take(count)];

    private static ResourceManager MakeManagers(ScratchServer server)
    {
        var managers = new GameObject("Managers");
        managers.AddComponent<AssetBundleManager>();
        AssetBundleManager.AssetBundleDirectoryURL = server.ArchiveAddress;
        return managers.AddComponent<ResourceManager>();
    }
}
