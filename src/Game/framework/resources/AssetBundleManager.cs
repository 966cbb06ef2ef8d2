using VeskNetwork.Api;

/// <summary>Fetches packed archives from the cache or the content server, and keeps each in memory until its last user lets go.</summary>
public sealed partial class AssetBundleManager : Immortal<AssetBundleManager>
{
    public const int assetVersion = 1;

    private readonly Dictionary<string, Archive> bundleDic = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The archives that are loaded or on their way.</summary>
    private readonly Dictionary<string, SharedLoad> loadBundle = new(StringComparer.OrdinalIgnoreCase);

    private string baseURL = "";

    public delegate void OnLoadComplete(bool isSuccess, string? error);

    public delegate void OnDownloadProgressUpdate(int fileIndex, float progress, bool isComplete, string? error);

    public delegate void OnGetAssetComplete<T>(T? asset, bool isSuccess);

    /// <summary>Always true. The first reading settles the address of the archives, with the content version of that moment.</summary>
    public static bool IsEnabled
    {
        get
        {
            if (Instance.baseURL == "") Instance.baseURL = Config.GetBundleURL();
            return true;
        }
    }

    public static string AssetBundleDirectoryURL
    {
        get => Instance.baseURL;
        set => Instance.baseURL = value;
    }

    public static string GetShapedBundleName(string name) =>
        name.Contains(AssetName.ArchiveExtension) ? name : name + AssetName.ArchiveExtension;

    /// <summary>Shapes them in place.</summary>
    public static string[] GetShapedBundleName(string[] names)
    {
        for (var i = 0; i < names.Length; i++) names[i] = GetShapedBundleName(names[i]);
        return names;
    }

    /// <inheritdoc cref="LoadAssetBundle(string[], OnLoadComplete)"/>
    public static void LoadAssetBundle(string name, OnLoadComplete? callback) => LoadAssetBundle([name], callback);

    /// <summary>
    /// Calls back once: at the first failure, or when all are in memory, which may be inside this call.
    /// The caller counts as a user of each until it calls <see cref="Unload(string)"/>.
    /// </summary>
    public static void LoadAssetBundle(string[] names, OnLoadComplete? callback) =>
        Instance.StartTask(Instance.LoadAll(GetShapedBundleName(names), callback));

    /// <summary>From a loaded archive. Without an asset name, its main asset.</summary>
    public static object? GetAsset(string archiveName, string assetName = "")
    {
        var shortName = AssetName.Of(archiveName);
        if (Loaded(shortName, assetName) is not { } archive) return null;
        return assetName is "" || assetName == shortName ? archive.MainAsset : archive.Shelf.Load<object>(assetName);
    }

    public static T? GetAsset<T>(string archiveName, string assetName = "") where T : class =>
        Shelf.As(typeof(T), GetAsset(archiveName, assetName)) as T;

    public static void GetAssetAsync<T>(string archiveName, string assetName, OnGetAssetComplete<T> callback) where T : class =>
        Instance.StartTask(AsyncLoadAsset(archiveName, assetName, callback));

    public static string[] GetAllAssetBundleName() => [.. Instance.bundleDic.Keys];

    /// <summary>One user lets go. The archive goes with the last; if it is still loading, when that ends.</summary>
    public static void Unload(string shortName)
    {
        if (Existing is not { } manager) return;
        if (!manager.loadBundle.TryGetValue(shortName, out var load)) Log.Warning("Unload失敗 : " + shortName);
        else if (--load.Users <= 0 && load.HasEnded) manager.Forget(shortName);
    }

    /// <summary>Drops every loaded archive, whoever uses it. Assets that were taken from them stay valid.</summary>
    public static void Unload()
    {
        foreach (var shortName in GetAllAssetBundleName()) Instance.Forget(shortName);
    }

    /// <summary>
    /// Whether a name that is asked for as built in is to be looked for among the archives.
    /// Not early in the start-up: that would settle on an address before the content version is known.
    /// </summary>
    internal static bool StandsInFor(string name) => !Host.Current.BuiltIn.Has(name) && Existing is { baseURL: not "" };

    private static IEnumerator AsyncLoadAsset<T>(string archiveName, string assetName, OnGetAssetComplete<T> callback) where T : class
    {
        var load = Loaded(AssetName.Of(archiveName), assetName)?.Shelf.LoadAsync<T>(assetName is "" ? archiveName : assetName);
        if (load != null) yield return load;
        callback(load?.Value, load?.Value != null);
    }

    private static Archive? Loaded(string shortName, string assetName)
    {
        if (Instance.bundleDic.TryGetValue(shortName, out var archive)) return archive;
        Log.Error($"Could not load {(assetName is "" ? shortName : assetName)}. because {shortName} has not loaded.");
        return null;
    }

    private IEnumerator LoadAll(string[] names, OnLoadComplete? callback)
    {
        foreach (var name in names)
        {
            var isFirst = !loadBundle.TryGetValue(AssetName.Of(name), out var load);
            load ??= loadBundle[AssetName.Of(name)] = new SharedLoad();
            load.Users++;
            if (isFirst) yield return LoadOne(name, load);
            while (!load.HasEnded) yield return null;
            if (load.Error == null) continue;

            callback?.Invoke(false, load.Error);
            yield break;
        }

        callback?.Invoke(true, null);
    }

    private IEnumerator LoadOne(string name, SharedLoad load)
    {
        var attempt = new Attempt(name);
        yield return Host.Current.BuiltIn.Has(name) ? TakeBuiltIn(attempt) : Fetch(attempt, intoMemory: true);

        load.HasEnded = true;
        load.Error = attempt.Error ?? (attempt.Archive == null ? $"{name} gave no archive" : null);
        if (load.Error != null) Log.Info("Load Errror");
        if (attempt.Archive != null && load.Users > 0) bundleDic[AssetName.Of(name)] = attempt.Archive;
        else Forget(AssetName.Of(name));
    }

    /// <summary>Some names are asked for both ways, so what is installed with the game also serves as an archive.</summary>
    private static IEnumerator TakeBuiltIn(Attempt attempt)
    {
        var shelf = Host.Current.BuiltIn;
        var opening = Host.Current.Workers.Run(() => Archive.Open(shelf, attempt.Name));
        yield return opening;
        (attempt.Archive, attempt.Error) = (opening.Value, opening.Error?.Message);
    }

    private void Forget(string shortName)
    {
        bundleDic.Remove(shortName);
        loadBundle.Remove(shortName);
    }

    /// <summary>The one load of an archive, and how many have asked for it.</summary>
    private sealed class SharedLoad
    {
        public int Users { get; set; }

        public bool HasEnded { get; set; }

        public string? Error { get; set; }
    }
}
