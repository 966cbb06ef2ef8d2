using VeskNetwork.Api;

/// <summary>Shows a page over a screen, with the close button below it, and knows the addresses of the fixed pages.</summary>
public sealed class UIWebViewDialog
{
    public const int screenWidth = 1136;
    public const int screenHeight = 640;
    public const int webViewMarginLeft = 10;
    public const int webViewMarginTop = 10;
    public const int webViewMarginRight = 10;
    public const int webViewMarginBottom = 100;
    public const string OS_PATH = "Android";

    private readonly WebView webView;
    private long closedInFrame = -1;

    /// <param name="root">The page is destroyed with it.</param>
    /// <param name="address">A page to load now, for a later <see cref="Open"/>.</param>
    public UIWebViewDialog(GameObject? root, string? address = null)
    {
        webView = new WebView(root);
        webView.Init();
        var (w, h) = (Host.Current.ScreenSize.X / screenWidth, Host.Current.ScreenSize.Y / screenHeight);
        webView.SetMargins(
            Round(webViewMarginLeft * w), Round(webViewMarginTop * h), Round(webViewMarginRight * w), Round(webViewMarginBottom * h));
        Load(address);
    }

    public static string URL_INFOMATION => Config.DravikInformationURL;

    public static string URL_TRANSFER => Config.DravikTransferURL;

    public static string URL_HELP => Config.CACHEURL + "cdn/help_html/";

    public static string URL_SCT => URL_HELP + "act_sct.html";

    public static string URL_PAYMENT => URL_HELP + "act_payment.html";

    public static string URL_AGREE => URL_HELP + "agree.html";

    public static string URL_GACHARETIO => URL_HELP + "gacha_retio.html";

    public static string URL_RIGHTS_EXP => $"{URL_HELP}{OS_PATH}/rights.html";

    /// <summary>Still true in the frame of its closing, so that a screen which asks ignores that click too.</summary>
    public bool IsActive => Time.Frame <= closedInFrame;

    /// <summary>An address from the settings: a whole one, or the name of one of the help pages.</summary>
    public static string AddressOf(string setting) => new Uri(new Uri(URL_HELP), setting).AbsoluteUri;

    /// <param name="address">Null shows the page that it holds.</param>
    public void Open(string? address = null)
    {
        Show();
        Load(address);
    }

    public void OpenHtml(string html)
    {
        Show();
        NewVisit()?.ShowHtml(html);
    }

    /// <summary>Posts one form field and shows the answer.</summary>
    public void PostViaJavascript(string address, string key, string value)
    {
        Show();
        CookieClear();
        NewVisit()?.Post(address, (key, value));
    }

    /// <summary>Posts an empty form to an address that carries its query.</summary>
    public void PostInternalIDViaJavascript(string address)
    {
        Show();
        NewVisit()?.Post(address);
    }

    /// <summary>There is nothing to remove: the game keeps no cookies.</summary>
    public void CookieClear() => Log.Info("clear cookie");

    public void Close()
    {
        webView.SetVisibility(false);
        closedInFrame = Math.Min(closedInFrame, Time.Frame);
    }

    public void Release() => webView.Release();

    private static int Round(float pixels) => (int)MathF.Round(pixels);

    private void Show()
    {
        webView.SetVisibility(true);
        closedInFrame = long.MaxValue;
        WebViewCloseButton.Instance.Open(Close);
    }

    private void Load(string? address)
    {
        if (address != null) NewVisit()?.StartTask(webView.LoadURL(address));
    }

    /// <summary>"Back" never leads to what another button had opened.</summary>
    private WebPage? NewVisit()
    {
        webView.Page?.ClearHistory();
        return webView.Page;
    }
}
