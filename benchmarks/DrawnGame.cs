using Desktop;
using Engine;
using Engine.Platform;

namespace Benchmarks;

/// <summary>The whole game with its server, drawn off the screen.</summary>
internal sealed class DrawnGame : Driver, IDisposable
{
    private readonly ScratchServer server;

    /// <param name="firstScene">Opened with the sample account, and waited for; null to start as a player does.</param>
    /// <param name="audio">Silent without one.</param>
    public DrawnGame(string? firstScene, bool dev = true, IAudioOutput? audio = null)
    {
        server = new ScratchServer(Clock);
        Warmup.CompileAhead(typeof(VeskGame).Assembly).Wait();      // a player's game has done that before the title
        Window = Window.Offscreen((int)WindowSize.X, (int)WindowSize.Y);
        var options = new HostOptions { BuiltInFolder = Folders.BuiltIn, DataFolder = server.DataFolder, Clock = Clock, Seed = 1 };
        Host = new Host(audio is null ? options : options with { Audio = audio });
        Host.Renderer = new Renderer(Window);
        var game = new GameOptions { Server = server.Address, Dev = dev, FirstScene = firstScene };
        if (VeskGame.Start(Host, game with { HelpCountsAsRead = firstScene != null }) is { } problem)
            throw new PlayException(problem);
        var scenes = VeskSceneManager.Instance;
        if (firstScene != null) WaitForScene(scenes.GetSceneName((int)scenes.FindScene(firstScene)!.Value)!);
    }

    public SteppedClock Clock { get; } = new(new DateTimeOffset(2026, 5, 13, 15, 0, 0, TimeSpan.Zero), TimeZoneInfo.Utc);

    /// <summary>Without one, time is stepped.</summary>
    public Pace? Pace { get; set; }

    /// <summary>While it is set, it gets the seconds of each step of stepped time, less the wait for loads and calls.</summary>
    public List<double>? StepTimes { get; set; }

    public DrawCounters Counters => Host.Renderer!.Counters;

    /// <summary>One frame, and the wait for its pixels.</summary>
    public void StepAndFinish()
    {
        Step();
        FinishPixels();
    }

    /// <summary>Plain steps leave theirs due, and the next frame that is timed would pay for them.</summary>
    public void FinishPixels() => Window!.Gl.Finish();

    public void Dispose()
    {
        Host.Dispose();
        Window?.Dispose();
        server.Dispose();
    }

    protected override void RunFrame()
    {
        if (Pace != null) Host.Step(Pace.Wait());
        else if (StepTimes == null) RunSteppedFrame(Clock);
        else if (Host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30))) StepTimes.Add(Measure.Seconds(() => RunSteppedFrame(Clock)));
        else throw Failure("A load or a call does not finish.");
    }
}
