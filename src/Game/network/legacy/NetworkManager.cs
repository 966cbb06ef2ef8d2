/// <summary>Plain GET requests, and archives kept by their address. The game's own calls and archives do not go through it.</summary>
public sealed class NetworkManager : MasterChildBase
{
    private readonly Dictionary<string, URLRequest> reqDict = [];

    public delegate void OnError();

    public delegate void OnSuccess(URLRequest request);

    public delegate void BundleAction(Archive? archive);

    private static NetworkManager Current => MasterController.GetInstance<NetworkManager>()!;

    public static void Connect(string url, IReadOnlyDictionary<string, string>? query, OnError? onError, OnSuccess? onSuccess) =>
        Current.Connect(new URLRequest(GetConnectURL(url, query), onError, onSuccess));

    /// <summary>A key with "[]" is repeated for each part of its value between commas. Values are escaped, keys are not.</summary>
    public static string GetConnectURL(string url, IReadOnlyDictionary<string, string>? query)
    {
        if (query is not { Count: > 0 }) return url;
        var pairs =
            from entry in query
            from value in entry.Key.Contains("[]") ? entry.Value.Split(',') : [entry.Value]
            select $"{entry.Key}={Uri.EscapeDataString(value)}&";
        return $"{url}?{string.Concat(pairs)}";
    }

    public static void GetAssetBundle(string url, BundleAction action) => GetAssetBundle(url, null, request => action(request.Archive));

    public static void GetAssetBundle(string url, OnError? onError, OnSuccess? onSuccess)
    {
        onError += () => Log.Error("bundle load error");
        switch (Current.GetCache(url))
        {
            case null or { isDone: true, www: null }:       // never asked for, or unloaded since
                Log.Info("Connect");
                Current.DownloadAssetBundle(new URLRequest(url, onError, onSuccess));
                break;
            case { isDone: true } cached:
                Log.Info("FindCache");
                onSuccess?.Invoke(cached);
                break;
            case var loading:
                Log.Info("Now Downloading");
                Current.WaitForDownloadDone(loading, onError, onSuccess);
                break;
        }
    }

    public static void CacheBundle(URLRequest request) => Current.Cache(request);

    public static void UnloadBundles() => Current.Unload();

    public void Connect(URLRequest request) => StartTask(request._Connect());

    public bool IsContainsURL(string url) => reqDict.ContainsKey(url);

    public bool IsCompleteDoneURL(string url) => GetCache(url) is { isDone: true };

    public URLRequest? GetCache(string url) => reqDict.GetValueOrDefault(url);

    public void DownloadAssetBundle(URLRequest request)
    {
        Cache(request);
        StartTask(request._DownloadAssetBundle());
    }

    public void WaitForDownloadDone(URLRequest request, OnError? onError, OnSuccess? onSuccess) =>
        StartTask(request._WaitForDownload(onError, onSuccess));

    public void Cache(URLRequest request) => reqDict[request.connectURL] = request;

    /// <summary>The entries stay, without their archives.</summary>
    public void Unload()
    {
        foreach (var request in reqDict.Values) request.Unload();
    }
}
