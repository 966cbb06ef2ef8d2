/*
 * Drives the help overlay through a running test game and reads it back from what is drawn and
 * what takes a press. Open starts the "Help" screen, presses the button of one set and hands over
 * the game once the overlay is active; the caller disposes of it. The nested screen Helped asks
 * for help in its own LoadEntry, which covers the overlay that opens by itself. The last test
 * loads the data of all sets without opening any.
 */
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public sealed class HelpOverlayTests
{
    /// <summary>
    /// Left arrows are joined before right ones, so the string tells the place in the pages: "&gt;"
    /// is the first, "&lt;&gt;" one between, "&lt;" the last and empty a single page.
    /// </summary>
    private static string Arrows =>
        string.Concat(ShownParts.FindAll("Icon/LeftPoint").Select(_ => "<").Concat(ShownParts.FindAll("Icon/RightPoint").Select(_ => ">")));

    private static bool ScreenTakesPresses => ShownParts.FindAll("BT_SET").Any(button => HitTest.PixelOf(button) != null);

    private static MiniTutorialView Overlay => MiniTutorialView.Instance;

    [Test]
    public void Help_is_paged_by_drag_arrow_and_wheel_and_covers_the_screen_until_it_is_closed()
    {
        using var game = Open("101_1");
        Assert.That(Arrows, Is.EqualTo(">"));
        Assert.That(ScreenTakesPresses, Is.False);

        game.Drag(Vector2.Zero, new Vector2(-200, 0));
        game.Pause(1);
        Assert.That(Arrows, Is.EqualTo("<>"));
        game.Press("Icon/RightPoint");
        game.Pause(1);
        Assert.That(Arrows, Is.EqualTo("<"));
        // From the last page, one notch of -1 steps back to a page that has both arrows.
        game.Wheel(Vector2.Zero, notches: -1);
        game.Pause(1);
        Assert.That(Arrows, Is.EqualTo("<>"));

        game.Press("BT_CLOSE");
        Assert.That(Overlay.Close(), Is.False, "It is closing already.");
        game.WaitUntil(() => !Overlay.Active);
        Assert.That(ScreenTakesPresses, Is.True);
    }

    [Test]
    public void One_page_has_no_arrows_and_a_change_of_screen_closes_it()
    {
        using var game = Open("600_1");
        Assert.That(Arrows, Is.Empty);

        game.Scene<HelpScreen>().Next(VeskSceneManager.Instance.FindScene(nameof(TestGame.Blank))!.Value);
        game.WaitForScene(nameof(TestGame.Blank));
        game.Pause(0.5f);

        Assert.That(Overlay.Active, Is.False);
        Assert.That(HitTest.At(Canvas.ToPixels(Vector2.Zero)), Is.Null);
    }

    [Test]
    public void It_opens_by_itself_at_the_first_visit_only_and_at_any_time_by_its_button([Values] bool opensHelp)
    {
        using var game = TestGame.Start(new TestGame.Setup { Scene = nameof(Helped), Screens = [typeof(Helped)], OpensHelp = opensHelp });
        Assert.That(Overlay.Active, Is.EqualTo(opensHelp));

        ApiCaller.Instance.dataset = null;      // as after a restart, only what was saved is known
        game.Scene<Helped>().Push(VeskSceneManager.Instance.FindScene("Lists")!.Value);
        game.WaitForScene("Lists");
        game.Scene<ListsScreen>().Pop();
        game.WaitForScene(nameof(Helped));
        // Coming back runs LoadEntry again, so the pause gives a second overlay time to open
        // before its absence is checked.
        game.Pause(0.5f);
        Assert.That(Overlay.Active, Is.False);

        game.Press("BT_Help");
        Assert.That(Overlay.Active, Is.True);
    }

    [Test]
    public void Every_screen_that_has_help_has_pages()
    {
        using var game = TestGame.Start();
        var loads = HelpScreen.Sets.Select(help => ResourceManager.Instance.Load(MiniTutorialData.NameOf(help.Set), true)).ToList();

        game.WaitUntil(() => loads.TrueForAll(load => load.IsComplete));

        // The negated pattern matches missing data, a null bg and an empty bg alike, so a set
        // passes with at least one page.
        var empty = loads.Where(load => load.GetResource<MiniTutorialData>() is not { bg: [_, ..] });
        Assert.That(empty.Select(load => load.fileName), Is.Empty);
    }

    private static TestGame Open(string set)
    {
        var game = TestGame.Start("Help");
        // The id of a button is the index of its set in HelpScreen.Sets.
        game.Press("BT_SET", id: HelpScreen.Sets.ToList().FindIndex(help => help.Set == set));
        game.WaitUntil(() => Overlay.Active);
        game.Step();
        return game;
    }

    public sealed class Helped : VeskSceneBase
    {
        protected override void LoadEntry()
        {
            LoadUI(ViewPartners.Template, main: true);
            LoadHelp("600_1", "BT_Help");
        }
    }
}
