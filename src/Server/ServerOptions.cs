namespace Server;

/// <summary>Where the server finds its files, and how it behaves.</summary>
public sealed record ServerOptions
{
    /// <summary>Holds the accounts and the store's key; made when missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary><c>content/server</c>. The tables that the builder reads too are found in the folders beside it.</summary>
    public required string GameDataFolder { get; init; }

    /// <summary>The packed archives and their manifests.</summary>
    public required string ArchiveFolder { get; init; }

    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; }

    /// <summary>Opens the development paths, and puts the bodies of requests into the log.</summary>
    public bool Dev { get; init; }

    /// <summary>Refuses every API call; files and pages stay up.</summary>
    public bool Maintenance { get; init; }

    /// <summary>The clock; its time zone decides when the game day turns.</summary>
    public TimeProvider TimeProvider { get; init; } = TimeProvider.System;

    /// <summary>Fixes draws and battles. Tokens and keys never depend on it.</summary>
    public int? Seed { get; init; }

    /// <summary>Gets one line for each call and failure, on any thread. No line holds a token or a key.</summary>
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Gets the calls that end with status 500. Unless it is set, they go to <see cref="Log"/>.</summary>
    public Action<string> LogMistake { get => field ?? Log; init; }

    /// <summary>Hears of files that were set aside, restored or not copied. Unless it is set, that goes to <see cref="Log"/>.</summary>
    public Action<string> LogDamage { get => field ?? Log; init; }

    /// <summary>The key with which the stand-in store in the game signs its receipts; made at the first start.</summary>
    public string StoreKeyFile => Path.Combine(DataFolder, "store.key");

    /// <summary>The options of a server that is started alone from a checkout, with its accounts below <c>build</c>.</summary>
    public static ServerOptions Alone()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(root.FullName, "content", "server")))
        {
            root = root.Parent ?? throw new DirectoryNotFoundException($"No content/server above {AppContext.BaseDirectory}");
        }
        return new()
        {
            DataFolder = Path.Combine(root.FullName, "build", "server-data"),
            GameDataFolder = Path.Combine(root.FullName, "content", "server"),
            ArchiveFolder = Path.Combine(root.FullName, "build", "content", "packed"),
        };
    }
}
