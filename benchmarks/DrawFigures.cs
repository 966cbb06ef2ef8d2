using Engine;

namespace Benchmarks;

internal static class DrawFigures
{
    /// <summary>Drawn steps of more than a frame's time, from the first capsule to the result of the first nine-fold draw.</summary>
    [Measures("draw.stalls", "draw.step.ms")]
    public static IEnumerable<Figure> Presentation()
    {
        using var game = new DrawnGame(nameof(S350_3_GachaDirect));
        var stage = Host.Current.World.FindComponent<Gacha.GachaEffectControler>()!;
        while (stage.still.ActiveSelf) game.StepAndFinish();

        List<double> steps = [];
        while (!DialogManager.Instance.GetActive()) steps.Add(Measure.Seconds(game.StepAndFinish) * 1000);
        return [new("draw.stalls", steps.Count(step => step > 33), ""), new("draw.step.ms", Measure.Median(steps), "ms")];
    }
}
