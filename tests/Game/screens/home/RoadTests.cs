/*
 * Drives the whole game through its real buttons from the first notice to home, against a server
 * whose answers the wire can hold back, replace or refuse. A test calls Start, which makes a new
 * wire and game on the test's own folder, then walks with WalkUntil or presses single buttons. The
 * folder outlives a Restart, so an account, its preferences and a pending bonus or draw carry
 * over, while the wire and its record of requests begin anew. Scene starts are collected in the
 * visited list, which tells whether a player registered or merely logged in.
 */
using System.Collections;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>The way from the start to home, as a player walks it.</summary>
public partial class RoadTests
{
    private const string Home = nameof(S100_Home);
    private const string UserName = nameof(S106_1_UserName);
    private const string Nickname = nameof(S106_1_Nickname);
    private const string Choice = nameof(S106_2_CharaSelect8);
    private const string Map = nameof(S201_1_StageSelect_);

    /// <summary>
    /// Each path becomes a case of the failure test, which walks until the call is sent. A path
    /// that a newcomer's walk doesn't reach would therefore keep that case waiting until the walk
    /// gives up.
    /// </summary>
    private static readonly string[] CallsOnTheWay =
    [
        "/system/cdn_version", "/system/version", "/system/login_prepare", "/native/session", "/system/new_user", "/system/login",
        "/player/new_player", "/player/update", "/tutorial/character_select_info", "/tutorial/gacha", "/home",
    ];

    /// <summary>
    /// The order is a priority: the first of these in sight is pressed. BtQs_C, which Confirm uses
    /// to close a dialog, stands first so that a dialog is answered before the screen beneath it.
    /// </summary>
    private static readonly string[] ButtonsThatLeadOn = ["BtQs_C", "BtSP_R", "BT_Title_Start", "BtOK"];

    /// <summary>
    /// Scene names in the order of their START events since the last call of Start, which empties
    /// the list.
    /// </summary>
    private readonly List<string> visited = [];
    private DirectoryInfo folder = null!;
    private Wire wire = null!;
    private TestGame game = null!;

    public enum Trouble { Absent, Silent, Gibberish, Refusing }

    private static bool IsDialogOpen => DialogManager.Instance.GetActive();

    [SetUp]
    public void MakeFolder() => folder = Directory.CreateTempSubdirectory("solumea-test-");

    /// <summary>
    /// The game goes first, since its database and preferences lie in the folder that is deleted
    /// next.
    /// </summary>
    [TearDown]
    public void Stop()
    {
        game.Dispose();
        folder.Delete(recursive: true);
    }

    [Test]
    public void A_newcomer_agrees_and_chooses_two_names_and_the_next_start_only_logs_in()
    {
        Start();
        game.WaitForScene("TITLE");
        // One start sends the version check twice before the title; the test of a failing second
        // check counts on the same pair.
        Assert.That(wire.SentTo("/system/cdn_version"), Has.Count.EqualTo(2));
        foreach (var terms in new[] { "規約確認", "未成年者保護ガイドライン" }) Confirm(terms);
        game.Press("BT_Title_Start");
        Enter(UserName, "辻浦ひなた");
        game.WaitForScene(Nickname);
        // One character is too short for a nickname, so Enter brings up the dialog that is
        // confirmed next.
        game.Type("ひ");
        game.Hit(Key.Enter);
        Confirm("不正な名前");
        game.Type("ひな");      // without a click into the field
        game.Hit(Key.Enter);
        game.Press("BtSP_R");
        game.Press("BT_CharaSelect00");
        game.Press("BtOk");
        game.WaitForScene(Home);
        game.Press("BtLoginBonusNext");
        game.Pause(2);
        // Read gives null for a text that isn't shown, so this says that the story waits while the
        // help is open. It begins only after BT_CLOSE.
        Assert.That((MiniTutorialView.Instance.Active, game.Read("Scenario/ScenarioText")), Is.EqualTo((true, (string?)null)));
        game.Press("BT_CLOSE");
        game.WaitAndRead("Scenario/ScenarioText");
        Assert.That(visited, Is.EqualTo(["CAUTION", "TITLE", UserName, Nickname, Choice, Home]));

        Restart();
        game.Press("BT_Title_Start");
        game.WaitForScene(Home);
        var player = ApiCaller.Instance.cache.player_pack!;
        // LOGIN stands where the name and character screens stood at the first start, which shows
        // that the account was found again.
        Assert.That(visited, Is.EqualTo(["CAUTION", "TITLE", "LOGIN", Home]));
        Assert.That((player.db_user.name, player.db_player.nickname), Is.EqualTo(("辻浦ひなた", "ひな")));
        Assert.That(MiniTutorialView.Instance.Active, Is.False);
        Assert.That(game.Errors, Is.Empty);
    }

