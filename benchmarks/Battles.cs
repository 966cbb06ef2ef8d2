using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

namespace Benchmarks;

internal static class Battles
{
    /// <summary>It is lost, so it ends with a question.</summary>
    private const string HardFight = "battle_39";

    /// <summary>
    /// A fight of five with a combo, drawn from the skills to the last blow: the frames that take over three times its median,
    /// and the median frame of its close shots over that of home before it.
    /// </summary>
    [Measures("battle.stalls", "battle.frame.ratio")]
    public static IEnumerable<Figure> Fight()
    {
        using var game = new DrawnGame(nameof(S100_Home));
        var home = Measure.Median([.. Enumerable.Range(0, 180).Select(_ => Measure.Seconds(game.StepAndFinish))]);
        SceneManager.Instance.GetActiveScene<S100_Home>()!.Push(eSCENE.Battle, VeskSceneBase.Alone(HardFight));
        game.WaitForScene(nameof(Battle));
        // While the skills are called, the log can still be changed.
        ApiCaller.Instance.cache.responseQuestExec!.cache.history[^1].battle!.logs =
        [
            Blow("pt0"), Blow("enemy"),
            new() { action = "combo_start" }, Blow("pt1"), Blow("pt2"), Blow("pt3"), new() { action = "combo_end" },
            Blow("enemy"), Blow("follow"), Blow("enemy"),
        ];

        var camera = SceneManager.Instance.GetActiveScene<Battle>()!.battleCamera;
        List<double> all = [], attacks = [];
        while (!DialogManager.Instance.GetActive())
        {
            all.Add(Measure.Seconds(game.StepAndFinish));
            if (MathF.Abs(camera.Position.X) > 1) attacks.Add(all[^1]);
        }

        var median = Measure.Median(all);
        return
        [
            new("battle.stalls", all.Count(frame => frame > 3 * median), $"of {all.Count} frames"),
            new("battle.frame.ratio", Measure.Median(attacks) / home, ""),
        ];
    }

    private static Packdata.BattleLog Blow(string actor) => new() { actor = actor, action = "attack", value = "1234" };
}
