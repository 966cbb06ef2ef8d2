namespace Vesk;

/// <summary>Loads assets of one kind and remembers them by name.</summary>
public sealed class AssetBundleLoader<T>(bool isLocal = false) where T : class
{
    private readonly Dictionary<string, T> cache = [];

    /// <summary>Its names are those of built-in resources, where a missing one is nothing and no error.</summary>
    public bool IsLocal => isLocal;

    public Pending<T> ObservableLoad(string assetBundleName) => ObservableLoad(LastPart(assetBundleName), assetBundleName);

    /// <summary>Starts the load. What is remembered is done inside this call.</summary>
    /// <param name="bundleName">The name under which the asset is remembered.</param>
    /// <param name="assetBundleName">The path of its archive or resource.</param>
    public Pending<T> ObservableLoad(string bundleName, string assetBundleName)
    {
        var result = new Pending<T>();
        if (cache.TryGetValue(bundleName, out var known)) result.Finish(known);
        else if (!IsLocal || AssetBundleManager.StandsInFor(assetBundleName)) AssetBundleManager.LoadAssetBundle(assetBundleName, Loaded);
        else Host.Current.BuiltIn.LoadAsync<object>(assetBundleName).Then(load => Deliver(load.Value));
        return result;

        void Loaded(bool isSuccess, string? error)
        {
            if (isSuccess)
            {
                Deliver(AssetBundleManager.GetAsset(assetBundleName));
                AssetBundleManager.Unload(AssetName.Of(assetBundleName));   // the asset itself is remembered here
                return;
            }

            Log.Error($"{error}\n{assetBundleName}");
            result.Finish(null, IsLocal ? null : new IOException(error));
        }

        void Deliver(object? loaded)
        {
            var asset = GetAsset(loaded);
            if (asset != null) cache[bundleName] = asset;
            result.Finish(asset);
        }
    }

    public T? Get(string name, bool asPath = false) => cache.GetValueOrDefault(asPath ? LastPart(name) : name);

    public void Clear() => cache.Clear();

    private static T? GetAsset(object? asset) => Shelf.As(typeof(T), asset) as T;

    private static string LastPart(string path) => path[(path.LastIndexOf('/') + 1)..];
}
