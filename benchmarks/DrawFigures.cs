using Engine;
using ZevLib;

namespace Benchmarks;

internal static class DrawFigures
{
    /// <summary>Drawn steps of more than a frame's time, from the first capsule to the result of the first nine-fold draw.</summary>
    /// <remarks>The ratio is that of its median step to one at home, which says something on a busy machine too.</remarks>
    [Measures("draw.stalls", "draw.step.ratio")]
    public static IEnumerable<Figure> Presentation()
    {
        using var game = new DrawnGame(nameof(S350_3_GachaDirect));
        var stage = Host.Current.World.FindComponent<Gacha.GachaEffectControler>()!;
        while (stage.still.ActiveSelf) game.StepAndFinish();

        List<double> steps = [];
        while (!DialogManager.Instance.GetActive()) steps.Add(Measure.Seconds(game.StepAndFinish) * 1000);

        SceneManager.Instance.GetActiveScene<S350_3_GachaDirect>()!.Pop();
        DialogManager.Instance.Close();
        game.WaitForScene(nameof(S100_Home));
        var home = Measure.Median([.. Enumerable.Range(0, 120).Select(_ => Measure.Seconds(game.StepAndFinish) * 1000)]);
        return [new("draw.stalls", steps.Count(step => step > 33), ""), new("draw.step.ratio", Measure.Median(steps) / home, "")];
    }
}
