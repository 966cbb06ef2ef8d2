using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using System.Text;
using Desktop;
using Engine.Platform;
using Server;

// Windows' shell, which opens web pages, wants what [STAThread] says. Top-level statements cannot carry that.
if (OperatingSystem.IsWindows())
{
    Thread.CurrentThread.TrySetApartmentState(ApartmentState.Unknown);      // or .NET keeps its own choice
    Thread.CurrentThread.TrySetApartmentState(ApartmentState.STA);
}

// DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=0 in the environment would let the user's language into every number of the content.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

SystemDevice.JoinConsole();
Console.OutputEncoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
Options options;
try
{
    options = Options.Parse(args);
}
catch (FormatException error)
{
    Complain(Trouble.Of(new FormatException($"{error.Message} --help lists the switches.")));
    return 2;
}

if (options.Help)
{
    Console.WriteLine(Options.Usage);
    return 0;
}

var uptime = Stopwatch.StartNew();
Log.Level = options.Log;
Log.Written += Print;

try
{
    if (!Array.TrueForAll([Folders.BuiltIn, Folders.Archives, Folders.GameData], Directory.Exists)) return Complain(Trouble.FilesMissing);
    Run();
    return 0;
}
catch (Exception error)
{
    return Complain(Trouble.Of(error, options.Headless));
}

int Complain(Trouble trouble)
{
    Console.Error.WriteLine(trouble.ForTerminal);
    if (Console.IsErrorRedirected && Console.IsInputRedirected && Options.AreOfPlayer(args))
        SystemDevice.ShowMessage(GameSettings.Title, trouble.ForPlayer, Folders.BuiltIn);
    return 1;
}

// The server calls it too, from its own threads.
void Print(LogLevel level, string text)
{
    if (level < Log.Level) return;
    try
    {
        Console.Error.WriteLine($"{uptime.Elapsed.TotalSeconds,7:0.00} {level.ToString().ToLowerInvariant()}: {text}");
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        // Its terminal was closed, and the game still has to save.
    }
}

void Run()
{
    var script = options.Script is { } file ? new Script(file, File.ReadAllText(file), Console.Out) : null;
    var clock = options switch
    {
        { Day: { } day } => new SteppedClock(new DateTimeOffset(day, new TimeOnly(hour: 15, minute: 0), TimeSpan.Zero), TimeZoneInfo.Utc),
        { Headless: true } => new SteppedClock(DateTimeOffset.UtcNow, TimeZoneInfo.Local),
        _ => TimeProvider.System,
    };
    var seed = options.Day?.DayNumber;
    using var folder = DataFolder.Open(options);
    var data = folder.FullName;

    // The runtime notes what a start has to compile, and at the next start does that ahead on another core.
    ProfileOptimization.SetProfileRoot(data);
    ProfileOptimization.StartProfile("start.profile");

    var builtIn = new ServerOptions
    {
        DataFolder = data,
        GameDataFolder = Folders.GameData,
        ArchiveFolder = Folders.Archives,
        Dev = options.Dev,
        TimeProvider = clock,
        Seed = seed,
        Log = line => Print(LogLevel.Info, $"server: {line}"),
        LogDamage = line => Print(LogLevel.Warning, line),
        LogMistake = line => Print(LogLevel.Exception, $"server: {line}"),
    };
    using var server = options.Server != null ? null : new BuiltInServer(builtIn);
    var host = new HostOptions { BuiltInFolder = Folders.BuiltIn, DataFolder = data, Clock = clock, Seed = seed };
    using var session = new Session(options, host);
    var game = new GameOptions
    {
        Server = options.Server ?? server!.Running.Address,
        RestoredFiles = server?.Running.RestoredFiles ?? [],
        ServerHoldsAccount = server is { Running.HadAccounts: true },
        StoreKeyFile = options.StoreKey ?? (server != null ? builtIn : ServerOptions.Alone()).StoreKeyFile,
        Dev = options.Dev,
        OffersDebugMenu = options is { Screenshot: null, Gallery: null },
        FirstScene = options.Scene,
        HelpCountsAsRead = folder.IsTemporary,
    };
    if (VeskGame.Start(session.Host, game) is { } problem) throw new PlayException(problem);

    script?.Play(session);
    if (options.Gallery != null) Gallery.Save(session, options.Gallery);
    if (options.Screenshot != null) session.ShotWhenSettled(options.Screenshot);
    while (script == null && options is { Screenshot: null, Gallery: null } && !session.IsOver) session.Step();
}
