using System.Text;
using ContentBuilder.Stories;
using CutSceneMaker;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>A game in which stories are opened from an empty screen, and read as a player does.</summary>
public abstract class StoryTest
{
    protected const string Line = "Scenario/ScenarioText";

    protected TestGame Game { get; private set; } = null!;

    /// <summary>Warnings and errors since the game has started.</summary>
    protected List<string> Warnings { get; } = [];

    protected static SceneStatusQuest Quest => StatusManager.Instance.SceneData.Quest;

    protected static ScenePlayer Player => ScenarioUtil.FindScenePlayer()!;

    protected static BaloonView Balloon => Player.bm.view;

    protected static PuppetManager Puppets => PuppetManager.instance!;

    protected static AudioSource Music => SoundManager.Instance.audioSources["BGM"];

    protected static bool IsAtChoice => Player.bm.selectBaloon != null;

    protected static List<string> Logged => Player.backlog.backLogParams.ConvertAll(entry => entry.content);

    [SetUp]
    public void StartGame()
    {
        Game = TestGame.Start(nameof(AllScreensTests.Porch), typeof(AllScreensTests.Porch));
        Warnings.Clear();
        Log.Written += Note;
    }

    [TearDown]
    public void EndGame()
    {
        Log.Written -= Note;
        Game.Dispose();
    }

    protected void Open(string story)
    {
        Quest._m_scenarioID = story;
        Game.Scene<VeskSceneBase>().Push(eSCENE.S203_1_Adventure);
        Game.WaitForScene(nameof(S203_1_Adventure));
        Warnings.Clear();       // the sample account's teams are filled on the way
    }

    /// <summary>Puts a story of the test's own in the place of a real one, and plays it up to its title card.</summary>
    /// <param name="steps">What follows its <c>start</c>. The speakers stay silent.</param>
    /// <param name="change">For what the builder would refuse.</param>
    protected void Play(string steps, Action<GameObject>? change = null)
    {
        var source = new StringBuilder("story own chapter=\"序章\"\n  start\n");
        foreach (var line in steps.Split('\n')) source.Append("  ").AppendLine(line);
        var story = StoryRecipe.Load(TestGame.Sources, $"{source}", "own.story", Game.Host.BuiltIn).Copy();
        story.KeepAcrossScenes();
        story.SetActive(false);
        change?.Invoke(story);

        Open("limited_3_fork");
        Player.playRoot!.GameObject.DestroyNow();
        Player.TitleObject!.DestroyNow();
        Puppets.DestroyNow();
        Player.GameObject.AddComponent<PuppetManager>();
        story.SetParent(Player.GameObject);
        story.SetActive(true);
        Player.StartScenario(story);
        Game.WaitUntil(() => Player.TitleObject != null || Player.isInit);
        Game.Pause(0.2f);
    }

    /// <summary>Beside the balloon, and with a moment for what follows.</summary>
    protected void Tap()
    {
        Game.Click(-540, 0);
        Game.Step(5);
    }

    /// <summary>Taps until the first frame of that line, counted from 1.</summary>
    protected void ReadUpTo(int line) => Game.WaitUntil(() =>
    {
        if (Logged.Count < line) Player.OnTap();
        return Logged.Count >= line;
    });

    protected void Option(string name)
    {
        if (Game.Read("Window/Option") == null) Game.Press("BT_Adventure_OptOpen");
        Game.Press("BT_Adventure_Opt_" + name);
    }

    protected void Jump()
    {
        Option("Jump");
        Game.Press("BtQs_R");
    }

    protected void Pick(int answer)
    {
        var choice = Player.bm.selectBaloon;
        Game.Press($"SelectBtNum{answer}");
        Game.WaitUntil(() => choice == null);
    }

    protected void WaitUntilBack() => Game.WaitForScene(nameof(AllScreensTests.Porch));

    private void Note(LogLevel level, string text)
    {
        if (level >= LogLevel.Warning) Warnings.Add(text);
    }
}
