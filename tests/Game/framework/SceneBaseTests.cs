/*
 * Follows a screen derived from VeskSceneBase through its phases, its fades and its ways of being
 * left. Same_A notes its hooks in the static list Hooks, and the other nested screens inherit
 * that, so a test can compare the order or the number of calls after stepping the game. Screens
 * are changed through the running screen itself, except where a test forces the change from
 * outside.
 */
using ZevLib;
using static VeskSceneDefine;

namespace Game.Tests;

public class SceneBaseTests
{
    /// <summary>
    /// Static because the game creates the screens, which have no link to the fixture.
    /// </summary>
    private static readonly List<string> Hooks = [];
    private TestGame game = null!;

    private static ImageEffectFade.FadeState Cover => ImageEffectManager.Instance.Fade.GetFadeState(ImageEffectFade.FadeTarget.Scene)!;

    /// <summary>
    /// Returns whichever nested screen is running, as they all derive from Same_A. Keep the result
    /// in a local to go on using a screen after it was left.
    /// </summary>
    private Same_A Screen => game.Scene<Same_A>();

    [SetUp]
    public void Start()
    {
        // Must come before the game starts, since the first screen notes its hooks while it
        // starts.
        Hooks.Clear();
        game = TestGame.Start(nameof(Same_A), typeof(Same_A), typeof(Same_B), typeof(Other), typeof(Lacking));
    }

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void The_phases_come_in_their_order_and_the_overlay_covers_the_first()
    {
        Screen.Next(Id<Other>());
        game.WaitUntil(() => Hooks.Contains("Term"));
        Assert.That(Hooks, Is.EqualTo(
            ["RequestNetworkAPI", "LoadEntry covered", "LoadFinish covered", "InitFinish covered", "AnimeFinish", "StartScene",
                "TermStart", "Term"]));
    }

    [TestCase(nameof(Same_B), false, false)]
    [TestCase(nameof(Same_B), true, true)]
    [TestCase(nameof(Other), false, true)]
    public void Only_a_change_of_screen_group_fades(string next, bool forced, bool fades)
    {
        var densest = 0f;
        Screen.NextSceneFade = forced;
        Screen.Push(VeskSceneManager.Instance.FindScene(next)!.Value);
        // The comparison with 0 holds at every poll; it is there so that the densest cover is
        // sampled each time. The name of the running scene alone ends the wait.
        game.WaitUntil(() => (densest = MathF.Max(densest, Cover.alpha)) >= 0 && VeskGame.RunningScene == next);
        Assert.That((densest, Cover.alpha), Is.EqualTo((fades ? 1f : 0, 0f)));

        densest = 0;
        Screen.Pop();
        game.WaitUntil(() => (densest = MathF.Max(densest, Cover.alpha)) >= 0 && VeskGame.RunningScene == nameof(Same_A));
        // A forced fade counts for one change: Same_B with forced set fades on the way there but
        // not on the way back.
        Assert.That(densest, Is.EqualTo(next == nameof(Other) ? 1 : 0), "on the way back");
    }

    /// <summary>
    /// Both -1 and 1 follow the clock, giving 1 from 05:00 to 18:59 and 2 otherwise. The values 0
    /// and 3 come back unchanged even at 23:00.
    /// </summary>
    [TestCase(-1, "18:59", 1)]
    [TestCase(-1, "19:00", 2)]
    [TestCase(1, "04:59", 2)]
    [TestCase(1, "05:00", 1)]
    [TestCase(0, "23:00", 0)]
    [TestCase(3, "23:00", 3)]
    public void The_classroom_follows_the_clock(int wanted, string time, int shown) =>
        Assert.That(VeskSceneBase.BackgroundID(wanted, DateTime.Parse(time)), Is.EqualTo(shown));

    [Test]
    public void A_screen_whose_template_picture_and_background_are_missing_still_comes_and_goes()
    {
        Screen.Next(Id<Lacking>());
        game.WaitForScene(nameof(Lacking));
        Assert.That(Screen.IsLoadFailure(), Is.True);
        Screen.Next(Id<Same_A>());
        game.WaitForScene(nameof(Same_A));
    }

