using System.Globalization;
using VeskNetwork.Api;

public sealed partial class AssetBundleManager
{
    private const string NetworkError = "network error";
    private const string CrcLabel = "CRC: ";
    private const string SizeLabel = "Size: ";

    /// <summary>How many archives have failed for want of an answer. That one does not exist is an answer.</summary>
    public int UnansweredCount { get; private set; }

    /// <inheritdoc cref="DownloadAssetBundle(string[], OnDownloadProgressUpdate)"/>
    public static void DownloadAssetBundle(string name, OnDownloadProgressUpdate callback)
    {
        Log.Info(GetShapedBundleName(name));
        DownloadAssetBundle([name], callback);
    }

    /// <summary>Fills the cache and keeps nothing in memory. It reports the end of each archive, failed or not, and then its own.</summary>
    public static void DownloadAssetBundle(string[] names, OnDownloadProgressUpdate callback) =>
        Instance.StartTask(Instance.DownloadAll(GetShapedBundleName(names), callback));

    /// <summary>Whether an attempt has run out of time, in all or without a network. Times are <see cref="Time.SinceStart"/>.</summary>
    public static bool DownloadTimeout(double startTime, ref double lastReachable)
    {
        if (Time.SinceStart - startTime > Config.AssetBundleTimeout) return true;
        if (IsEnabled && HttpRequest.CanReach(AssetBundleDirectoryURL)) lastReachable = Time.SinceStart;
        return Time.SinceStart - lastReachable > Config.AssetBundleConnectionError;
    }

    /// <summary>As a part of the caller's task, which so begins its next archive in the frame in which this one ends.</summary>
    internal static IEnumerator DownloadUnlessLoaded(string name, OnDownloadProgressUpdate callback) =>
        Instance.DownloadAll(Instance.loadBundle.ContainsKey(AssetName.Of(name)) ? [] : [GetShapedBundleName(name)], callback);

    /// <summary>Null for a name that would lead out of the archives' folder. Names come from the server's records.</summary>
    private static string? AddressOf(string name)
    {
        var steps = name.Split('/');
        if (name.AsSpan().ContainsAny('\\', ':') || steps.Any(step => step is "" or "." or "..")) return null;
        return IsEnabled ? AssetBundleDirectoryURL + string.Join('/', steps.Select(Uri.EscapeDataString)) : null;
    }

    private static uint? NumberAfter(string label, string? manifest) =>
        manifest?.Split(label) is [_, var rest, ..] && uint.TryParse(rest.Split('\n')[0], CultureInfo.InvariantCulture, out var number)
            ? number
            : null;

    private static IEnumerator Fetch(Attempt attempt, bool intoMemory)
    {
        if (AddressOf(attempt.Name) is not { } url)
        {
            attempt.Error = $"{attempt.Name} is not the name of an archive";
            yield break;
        }

        var order = new ArchiveOrder(url, attempt.Name, assetVersion) { ReadManifest = intoMemory ? CheckOfLoad : CheckOfDownload };
        var request = intoMemory ? ArchiveRequest.Load(order) : ArchiveRequest.Download(order);
        while (!request.IsDone && !attempt.IsOutOfTime()) yield return null;
        if (!request.IsDone) request.Abort(NetworkError);
        if (request.IsUnanswered) Instance.UnansweredCount++;
        (attempt.Archive, attempt.Error, attempt.Progress) = (request.Archive, request.Error, request.Progress);

        var crc = NumberAfter(CrcLabel, request.Manifest);
        if (intoMemory && crc == null) Log.Info(AssetName.Of(attempt.Name));
        if (!intoMemory) Log.Info(request.Manifest != null ? $"CRC : {crc ?? 0}" : attempt.Name + ".manifest has not found.");
    }

    /// <summary>Nothing is loaded unchecked. Where the manifest names no CRC, 1 stands in for it, so the archive is refused.</summary>
    private static ArchiveCheck CheckOfLoad(string? manifest) =>
        new(NumberAfter(CrcLabel, manifest) ?? 1, NumberAfter(SizeLabel, manifest));

    /// <summary>A download may go without a manifest: what it brings is checked when it is loaded.</summary>
    private static ArchiveCheck CheckOfDownload(string? manifest) =>
        manifest == null ? default : new(NumberAfter(CrcLabel, manifest) ?? 0, NumberAfter(SizeLabel, manifest));

    private IEnumerator DownloadAll(string[] names, OnDownloadProgressUpdate callback)
    {
        foreach (var (index, name) in names.Index())
        {
            if (loadBundle.ContainsKey(AssetName.Of(name)))
            {
                Log.Error("既にロード済みのアセットバンドルです。");
                continue;
            }

            Log.Info("try download " + AddressOf(name));
            var attempt = new Attempt(name);
            yield return Fetch(attempt, intoMemory: false);
            if (attempt.Error != null) Log.Error(attempt.Error);
            else Log.Info("success");
            callback(index, attempt.Progress, false, attempt.Error);
        }

        callback(names.Length, 1, true, null);
    }

    /// <summary>One try at one archive. Its time limits cover the manifest too.</summary>
    private sealed class Attempt(string name)
    {
        private readonly double startTime = Time.SinceStart;
        private double lastReachable = Time.SinceStart;

        public string Name => name;

        public Archive? Archive { get; set; }

        public string? Error { get; set; }

        public float Progress { get; set; }

        public bool IsOutOfTime() => DownloadTimeout(startTime, ref lastReachable);
    }
}