    [Test]
    public void A_login_bonus_that_home_had_no_time_to_show_comes_at_the_next_start()
    {
        Start();
        // Stops as soon as the bonus is in the cache, before home has had a chance to show it.
        WalkUntil(() => ApiCaller.Instance.cache.unseenBonus != null);
        Restart();
        WalkUntil(() => VeskGame.RunningScene == Home);
        game.Press("BtLoginBonusNext");

        // A third start proves that seeing the bonus once was enough: nothing is pending and no
        // bonus text appears.
        Restart();
        WalkUntil(() => VeskGame.RunningScene == Home);
        Assert.That(ApiCaller.Instance.cache.unseenBonus, Is.Null);
        Assert.That(game.Read("Text/Today"), Is.Null);
    }

    [Test]
    public void A_draw_whose_result_was_not_seen_is_shown_once_more_at_the_next_start_but_not_to_another_account()
    {
        Start(nameof(S350_2_GachaInfo));
        game.Press("BT_GACHA_9REN");
        game.Press("BtSP_R");
        game.WaitForScene(nameof(S350_3_GachaDirect));
        // Copied while the draw's result is still unseen. The later restart shows the result, so
        // the file must be read before that to carry the pending draw over to another account.
        var note = File.ReadAllText(game.Host.Files.PathOf(Preferences.FileName));

        Restart();
        WalkUntil(() => VeskGame.RunningScene == nameof(S350_3_GachaDirect));
        WalkUntil(() => VeskGame.RunningScene == Home);
        game.Pause(2);
        Assert.That(VeskGame.RunningScene, Is.EqualTo(Home));

        game.Dispose();
        // The pattern takes the database and its copy too, or the old account would be restored
        // from that copy. The preferences written back then meet a server that has never heard of
        // their draw.
        foreach (var file in folder.GetFiles("server.db*")) file.Delete();
        File.WriteAllText(Path.Combine(folder.FullName, Preferences.FileName), note);
        game = TestGame.Start(Setup(scene: null) with { Server = options => options with { Seed = 2 } });    // or the number would be the same
        WalkUntil(() => VeskGame.RunningScene == Home);
        game.Press("BtLoginBonusNext");
        game.Pause(2);
        Assert.That(VeskGame.RunningScene, Is.EqualTo(Home));
    }

    [Test]
    public void The_notice_stays_for_three_seconds_or_until_a_tap([Values] bool taps)
    {
        Start();
        game.WaitForScene("CAUTION");
        if (taps) game.Click(0, 0);
        // The wait returns its length in frames. Three seconds come to about 90, hence 30 frames a
        // second and a little room on both sides, while a tap has to end the notice within a frame
        // or so.
        Assert.That(game.WaitUntil(() => VeskGame.RunningScene == null), taps ? Is.LessThan(2) : Is.InRange(89, 92));
    }

    /// <summary>
    /// Eleven paths with three troubles each make 33 cases. Silence isn't among them; the session
    /// call is tested with it separately.
    /// </summary>
    [Test]
    public void Whichever_call_fails_a_dialog_says_so_and_the_player_goes_on_once_the_server_is_back(
        [ValueSource(nameof(CallsOnTheWay))] string path, [Values(Trouble.Absent, Trouble.Gibberish, Trouble.Refusing)] Trouble trouble)
    {
        Start();
        wire.Disturb(path, Answer(trouble));
        WalkUntil(() => wire.SentTo(path).Count > 0);
        // The wire is mended while the dialog is still open, because the press that closes it may
        // send the call again at once.
        Confirm(path == "/system/cdn_version" ? "失敗" : "通信エラー", before: () => wire.Intercept = null);
        WalkUntil(() => VeskGame.RunningScene is Home or Map);      // who has a name but no friend yet gets the tutorial
    }

