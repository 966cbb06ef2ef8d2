/// <summary>One worker of the download screen: it brings its share of the archives into the cache, one after the other.</summary>
public sealed class AssetBundleDownloadInstance(List<string> fileList)
{
    public List<string> m_fileList => fileList;

    /// <summary>How many archives it has behind it.</summary>
    public int m_loadIndex { get; private set; }

    public bool m_loadEnd { get; private set; }

    /// <summary>It has given up. An archive with a wrong CRC is only passed over: it is fetched again when it is needed.</summary>
    public bool m_error { get; private set; }

    /// <summary>The task, for the screen to start. Once it is stopped, nothing more is asked for.</summary>
    public IEnumerator Download()
    {
        for (m_loadIndex = 0; m_loadIndex < m_fileList.Count; m_loadIndex++)
        {
            m_loadEnd = false;
            yield return AssetBundleManager.DownloadUnlessLoaded(m_fileList[m_loadIndex], OnDownloadProgressUpdate);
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
