using VeskNetwork.Api;

/// <summary>One GET request of the <see cref="NetworkManager"/>, with the archive that it brought, if it asked for one.</summary>
public sealed class URLRequest(string url, NetworkManager.OnError? onError = null, NetworkManager.OnSuccess? onSuccess = null)
{
    private bool hasEnded;
    private string? error;

    public string connectURL => url;

    /// <summary>It has ended well.</summary>
    public bool isDone { get; private set; }

    /// <summary>None before the start and after an unload.</summary>
    public HttpRequest? www { get; private set; }

    public Archive? Archive { get; private set; }

    public IEnumerator _Connect()
    {
        Log.Info($"TryConnectTo {url}");
        yield return Fetch();
        ExecAction(onError, onSuccess, unload: true);
    }

    public IEnumerator _DownloadAssetBundle()
    {
        yield return Fetch();
        if (error == null && www?.Body is { } bytes)
        {
            var opening = Host.Current.Workers.Run(() => Archive.Open(Shelf.OfFiles(ArchiveFile.Read(bytes)), url));
            yield return opening;
            (Archive, error) = (opening.Value, opening.Error?.Message);
        }

        ExecAction(onError, onSuccess, unload: false);
    }

    public IEnumerator _WaitForDownload(NetworkManager.OnError? failed, NetworkManager.OnSuccess? succeeded)
    {
        yield return Wait.Until(() => hasEnded);
        ExecAction(failed, succeeded, unload: false);
    }

    public void ExecAction(NetworkManager.OnError? failed, NetworkManager.OnSuccess? succeeded, bool unload)
    {
        (hasEnded, isDone) = (true, error == null);
        if (isDone)
        {
            succeeded?.Invoke(this);
        }
        else
        {
            Log.Warning($"WWW Error => {url} {error}");
            failed?.Invoke();
        }

        if (unload) Unload();
    }

    /// <summary>What was loaded from the archive lives for as long as something refers to it.</summary>
    public void Unload() => (www, Archive) = (null, null);

    private IEnumerator Fetch()
    {
        var request = www = HttpRequest.Get(url);
        var watch = new TransferWatch(Config.AssetBundleTimeout, Config.AssetBundleConnectionError);
        yield return Wait.Until(() => request.IsDone || watch.Check(request) != TransferState.Waiting);
        request.Abort();
        error = request.Status is >= 200 and < 300 ? null : request.Error ?? $"HTTP {request.Status}";
    }
}
