namespace Server;

/// <summary>The files below a folder, by name in any case. Names from outside are looked up here, never joined to a path.</summary>
internal sealed class Shelf(string folder)
{
    private Dictionary<string, string> known = [];

    /// <summary>Looks again before giving up, because content is rebuilt under a running server.</summary>
    public string? PathOf(string name) =>
        known.TryGetValue(name, out var path) && File.Exists(path) ? path : List().GetValueOrDefault(name);

    public Dictionary<string, string> List()
    {
        var files = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (!Directory.Exists(folder)) return files;
        foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)) files[Path.GetFileName(path)] = path;
        return known = files;
    }
}

/// <summary>The packed archives and their manifests.</summary>
internal sealed class Archives(string folder)
{
    /// <summary>The number in their address. It can stay as it is: the game notices a new archive by its manifest.</summary>
    public const int Version = 1;

    private readonly Shelf shelf = new(folder);

    public List<string> Names() =>
        [.. shelf.List().Keys.Where(name => name.EndsWith(".bundle", StringComparison.Ordinal)).Order(StringComparer.Ordinal)];

    public async Task<Answer> ReadAsync(string name) =>
        shelf.PathOf(name) is { } path ? new Answer(await File.ReadAllBytesAsync(path)) : Answer.NotFound;
}

/// <summary>The help, legal and platform pages.</summary>
internal sealed class Pages(string gameDataFolder, GameData data)
{
    private readonly Shelf shelf = new(Path.Combine(gameDataFolder, "pages"));

    public Answer Read(string name) => TextOf(name) is { } page
        ? Answer.Html(page.Replace("{odds}", Odds()).Replace("</head>", $"<style>\n{TextOf("look.css")}</style>\n</head>"))
        : Answer.NotFound;

    private string? TextOf(string name) => shelf.PathOf(name) is { } path ? File.ReadAllText(path) : null;

    // Written from the draws themselves, so that the page cannot promise other odds than the server rolls.
    private string Odds() => string.Join('\n', data.Draws.Select(draw =>
    {
        var rates = Draw.RarityNames.Zip(draw.RarityRates, (name, rate) => $"{name}：{rate}％").Reverse();
        var badges = draw.Weights.OrderByDescending(entry => entry.Badge.rarity)
            .Select(entry => Draws.Odds(draw, entry.Badge, entry.Weight)).Select(odds => $"{odds.name}：{odds.rate}％");
        return $"<h2>{draw.Name}</h2>\n<p>{string.Join('　', rates)}</p>\n<p>{string.Join("<br>\n", badges)}</p>";
    }));
}
