/*
 * Draws three of the tester's pages, which the menu table calls once a frame while one of them is
 * chosen. The session and cache pages act straight on the shared ApiCaller. The cipher page sends
 * a fixed text through that same caller, but fetches with a plain HttpRequest in a task of its
 * own. Both ways pass MaySendTo before anything leaves, and the results are gathered in Logger.
 */
using System.Text;
using VeskNetwork.Api;

namespace VeskAPITester;

// The pages that are not about one request: the session, the cache and the cipher.
public sealed partial class Tester
{
    private const string TestText = "this is test string";

    private static void SendEnciphered(string url, string? key)
    {
        // The check sits here, so that both buttons that send enciphered text pass it.
        if (!MaySendTo(url)) return;
        var api = Calls.CreateApiTest(url);
        // The body is Base64 text of the enciphered bytes, not JSON. The key is the test key or
        // the session's, as the caller chooses, and may be null.
        api.injectionJson = SarloUtil.Encrypt(Encoding.UTF8.GetBytes(TestText), key).GetBase64String();
        Session.ExecAPI(api);
    }

    /// <summary>
    /// Does not check the URL itself: a caller must ask MaySendTo first, as DrawCipher does.
    /// </summary>
    private static IEnumerator ReceiveEnciphered(string url)
    {
        var fetch = HttpRequest.Get(url);
        yield return fetch;
        Logger.AddLog(CipherTests.DescribeFetch(fetch, CipherTests.ReadKey()));
    }

    private void DrawSession()
    {
        page.Label("VALUE");
        page.Label("UUID:");
        // The pattern needs at least four characters: "abcdef1234" shows as "…1234", while null or
        // a shorter text shows nothing.
        page.Label(Session.UUID is [.., _, _, _, _] uuid ? "…" + uuid[^4..] : "");     // the whole of it opens the account
        page.Label("NativeSessionID");
        page.Label($"{Session.NativeSessionID != ""}");
        page.Label("SharedSecurityKey");
        page.Label($"{Session.SharedSecurityKey != null}");
        // Passes the reset on as a callback, so this press does not run it directly.
        if (page.Button("Remove UUID Playerpref")) ToolScreen.AskToClearPreferences(Session.DebugResetUUID);
        if (page.Button("Generate UUID")) Session.DebugRegenerateUUID();
        if (page.Button("Register Chain")) Session.RegisterChain(null, null, null, null, "dummy");
        if (page.Button("Login Chain")) Session.LoginChain();
        // Leaves unless Echo was pressed, so a further button for this page must stand above this
        // line.
        if (!page.Button("Echo")) return;
        var api = Calls.DebugAPI_Echo;
        ShowReplyOf(api);
        Session.ExecAPI(api);
    }

    private void DrawCommon()
    {
        var cache = Session.cache;
        if (page.Button("Popup test"))
        {
            Log.Info("Popup test");
            DialogManager.Instance.OpenText("test text", "test", null);
        }

        if (page.Button("check current server time")) Log.Info($"{Session.GetCurrentServerUT()}");
        if (page.Button("set ttl")) cache.UpdateCacheTime(1_500_000_000);
        if (page.Button("check cache ttl")) Log.Info($"{Session.IsNeedToRefresh(cache.lastUpdateUt)}");
        if (page.Button("delete cache"))
        {
            // The order counts: the stamp must be 0 before the TTL check runs, or the check would
            // see the time of the last update.
            cache.UpdateCacheTime(0);
            cache.DeleteCacheIfTTL();
        }

        if (page.Button("save player pref")) Session.SaveLocaldata();
        if (page.Button("load player pref")) Session.LoadLocaldata();
    }

    private void DrawCipher()
    {
        DrawURL();
        DrawValue();
        page.Label("ONLY ANDROID/IOS");
        if (page.Button("local test")) Logger.AddLog(CipherTests.RoundTrip(TestText, CipherTests.ReadKey()));
        if (page.Button("send encrypted")) SendEnciphered(rawJsonURL, CipherTests.ReadKey());
        if (page.Button("receive encrypeted") && MaySendTo(rawJsonURL)) StartTask(ReceiveEnciphered(rawJsonURL));
        page.Label("REQUIRE LOGIN");
        if (page.Button("sarlo full tset")) SendEnciphered(Config.ApiBaseURL + "/dbg/sarlo_full", Session.SharedSecurityKey);
    }
}
