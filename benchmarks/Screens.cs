using System.Runtime.CompilerServices;
using Engine;
using ZevLib;

namespace Benchmarks;

/// <summary>All of a player's screens, one after the other, each as it opens alone.</summary>
internal static class Screens
{
    /// <summary>What a screen takes that asks for nothing: the change, each of its steps once, and the pause of half a second.</summary>
    private const int TimedSteps = 21;

    /// <summary>The layers of a battle lie still for so long before they are set up.</summary>
    private const double PauseOfBattle = 0.3;

    /// <summary>
    /// From the end of the screen before to one that comes in, less <see cref="TimedSteps"/> and <see cref="PauseOfBattle"/>. So the
    /// animations of both do not count, nor what stands in for earlier screens. All have been open once before. A step counts as long as it
    /// takes with its loads and calls, and at least a frame's time.
    /// <para>Also the longest step, without loads and calls, of both times. The frames are worked out, but not painted.</para>
    /// </summary>
    [Measures("screens.open", "screens.stall")]
    public static IEnumerable<Figure> Open()
    {
        using var game = Start();
        var first = game.VisitAll(game.Open);
        var second = game.VisitAll(game.Open);
        return
        [
            Worst("screens.open", second, visit => visit.Seconds, "s"),
            Worst("screens.stall", [.. first, .. second], visit => visit.Longest * 1000, "ms"),
        ];
    }

    /// <summary>
    /// Half a minute after a screen has opened, when what plays by itself has ended. A frame with a load or a call in flight does not count.
    /// Of the others the tenth that allocates most does not: a clock makes a new text in one frame of thirty.
    /// </summary>
    [Measures("screens.rest.bytes")]
    public static IEnumerable<Figure> Rest()
    {
        using var game = Start();
        var screens = game.VisitAll(name =>
        {
            game.Open(name);
            game.Pause(30);
            List<double> frames = [];
            while (frames.Count < 90)
            {
                var isQuiet = !game.Host.Workers.IsBusy;
                var before = GC.GetAllocatedBytesForCurrentThread();
                game.Step();
                if (isQuiet) frames.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            }

            return Measure.Percentile(frames, 90);
        });
        return [Worst("screens.rest.bytes", screens, bytes => bytes, "bytes")];
    }

    /// <summary>
    /// The living objects of game and server together after the fifth round less those after the second. At the title, where nobody
    /// stands, and after a minute, for which the archives of characters are kept.
    /// </summary>
    [Measures("play.memory")]
    public static IEnumerable<Figure> Memory()
    {
        using var game = Start();
        var second = After(2);
        return [new("play.memory", After(3) - second, $"MB, from {second:0.0}")];

        double After(int rounds)
        {
            for (var i = 0; i < rounds; i++) game.VisitAll(game.Open);
            game.Open(nameof(VeskSceneDefine.eSCENE.TITLE));
            game.Pause(70);
            return GC.GetTotalMemory(forceFullCollection: true) / 1e6;
        }
    }

    private static DrawnGame Start() => new(nameof(S100_Home), dev: false) { Host = { Renderer = new Renderer(null) } };

    /// <summary>Those that only lead on to another are left out of the result.</summary>
    private static List<(string Screen, T Result)> VisitAll<T>(this DrawnGame game, Func<string, T> visit)
    {
        List<(string, T)> results = [];
        foreach (var scene in VeskSceneManager.Instance.PlayerScenes)
        {
            var name = $"{scene}";
            var result = visit(name);
            if (VeskGame.RunningScene == name) results.Add((name, result));
        }

        game.Clock.Advance(TimeSpan.FromHours(1));      // gives back the AP that the quests took
        return results;
    }

    private static (double Seconds, double Longest) Open(this DrawnGame game, string name)
    {
        var scenes = VeskSceneManager.Instance;
        var last = scenes.GetActiveScene<VeskSceneBase>()!;
        last.Next(scenes.FindScene(name)!.Value, VeskSceneBase.Alone(name));
        game.WaitUntil(() => scenes.IsChanging);

        game.StepTimes = [];
        var seconds = -TimedSteps * Host.StepSeconds - (name == nameof(Battle) ? PauseOfBattle : 0);
        while (VeskGame.RunningScene == null)
        {
            var counts = scenes.IsChanging || FlowOf(scenes.GetActiveScene<VeskSceneBase>()!).NowFunc is { Method.Name: not "FuncAnimationWait" };
            var step = Measure.Seconds(() => game.Step());
            if (counts) seconds += Math.Max(step, Host.StepSeconds);
        }

        var longest = game.StepTimes.Max();
        game.StepTimes = null;
        return (seconds, longest);
    }

    /// <summary>The screen's steps from its first call until it has come in.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_m_funcFlow")]
    private static extern ref FuncFlow FlowOf(VeskSceneBase screen);

    private static Figure Worst<T>(string name, List<(string Screen, T Result)> screens, Func<T, double> value, string unit)
    {
        var worst = screens.MaxBy(screen => value(screen.Result));
        return new(name, value(worst.Result), $"{unit}, {worst.Screen}");
    }
}
