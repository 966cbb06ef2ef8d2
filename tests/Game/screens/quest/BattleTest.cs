using Packdata;
using VeskNetwork.Manager;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>A game whose quest has come to its first battle, with a party of four and a helper.</summary>
public abstract class BattleTest : QuestWalk
{
    protected static QuestCache Quest => ApiCaller.Instance.cache.responseQuestExec!.cache;

    protected static QuestBattleResult Record => Quest.GetBattleResult(Status._m_statusID)!;

    protected static string? Music => SoundManager.Instance.audioSources["BGM"].Clip?.Name;

    protected string? Question => Game.Read("Text/Title");

    protected void ComeToBattle(int quest) => Await(SampleQuest.StartAtBattle(Game.Scene<VeskSceneBase>(), quest));

    /// <summary>Goes to a screen that is the battle or leads into it.</summary>
    protected void Enter(eSCENE screen = eSCENE.Battle, string? aloneAs = null)
    {
        Game.Scene<VeskSceneBase>().Push(screen, aloneAs == null ? null : VeskSceneBase.Alone(aloneAs));
        Game.WaitForScene(nameof(Battle));
    }

    protected List<T> All<T>(bool includeInactive = false) where T : Component => Game.Host.World.FindComponents<T>(includeInactive);

    /// <summary>Who is on the party's side of the field.</summary>
    protected List<int> OnStage() =>
        [.. All<VeskCharacterController>().Where(figure => figure.GameObject.Position.X < 0).Select(figure => figure.characterID)];

    protected int Number(string tag) => int.Parse(Game.Read($"ImageText/{tag}")!);
}
