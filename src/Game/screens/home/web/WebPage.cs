/*
 * Load and Post send a request through Fetch and Receive, while ShowHtml and Fail supply their
 * text directly; both ways end in Add, which appends to the history and draws the page. Go only
 * redraws pages already read, without asking the server again. The history and the position in it
 * are shared by these paths, and at most one fetch is meant to feed them, so each path stops the
 * running one first. The sheet exists only from OnCreated on.
 */
using System.Text;
using VeskNetwork.Api;
using ZevLib;

/// <summary>The game's small browser: it shows its own server's simple pages as text, and leaves all others to the system's.</summary>
public sealed class WebPage : Component
{
    private const string Loading = "<p>よみこみ中…</p>";
    private const string Failed = "<h1>通信エラー</h1><p>ページを表示できませんでした。<br>いったんとじて、もう一度おためしください。</p>";
    private const string Elsewhere = "<h1>ブラウザー</h1><p>このページは、ブラウザーで開きました。</p>";

    private readonly List<Visit> history = [];
    private readonly EventListener listener;
    /// <summary>
    /// Index of the shown page in the history, or -1 while that is empty, so that the first Add
    /// lands on 0.
    /// </summary>
    private int position = -1;
    private FrameTask? fetching;

    public WebPage() => listener = new EventListener(OnEvent);

    public Action<string>? OnError { get; set; }

    public Action<string>? OnLoaded { get; set; }

    public PageSheet Sheet { get; private set; } = null!;

    public bool Visible
    {
        get => Sheet.GetRootObject()?.ActiveSelf ?? false;
        set
        {
            Sheet.SetActive(value);
            Sheet.GetRootObject()?.SiblingIndex = int.MaxValue;
            // Clicks are listened for only while the page is shown.
            if (value) listener.Entry();
            else listener.Exit();
        }
    }

    public bool CanGoBack => position > 0;

    public bool CanGoForward => position < history.Count - 1;

    private static IDevice Device => Host.Current.Options.Device;

    public void Load(string address)
    {
        if (WebAddress(address) is { } uri && IsOurs(uri)) Fetch(HttpRequest.Get(uri.AbsoluteUri));
        else if (Device.OpenAddress(address)) ShowHtml(Elsewhere);
        else Fail($"{address} is no page that can be opened");
    }

    /// <summary>The fields travel in the body, and never across a network in the clear.</summary>
    public void Post(string address, params (string Key, string Value)[] fields)
    {
        // Escaping keeps a value from splitting the form: "a&b" travels as "a%26b".
        var form = string.Join('&', fields.Select(field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}"));
        if (WebAddress(address) is not { } uri || Config.IsUnsafe(uri)) Fail("a form goes only to this machine, or by https");
        else Fetch(HttpRequest.Post(uri.AbsoluteUri, Encoding.UTF8.GetBytes(form), ("Content-Type", "application/x-www-form-urlencoded")));
    }

    /// <summary>Overtakes a page that is still on its way.</summary>
    public void ShowHtml(string html)
    {
        // Without this, the late reply would be added on top of this page.
        fetching?.Stop();
        Add(html, address: null);
    }

    public void Fail(string reason)
    {
        ShowHtml(Failed);
        OnError?.Invoke(reason);
    }

    /// <summary>Moves through the pages seen so far: back for a negative number.</summary>
    public void Go(int steps)
    {
        // With no pages the upper bound below would be -1, and Clamp throws when it lies under the
        // lower one.
        if (history.Count == 0) return;
        fetching?.Stop();
        position = Math.Clamp(position + steps, 0, history.Count - 1);
        Sheet.Show(history[position].Blocks, CanGoBack);
    }

    public void ClearHistory()
    {
        history.Clear();
        // Must go with the clearing: from an old position, Add would hand RemoveRange a negative
        // count. Until the next page, clicks are ignored.
        position = -1;
    }

    protected override void OnCreated() => Sheet = new PageSheet();

    protected override void OnDestroyed()
    {
        listener.Exit();
        Sheet.GetRootObject()?.DestroyNow();
    }

    private static Uri? WebAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" ? uri : null;

    private static bool IsOurs(Uri uri) => VeskGame.Options.Server.IsBaseOf(uri) || VeskGame.Options.ReviewServer?.IsBaseOf(uri) == true;

    private void Fetch(HttpRequest request)
    {
        fetching?.Stop();
        // Goes to the sheet and not through Add, so the waiting text never becomes a page to go
        // back to.
        Sheet.Show(PageText.Read(Loading), canGoBack: false);
        fetching = StartTask(Receive(request));
    }

    private IEnumerator Receive(HttpRequest request)
    {
        var watch = new TransferWatch(Config.ApiTimeout, Config.ApiTimeConnectionError);
        while (!request.IsDone && watch.Check(request) == TransferState.Waiting) yield return null;
        request.Abort();

        // Only the path is told: a query may name the player.
        var (path, isPage) = (request.Url.AbsolutePath, request.Status == 200);
        Add(isPage ? Encoding.UTF8.GetString(request.Body) : Failed, request.Url);
        if (isPage) OnLoaded?.Invoke(path);
        else OnError?.Invoke($"{path}: {request.Error ?? $"status {request.Status}"}");
    }

    private void Add(string html, Uri? address)
    {
        // Drops whatever lay ahead: with three pages and position 1, the position becomes 2, the
        // third page is removed and the new one takes its place.
        position++;
        history.RemoveRange(position, history.Count - position);
        history.Add(new Visit(address, PageText.Read(html)));
        Sheet.Show(history[position].Blocks, CanGoBack);
    }

    private bool OnEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick || position < 0) return false;
        switch (info.buttonName)
        {
            case "BT_PageReturn": Go(-1); return true;
            case "BT_PageLink": Follow(history[position], info.buttonID); return true;
            default: return false;
        }
    }

    private void Follow(Visit page, int block)
    {
        // A relative link is resolved against its page's address, so "b.html" on /help/a.html
        // leads to /help/b.html. Pages given as text have no address and use the help page's.
        if (!Uri.TryCreate(page.Address ?? new Uri(UIWebViewDialog.URL_HELP), page.Blocks[block].Address, out var target)) return;
        if (IsOurs(target)) Load(target.AbsoluteUri);
        else Device.OpenAddress(target.AbsoluteUri);
    }

    private sealed record Visit(Uri? Address, List<PageText.Block> Blocks);
}
