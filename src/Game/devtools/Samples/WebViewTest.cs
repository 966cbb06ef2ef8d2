/// <summary>The help pages in a bare web view, with buttons that walk its history.</summary>
public sealed class WebViewTest : Component
{
    /// <summary>A whole address, or the name of one of the help pages.</summary>
    public string url = "";

    public Text status = null!;

    public WebView webView { get; private set; } = null!;

    protected override void Start()
    {
        webView = new WebView(GameObject);
        webView.Init(message => status.Value += "\n" + message);
        var margins = Gui.ToPixels(new Rect(0, 0, 10, 100));
        webView.SetMargins((int)margins.Width, (int)margins.Height, (int)margins.Width, (int)margins.Height);
        webView.SetVisibility(true);
        StartTask(webView.LoadURL(UIWebViewDialog.AddressOf(url)));
    }

    protected override void Update()
    {
        var gui = Host.Current.Gui;
        if (gui.Button(Gui.ToPixels(new Rect(10, 10, 80, 80)), "<", webView.CanGoBack())) webView.GoBack();
        if (gui.Button(Gui.ToPixels(new Rect(100, 10, 80, 80)), ">", webView.CanGoForward())) webView.GoForward();
    }
}
