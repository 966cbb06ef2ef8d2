/// <summary>One worker of the download screen: it brings its share of the archives into the cache, one after the other.</summary>
public sealed class AssetBundleDownloadInstance(List<string> fileList)
{
    public List<string> m_fileList => fileList;

    /// <summary>How many archives it has behind it.</summary>
    public int m_loadIndex { get; private set; }

    public bool m_loadEnd { get; private set; }

    /// <summary>It has given up. An archive with a wrong CRC is only passed over: it is fetched again when it is needed.</summary>
    public bool m_error { get; private set; }

    /// <summary>How far some workers have come together, in whole percent. With nothing to download, all is done.</summary>
    public static int PercentDone(IReadOnlyCollection<AssetBundleDownloadInstance> workers) =>
        workers.Sum(worker => worker.m_fileList.Count) is > 0 and var all ? 100 * workers.Sum(worker => worker.m_loadIndex) / all : 100;

    /// <summary>The task, for the screen to start.</summary>
    public IEnumerator Download()
    {
        for (m_loadIndex = 0; m_loadIndex < m_fileList.Count; m_loadIndex++)
        {
            m_loadEnd = false;
            AssetBundleManager.DownloadAssetBundle(m_fileList[m_loadIndex], OnDownloadProgressUpdate);
            while (!m_loadEnd) yield return null;
            if (m_error) yield break;
        }
    }

    public void OnDownloadProgressUpdate(int fileIndex, float progress, bool isComplete, string? error)
    {
        m_loadEnd |= isComplete || !string.IsNullOrEmpty(error);
        if (string.IsNullOrEmpty(error) || error.Contains("CRC Mismatch")) return;
        Log.Info($"error : {error}");
        m_error = true;
    }
}
