/*
 * Covers the developer menu, the on-screen log and two debug pages, and makes sure that a normal
 * game has none of the tools. Each test starts its own game, in the scene it needs, and disposes
 * it at the end. Presses go through the visible buttons, and results are read from labels,
 * singletons or the requests on the wire. In the confirmation dialogs BtSP_L refuses and BtSP_R
 * agrees.
 */
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;
using static UIDebugTextManager;
using static VeskSceneDefine;

namespace Game.Tests;

public sealed class DebugMenuTests
{
    private static UIDebugTextManager ScreenLog => UIDebugTextManager.Instance;

    [Test]
    public void A_normal_game_has_no_tool()
    {
        // The menu is offered on purpose: with Dev off, that setting must not be enough to bring
        // it in.
        using var game = TestGame.Start(new TestGame.Setup { Scene = nameof(S100_Home), Dev = false, OffersDebugMenu = true });
        // Tool scenes are recognised by their number in the enum, so one that gets another number
        // has to be added to this pattern.
        var tools = Enum.GetValues<eSCENE>().Where(scene => (int)scene is 7 or 79 or >= 81).Select(scene => $"{scene}");

        Assert.That(VeskSceneManager.Instance.SceneNames.Intersect([.. tools, .. TestScreens.All.Select(screen => screen.Name)]), Is.Empty);
        Assert.That(game.Host.World.FindComponents<SceneTestMenuButton>(includeInactive: true), Is.Empty);
    }

    [Test]
    public void The_test_button_opens_the_menu_over_a_screen_but_is_not_at_home()
    {
        using var game = TestGame.Start(new TestGame.Setup { Scene = nameof(S120_Option), OffersDebugMenu = true });
        game.Press("テスト");
        game.WaitForScene(nameof(S101_Menu));
        // Counts the cells that can be seen among BT_00 to BT_39. The stack of two shows that the
        // menu lies over the option screen instead of replacing it.
        var cells = Enumerable.Range(0, 40).Count(i => game.PixelOf($"BT_{i:00}") != null);
        Assert.That((cells, SceneManager.Instance.SceneStack.Count), Is.EqualTo((15, 2)));

        game.Press("BT_SIDE");
        game.Press("BT_Return");
        game.WaitForScene(nameof(S100_Home));
        Assert.That(game.PixelOf("テスト"), Is.Null);
    }

    [Test]
    public void Switches_and_modes_show_their_state()
    {
        using var game = TestGame.Start(nameof(S101_Menu));
        game.Press("BT_01");
        game.Press("BT_10");
        Assert.That(StatusManager.Instance.SceneData.Debug.EventCollectionAllOpen);
        Assert.That((game.Read("BT_01"), game.Read("BT_10"), S101_Menu.AnimationTest), Is.EqualTo(("2", "1", "TypeA")));

        // The order matters, as each press moves on from the mode the last one left. The fourth
        // press returns to None, where the log area has to be gone again.
        foreach (var mode in (LOG_TYPE[])[LOG_TYPE.Sound, LOG_TYPE.Warning, LOG_TYPE.AllLog, LOG_TYPE.None])
        {
            game.Press("BT_22");
            game.Step(2);
            Assert.That((ScreenLog.DispLogType, game.Read("BT_22")), Is.EqualTo((mode, $"{(int)mode}")));
            Assert.That(game.Host.World.FindComponent<GuiArea>() != null, Is.EqualTo(mode != LOG_TYPE.None));
        }
    }

    [Test]
    public void The_registration_page_gets_the_id_after_a_yes_and_the_log_does_not()
    {
        var wire = new Wire();
        using var game = TestGame.Start(new TestGame.Setup { Scene = nameof(S101_Menu), Wire = wire });
        // The first round refuses and the second agrees, so a single post may arrive. A post after
        // the refusal would make two and fail the test.
        foreach (var answer in (string[])["BtSP_L", "BtSP_R"])
        {
            game.Press("BT_23");
            game.Press(answer);
        }

        // A function, so that each use looks at what has been sent by then.
        var posts = () => wire.SentTo(new Uri(Config.GetDravikRegisterURL()).AbsolutePath);
        game.WaitUntil(() => posts() is [{ IsDone: true }]);
        game.Press("BT_WebViewClose");
        game.Press("BT_Return");
        game.WaitForScene(nameof(S100_Home));
        Assert.That(posts().Select(post => post.Status), Is.EqualTo([200]));
        Assert.That(game.Logged, Has.None.Contains(ApiCaller.Instance.UUID));
    }

    [TestCase(LOG_TYPE.Sound, "")]
    [TestCase(LOG_TYPE.Warning, "yellow red")]
    [TestCase(LOG_TYPE.AllLog, "blue yellow red")]
    public void The_log_takes_in_what_its_mode_asks_for_and_keeps_twenty_lines(LOG_TYPE mode, string colors)
    {
        using var game = TestGame.Start();
        for (var i = 0; i <= LOG_MAX; i++) ScreenLog.SetLog($"{i}");
        ScreenLog.DispLogType = mode;
        Log.Info("said");
        Log.Warning("said");
        Log.Error("said");

        var taken = ScreenLog.Lines.Where(line => line.Contains("said")).ToList();
        // Cuts the colour name out of the tag that opens the line, such as "red" from
        // "<color=red>".
        Assert.That(string.Join(' ', taken.Select(line => line["<color=".Length..line.IndexOf('>')])), Is.EqualTo(colors));
        Assert.That(taken, Has.All.Contains(nameof(DebugMenuTests)));
        Assert.That(ScreenLog.Lines.First(), Is.EqualTo($"<color=#88ff88>{1 + taken.Count}</color>"));
    }

    [Test]
    public void One_press_puts_one_present_into_the_box()
    {
        using var game = TestGame.Start(nameof(DebugPresentsBOX));
        var before = PresentsInBox();
        game.Press("PBox:cur_fp_1000");
        game.WaitUntil(DialogManager.Instance.GetActive);

        var texts = DialogManager.Instance.Window!.GetComponentsBelow<Text>().Select(text => text.Value);
        Assert.That(texts, Has.Member("Pbox Insert:cur_fp_1000"));
        Assert.That(PresentsInBox(), Is.EqualTo(before + 1));

        // Asks the server for the list instead of trusting the screen. The count starts at -1
        // because 0 is a valid answer, and the wait ends once the callback has replaced it.
        int PresentsInBox()
        {
            var (api, count) = (ApiFactory.getInstance().API_PboxList, -1);
            api.OnSuccess = reply => count = reply.presents.Count;
            ApiCaller.Instance.ExecAPI(api);
            game.WaitUntil(() => count >= 0);
            return count;
        }
    }

    [TestCase("BtSP_L", true)]
    [TestCase("BtSP_R", false)]
    public void The_only_key_to_the_account_is_deleted_after_a_yes(string answer, bool isKept)
    {
        using var game = TestGame.Start(nameof(DebugAddBadge));
        game.Press("Clear Player Prefs");
        game.Press(answer);
        Assert.That(ApiCaller.Instance.IsPlayerPrefHasKeyUUID(), Is.EqualTo(isKept));
    }
}
