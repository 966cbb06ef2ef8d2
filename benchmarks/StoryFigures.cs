using CutSceneMaker;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>The story screen, with the real server and real drawing.</summary>
internal static class StoryFigures
{
    private const string Longest = "limited_3_close";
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

    /// <summary>Steps for which the way to the canteen stays fully covered: a place and two new figures, from a warm cache.</summary>
    [Measures("stage.place")]
    public static IEnumerable<Figure> Place()
    {
        using var game = new DrawnGame("script_prologue_5");
        game.Host.Renderer = new Renderer(null);
        var cover = ImageEffectManager.Instance.Fade.GetFadeState(ImageEffectFade.FadeTarget.Model)!;
        foreach (var archive in ArchivesOf(character: 4).Append("2DBg/bg2d_010"))
        {
            var isCached = false;
            AssetBundleManager.LoadAssetBundle(archive, (_, _) => isCached = true);
            game.WaitUntil(() => isCached);
            AssetBundleManager.Unload(AssetName.Of(archive));
        }

        var player = ScenarioUtil.FindScenePlayer()!;
        game.WaitUntil(() =>
        {
            player.OnTap();
            return cover.alpha == 1;
        });

        // In real time, since loading does not wait for steps.
        game.Pace = new Pace();
        return [new("stage.place", game.WaitUntil(() => cover.alpha < 1), "steps")];

        static string[] ArchivesOf(int character) =>
        [
            CharacterTables.BodyPath(character) + CharacterTables.SizeSuffix(character), CharacterTables.HeadPath(character),
            CharacterTables.HairPath(character), CharacterTables.AccessoryPath(character),
        ];
    }
}
