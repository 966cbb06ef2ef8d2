using VeskNetwork.Api;

namespace VeskNetwork.BundleLoader;

/// <summary>Loads an archive by its address, from the cache if that holds this version.</summary>
public sealed class BundleLoader : Immortal<BundleLoader>
{
    public int version;

    /// <param name="onComplete">Gets nothing if the load fails.</param>
    public void LoadBundle(string url, Action<Archive?> onComplete) => StartTask(Load(url, onComplete));

    private IEnumerator Load(string url, Action<Archive?> onComplete)
    {
        Log.Info(url);
        var request = ArchiveRequest.Load(new ArchiveOrder(url, AssetName.Of(url), version));
        var limit = Time.SinceStart + Config.AssetBundleTimeout;
        yield return Wait.Until(() => request.IsDone || Time.SinceStart > limit);
        request.Abort("time out");
        if (request.Error != null) Log.Error($"{url}: {request.Error}");
        onComplete(request.Archive);
    }
}
