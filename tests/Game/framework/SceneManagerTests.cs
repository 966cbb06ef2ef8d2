/*
 * Checks the stack, the order of hooks and the handling of competing requests in VeskSceneManager.
 * Screens A, B and C write their hooks to the static list Calls, where some tests also put the
 * manager's events, so one list shows how both interleave. Push and Next wait for a later frame,
 * while the Offhand variants skip the term hook of the screen they leave.
 */
using ZevLib;

namespace Game.Tests;

public class SceneManagerTests
{
    private static readonly List<string> Calls = [];
    private TestGame game = null!;

    private static VeskSceneManager Scenes => VeskSceneManager.Instance;

    /// <summary>
    /// Names from the top down: after pushing B and then C from A, it reads B, A.
    /// </summary>
    private static IEnumerable<string?> Stack => Scenes.SceneStack.Select(entry => Scenes.GetSceneName(entry._m_sceneID));

    [SetUp]
    public void Start()
    {
        game = TestGame.Start(nameof(A), typeof(A), typeof(B), typeof(C), typeof(NoRoot));
        Scenes.ResetSceneStack(null);
        // Comes last, because starting the game has already noted the init of A.
        Calls.Clear();
    }

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void Pushed_screens_come_back_in_the_opposite_order()
    {
        Scenes.EventFuncEntry(sceneEvent => Calls.Add($"{sceneEvent}"));
        Scenes.Push(Entry<B>());
        Assert.That(Stack, Is.Empty, "not before the change begins");
        game.WaitForScene("B");
        Assert.That(Calls, Is.EqualTo(["A term", "END", "A suspend", "START", "B init"]));

        Scenes.Push(Entry<C>());
        game.WaitForScene("C");
        Scenes.Next(Entry<C>());
        game.WaitForScene("C");
        // Next replaces the running screen, so the stack stays as the push left it.
        Assert.That(Stack, Is.EqualTo(["B", "A"]));

        Calls.Clear();
        Scenes.Pop();
        Assert.That(Stack, Is.EqualTo(["A"]), "at once");
        game.WaitForScene("B");
        Assert.That(Calls, Is.EqualTo(["C term", "END", "C release", "START", "B resume", "B init"]));
    }

    [Test]
    public void The_last_request_wins_and_only_its_callback_is_called_once()
    {
        Scenes.Next(Entry<B>(), root => Calls.Add("loaded for B"));
        Scenes.Push(Entry<C>(), root => Calls.Add($"loaded {root.GetType().Name}"));
        game.WaitForScene("C");
        Scenes.Pop();
        game.WaitForScene("A");
        // The callback of B was dropped with its request, and that of C is not called again by the
        // later change back to A.
        Assert.That(Calls.Where(call => call.StartsWith("loaded")), Is.EqualTo(["loaded C"]));
    }

    [Test]
    public void A_change_waits_for_the_one_that_runs()
    {
        Scenes.EventFuncEntry(sceneEvent => Calls.Add($"{sceneEvent}"));
        Scenes.OffhandPush(Entry<B>());
        Scenes.OffhandPush(Entry<C>());
        game.WaitForScene("C");
        // B is suspended without an init, since the second push was already waiting when B came
        // up. It still gets its place on the stack.
        Assert.That(Calls, Is.EqualTo(["END", "A suspend", "START", "END", "B suspend", "START", "C init"]));
        Assert.That(Stack, Is.EqualTo(["B", "A"]));
    }

    [Test]
    public void An_immediate_change_drops_an_older_request()
    {
        Scenes.Next(Entry<B>());
        Scenes.OffhandNext(Entry<C>());
        // Long enough for the older request for B to show itself if it had survived.
        game.Pause(2);
        Assert.That(VeskGame.RunningScene, Is.EqualTo("C"));
    }

    [Test]
    public void What_is_no_screen_is_refused_and_the_present_one_stays()
    {
        game.Logged.Clear();
        Scenes.Next(Entry<NoRoot>());
        Scenes.OffhandPush(new((int)VeskSceneDefine.eSCENE.S802_10_Preview));
        Scenes.Push(new(500));
        Scenes.Pop();
        game.Pause(1);
        // Four requests leave three log lines, and no hook of A has run, not even term.
        Assert.That((VeskGame.RunningScene, Calls.Count, game.Logged.Count), Is.EqualTo(("A", 0, 3)));
    }

    /// <summary>
    /// The cast throws if no scene has the name, so a type missing from the list in Start fails
    /// here.
    /// </summary>
    private static SceneManager.TEntryData Entry<T>() => new((int)Scenes.FindScene(typeof(T).Name)!, 0);

    public class A : TestGame.Blank
    {
        protected override void onInit()
        {
            base.onInit();
            Note("init");
        }

        protected override void onTerm() => Note("term");

        protected override void onSuspend() => Note("suspend");

        protected override void onResume() => Note("resume");

        protected override void onRelease() => Note("release");

        /// <summary>
        /// Uses the runtime type, so B and C note their own names through the hooks they inherit.
        /// </summary>
        private void Note(string call) => Calls.Add($"{GetType().Name} {call}");
    }

    public class B : A;

    public class C : A;

    /// <summary>
    /// Registered like a screen, so that it is found by name, but it is a bare Component and gets
    /// refused.
    /// </summary>
    public class NoRoot : Component;
}
