/*
 * Ties a menu to pages through one table, built in OnCreated, whose keys are both the button texts
 * and the paths of the calls. Each frame Update draws the menu, then the page under currentMenu,
 * then one of the two Logger texts. Request pages keep their body in tempJson, which a template or
 * a row of arguments fills and the user may edit, while the raw page uses rawJsonValue. Both end
 * in DrawExecAPIButton, which checks the URL, injects the body and hands the call to the session's
 * ApiCaller.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Api.Instance.Debug;
using VeskNetwork.Manager;

namespace VeskAPITester;

/// <summary>The API tester: a menu of pages, the chosen page, and what came of it. Calls go the way of the game's own.</summary>
public sealed partial class Tester : Component
{
    public GuiArea menu = null!;
    public GuiArea page = null!;
    public GuiArea output = null!;
    public string currentMenu = "";
    public string rawJsonURL = "";
    public string rawJsonValue = "";

    /// <summary>Only shown: every call carries the session's token.</summary>
    public bool rawJsonAuth = true;

    /// <summary>
    /// Keyed by row name and shared by the pages, so two pages with a row of the same name would
    /// share its text. Neither Select nor Clear empties it.
    /// </summary>
    private readonly Dictionary<string, string> argDict = [];

    /// <summary>A heading has no page.</summary>
    private OrderedDictionary<string, Action?> listApis = [];

    /// <summary>
    /// The body shown on a request page. Empty has a meaning: it tells a template page to write its
    /// outline again.
    /// </summary>
    private string tempJson = "";
    private bool showLog = true;

    /// <summary>
    /// The closing slash matters twice: menu names are appended to it, and MaySendTo uses it as the
    /// base that an allowed URL must lie under.
    /// </summary>
    public static string defaultURL => Config.ApiBaseURL + "/";

    private static ApiCaller Session => ApiCaller.Instance;

    private static ApiFactory Calls => ApiFactory.getInstance();

    /// <summary>
    /// Built here and not in an initializer, because the entries are bound to this instance. The
    /// order of the entries is the order of the menu.
    /// </summary>
    protected override void OnCreated() => listApis = new()
    {
        ["ApiCaller"] = DrawSession,
        ["common apis"] = null,
        ["test"] = TemplatePage<RequestTest>(),
        ["rawJsonAPI"] = DrawRaw,
        ["common"] = DrawCommon,
        ["debug funcs"] = null,
        ["dbg/sarlo"] = DrawCipher,
        ["dbg/quest/inject"] = TemplatePage<RequestNone>(),
        ["dbg/present"] = DumpPage(["category", "item_id", "amount", "msg"], () =>
            Numbers(argDict["category"], argDict["item_id"], argDict["amount"]) is [var category, var id, var amount]
                ? new DebugRequestPresent { category = category, item_id = id, amount = amount, msg = argDict["msg"] }
                : null),
        ["dbg/skip_tutorial"] = TemplatePage<RequestBase>(),
        ["system apis"] = null,
        ["home"] = TemplatePage<RequestBase>(),
        ["player/new_player"] = DumpPage(["name"], () => new RequestNewPlayer { name = argDict["name"] }),
        ["present box apis"] = null,
        ["pbox/receive"] = DumpPage(["present_ids"], () =>
            Numbers(argDict["present_ids"].Split(',')) is { } ids ? new RequestPboxReceive { present_ids = ids } : null),
        ["pbox/list"] = TemplatePage<RequestBase>(),
        ["quest apis"] = null,
        ["quest/start"] = DumpPage([], RequestQuestStart.GetDummyRequest),
    };

    protected override void Update()
    {
        menu.Label("menu");
        foreach (var (name, draw) in listApis)
        {
            if (draw == null) menu.Label(name);
            else if (menu.Button(name)) Select(name);
        }

        page.Label("args");
        // Draws nothing while currentMenu is empty or unknown.
        listApis.GetValueOrDefault(currentMenu)?.Invoke();

        output.Row(3);
        if (output.Button("log")) showLog = true;
        if (output.Button("result")) showLog = false;
        if (output.Button("clear")) Logger.Delete();
        output.Label(showLog ? Logger.logText : Logger.resultText, fontSize: 14);
    }

    /// <returns>Null unless every text is a number.</returns>
    private static List<int>? Numbers(params string[] texts) =>
        texts.All(text => int.TryParse(text, out _)) ? [.. texts.Select(int.Parse)] : null;

    /// <summary>A call carries the session's token, which nobody but the game's server and this machine may get. Says why not.</summary>
    private static bool MaySendTo(string url)
    {
        // Accepts an address on this machine or one under the API's base. The base is compared as
        // a parsed URI, not as text, so a host that merely starts with the same letters does not
        // pass.
        var own = new Uri(defaultURL);
        if (IDevice.IsWebAddress(url, out var address) && (address.IsLoopback || own.IsBaseOf(address))) return true;
        Logger.AddLog($"not sent: the URL must begin with {own} or lead to this machine");
        return false;
    }

    /// <summary>
    /// Sets the handler that puts the reply into the result text, with Secrets.Hide applied first.
    /// Call it before ExecAPI.
    /// </summary>
    private static void ShowReplyOf(ApiTest api) => api.OnSuccessBeforeParse = text =>
    {
        // A good reply is reported twice, first under this heading.
        if (!text.StartsWith("decrypt =>", StringComparison.Ordinal)) Logger.AddResult(Secrets.Hide(text));
    };

    /// <summary>
    /// Opens a page afresh: the name becomes the path of its URL, so "home" gives the base followed
    /// by "home". A key in listApis must therefore be the call's real path wherever the page sends
    /// to its preset URL.
    /// </summary>
    private void Select(string name) => (currentMenu, tempJson, rawJsonURL) = (name, "", defaultURL + name);

    private Action TemplatePage<T>() where T : RequestBase => () => DrawRequest(() =>
    {
        // Runs each frame but writes only into an empty text, so edits survive. Deleting the whole
        // text by hand brings the outline back.
        if (tempJson == "") tempJson = RequestTemplate.Of(typeof(T));
    });

    /// <param name="fill">Makes the request from the rows; null if they do not hold one.</param>
    private Action DumpPage(string[] rows, Func<RequestBase?> fill) => () => DrawRequest(() =>
    {
        // Each row must be drawn before fill runs, since fill reads argDict by these names and a
        // missing key would throw.
        foreach (var row in rows)
        {
            page.Row(2);
            page.Label(row);
            argDict[row] = page.TextField(argDict.GetValueOrDefault(row, ""));
        }

        // If the rows hold no valid request, as with "abc" for a number, fill returns null and the
        // JSON already shown stays.
        if (!page.Button("Dump Json") || fill() is not { } request) return;
        // The request goes through ApiBase.Stamped before it is written, so the text shown is that
        // of the stamped request.
        tempJson = Json.Write(ApiBase.Stamped(request));
        if (rows is []) Log.Info(tempJson);
    });

    /// <summary>
    /// The order lets one frame show its own changes: Clear empties the JSON, the arguments may
    /// fill it again, and only then is it drawn, edited and offered for sending.
    /// </summary>
    private void DrawRequest(Action drawArguments)
    {
        DrawURL();
        DrawAuth();
        // Selecting the same page again restores its URL and empties the JSON.
        if (page.Button("Clear")) Select(currentMenu);
        drawArguments();
        tempJson = page.TextArea(tempJson);
        DrawExecAPIButton(tempJson);
    }

    private void DrawRaw()
    {
        DrawURL();
        DrawAuth();
        DrawValue();
        DrawExecAPIButton(rawJsonValue);
    }

    private void DrawURL()
    {
        page.Label("URL");
        rawJsonURL = page.TextArea(rawJsonURL);
    }

    private void DrawValue()
    {
        page.Label("VALUE");
        rawJsonValue = page.TextArea(rawJsonValue);
    }

    private void DrawAuth()
    {
        page.Label(rawJsonAuth ? "Auth Enabled" : "Auth Disabled");
        if (page.Button("ChangeAuth")) rawJsonAuth = !rawJsonAuth;
    }

    private void DrawExecAPIButton(string body)
    {
        if (!page.Button("ExecAPI")) return;
        Log.Info(nameof(DrawExecAPIButton));
        // Checked at the press and against the URL as it now stands, because the user can edit it
        // freely.
        if (!MaySendTo(rawJsonURL)) return;

        var api = Calls.CreateApiTest(rawJsonURL);
        Log.Info(api.GetURL());
        // The typed text is taken as it is and is not parsed here, so malformed JSON can be sent
        // on purpose.
        api.injectionJson = body;
        ShowReplyOf(api);
        api.OnConnectionError = () => Logger.AddLog("connection error");
        // Left empty for failures and good replies alike; the text of a good reply is shown by
        // ShowReplyOf.
        api.OnFatalError = _ => { };
        api.OnSuccess = _ => { };
        Log.Info("Exec API");
        Session.ExecAPI(api);
    }
}
