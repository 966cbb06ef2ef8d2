namespace ContentBuilder.Sound;

/// <summary>Something that a character says outside the stories.</summary>
/// <param name="Key">What game and server call it, behind the character's number.</param>
internal sealed record VoiceLine(Speaker Speaker, string Key, string Text)
{
    public const string SystemTable = "content/sound/voices.tsv";

    /// <summary>Those whom a screen may choose to speak for it.</summary>
    private static readonly int[] Everybody = [.. Enumerable.Range(1, 17)];

    /// <summary>Guests have no word on the screens, but shout in a contest.</summary>
    private static readonly int[] Fighters = [.. Everybody, 101, 102, 103, 104];

    public string Name => $"s{Speaker.Id:000}_{Key}";

    private bool IsShout => Key.StartsWith("battle_");

    /// <summary>Those that are archives of their own.</summary>
    public static List<VoiceLine> All(Sources sources) => Read(sources).FindAll(line => !line.IsShout);

    /// <summary>Those that travel inside the timelines of the contests.</summary>
    public static List<VoiceLine> Shouts(Sources sources) => Read(sources).FindAll(line => line.IsShout);

    private static List<VoiceLine> Read(Sources sources)
    {
        var cast = Speaker.Cast(sources);
        var home = from row in sources.Table("content/world/lines.tsv")
                   group row["line"] by int.Parse(row["id"]) into own
                   from line in own.Index()
                   select Line(own.Key, $"home_{line.Index + 1:00}", line.Item);
        var collected = from row in sources.Table("content/world/flags.tsv")
                        where row["type"] == "voice"
                        select Line(int.Parse(row["character"]), $"flag_{row["code"].Split('_')[^1]}", row["asset"]);
        var system = from row in sources.Table(SystemTable)
                     let speakers = SpeakersOf(row["who"])
                     orderby speakers.Length       // a character's own words come first, and so win
                     from id in speakers
                     let text = row["text"].Replace("{title}", GameSettings.Title).Replace("{short}", GameSettings.ShortTitle)
                     select Line(id, row["key"], text);
        return [.. home, .. collected, .. system.DistinctBy(line => line.Name)];

        VoiceLine Line(int id, string key, string text) =>
            new(cast.GetValueOrDefault(id) ?? throw new InvalidDataException($"Nobody in the cast has the number {id}: {text}"), key, text);
    }

    private static int[] SpeakersOf(string who) =>
        who switch { "all" => Everybody, "fighters" => Fighters, _ => [Words.At(SystemTable, () => int.Parse(who))] };
}