    [TestCase("se_0001.bundle.manifest")]
    [TestCase("bg2d_001.bundle")]
    [TestCase("003_home.bundle.manifest")]
    public void A_server_that_stops_in_the_middle_of_a_download_holds_nobody_either(string file)
    {
        Start();
        // A request is already on record when the wire hands it over, so the named file's own
        // request is the first to be refused, and so is all that follows. The cast gives the
        // conditional a delegate type, which two method groups lack.
        wire.Intercept = request => (wire.SentTo(file).Count > 0 ? Wire.Refuse : (Action<HttpRequest>)wire.Deliver)(request);
        WalkUntil(() => wire.SentTo(file).Count > 0);
        WalkUntil(() => game.Read("Text/Title") == "通信エラー");
        wire.Intercept = null;
        WalkUntil(() => VeskGame.RunningScene == Home);
        Assert.That(BackgroundManager.Instance._m_bg_id, Is.EqualTo(1));
    }

    [TestCase("/system/login", Trouble.Absent)]
    [TestCase("/system/login", Trouble.Refusing)]
    [TestCase("/native/session", Trouble.Silent)]
    public void A_login_that_fails_leads_back_to_the_title(string path, Trouble trouble)
    {
        // Opening home directly creates the account, so that the restart has something to log in
        // with. The trouble is set after Restart because that makes a new wire.
        Start(Home);
        Restart();
        wire.Disturb(path, Answer(trouble));
        game.Press("BT_Title_Start");
        Confirm("通信エラー");
        game.WaitForScene("TITLE");
        // A scene fade left at any other alpha would keep the title hidden although its scene is
        // running.
        Assert.That(ImageEffectManager.Instance.Fade.GetFadeState(ImageEffectFade.FadeTarget.Scene)!.alpha, Is.Zero);
    }

    [Test]
    public void A_refused_registration_leads_to_the_title_even_with_a_code_that_lets_other_screens_stay()
    {
        Start();
        wire.Disturb("/system/new_user", Answer(Trouble.Refusing));
        WalkUntil(() => wire.SentTo("/system/new_user").Count > 0);
        Confirm("通信エラー");
        game.WaitForScene("TITLE");
    }

    [Test]
    public void When_the_second_version_check_fails_both_are_sent_again()
    {
        Start();
        // The count includes the request in hand, so exactly the second request of the start gets
        // gibberish. After the dialog both checks are repeated, which makes four in all.
        wire.Disturb("/system/cdn_version", request => (wire.Sent.Count == 2 ? Answer(Trouble.Gibberish) : wire.Deliver)(request));
        Confirm("失敗");
        game.WaitForScene("CAUTION");
        Assert.That(wire.SentTo("/system/cdn_version"), Has.Count.EqualTo(4));
    }

    [TestCase("/system/cdn_version")]
    [TestCase("/system/version")]
    [TestCase("/home")]
    public void Maintenance_leads_to_its_screen_and_from_there_to_the_title(string path)
    {
        Start();
        // The code in the refusal decides the way: 1007 leads to the maintenance screen, while the
        // 15002 used by Answer leads to a dialog.
        wire.Disturb(path, Wire.Refusal("1007"));
        WalkUntil(() => VeskGame.RunningScene == "MAINTENANCE");
        wire.Intercept = null;
        game.Press("BT_INFO");
        Assert.That(game.Device.OpenedAddresses.Single(), Does.EndWith("/cdn/help_html/maintenance.html"));
        game.Press("BT_TITLE");
        game.WaitForScene("TITLE");
    }

