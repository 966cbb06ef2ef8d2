using System.Diagnostics;
using Desktop;
using Engine;
using Engine.Platform;

namespace Benchmarks;

/// <summary>Characters among the resident managers, without a screen.</summary>
internal static class Characters
{
    /// <summary>These have the longest hair, and so the most springs.</summary>
    private static readonly int[] Three = [9, 13, 104];

    /// <summary>A whole frame with three characters who walk, talk and look about, up to the finished draw list.</summary>
    [Measures("figure.frame", "figure.frame.bytes")]
    public static IEnumerable<Figure> Frame() => WithGame(window: null, host =>
    {
        foreach (var (i, id) in Three.Index())
        {
            var figure = Show(host, id, x: (i - 1) * 0.5f).Controller!;
            figure.SetMotion("motion_pos_00060", 0);
            figure.SetIK(headWeight: 1, bodyWeight: 0.5f);
            figure.SetTalk(10_000);
        }

        var bytes = Measure.Bytes(() => host.Step(), rounds: 5000);
        var seconds = Measure.Median(Enumerable.Range(0, 1000).Select(_ => Measure.Seconds(() => host.Step())));
        return [new("figure.frame", seconds * 1000, "ms"), new("figure.frame.bytes", bytes, "bytes")];
    });

    /// <summary>
    /// From asking for a character whose archives are in the cache but not in memory to the frame that shows it, at the game's pace
    /// and without a graphics card: the median over the cast. Also the longest step of the game on the way.
    /// </summary>
    [Measures("figure.build", "figure.build.step")]
    public static IEnumerable<Figure> Build() => WithGame(window: null, host =>
    {
        foreach (var id in CharacterTables.Ids) Show(host, id).Release();
        var builds = CharacterTables.Ids.Select(id => TimeBuild(host, id)).ToList();
        return
        [
            new("figure.build", Measure.Median(builds.Select(build => build.Whole)) * 1000, "ms"),
            new("figure.build.step", builds.Max(build => build.LongestStep) * 1000, "ms"),
        ];
    });

    /// <summary>Processor time on all cores for a frame of 1136 × 640 with only the partner in it, as large as at home.</summary>
    [Measures("figure.paint")]
    public static IEnumerable<Figure> Paint()
    {
        using var window = Window.Offscreen(1136, 640);
        return WithGame(window, host =>
        {
            Show(host, Three[0]);
            return [new("figure.paint", Measure.Median(Enumerable.Range(0, 10).Select(_ => DrawFrames(20))), "ms")];

            double DrawFrames(int count)
            {
                var before = Environment.CpuUsage.TotalTime;
                for (var i = 0; i < count; i++)
                {
                    host.Step();
                    window.Gl.Finish();
                }

                return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / count;
            }
        });
    }

    private static (double Whole, double LongestStep) TimeBuild(Host host, int id)
    {
        AssetBundleManager.Unload();
        var view = new ViewCharacterInstance();
        var watch = Stopwatch.StartNew();
        view.Setup(new() { _m_charaID = id }, ready => ready!.SetFade(true, 0));
        var longest = 0.0;
        for (var frame = 1; !view.IsComplete; frame++)
        {
            Thread.Sleep(Math.Max(0, frame * 1000 / Host.StepsPerSecond - (int)watch.ElapsedMilliseconds));
            longest = Math.Max(longest, Measure.Seconds(() => host.Step()));
        }

        var whole = watch.Elapsed.TotalSeconds;
        view.Release();
        return (whole, longest);
    }

    private static ViewCharacterInstance Show(Host host, int id, float x = 0)
    {
        var view = new ViewCharacterInstance();
        var hasEnded = false;
        view.Setup(new() { _m_charaID = id }, _ => hasEnded = true);
        while (!hasEnded)
        {
            host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30));
            host.Step();
        }

        if (!view.IsComplete) throw new InvalidOperationException($"Character {id} could not be built.");
        view.Position2 = new Vector2(x, -1);
        view.SetFade(true, 0);
        return view;
    }

    private static Figure[] WithGame(Window? window, Func<Host, Figure[]> measure)
    {
        using var server = new ScratchServer();
        using var host = new Host(new HostOptions { BuiltInFolder = Folders.BuiltIn, DataFolder = server.DataFolder });
        host.Renderer = new Renderer(window);
        if (VeskGame.Start(host, new GameOptions { Server = server.Address }) is { } problem) throw new InvalidOperationException(problem);
        host.World.FindComponent<BootSetup>()!.DestroyNow();
        AssetBundleManager.AssetBundleDirectoryURL = server.ArchiveAddress;
        ViewCharacterManager.Instance.InitCameraState();
        return measure(host);
    }
}
