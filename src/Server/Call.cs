namespace Server;

/// <summary>What lives as long as the server. The store and the dice belong to whichever call holds the transaction.</summary>
internal sealed class Services(ServerOptions options, GameData data, Store store)
{
    public ServerOptions Options => options;
    public GameData Data => data;
    public Store Store => store;
    public Random Random { get; } = options.Seed is { } seed ? new(seed) : new();
    public Archives Archives { get; } = new(options.ArchiveFolder);
    public byte[] StoreKey { get; } = Convert.FromHexString(PrivateFiles.Key(options.StoreKeyFile, options.LogDamage));

    /// <summary>For the cipher testers, which read it from its file; only with the development paths.</summary>
    public string? TestKey { get; } =
        options.Dev ? PrivateFiles.Key(Path.Combine(options.DataFolder, "test.key"), options.LogDamage) : null;
}

/// <summary>One request, with the one moment at which all of it happens.</summary>
internal sealed class Call(Services services, string path)
{
    private readonly DateTimeOffset time = services.Options.TimeProvider.GetLocalNow();

    public Services Services => services;
    public Store Store => services.Store;
    public string Path => path;

    /// <summary>Unix seconds.</summary>
    public long Now => time.ToUnixTimeSeconds();

    public DateTime LocalNow => time.DateTime;

    /// <summary>The game day, counted from a Monday. It starts one second late: at 00:00:00 it is still yesterday.</summary>
    public int Day => DateOnly.FromDateTime(LocalNow.AddSeconds(-1)).DayNumber;

    public DateTime ToLocal(long unixSeconds) =>
        TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(unixSeconds), services.Options.TimeProvider.LocalTimeZone).DateTime;
}