    /// <summary>
    /// Without the asterisk only the file itself is deleted and its copy can restore it. With the
    /// asterisk the copy goes as well, and the player has to register anew.
    /// </summary>
    [TestCase("preferences.json", "データの復元", true)]
    [TestCase("server.db", "データの復元", true)]
    [TestCase("preferences.json*", "アカウントの確認", false)]
    [TestCase("server.db*", "アカウントの確認", false)]
    public void Lost_files_are_told_of_and_cost_the_account_only_if_their_copy_is_gone_too(string lost, string notice, bool isKept)
    {
        Start(Home);
        // Closed before the files are deleted, so that the running game can't write them again.
        game.Dispose();
        foreach (var file in folder.GetFiles(lost)) file.Delete();
        Start();
        WalkUntil(() => IsDialogOpen);
        Confirm(notice);
        WalkUntil(() => VeskGame.RunningScene == Home);
        // The name screen comes up only for an account that has to be created, so its absence
        // proves that the old one was kept.
        Assert.That(visited.Contains(UserName), Is.EqualTo(!isKept));
    }

    [Test]
    public void An_id_that_was_saved_before_it_had_an_account_is_kept_and_missed_by_nobody()
    {
        Start();
        // Saves an id that the server has not registered, as if the game had stopped between the
        // two steps. The next login attempt finds no account, hence LOGIN before the name screen,
        // and registration then goes on with the same id.
        ApiCaller.Instance.SaveUUID();
        var id = ApiCaller.Instance.UUID;
        WalkUntil(() => VeskGame.RunningScene == UserName || IsDialogOpen);
        Assert.That(IsDialogOpen, Is.False);
        WalkUntil(() => VeskGame.RunningScene == Home);
        Assert.That(visited, Is.EqualTo(["CAUTION", "TITLE", "LOGIN", UserName, Nickname, Choice, Home]));
        Assert.That(Preferences.Current.GetString(ApiCaller.PlayerPrefsUUIDKey), Is.EqualTo(id));
    }

    /// <summary>
    /// The last number is how many requests the name causes: 0 if the game refuses it by itself, 1
    /// if the server does. An あ with two spaces is three characters long and passes the game's
    /// minimum, but the server still finds it too short.
    /// </summary>
    [TestCase(UserName, "あい", "3文字以上入力してください", 0)]
    [TestCase(UserName, "<b>あ😀", "絵文字は使用できません", 0)]
    [TestCase(UserName, "あ<>", "HTMLタグは使用できません", 0)]
    [TestCase(UserName, "ｶﾞｸﾄ\u202E", "表示できない文字は使用できません", 0)]
    [TestCase(UserName, "あ  ", "２文字以上入力してください", 1)]
    [TestCase(UserName, "運営です", "ユーザー名にNGワードを使用しないでください", 1)]
    [TestCase(Nickname, "あ", "2文字以上入力してください", 0)]
    [TestCase(Nickname, "　　", "２文字以上入力してください", 1)]
    [TestCase(Nickname, "運営", "NGワードが含まれています。", 1)]
    public void A_refused_name_is_explained_and_stays_to_be_corrected(string screen, string name, string reason, int requests)
    {
        Start();
        WalkUntil(() => VeskGame.RunningScene == screen);
        Enter(screen, name);
        game.Expect("Text/TxtPartsC", reason);
        game.Press("BtQs_C");
        Assert.That(game.Host.World.FindComponent<InputField>()!.Value, Is.EqualTo(name));
        Assert.That(wire.SentTo(screen == UserName ? "/system/new_user" : "/player/update"), Has.Count.EqualTo(requests));
        game.Hit(Key.SelectAll);        // without a click into the field
        game.Type("ひなた");
        WalkUntil(() => VeskGame.RunningScene == Home);
        // Each name screen is listed once, so the correction was made in place and not by opening
        // the screen again.
        Assert.That(visited, Is.EqualTo(["CAUTION", "TITLE", UserName, Nickname, Choice, Home]));
    }

