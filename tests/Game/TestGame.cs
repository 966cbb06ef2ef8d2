using Desktop;
using Server;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>
/// The game and its server without a window, stepped as fast as it goes. A logged exception or a missing part fails the test.
/// </summary>
public sealed class TestGame : Driver, IDisposable
{
    private static readonly TimeZoneInfo Japan = TimeZoneInfo.CreateCustomTimeZone("Japan", TimeSpan.FromHours(9), null, null);

    private readonly DirectoryInfo? ownFolder;
    private readonly ServerOptions serverOptions;
    private readonly List<string> exceptions = [];
    private LocalServer server;

    private TestGame(Setup setup)
    {
        Log.Written += Note;
        Clock = new SteppedClock(new DateTimeOffset(setup.Now, Japan.BaseUtcOffset), Japan);
        var folder = setup.Folder ?? (ownFolder = Directory.CreateTempSubdirectory("solumea-test-")).FullName;
        serverOptions = setup.Server(new ServerOptions
        {
            DataFolder = folder,
            GameDataFolder = Folders.GameData,
            ArchiveFolder = Folders.Archives,
            Dev = true,
            TimeProvider = Clock,
            Seed = 1,
        });
        server = LocalServer.StartAsync(serverOptions).GetAwaiter().GetResult();
        serverOptions = serverOptions with { Port = server.Address.Port };
        Host = new Host(setup.Host(new HostOptions
        {
            BuiltInFolder = Folders.BuiltIn,
            DataFolder = folder,
            Clock = Clock,
            Seed = 1,
            DecodesOnDemand = true,
            Transport = setup.Wire ?? new WebTransport(),
        }));

        var options = new GameOptions
        {
            Server = server.Address,
            RestoredFiles = server.RestoredFiles,
            ServerHoldsAccount = server.HadAccounts,
            StoreKeyFile = serverOptions.StoreKeyFile,
            Dev = setup.Dev,
            OffersDebugMenu = setup.OffersDebugMenu,
            FirstScene = setup.Scene,
            HelpCountsAsRead = setup is { Scene: not null, OpensHelp: false },
            BootsOffline = setup.Scene == nameof(Blank),
            MoreScreens = [.. setup.Screens.Append(typeof(Blank)).Select(screen => (screen.Name, screen))],
        };
        Assert.That(VeskGame.Start(Host, options), Is.Null);
    }

    /// <summary>The content's sources, as the builder reads them.</summary>
    internal static ContentBuilder.Sources Sources { get; } = new(Folders.Root);

    public SteppedClock Clock { get; }

    /// <summary>Every line of the log so far, but for exceptions.</summary>
    public List<string> Logged { get; } = [];

    /// <summary>Those of its lines that report an error, such as a name that does not exist.</summary>
    public List<string> Errors { get; } = [];

    public MemoryDevice Device => (MemoryDevice)Host.Options.Device;

    /// <summary>Starts the game and runs no frame yet.</summary>
    public static TestGame Launch(Setup setup) => new(setup);

    /// <summary>Starts at a screen and waits until it runs; by default at an empty one.</summary>
    /// <param name="screens">Screens of the test's own, each under the name of its class.</param>
    public static TestGame Start(string scene = nameof(Blank), params Type[] screens) =>
        Start(new Setup { Scene = scene, Screens = screens });

    public static TestGame Start(Setup setup)
    {
        var game = new TestGame(setup);
        try
        {
            var scenes = VeskSceneManager.Instance;
            if (setup.Scene != null) game.WaitForScene(scenes.GetSceneName((int)scenes.FindScene(setup.Scene)!.Value)!);
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    public T Scene<T>() where T : SceneRootBase => SceneManager.Instance.GetActiveScene<T>()!;

    /// <summary>Where a click reaches a part right now; null while it is hidden or covered.</summary>
    public Vector2? PixelOf(string part) => ShownParts.FindAll(part).Select(HitTest.PixelOf).FirstOrDefault(pixel => pixel != null);

    /// <summary>The exceptions logged so far, which then no longer fail the test.</summary>
    public List<string> TakeExceptions()
    {
        List<string> taken = [.. exceptions];
        exceptions.Clear();
        return taken;
    }

    /// <summary>Until <see cref="StartServer"/>, nobody answers at its address.</summary>
    public void StopServer() => server.DisposeAsync().AsTask().Wait();

    public void StartServer() => server = LocalServer.StartAsync(serverOptions).GetAwaiter().GetResult();

    public void Dispose()
    {
        var missingParts = MissingParts.Take();
        Host.Dispose();
        Window?.Dispose();
        Log.Written -= Note;
        StopServer();
        ownFolder?.Delete(recursive: true);
        Assert.That(exceptions, Is.Empty);
        if (missingParts is not []) Assert.Fail(string.Join('\n', missingParts));
    }

    protected override void RunFrame() => RunSteppedFrame(Clock);

    protected override PlayException Failure(string message) =>
        new($"{message} The log ends:\n{string.Join('\n', Logged.TakeLast(8).Select(text => text[..Math.Min(text.Length, 300)]))}");

    private void Note(LogLevel level, string text)
    {
        (level == LogLevel.Exception ? exceptions : Logged).Add(text);
        if (level == LogLevel.Error) Errors.Add(text);
    }

    /// <summary>How a game differs from the usual one.</summary>
    public sealed record Setup
    {
        /// <summary>Null to start as a player does.</summary>
        public string? Scene { get; init; } = nameof(Blank);

        public IReadOnlyList<Type> Screens { get; init; } = [];

        /// <summary>Help opens at a screen's first visit, as it always does in a game that starts as a player's.</summary>
        public bool OpensHelp { get; init; }

        /// <summary>Of the game; the server has its development paths unless <see cref="Server"/> says otherwise.</summary>
        public bool Dev { get; init; } = true;

        public bool OffersDebugMenu { get; init; }

        /// <summary>The local time at the start.</summary>
        public DateTime Now { get; init; } = new(2026, 5, 13, 15, 0, 0);

        /// <summary>A data folder that outlives this game, so that another can start on the same files.</summary>
        public string? Folder { get; init; }

        /// <summary>Between the game and its server.</summary>
        public IHttpTransport? Wire { get; init; }

        public Func<ServerOptions, ServerOptions> Server { get; init; } = options => options;

        public Func<HostOptions, HostOptions> Host { get; init; } = options => options;
    }

    /// <summary>A screen with nothing on it, for tests of what lies below the screens.</summary>
    public class Blank : SceneRootBase
    {
        protected override SceneBase? CreateSceneSubName(int subID) => null;

        protected override void onInit() => EventActive = true;
    }
}
