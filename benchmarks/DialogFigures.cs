using Engine;
using static ImageEffectFade;

namespace Benchmarks;

/// <summary>Dialogs and fades over the test screen that shows them, with the real server and real drawing.</summary>
internal static class DialogFigures
{
    /// <summary>
    /// From the call until the first frame with the window in it is drawn, pixels included: the median of 30 questions, each with a new
    /// text. The first one in the process, for which nothing is compiled or warm yet, is given apart.
    /// </summary>
    [Measures("dialog.open.ms", "dialog.open.first.ms")]
    public static IEnumerable<Figure> Open()
    {
        using var game = AtRest();
        var times = Enumerable.Range(0, 31).Select(MillisecondsToOpen).ToList();
        return [new("dialog.open.ms", Measure.Median(times.Skip(1)), "ms"), new("dialog.open.first.ms", times[0], "ms")];

        double MillisecondsToOpen(int round)
        {
            var quadsWithout = game.Counters.Quads;
            var seconds = Measure.Seconds(() =>
            {
                DialogManager.Instance.OpenText("APの回復", $"おにぎりを{round}個使って、APを回復しますか？", "やめる", null, "回復する", null);
                game.StepAndFinish();
            });
            if (game.Counters.Quads < quadsWithout + 20) throw new InvalidOperationException("The dialog is not in its first frame.");
            DialogManager.Instance.Close();
            game.Pause(0.5f);
            return seconds * 1000;
        }
    }

    /// <summary>The draws halfway through a scene fade, with mist and a blurred background, less those of a frame at rest.</summary>
    [Measures("fade.draws")]
    public static IEnumerable<Figure> Fade()
    {
        using var game = AtRest();
        var atRest = Draws();
        ImageEffectManager.Instance.BackgroundBlur = true;
        ImageEffectManager.Instance.Fade.PlayFade(0, 1, time: 1, FadeTarget.Scene, FadeType.Fade_Custom_, Color.White);
        game.Pause(0.5f);
        return [new("fade.draws", Draws() - atRest, "draws")];

        int Draws() => game.Counters.DrawCalls + game.Counters.BlurDraws;
    }

    /// <summary>The dialogs of the test screen's list that are scaled down or cut off a text, with the longest names and numbers.</summary>
    [Measures("dialogs.cramped")]
    public static IEnumerable<Figure> Cramped()
    {
        using var game = AtRest();
        var cramped = new DialogSamples(DialogSampleData.Longest, heard: _ => { }).All.Count(sample =>
        {
            sample.Open();
            game.Pause(0.3f);
            return DialogSamples.Cramped().Any();
        });
        return [new("dialogs.cramped", cramped, "dialogs")];
    }

    private static DrawnGame AtRest()
    {
        var game = new DrawnGame("Dialogs");
        game.Pause(2);
        return game;
    }
}
