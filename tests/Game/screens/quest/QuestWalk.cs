using StageSelect;
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>What the tests of map, battle and result share: a game at home, quests to start, and a player who hurries through.</summary>
public abstract class QuestWalk
{
    protected const string Home = nameof(S100_Home);
    protected const string Map = nameof(S201_1_StageSelect_);
    protected const string Story = nameof(S203_1_Adventure);
    protected const string Result = nameof(S202_1_StageResult);

    /// <summary>Start, present, talk with battle, talk, goal.</summary>
    protected const int Lane = SampleQuest.ID;

    /// <summary>Its first battle is too hard for the sample party.</summary>
    protected const int WholeTown = 39;

    private DirectoryInfo folder = null!;

    /// <summary>At a choice only an answer, which can be pressed once nobody has tapped for a moment.</summary>
    internal static string[] WaysOutOfAStory => ShownParts.FindAll("SelectBtNum1") is []
        ? ["BtQs_R", "BT_Adventure_Opt_Jump", "BT_Adventure_OptOpen"]
        : ["BtQs_R", "SelectBtNum1"];

    protected TestGame Game { get; private set; } = null!;

    protected Wire Wire { get; private set; } = null!;

    protected static ApiFactory Calls => ApiFactory.getInstance();

    protected static SceneStatusQuest Status => Manager.Status;

    protected static int Place => Manager.Instance!.nodeData.CurrentData.node_id;

    [SetUp]
    public void StartAtHome()
    {
        folder = Directory.CreateTempSubdirectory("solumea-test-");
        Launch(Home);
    }

    [TearDown]
    public void Stop()
    {
        Setting.SkipReadTalk = false;
        Game.Dispose();
        folder.Delete(recursive: true);
    }

    /// <summary>With a code after which the game does not go to the title.</summary>
    protected static void Refuse(HttpRequest request) => Wire.Refusal("15002")(request);

    protected void Restart(string? scene = null, string? gameData = null)
    {
        Game.Dispose();
        Launch(scene, gameData);
    }

    protected void StartQuest(int id) => Await(SampleQuest.Start(Game.Scene<VeskSceneBase>(), id));

    protected void Open(eSCENE scene)
    {
        Game.Scene<VeskSceneBase>().Push(scene);
        Game.WaitForScene($"{scene}");
        Game.Step();
    }

    protected TResponse Ask<TRequest, TResponse>(ApiBase<TRequest, TResponse> api)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        TResponse? reply = null;
        Game.Scene<VeskSceneBase>().Send(api, answer => reply = answer);
        Game.WaitUntil(() => reply != null);
        return reply!;
    }

    protected void StartAndWin(int id)
    {
        StartQuest(id);
        WinOn();
    }

    /// <summary>Pays for rematches behind the game's back until no lost battle stops the quest.</summary>
    protected void WinOn()
    {
        for (var quest = ApiCaller.Instance.cache.responseQuestExec!.cache; quest.history[^1].battle?.is_win == 0;)
            quest = Ask(Calls.API_QuestContinue).cache;
        Ask(Calls.API_QuestCache);
    }

    protected void Clear(int id)
    {
        StartAndWin(id);
        Ask(Calls.API_QuestEnd);
    }

    protected void Tap() => Game.Click(0, 100);

    protected void StepOn()
    {
        Tap();
        Game.WaitUntil(() => !Manager.Instance!.player.IsMove);
    }

    protected void SkipStory()
    {
        Game.WaitForScene(Story);
        Game.WaitUntil(() =>
        {
            if (WaysOutOfAStory.Select(Game.PixelOf).FirstOrDefault(pixel => pixel != null) is { } next)
                Game.Click(Canvas.ToUnits(next).X, Canvas.ToUnits(next).Y);
            return VeskGame.RunningScene != Story;
        }, "the story's end");
    }

    /// <param name="answer">The button that answers a defeat.</param>
    protected void SkipBattle(string? answer = null)
    {
        Game.WaitForScene(nameof(Battle));
        Game.Press("Skip");
        if (answer != null) Game.Press(answer);
        if (answer != "BtSP_R") Game.Press("Next");
    }

    protected void Confirm(string title)
    {
        Game.Expect("Text/Title", title);
        Game.Press("BtQs_C");
        Game.WaitUntil(() => !DialogManager.Instance.Window!.IsActive);
    }

    protected void Await(System.Collections.IEnumerator work)
    {
        var task = GameManager.Instance.StartTask(work);
        Game.WaitUntil(() => task.IsDone);
    }

    private void Launch(string? scene, string? gameData = null)
    {
        Wire = new Wire();
        Game = TestGame.Start(new TestGame.Setup
        {
            Scene = scene,
            Folder = folder.FullName,
            Server = options => options with { GameDataFolder = gameData ?? options.GameDataFolder },
            Wire = Wire,
        });
    }
}
