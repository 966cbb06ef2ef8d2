using ContentBuilder.Templates;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>Gives each test a running game in which it shows a small template of its own and hears its clicks as a screen would.</summary>
public abstract class ControlTest
{
    private static readonly Theme Shared = Theme.Read(TestGame.Sources);

    protected TestGame game = null!;

    /// <summary>The clicks so far, as name and id.</summary>
    protected List<string> Clicks { get; } = [];

    protected int LongPresses { get; private set; }

    /// <summary>Whether the listener says that it has reacted to a click.</summary>
    protected bool Reacts { get; set; }

    [SetUp]
    public void StartGame()
    {
        game = TestGame.Start();
        Clicks.Clear();
        (LongPresses, Reacts) = (0, true);
        new EventListener(Hear).Entry();
    }

    [TearDown]
    public void EndGame() => game.Dispose();

    protected static string Playing(GameObject? part) => part!.GetComponentBelow<SpriteStudioEnginePlayerManager>()!.PlayAnimName;

    /// <param name="parts">The lines below a screen called Sample.</param>
    protected TagManager Show(string parts)
    {
        var source = TreeText.Parse($"screen Sample\n  {parts.ReplaceLineEndings("\n  ")}", "sample.tree");
        var template = (GameObject)TreeLoader.Load(Shapes.Expand(source, Shared), game.Host.BuiltIn);
        var view = new TagManager(LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, template, copy: true));
        game.Step();
        return view;
    }

    private bool Hear(EventInfo info)
    {
        if (info.type == EventTrigger.Type.LongPress) LongPresses++;
        if (info.type != EventTrigger.Type.PointerClick) return false;
        Clicks.Add($"{info.buttonName} {info.buttonID}");
        return Reacts;
    }
}
