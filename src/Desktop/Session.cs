using System.Runtime.InteropServices;
using Engine.Platform;

namespace Desktop;

/// <summary>One run of the game: in a window at its real pace, or headless in stepped time.</summary>
internal sealed class Session : Driver, IDisposable
{
    /// <summary>Fades and late pictures follow a screen's arrival for about this long.</summary>
    private const int FramesToSettle = Host.StepsPerSecond;

    /// <summary>The runtime asks for the time zone once; a laptop may travel with the game open.</summary>
    private const int FramesPerZone = 30 * Host.StepsPerSecond;

    private readonly Options options;
    private readonly SdlAudio? audio;
    private readonly Pace pace = new();
    private volatile bool wasInterrupted;

    /// <exception cref="NoWindowException"/>
    public Session(Options options, HostOptions hostOptions)
    {
        (this.options, WindowSize) = (options, new Vector2(options.Size.Width, options.Size.Height));
        if (!options.Headless)
        {
            SystemDevice.Introduce(Folders.Program, GameSettings.Title);
            audio = new SdlAudio();
            var pictures = options.Script == null ? Folders.Pictures : null;       // a script's photos stay with its data
            hostOptions = hostOptions with { Audio = audio, Device = new SystemDevice(), PicturesFolder = pictures };
        }

        Host = new Host(hostOptions);
        VeskGame.ReadAhead(Host);
        if (!options.Headless)
        {
            Window = Window.Open(GameSettings.Title, options.Size.Width, options.Size.Height);
            Window.WhileHeld = GoOnWhileHeld;
            Host.Renderer = new Renderer(Window);
            if (Host.BuiltIn.Load<Texture>("app_icon") is { } icon) Window.SetIcon(icon);
        }

        Host.ScreenSize = (Window?.Area ?? Window.AreaIn(WindowSize)).Size;

        // The last comes when the terminal is closed. On a Mac, a double click opens one behind the game.
        PosixSignal[] ends = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];

        // They hold until the program ends, since the server closes its files after the session. A finalizer would take them back.
        foreach (var signal in ends) GC.SuppressFinalize(PosixSignalRegistration.Create(signal, Interrupt));
    }

    public bool IsOver => wasInterrupted || Window is { IsClosing: true } || Time.SinceStart >= options.Seconds;

    /// <summary>Waits until a screen runs and has loaded nothing for a while. If none does, the picture shows why.</summary>
    public void ShotWhenSettled(string file)
    {
        var calmFrames = 0;
        try
        {
            WaitUntil(() => IsOver || CountCalmFrames() > FramesToSettle, "a screen that has settled");
        }
        finally
        {
            Shot(file);
        }

        int CountCalmFrames() => calmFrames = VeskGame.RunningScene == null || Host.Workers.IsBusy ? 0 : calmFrames + 1;
    }

    public void Dispose()
    {
        Host.Dispose();
        Window?.Dispose();
        audio?.Dispose();       // fades, which nobody should wait for before a window
    }

    protected override void RunFrame()
    {
        if (IsOver) throw Failure("The game was ended first.");
        if (Host.Options.Clock is SteppedClock clock) RunSteppedFrame(clock);
        else RunWindowFrame(Window!);
        if (Time.Frame == 1) Log.Info("The first frame is done.");
    }

    private void RunWindowFrame(Window window)
    {
        if (Time.Frame % FramesPerZone == 0) TimeZoneInfo.ClearCachedData();
        var seconds = pace.Wait();
        window.Feed(Host);
        Host.Step(seconds, isSeen: !window.IsMinimised);
        window.Present();
    }

    private void GoOnWhileHeld()
    {
        if (!pace.IsNearlyDue) return;
        Host.ScreenSize = Window!.Area.Size;
        Host.Step(pace.Wait());
        Window.Present();
    }

    private void Interrupt(PosixSignalContext signal)
    {
        // The second one ends the program at once, but a terminal that is closed may send two by itself.
        signal.Cancel = !wasInterrupted || signal.Signal == PosixSignal.SIGHUP;
        wasInterrupted = true;
    }
}
