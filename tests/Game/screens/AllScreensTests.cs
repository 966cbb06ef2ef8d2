using ZevLib;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>What must hold for every screen. A new one is tested as soon as its class is there.</summary>
public partial class AllScreensTests
{
    [TestCaseSource(nameof(Screens))]
    public void A_screen_opens_finds_its_parts_draws_and_leaves_nothing_behind(eSCENE screen)
    {
        using var game = TestGame.Start(nameof(Porch), typeof(Porch));
        var renderer = game.Host.Renderer = new Renderer(null) { DrawsEveryFrame = false };
        renderer.Draw();
        var (loaded, quads) = (Loaded(), renderer.Counters.Quads);

        // Resident managers may make things on first use, so it is the second visit that must add no object.
        Visit();
        var components = game.Host.World.FindComponents<Component>(includeInactive: true).Count;
        Visit();

        Assert.That(game.Errors, Is.Empty);
        Assert.That(Loaded(), Is.EquivalentTo(loaded));
        Assert.That(game.Host.World.FindComponents<Component>(includeInactive: true), Has.Count.EqualTo(components));

        void Visit()
        {
            Enter(game, screen);
            renderer.Draw();
            Assert.That(renderer.Counters.Quads, Is.GreaterThan(quads));
            Assert.That(game.Host.World.FindComponents<Text>().Where(IsCutOff).Select(text => text.Value), Is.Empty);

            game.Scene<VeskSceneBase>().Next(VeskSceneManager.Instance.FindScene(nameof(Porch))!.Value);
            game.WaitForScene(nameof(Porch));
            game.Pause(1);
        }
    }

    private static IEnumerable<eSCENE> Screens()
    {
        Registry.Add(typeof(VeskGame).Assembly);
        return Enum.GetValues<eSCENE>().Where(screen => VeskSceneManager.ClassOf(screen) != null);
    }

    private static void Enter(TestGame game, eSCENE screen)
    {
        game.Scene<Porch>().Push(screen, VeskSceneBase.Alone($"{screen}"));
        game.WaitUntil(() => VeskGame.RunningScene is not (null or nameof(Porch)));     // some screens only lead on
        game.Pause(1);
    }

    private static bool IsCutOff(Text text) => text is { ShrinksToFit: true, FitsItsBox: false };

    private static List<string> Loaded() =>
        [.. ResourceManager.Instance.Items.Select(item => $"{item.fileName} ×{item.GetReferenceCount()}")];

    public class Porch : VeskSceneBase
    {
        protected override void LoadEntry() => SideMenuManager.Instance.Active = false;
    }
}
