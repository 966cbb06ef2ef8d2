using MaboLib.Scene;

namespace Game.Tests;

public class MasterTests
{
    [Test]
    public void A_slow_child_holds_back_the_next_and_a_launcher_leaves_when_both_are_ready()
    {
        using var game = TestGame.Start();
        var master = new GameObject("Master").AddComponent<MasterManager>();
        var (slow, next) = (Child(master), Child(master));
        var second = new GameObject("Master").AddComponent<MasterManager>();
        var launcher = new GameObject("Launcher").AddComponent<LauncherBase>();
        var own = Child(launcher);

        game.Step();
        own.OnEndOfInitializeMasterChild();
        game.Pause(1);
        Assert.That((slow.WasAsked, next.WasAsked, launcher.IsInitialized()), Is.EqualTo((true, false, true)));
        Assert.That((second.IsDestroyed, launcher.IsDestroyed), Is.EqualTo((true, false)));

        slow.OnEndOfInitializeMasterChild();
        Assert.That((next.WasAsked, master.IsInitialized()), Is.EqualTo((true, false)));
        next.OnEndOfInitializeMasterChild();
        Assert.That(game.WaitUntil(() => launcher.IsDestroyed), Is.EqualTo(7));
        Assert.That(own.IsActive);

        static Waiting Child(MasterManager parent) => new GameObject("Child", parent.GameObject).AddComponent<Waiting>();
    }

    [Test]
    public void A_scene_ends_before_the_next_is_loaded_and_without_a_root_nothing_changes()
    {
        using var game = TestGame.Start();
        Assert.That(MasterController.GetInstance<SceneManager>, Throws.Exception.Message.EqualTo("Master, Launcher not found"));
        var scenes = new GameObject("Master").AddComponent<MasterManager>().GameObject.AddComponent<SceneManager>();
        SceneManager.ChangeSceneTo("Next");
        Assert.That((game.Logged[^1], scenes.sceneState), Is.EqualTo(("SceneRoot Not Found", SceneManager.SceneState.Idle)));

        var root = new GameObject("SceneRoot").AddComponent<NotingRoot>();
        game.Step(2);
        SceneManager.ChangeSceneTo("Next");
        game.WaitUntil(() => game.Host.World.SceneName == "Next");
        Assert.That((root.Notes, root.IsDestroyed, scenes.sceneState), Is.EqualTo(("begin end", true, SceneManager.SceneState.Wait)));
    }

    [Test]
    public void The_debug_menu_opens_and_shows_the_chosen_section()
    {
        using var game = TestGame.Start();
        var menu = new GameObject("Menu").AddComponent<DebugEntranceSample>();
        Assert.That(menu.GetTitleButtonRect(1, 1), Is.EqualTo(new Rect(284, 80, 284, 80)));
        game.Step();
        game.Click(-400, 280);
        game.Click(-100, 200);
        Assert.That(Shown(), Is.EqualTo(["DebugOff", "Scene", "Test", "TestDebug!!"]));
        game.Click(-400, 280);
        game.Step();
        Assert.That(Shown(), Is.EqualTo(["DebugOn"]));
    }

    [Test]
    public void The_overlay_lists_the_scenes_to_return_to()
    {
        using var game = TestGame.Start("Partners", typeof(Overlaid));
        VeskSceneBase.SceneOffhandPush(VeskSceneManager.Instance.FindScene(nameof(Overlaid))!.Value);
        game.WaitForScene(nameof(Overlaid));
        Assert.That(Shown(), Is.EqualTo(["_root (Overlaid) : None", "SceneStack\n_root (PartnersScreen) : None\nS100_Home", "SceneSubStack\n"]));
    }

    private static IEnumerable<string> Shown() => GameObject.Find("Gui")!.GetComponentsBelow<Text>().Select(text => text.Value);

    private sealed class Waiting : MasterChildBase
    {
        public bool WasAsked { get; private set; }

        public override void InitializeMasterChild() => WasAsked = true;
    }

    private sealed class NotingRoot : SceneRootBase
    {
        public string Notes { get; private set; } = "";

        protected override System.Collections.IEnumerator BeginSceneInternal()
        {
            Notes += "begin";
            yield break;
        }

        protected override System.Collections.IEnumerator EndSceneInternal()
        {
            yield return Wait.Seconds(1);
            Notes += " end";
        }
    }

    public sealed class Overlaid : TestGame.Blank
    {
        protected override void onAlwaysUpdate() => onGUI();
    }
}
