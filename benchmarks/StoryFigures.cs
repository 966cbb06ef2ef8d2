using CutSceneMaker;
using Engine;

namespace Benchmarks;

/// <summary>The story screen, with the real server and real drawing.</summary>
internal static class StoryFigures
{
    private const string Longest = "script_prologue_5";
    private const int ReadMarks = 2000;

    /// <summary>
    /// Steps lost while the longest story is fast-forwarded through ten lines and then jumped to its end, with every line a new read
    /// mark beside 2,000 stored ones. A step that takes longer than its 33 ms loses the next; painting in software is left out.
    /// </summary>
    [Measures("story.lost", "story.step.ms")]
    public static IEnumerable<Figure> Lost()
    {
        using var game = new DrawnGame(Longest);
        for (var i = 0; i < ReadMarks; i++) new ScenarioReadMark().Save($"{i}人めが、きょうも四つ辻で、おにぎりを一つ買っていきました。");
        game.Pause(1);

        var (player, renderer) = (ScenarioUtil.FindScenePlayer()!, game.Host.Renderer = new Renderer(null));
        renderer.Draw();
        List<double> steps = [Step(player.SkipPlay)];
        while (player.backlog.backLogParams.Count < 10) steps.Add(Step());
        while (player.isPlayScenario) steps.Add(Step(player.bm.selectBaloon == null ? player.JumpScenario : Answer));
        return
        [
            new("story.lost", steps.Sum(seconds => Math.Floor(seconds / Host.StepSeconds)), "steps"),
            new("story.step.ms", steps.Max() * 1000, "ms"),
        ];

        void Answer() => player.bm.selectionAct[0](null);

        double Step(Action? first = null)
        {
            game.Host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(Host.StepSeconds));
            return Measure.Seconds(() =>
            {
                first?.Invoke();
                game.Host.Step();
            });
        }
    }
}