    [Test]
    public void Hasty_clicks_on_everything_in_sight_register_one_player_however_late_the_server_is([Range(1, 4)] int seed)
    {
        Start();
        var random = new Random(seed);
        // Each request waits a random number of frames below five times the seed: 0 to 4 for seed
        // 1, 0 to 19 for seed 4. Answers can thus overtake each other while the clicks go on.
        wire.Intercept = request => GameManager.Instance.StartTask(Late(request, random.Next(seed * 5)));
        for (var clicks = 0; VeskGame.RunningScene != Home; clicks++)
        {
            Assert.That(clicks, Is.LessThan(5000), $"stuck at {SceneManager.Instance.ActiveSceneName}");
            // The download and the tutorial are long ways round.
            var buttons = game.Host.World.FindComponents<SpriteStudioEngineCustomButton>()
                .Where(button => button.ButtonName != (VeskGame.RunningScene == Nickname ? "BtSP_L" : "BT_LeftLower"))
                .Select(button => button.GameObject);
            // Hidden or covered buttons have no pixel and drop out. DefaultIfEmpty then supplies
            // the zero vector, since GetItems throws on an empty array.
            var pixels = buttons.Select(HitTest.PixelOf).OfType<Vector2>().DefaultIfEmpty().ToArray();
            var point = Canvas.ToUnits(random.GetItems(pixels, 1)[0]);
            game.Click(point.X, point.Y);
        }

        // However often a button was hit while its answer was under way, each of these calls may
        // have gone out only once.
        foreach (var path in new[] { "/system/new_user", "/player/new_player", "/player/update", "/tutorial/gacha", "/home" })
            Assert.That(wire.SentTo(path), Has.Count.EqualTo(1), path);

        IEnumerator Late(HttpRequest request, int frames)
        {
            for (var i = 0; i < frames; i++) yield return null;
            wire.Deliver(request);
        }
    }

    [Test]
    public void A_screen_opened_alone_never_replaces_an_account_whose_login_timed_out()
    {
        Start(Home);
        game.Dispose();
        wire = new Wire();
        // The account exists from the first start, and now its session call gets no answer. A game
        // that took this for a missing account would call /dbg/skip_tutorial to make a new one,
        // which the last line rules out.
        wire.Disturb("/native/session", Wire.Silence);
        game = TestGame.Launch(Setup(Home));
        Confirm("通信エラー", before: () => wire.Intercept = null);
        game.WaitForScene(Home);
        Assert.That(wire.SentTo("/dbg/skip_tutorial"), Is.Empty);
    }

    [Test]
    public void Missing_built_in_files_are_named_at_the_start_and_hold_nobody_up()
    {
        string[] lost = ["caution", "109_3_loading", "101_menu", "information", "webviewclosebutton", "webpage", "100_home"];
        var shelf = folder.CreateSubdirectory("builtin").FullName;
        foreach (var file in new DirectoryInfo(Desktop.Folders.BuiltIn).GetFiles())
        {
            // Copies everything but the lost files, so that the shelf differs from the real folder
            // in just these names.
            if (!lost.Contains(Path.GetFileNameWithoutExtension(file.Name))) file.CopyTo(Path.Combine(shelf, file.Name));
        }

        game = TestGame.Start(new TestGame.Setup { Scene = null, Host = options => options with { BuiltInFolder = shelf } });
        WalkUntil(() => VeskGame.RunningScene == Home);
        // The first error names several lost parts together, and 090_Title, which was copied, must
        // not be among them.
        Assert.That(game.Errors[0], Does.Contain("UI/Caution/Caution").And.Contain("100_Home").And.Not.Contain("090_Title"));
        MissingParts.Take();
    }

    [Test]
    public void A_hundred_changes_of_screen_leave_as_much_loaded_as_three()
    {
        Start(Home);
        // Counts on across both calls of Change: an even number leads to the title, an odd one to
        // home. Three changes end at the title, and 98 more, being an even number, end there
        // again, so that like is compared with like.
        var changes = 0;
        var held = Change(3);       // to the title: what home has loaded depends on who says what there
        Assert.That(Change(98), Is.EqualTo(held));

        (string Resources, string Archives, int Components) Change(int times)
        {
            for (var i = 0; i < times; i++)
            {
                var next = changes++ % 2 == 0 ? VeskSceneDefine.eSCENE.TITLE : VeskSceneDefine.eSCENE.S100_Home;
                game.Scene<VeskSceneBase>().Next(next);
                game.WaitForScene($"{next}");
            }

            // The reference count is part of the text, so an item that is held once too often
            // shows up even if the list of items is the same.
            var items = ResourceManager.Instance.Items.Select(item => $"{item.fileName} ×{item.GetReferenceCount()}");
            var archives = AssetBundleManager.GetAllAssetBundleName().Where(name => !name.StartsWith('s'));     // voices are kept
            var components = game.Host.World.FindComponents<Component>(includeInactive: true);
            return (string.Join(' ', items.Order()), string.Join(' ', archives.Order()), components.Count);
        }
    }

