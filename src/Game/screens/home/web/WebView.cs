using System.Text;

/// <summary>One browser for a screen. Once it is released, or its root has gone, everything here does nothing.</summary>
public sealed class WebView
{
    /// <summary>Where packaged pages lie below the built-in content, and their copies below the player's data.</summary>
    public const string PageFolder = "pages";

    private readonly WebPage page;

    /// <summary>Counts the loads, so that a slow one does not replace a later one.</summary>
    private int loads;

    public WebView(GameObject? root = null) => page = new GameObject(nameof(WebView), root).AddComponent<WebPage>();

    public WebPage? Page => page == null ? null : page;

    public bool Visibility => Page?.Visible ?? false;

    /// <param name="callFromJS">Never called: pages run no scripts here.</param>
    public void Init(Action<string>? callFromJS = null, Action<string>? callOnError = null, Action<string>? callOnLoaded = null)
    {
        page.OnError = (message => Log.Error($"callOnError[{message}]")) + callOnError;
        page.OnLoaded = (message => Log.Info($"callOnLoaded[{message}]")) + callOnLoaded;
    }

    /// <summary>In pixels from the edges of the screen.</summary>
    public void SetMargins(int left, int top, int right, int bottom)
    {
        var unitsPerPixel = Canvas.Size / Host.Current.ScreenSize;
        Page?.Sheet.SetMargins(new Vector2(left, bottom) * unitsPerPixel, new Vector2(right, top) * unitsPerPixel);
    }

    public void SetVisibility(bool visible) => Page?.Visible = visible;

    /// <summary>An address that does not begin with "http" names a page that is packaged with the game.</summary>
    public IEnumerator LoadURL(string address)
    {
        var load = ++loads;
        if (address.StartsWith("http", StringComparison.Ordinal))
        {
            Page?.Load(address);
            yield break;
        }

        var options = Host.Current.Options;
        var copying = Host.Current.Workers.Run(() => CopyPackaged(address, options.BuiltInFolder, options.DataFolder));
        yield return copying;
        if (load != loads) yield break;
        if (copying.Error != null) Page?.Fail(copying.Error.Message);
        else Page?.ShowHtml(copying.Value!);
    }

    public bool CanGoBack() => Page?.CanGoBack ?? false;

    public void GoBack() => Page?.Go(-1);

    public bool CanGoForward() => Page?.CanGoForward ?? false;

    public void GoForward() => Page?.Go(1);

    public void Release()
    {
        if (Page == null) return;
        Log.Info("The web view is released.");
        page.GameObject.DestroyNow();
    }

    /// <summary>Copies a page with the picture of its name. A file is written only once it has been read whole.</summary>
    private static string CopyPackaged(string address, string from, string to)
    {
        if (Path.IsPathRooted(address) || address.Contains(':') || address.Split('/', '\\').Contains(".."))
            throw new IOException($"{address} leads out of the packaged pages");

        Copy(address.Replace(".html", ".jpg"));
        return Encoding.UTF8.GetString(Copy(address));

        byte[] Copy(string name)
        {
            var bytes = File.ReadAllBytes(Path.Combine(from, PageFolder, name));
            SafeFile.Write(Path.Combine(to, PageFolder, name), bytes);
            return bytes;
        }
    }
}
