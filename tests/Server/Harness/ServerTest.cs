/*
 * Runs each test against its own LocalServer with its own folder, clock and log, which lets all
 * tests run in parallel. StartServer comes before the test, and StopServer afterwards compares
 * balances with the ledger and looks for logged 500s, so a test can fail there though its own
 * assertions passed. The helpers make clients at various stages of the game, and WithCell and
 * WithData prepare options with changed game data that take effect through Restart.
 */
using System.Collections.Concurrent;
using VeskNetwork.Api.Instance;

[assembly: Parallelizable(ParallelScope.All)]
[assembly: FixtureLifeCycle(LifeCycle.InstancePerTestCase)]

namespace Server.Tests;

/// <summary>A clock in Japan that moves only when told to. It starts on a Monday at noon.</summary>
internal sealed class SteppedClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 4, 6, 12, 0, 0, TimeSpan.FromHours(9));

    /// <summary>
    /// A fixed offset of nine hours, so local days do not depend on the machine's time zone.
    /// </summary>
    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("JST", TimeSpan.FromHours(9), null, null);

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
}

/// <summary>Gives each test a server of its own, and checks afterwards what must hold whatever the test did.</summary>
internal abstract class ServerTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("server-").FullName;
    private LocalServer server = null!;

    /// <summary>
    /// Reads the unchanged game data, even after a restart with a copy from WithData.
    /// </summary>
    protected static GameData Data => GameData.Of(ServerOptions.Alone().GameDataFolder);

    protected SteppedClock Clock { get; } = new();
    protected ConcurrentQueue<string> Log { get; } = [];
    protected ServerOptions Options { get; private set; } = null!;
    protected Uri Address => server.Address;
    protected IReadOnlyList<string> RestoredFiles => server.RestoredFiles;

    [SetUp]
    public async Task StartServer()
    {
        Options = ServerOptions.Alone() with
        {
            DataFolder = Path.Combine(folder, "data"),
            ArchiveFolder = Path.Combine(folder, "packed"),
            Dev = true,
            Seed = 1,
            TimeProvider = Clock,
            Log = Log.Enqueue,
        };
        server = await LocalServer.StartAsync(Options);
    }

    /// <summary>
    /// The server goes first, so that nothing writes while the ledger is read. The folder is
    /// deleted before the assertions, because a failed one throws and would leave it behind.
    /// </summary>
    [TearDown]
    public async Task StopServer()
    {
        await server.DisposeAsync();
        var mismatches = Ledger.Mismatches(Options.DataFolder);
        Directory.Delete(folder, recursive: true);
        Assert.That(mismatches, Is.Zero, "balances that differ from the ledger");
        Assert.That(Log, Has.None.Contains(" 500 "));
    }

    protected static int IdOf(string code) => (int)Data.Items[code].id;

    protected static async Task<Packdata.Player> PlayerOf(Client client) =>
        (await client.Call<ResponseMemberList>("/member/list")).player_pack;

    /// <summary>Sends an item through the present box and takes it out again.</summary>
    protected static async Task<ResponsePboxReceive> Give(Client client, string code, int amount = 1)
    {
        await client.Do("/dbg/present", new { code, amount });
        // Relies on the box listing the present just sent after the other unreceived ones.
        var newest = (await client.Call<ResponsePboxList>("/pbox/list")).presents.Last(present => present.received_at_ut == 0);
        return await client.Call<ResponsePboxReceive>("/pbox/receive", new { present_ids = new[] { newest.db_present.id } });
    }

    /// <summary>
    /// Options is replaced too, so StopServer checks the data folder of the new server. Clients
    /// passed in keep their token and key and only get the new address; others keep the old one.
    /// </summary>
    protected async Task Restart(ServerOptions options, params Client[] clients)
    {
        await server.DisposeAsync();
        server = await LocalServer.StartAsync(Options = options);
        foreach (var client in clients) client.Address = Address;
    }

    /// <summary>
    /// Runs the action while no server is up, then starts one with the same options. Unlike
    /// Restart, it leaves the address of existing clients alone.
    /// </summary>
    protected async Task WhileStopped(Func<Task> meanwhile)
    {
        await server.DisposeAsync();
        await meanwhile();
        server = await LocalServer.StartAsync(Options);
    }

    /// <summary>A copy of the game data with another value in one cell of a table, whose first line names the columns.</summary>
    protected ServerOptions WithCell(string file, int line, string column, string value) => WithData(file, table =>
    {
        var lines = table.Split('\n');
        var cells = lines[line - 1].Split('\t');
        cells[Array.IndexOf(lines[0].Split('\t'), column)] = value;
        lines[line - 1] = string.Join('\t', cells);
        return string.Join('\n', lines);
    });

    /// <summary>A copy of the game data in which one file is changed.</summary>
    protected ServerOptions WithData(string file, Func<string, string> change)
    {
        // Works once per test, since File.Copy refuses to overwrite the first copy. The file is
        // matched by name without its folder, and a name that matches nothing leaves the copy
        // unchanged.
        var (source, copy) = (Path.GetDirectoryName(Options.GameDataFolder)!, Path.Combine(folder, "content"));
        string[] parts = ["server", "world", "world/stories", "characters"];
        foreach (var path in parts.SelectMany(part => Directory.GetFiles(Path.Combine(source, part))))
        {
            var target = Path.Combine(copy, Path.GetRelativePath(source, path));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(path, target);
            if (Path.GetFileName(path) == file) File.WriteAllText(target, change(File.ReadAllText(path)));
        }
        return Options with { GameDataFolder = Path.Combine(copy, "server") };
    }

    protected async Task<Client> Account()
    {
        var client = new Client(Address);
        await client.Register();
        return client;
    }

    /// <summary>A player right after the first draw.</summary>
    protected async Task<Client> Newcomer(int chosen = 5)
    {
        var client = await Account();
        await client.Do("/player/new_player");
        await client.Do("/tutorial/gacha", new { character_id = chosen });
        return client;
    }

    /// <summary>
    /// The plain text emptyjson goes out as the body just as it stands, because Write does not
    /// serialize strings.
    /// </summary>
    protected async Task<Client> Sample()
    {
        var client = await Account();
        await client.Do("/dbg/skip_tutorial", "emptyjson");
        return client;
    }

    /// <summary>All that is stored but the handshakes, which anyone may start.</summary>
    protected List<string> Stored() => Ledger.Dump(Options.DataFolder, "handshakes");
}