    /// <summary>
    /// Turns a kind of trouble into what the wire does with a request. Gibberish is a successful
    /// status with a body that isn't an answer of the game's server, so it tests the reading and
    /// not the connection.
    /// </summary>
    private static Action<HttpRequest> Answer(Trouble trouble) => trouble switch
    {
        Trouble.Absent => Wire.Refuse,
        Trouble.Silent => Wire.Silence,
        Trouble.Gibberish => request => request.Answer(200, [.. "<html>Welcome to the hotel</html>"u8]),
        _ => Wire.Refusal("15002"),      // a code after which a running screen would stay
    };

    /// <summary>
    /// Every game of a test gets the same folder, which is why an account survives from one start
    /// to the next.
    /// </summary>
    private TestGame.Setup Setup(string? scene) =>
        new() { Scene = scene, Folder = folder.FullName, Wire = wire };

    private void Start(string? scene = null)
    {
        wire = new Wire();
        game = TestGame.Start(Setup(scene));
        visited.Clear();
        // Registered once the game is up, on the scene manager of that game, so each new game
        // needs its own entry.
        SceneManager.Instance.EventFuncEntry(change =>
        {
            if (change == SceneManager.SceneEvent.START) visited.Add(SceneManager.Instance.ActiveSceneName!);
        });
    }

    /// <summary>
    /// Trouble set on the old wire and its record of requests are gone afterwards; only the folder
    /// remains.
    /// </summary>
    private void Restart()
    {
        game.Dispose();
        Start();
    }

    /// <summary>
    /// Waits for a dialog, checks its title and closes it. The optional step runs in between, while
    /// the dialog still holds the game.
    /// </summary>
    private void Confirm(string title, Action? before = null)
    {
        game.WaitUntil(() => IsDialogOpen);
        game.Expect("Text/Title", title);
        before?.Invoke();
        game.Press("BtQs_C");
    }

    private void Enter(string scene, string name)
    {
        game.WaitForScene(scene);
        game.Press("INPUT/TEXT");
        game.Hit(Key.SelectAll);
        game.Type(name);
        game.Press("BtOK");
    }

    /// <summary>
    /// Lists the buttons for the running scene in order of preference, since WalkUntil presses the
    /// first one in sight. A scene with its own buttons needs an arm here, or a walk would stop
    /// there.
    /// </summary>
    private static string[] WaysOn() => VeskGame.RunningScene switch
    {
        Choice => ["BtQs_C", "BtOk", "BT_CharaSelect00"],
        Story => QuestWalk.WaysOutOfAStory,
        nameof(Battle) => ["Next", "Skip"],
        nameof(S350_3_GachaDirect) => ["BtQs_C", "BT_Skip"],
        _ => ButtonsThatLeadOn,
    };

    /// <summary>Presses whatever leads on, as a player does who reads nothing.</summary>
    private void WalkUntil(Func<bool> isThere) => game.WaitUntil(() =>
    {
        // Asked before each click, so that nothing is pressed once the goal is reached, and again
        // after it, as the click itself may lead there. At most one listed button is pressed per
        // round; if none is in sight, the walk simply waits for the next.
        if (isThere()) return true;
        if (VeskGame.RunningScene == Map) game.Click(0, 0);
        if (WaysOn().Select(game.PixelOf).FirstOrDefault(pixel => pixel != null) is not { } next) return false;
        game.Click(Canvas.ToUnits(next).X, Canvas.ToUnits(next).Y);
        return isThere();
    }, "the end of the walk");
}
