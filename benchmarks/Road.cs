using System.Diagnostics;
using Desktop;
using Engine;
using ZevLib;
using static VeskSceneDefine;

namespace Benchmarks;

internal static class Road
{
    /// <summary>The notice: its pause, 3 s, and "out" with the fade. The title: its pause, and the 8 frames of "in".</summary>
    private const double WaitsBeforeTheTitle = 0.5 + 3 + 0.5 + 0.5 + 8.0 / Host.StepsPerSecond;

    /// <summary>
    /// From <c>./play</c>, all built, to a title that takes presses, less the screens' timed waits: the median of three.
    /// Also the share of it that no faster machine would save, because steps, calls and loads each take whole frames.
    /// </summary>
    [Measures("road.title")]
    public static IEnumerable<Figure> ToTheTitle()
    {
        var data = Directory.CreateTempSubdirectory("solumea-bench-");
        var script = Path.Combine(data.FullName, "script.txt");
        File.WriteAllText(script, "wait TITLE\ntext Text/CopyLight\n");
        var seconds = Enumerable.Range(0, 4).Select(_ => SecondsToFirstLine("--data", data.FullName, "--script", script)).ToList();
        data.Delete(recursive: true);
        using var stepped = new DrawnGame(firstScene: null);
        stepped.WaitForScene(nameof(eSCENE.TITLE));
        return
        [
            new("road.title", Measure.Median(seconds.Skip(1)) - WaitsBeforeTheTitle, "s"),
            new("road.title.steps", Time.SinceStart - WaitsBeforeTheTitle, "s"),
        ];
    }

    /// <summary>
    /// A change between title and home at the window's pace, less the frames that it takes when files, server and drawing cost
    /// no time at all. The mean of both ways, and the median of three rounds.
    /// </summary>
    [Measures("road.change")]
    public static IEnumerable<Figure> Change()
    {
        using var game = new DrawnGame(nameof(S100_Home));
        game.ThereAndBack();
        var timed = game.ThereAndBack() * Host.StepSeconds;
        game.Pace = new Pace();
        var seconds = Measure.Median(Enumerable.Range(0, 3).Select(_ => Measure.Seconds(() => game.ThereAndBack())));
        return [new("road.change", (seconds - timed) / 2, "s")];
    }

    /// <summary>
    /// Draw calls of home, and what a frame of it allocates while AP is full and no visitor comes. It spans a change of hint,
    /// after each hint has passed once: a letter that is drawn for the first time does allocate.
    /// </summary>
    [Measures("home.draws", "home.bytes")]
    public static IEnumerable<Figure> QuietHome()
    {
        using var game = new DrawnGame(nameof(S100_Home));
        game.Clock.Advance(TimeSpan.FromMinutes(30));
        SceneManager.Instance.GetActiveScene<S100_Home>()!.condition._m_subpartner!.SetupLogin(true);
        var renderer = game.Host.Renderer!;
        renderer.DrawsEveryFrame = false;
        for (var seconds = 0; seconds < 100; seconds += 5)
        {
            game.Pause(5);
            renderer.Draw();
        }

        renderer.DrawsEveryFrame = true;
        var bytes = Measure.Bytes(() => game.Step(), rounds: 25 * Host.StepsPerSecond);
        return [new("home.draws", renderer.Counters.DrawCalls, "calls"), new("home.bytes", bytes, "bytes")];
    }

    /// <summary>
    /// The living objects of game and server together, at home after ten changes of screen and after a hundred.
    /// Voices are kept once heard, so it grows until the title has called in all of them.
    /// </summary>
    [Measures("home.memory")]
    public static IEnumerable<Figure> Memory()
    {
        using var game = new DrawnGame(nameof(S100_Home));
        return [new("home.memory.10", After(10), "MB"), new("home.memory.100", After(90), "MB")];

        double After(int changes)
        {
            game.Host.Renderer!.DrawsEveryFrame = false;
            for (var i = 0; i < changes / 2; i++) game.ThereAndBack();
            return GC.GetTotalMemory(forceFullCollection: true) / 1e6;
        }
    }

    private static double SecondsToFirstLine(params string[] switches)
    {
        var command = new ProcessStartInfo(Path.Combine(Folders.Root, "play"), switches) { RedirectStandardOutput = true };
        command.Environment.Remove("SDL_VIDEO_DRIVER");
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(command)!;
        var seconds = game.StandardOutput.ReadLine() != null ? watch.Elapsed.TotalSeconds : throw new PlayException("No title came.");
        game.WaitForExit();
        return seconds;
    }

    /// <returns>The frames that it took to the title and home again.</returns>
    private static int ThereAndBack(this DrawnGame game) => game.GoTo(eSCENE.TITLE) + game.GoTo(eSCENE.S100_Home);

    private static int GoTo(this DrawnGame game, eSCENE scene)
    {
        SceneManager.Instance.GetActiveScene<VeskSceneBase>()!.Next(scene);
        var frames = game.WaitForScene($"{scene}");
        if (game.Host.Renderer is { DrawsEveryFrame: false } renderer) renderer.Draw();
        return frames;
    }
}
