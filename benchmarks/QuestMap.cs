/*
 * Compares drawn frames on a quest map with those at home, as a ratio of medians. Home is timed
 * for 90 frames before the map and 90 after, in one list, so a slow drift of the machine weighs
 * less.
 */
using StageSelect;
using ZevLib;
using static VeskSceneDefine;

namespace Benchmarks;

internal static class QuestMap
{
    private const string LargestMap = "quest_39";

    /// <summary>The median drawn frame while the figure walks all roads of the largest map, over that of home before and after.</summary>
    [Measures("map.walk.ratio")]
    public static IEnumerable<Figure> Walk()
    {
        using var game = new DrawnGame(nameof(S100_Home));
        List<double> home = [], map = [];
        StayHome();
        SceneManager.Instance.GetActiveScene<S100_Home>()!.Push(eSCENE.S201_1_StageSelect_, VeskSceneBase.Alone(LargestMap));
        game.WaitForScene(nameof(S201_1_StageSelect_));
        WalkFrom(Manager.Instance!.nodeData.root);

        NetworkAPI.Retire().Then(_ => S201_1_StageSelect_.Instance!.SceneBack());
        game.WaitForScene(nameof(S100_Home));
        StayHome();
        return [new("map.walk.ratio", Measure.Median(map) / Measure.Median(home), "")];

        void StayHome() => home.AddRange(Enumerable.Range(0, 90).Select(_ => Measure.Seconds(game.StepAndFinish)));

        // Goes depth first, and a place without links ends a branch. The links must not form a
        // circle, or this would not return.
        void WalkFrom(Node place)
        {
            var manager = Manager.Instance!;
            foreach (var next in place.Data.links.Select(manager.nodeData.GetNode))
            {
                // The start is given each time, because the walk down the link before has left the
                // figure elsewhere.
                manager.player.Move(place, next!, onArrival: null);
                while (manager.player.IsMove) map.Add(Measure.Seconds(game.StepAndFinish));
                WalkFrom(next!);
            }
        }
    }
}
