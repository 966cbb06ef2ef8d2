using Packdata;
using VeskNetwork.Manager;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>A game whose quest has come to its first battle, with a party of four and a helper.</summary>
public abstract class BattleTest
{
    protected const int EasyQuest = 4;
    protected const int HopelessQuest = 39;
    protected const string Map = nameof(S201_1_StageSelect_);

    protected TestGame Game { get; private set; } = null!;

    protected Wire Wire { get; private set; } = null!;

    protected static SceneStatusQuest Status => StageSelect.Manager.Status;

    protected static QuestCache Quest => ApiCaller.Instance.cache.responseQuestExec!.cache;

    protected static QuestBattleResult Record => Quest.GetBattleResult(Status._m_statusID)!;

    protected static string? Music => SoundManager.Instance.audioSources["BGM"].Clip?.Name;

    protected string? Question => Game.Read("Text/Title");

    [TearDown]
    public void StopGame() => Game.Dispose();

    protected void StartQuest(int id, TestGame.Setup? setup = null)
    {
        Start(setup);
        var porch = Game.Scene<AllScreensTests.Porch>();
        var start = porch.StartTask(SampleQuest.StartAtBattle(porch, id));
        Game.WaitUntil(() => start.IsDone);
    }

    protected void Start(TestGame.Setup? setup = null)
    {
        Wire = new Wire();
        Game = TestGame.Start((setup ?? new() { Scene = nameof(AllScreensTests.Porch) }) with
        {
            Screens = [typeof(AllScreensTests.Porch)],
            Host = options => options with { Transport = Wire },
        });
    }

    protected void Enter(eSCENE screen = eSCENE.Battle)
    {
        Game.Scene<VeskSceneBase>().Push(screen);
        Game.WaitForScene(nameof(Battle));
    }

    protected List<T> All<T>(bool includeInactive = false) where T : Component => Game.Host.World.FindComponents<T>(includeInactive);

    /// <summary>Who is on the party's side of the field.</summary>
    protected List<int> OnStage() =>
        [.. All<VeskCharacterController>().Where(figure => figure.GameObject.Position.X < 0).Select(figure => figure.characterID)];

    protected int Number(string tag) => int.Parse(Game.Read($"ImageText/{tag}")!);
}
