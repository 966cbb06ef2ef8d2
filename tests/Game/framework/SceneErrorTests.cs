/*
 * Raises the errors a screen can meet and checks the dialog, the overlay and the scene that
 * follows. The table Errors maps a readable name to a call on a given screen, so the same error
 * can be raised on the running screen or on one that has gone. Holding counts its Term calls and
 * holds a picture, which shows whether a screen was ended once and gave its resources back.
 */
using ZevLib;

namespace Game.Tests;

public class SceneErrorTests
{
    private const string Present = nameof(Holding);

    private static readonly Dictionary<string, Action<VeskSceneBase>> Errors = new()
    {
        ["time-out"] = screen => screen.OnConnectionErrror(),
        ["no network"] = screen => screen.OnNotReachableError(),
        ["session lost"] = screen => screen.CbRequestFatalError(new ApiException(200, "1001", "")),
        ["word refused"] = screen => screen.CbRequestFatalError(new ApiException(200, "1003", "")),
        ["download"] = screen => screen.OnAssetBundleDownloadError(),
        ["download, own answer"] = screen => screen.OnAssetBundleDownloadError(() => true),
        ["maintenance"] = screen => screen.OnMaintenanceError(),
        ["error event"] = screen => screen.OnApiErrorEvent(),
    };

    private TestGame game = null!;

    private Holding Screen => game.Scene<Holding>();

    [SetUp]
    public void Start() => game = TestGame.Start(Present, typeof(Holding), typeof(Later), typeof(Unanswered));

    [TearDown]
    public void Stop() => game.Dispose();

    /// <summary>
    /// A null text means that no dialog opens and the change comes without a press. The two
    /// download cases differ in the handler: one that returns true keeps the player on the screen.
    /// </summary>
    [TestCase("time-out", "タイム・アウトしました。", "TITLE")]
    [TestCase("no network", "ネットワークに接続されていません", "TITLE")]
    [TestCase("session lost", "セッションエラーが発生しました。", "TITLE")]
    [TestCase("word refused", "NGワードが含まれています。", Present)]
    [TestCase("download", "データのダウンロードに失敗しました。", "TITLE")]
    [TestCase("download, own answer", "データのダウンロードに失敗しました。", Present)]
    [TestCase("maintenance", null, "MAINTENANCE")]
    [TestCase("error event", null, "S100_Home")]
    public void An_error_says_what_happened_and_leads_where_the_player_can_go_on(string error, string? text, string leadsTo)
    {
        // Kept in a local, because Screen would return the new screen after the change.
        var first = Screen;
        if (!error.StartsWith("download")) UIConnectionManager.Instance.Open();
        Errors[error](first);
        Assert.That((game.Read("Text/Title"), game.Read("Text/TxtPartsC")), Is.EqualTo((text == null ? null : "通信エラー", text)));
        Assert.That(UIConnectionManager.Instance.IsOpen(), Is.False);

        if (text != null) game.Press("BtQs_C");
        // Where the player stays, the wait below is met at once, so this pause gives an unwanted
        // change the time to happen.
        game.Pause(1);
        game.WaitForScene(leadsTo);
        Assert.That(first.Terms, Is.EqualTo(leadsTo == Present ? 0 : 1));
    }

    [TestCase("maintenance", "MAINTENANCE")]
    [TestCase("error event", "S100_Home")]
    public void An_open_question_goes_with_its_screen(string error, string leadsTo)
    {
        DialogManager.Instance.OpenDialog802_2(null, null);
        Errors[error](Screen);
        game.WaitForScene(leadsTo);
        Assert.That(DialogManager.Instance.GetActive(), Is.False);
    }

    [TestCase("time-out")]
    [TestCase("download")]
    public void The_late_handler_of_a_screen_that_has_gone_ends_the_present_one_instead(string error)
    {
        var gone = Screen;
        gone.Next(VeskSceneManager.Instance.FindScene(nameof(Later))!.Value);
        game.WaitForScene(nameof(Later));
        var present = Screen;

        Errors[error](gone);
        game.Press("BtQs_C");
        game.WaitForScene("TITLE");
        // The first screen ended once, when it was left, and the late error must not end it again.
        // It ends the present screen in its place.
        Assert.That((gone.Terms, present.Terms), Is.EqualTo((1, 1)));
        Assert.That(ResourceManager.Instance.GetItem(Holding.Picture), Is.Null);
    }

    [Test]
    public void A_call_that_found_no_room_to_save_says_so()
    {
        game.Device.FreeBytes = 0;
        Screen.CbRequestFatalError(new ApiException(500, "9999", ""));
        // The title names storage here instead of the connection, although the error comes in
        // through the same handler as a failed call.
        game.Expect("Text/Title", "容量エラー");
    }

    [Test]
    public void A_screen_whose_first_call_is_refused_does_not_stay_blank()
    {
        // The same error leaves a running screen in place, but this one has not come up yet, so
        // staying would show nothing and the title follows.
        Screen.Next(VeskSceneManager.Instance.FindScene(nameof(Unanswered))!.Value);
        game.Press("BtQs_C");
        game.WaitForScene("TITLE");
    }

    public class Holding : VeskSceneBase
    {
        public const string Picture = "ui_stage";

        public int Terms { get; private set; }

        protected override void LoadEntry() => Load(Picture, isBundle: false);

        protected override void Term() => Terms++;
    }

    public sealed class Later : Holding;

    public sealed class Unanswered : VeskSceneBase
    {
        protected override void RequestNetworkAPI() => StartTask(Refuse());

        private System.Collections.IEnumerator Refuse()
        {
            // Lets a frame pass, so that the error arrives like an answer and not inside the
            // request itself.
            yield return null;
            Errors["word refused"](this);
        }
    }
}