    [Test]
    public void A_menu_request_holds_off_all_others_until_the_screen_lets_it_through([Values] bool confirmed)
    {
        // Puts a known entry on the stack, so that a refused request can be told from a confirmed
        // one: the first leaves Other there, the second replaces it with home.
        SceneManager.Instance.ResetSceneStack(new((int)Id<Other>()));
        Screen.Hesitates = true;
        Screen.MenuNext(Id<Other>());
        Screen.MenuPush(Id<Same_B>());
        Screen.Next(Id<Same_B>());
        game.Pause(2);
        Assert.That((VeskGame.RunningScene, Screen.IsEntryScene), Is.EqualTo((nameof(Same_A), true)));

        Screen.Answer(confirmed);
        game.Pause(3);
        Assert.That((VeskGame.RunningScene, Screen.IsEntryScene), Is.EqualTo((confirmed ? nameof(Other) : nameof(Same_A), false)));
        Assert.That(SceneManager.Instance.SceneStack.Select(entry => (eSCENE)entry._m_sceneID),
            Is.EqualTo(confirmed ? [eSCENE.S100_Home] : (eSCENE[])[Id<Other>()]));
    }

    /// <summary>
    /// Runs 23 times, for 0, 3 and so on up to 66 frames, to break off the change to Other at many
    /// points of its course.
    /// </summary>
    [Test]
    public void A_screen_that_is_left_at_once_in_any_frame_gives_everything_back_once([Range(0, 66, 3)] int frames)
    {
        var kept = ResourceManager.Instance.Load("ui_card", isBundle: false);
        var first = Screen;
        first.Next(Id<Other>());
        game.Step(frames);
        VeskSceneBase.SceneOffhandClearSet(VeskSceneManager.Instance.FindScene(nameof(TestGame.Blank))!.Value);
        game.Step();
        first.Next(Id<Same_B>());       // as a late answer of the server would
        game.Pause(3);

        Assert.That(VeskGame.RunningScene, Is.EqualTo(nameof(TestGame.Blank)));
        // The one reference left is the test's own, so both that each screen takes in LoadEntry
        // have been given back.
        Assert.That(kept.GetReferenceCount(), Is.EqualTo(1));
        // Every screen that began its request must have ended, which sets the lower bound. The
        // upper bound is 2, one end each for Same_A and Other.
        Assert.That(Hooks.Count(call => call == "Term"), Is.InRange(Hooks.Count(call => call == "RequestNetworkAPI"), 2));
    }

    private static eSCENE Id<T>() => VeskSceneManager.Instance.FindScene(typeof(T).Name)!.Value;

    public class Same_A : VeskSceneBase
    {
        public bool Hesitates { get; set; }

        /// <summary>
        /// Sets the decision together with the release: once Hesitates is false, WaitNext lets the
        /// held request go on, and isEntryMenu decides whether it is carried out or dropped.
        /// </summary>
        public void Answer(bool leave) => (isEntryMenu, Hesitates) = (leave, false);

        protected override bool WaitNext() => !Hesitates;

        protected override void RequestNetworkAPI()
        {
            Note();
            base.RequestNetworkAPI();
        }

        protected override void LoadEntry()
        {
            Note();
            Load("ui_card", isBundle: false);
            // A second reference to the same picture, taken past the screen's own Load but under
            // its tag, so that both ways of giving back are tested.
            ResourceManager.Instance.Load("ui_card", isBundle: false, tag: RESOURCE_HASH_TAG);
        }

        protected override void LoadFinish() => Note();

        protected override void InitFinish() => Note();

        protected override void AnimeFinish() => Note();

        protected override void StartScene() => Note();

        protected override void TermStart() => Note();

        /// <summary>
        /// Noted without the overlay suffix, so that tests can look for the plain word whatever
        /// covers the screen.
        /// </summary>
        protected override void Term() => Hooks.Add("Term");

        /// <summary>
        /// The compiler fills in the name of the calling hook, so an override needs no argument to
        /// note itself.
        /// </summary>
        private static void Note([System.Runtime.CompilerServices.CallerMemberName] string hook = "") =>
            Hooks.Add(UIConnectionManager.Instance.IsOpen() ? $"{hook} covered" : hook);
    }

    public class Same_B : Same_A;

    public class Other : Same_A;

    public class Lacking : Same_A
    {
        protected override void LoadEntry()
        {
            LoadUI("no_such_template", main: true);
            Load("no_such_picture", isBundle: true);
            LoadBG(777);
        }
    }
}
