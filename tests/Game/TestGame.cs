using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>The whole game without a window, stepped as fast as it goes. A logged exception or a missing part fails the test.</summary>
public sealed class TestGame : IDisposable
{
    private const float Patience = 90;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("solumea-test-");
    private readonly List<string> exceptions = [];

    private TestGame(Setup setup)
    {
        Log.Written += Note;
        Clock = new SteppedClock(setup.Now);
        Host = new Host(setup.Host(new HostOptions
        {
            BuiltInFolder = Path.Combine(Repository, "build", "content", "builtin"),
            DataFolder = folder.FullName,
            Clock = Clock,
            Seed = 1,
        }));

        var options = new GameOptions
        {
            Server = new Uri("http://127.0.0.1:9/"),
            Dev = true,
            FirstScene = setup.Scene,
            MoreScreens = [.. setup.Screens.Append(typeof(Blank)).Select(screen => (screen.Name, screen))],
        };
        Assert.That(VeskGame.Start(Host, options), Is.Null);
    }

    public static string Repository { get; } = FindRepository(AppContext.BaseDirectory);

    public Host Host { get; }

    public SteppedClock Clock { get; }

    /// <summary>Every line of the log so far, but for exceptions.</summary>
    public List<string> Logged { get; } = [];

    /// <summary>Starts at a screen and waits until it runs; by default at an empty one.</summary>
    /// <param name="screens">Screens of the test's own, each under the name of its class.</param>
    public static TestGame Start(string scene = nameof(Blank), params Type[] screens) => Start(new Setup { Scene = scene, Screens = screens });

    public static TestGame Start(Setup setup)
    {
        var game = new TestGame(setup);
        try
        {
            if (setup.Scene != null) game.WaitForScene(setup.Scene);
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>Time stands still while a load or a call is in flight.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            if (!Host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30))) Assert.Fail("A worker does not finish.");
            Clock.Advance(TimeSpan.FromSeconds(Host.StepSeconds));
            Host.Step();
        }
    }

    public void Pause(float seconds) => Step((int)MathF.Round(seconds * Host.StepsPerSecond));

    /// <returns>The frames that it took.</returns>
    public int WaitUntil(Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var frames = 0;
        for (; !condition(); frames++)
        {
            if (frames > Patience * Host.StepsPerSecond) Assert.Fail($"Waited in vain for {what}. The log ends:\n{string.Join('\n', Logged.TakeLast(8))}");
            Step();
        }

        return frames;
    }

    public int WaitForScene(string name) => WaitUntil(() => name.Equals(VeskGame.RunningScene, StringComparison.OrdinalIgnoreCase), name);

    public T Scene<T>() where T : SceneRootBase => SceneManager.Instance.GetActiveScene<T>()!;

    /// <summary>What a part that is switched on says, by its tag (<c>Text/Title</c>) or button name; null if there is none.</summary>
    public string? Read(string part) => ShownParts.Read(part);

    /// <summary>Clicks a button or a tagged part where the pointer can reach it. It fails if that is hidden or covered.</summary>
    /// <param name="index">Which of those of that name that can be reached, such as the row among those in view.</param>
    public void Press(string part, int index = 0)
    {
        var pixel = ShownParts.PixelOf(part, index) ?? throw new AssertionException($"No {part} can be pressed.");
        Drag(Canvas.ToUnits(pixel), Canvas.ToUnits(pixel), frames: 0);
    }

    /// <summary>A press and a release at a point in canvas units, and the frames that they take.</summary>
    public void Click(float x, float y) => Drag(new Vector2(x, y), new Vector2(x, y), frames: 0);

    public void Drag(Vector2 from, Vector2 to, int frames = 4)
    {
        Host.Input.Press(Canvas.ToPixels(from));
        Step();
        for (var i = 1; i <= frames; i++)
        {
            Host.Input.Move(Canvas.ToPixels(Vector2.Lerp(from, to, i / (float)frames)));
            Step();
        }

        Host.Input.Release(Canvas.ToPixels(to));
        Step();
    }

    /// <summary>The exceptions logged so far, which then no longer fail the test.</summary>
    public List<string> TakeExceptions()
    {
        List<string> taken = [.. exceptions];
        exceptions.Clear();
        return taken;
    }

    public void Dispose()
    {
        var missingParts = MissingParts.Take();
        Host.Dispose();
        Log.Written -= Note;
        folder.Delete(recursive: true);
        Assert.That(exceptions, Is.Empty);
        if (missingParts is not []) Assert.Fail(string.Join('\n', missingParts));
    }

    private static string FindRepository(string folder) =>
        File.Exists(Path.Combine(folder, "Solumea.slnx")) ? folder : FindRepository(Path.GetDirectoryName(folder)!);

    private void Note(LogLevel level, string text) => (level == LogLevel.Exception ? exceptions : Logged).Add(text);

    /// <summary>How a game differs from the usual one.</summary>
    public sealed record Setup
    {
        /// <summary>Null to start as a player does.</summary>
        public string? Scene { get; init; } = nameof(Blank);

        public IReadOnlyList<Type> Screens { get; init; } = [];

        /// <summary>The local time at the start.</summary>
        public DateTime Now { get; init; } = new(2026, 5, 13, 15, 0, 0);

        public Func<HostOptions, HostOptions> Host { get; init; } = options => options;
    }

    /// <summary>A screen with nothing on it, for tests of what lies below the screens.</summary>
    public class Blank : SceneRootBase
    {
        protected override SceneBase? CreateSceneSubName(int subID) => null;

        protected override void onInit() => EventActive = true;
    }
}

/// <summary>A clock in Japan that moves only when it is told to.</summary>
public sealed class SteppedClock(DateTime localStart) : TimeProvider
{
    private static readonly TimeZoneInfo Japan = TimeZoneInfo.CreateCustomTimeZone("Japan", TimeSpan.FromHours(9), null, null);

    private long utcTicks = (localStart - Japan.BaseUtcOffset).Ticks;

    public override TimeZoneInfo LocalTimeZone => Japan;

    public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref utcTicks), TimeSpan.Zero);

    public void Advance(TimeSpan time) => Interlocked.Add(ref utcTicks, time.Ticks);
}
