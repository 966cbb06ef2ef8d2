using System.Collections.Concurrent;
using System.Text.Json;
using MasterData;

namespace Server;

/// <summary>All that is the same for every player. Replies share these rows, so nothing may change them.</summary>
internal sealed partial class GameData
{
    private const int LoginDays = 10;

    private static readonly ConcurrentDictionary<string, Lazy<GameData>> Loaded = [];

    private readonly string folder;
    private readonly Sheets sheets;
    private readonly Dictionary<string, string> motions = [];

    private GameData(string folder)
    {
        this.folder = folder;
        sheets = new(folder);
        Balance = ReadBalance();
        ReadCast();
        ReadItems();
        ReadQuests();
        ReadDraws();
        ReadShops();
        ReadGifts();
        ReadOthers();
        if (sheets.Mistakes.Count > 0) throw new InvalidDataException(string.Join('\n', sheets.Mistakes.Distinct()));
    }

    public Balance Balance { get; }
    public Dictionary<int, Characters> Characters { get; } = [];
    public List<Packdata.Communication> Lines { get; } = [];

    /// <summary>The meetings on the roof, with the friends who come to them.</summary>
    public List<(Packdata.VrTalk Talk, List<int> Friends)> VrTalks { get; } = [];
    public List<OrderRule> Orders { get; } = [];
    public List<Reward> LoginBonus { get; } = [];
    public Dictionary<int, List<Reward>> Welcome { get; } = [];
    public List<SamplePlayer> SamplePlayers { get; } = [];
    public List<string> ForbiddenWords { get; } = [];

    /// <summary>The characters of the three schools that a new player has yet to meet.</summary>
    public List<Characters> Friends => [.. Characters.Values.Where(character => character.id is >= 5 and <= 16)];

    /// <summary>Read once per process and folder.</summary>
    /// <exception cref="InvalidDataException">Lists every mistake with its file and line.</exception>
    public static GameData Of(string folder) => Loaded.GetOrAdd(Path.GetFullPath(folder), path => new(() => new(path))).Value;

    private Balance ReadBalance()
    {
        var options = new JsonSerializerOptions(JsonSerializerOptions.Strict)
        {
            PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
            ReadCommentHandling = JsonCommentHandling.Skip,
        };
        try
        {
            return JsonSerializer.Deserialize<Balance>(File.ReadAllBytes(Path.Combine(folder, "balance.json")), options)!;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"balance.json:{error.LineNumber + 1}: {error.Message}");
        }
    }

    private void ReadCast()
    {
        string[] schools = ["五時組", "園枝学院", "竜ヶ浜学園", "芽吹野高校", "朝月学院"];
        foreach (var line in sheets.Read("../world/cast.tsv", "id"))
        {
            var school = line.Int("school", max: 4);
            Characters[line.Int("id")] = new()
            {
                id = line.UInt("id"),
                asset_id = line["id"],
                name = line["name"],
                phonetic = line["kana"],
                school_id = (uint)school,
                belong = $"{schools[school]} {line["year"]}",
                cv = "ハミング",
                age = line["age"],
                birth = line["birthday"],
                constellation = line["constellation"],
                bloodtype = line["blood"],
                size = line["height"] switch { "large" => "170cm", "small" => "154cm", _ => "164cm" },
                job = line["club"],
                description = line["profile"],
            };
        }

        foreach (var line in sheets.Read("../characters/motions.tsv")) motions.TryAdd(line["movement"], line["motion"]);
        foreach (var speaker in sheets.Read("../world/lines.tsv").GroupBy(line => line.Int("id"))) ReadLines(speaker.Key, [.. speaker]);
    }

    private void ReadLines(int speaker, List<Line> lines)
    {
        var spoken = lines.Select((line, index) => new Packdata.Communication
        {
            id = speaker * 100 + index + 1,
            character_id = speaker,
            tag = line["tag"],
            line = line["line"],
            voice_id = $"home_{index + 1:00}",
            motion_id = line.Lookup(motions, line["motion"], ""),
            facial_id = line.Int("face"),
        }).ToList();
        Lines.AddRange(spoken);

        // A profile plays the three lines of small talk.
        var chats = spoken.Where(line => line.tag == "chat").Select(line => line.voice_id).ToList();
        var character = lines[0].Lookup(Characters, speaker, new());
        if (!lines[0].Check(chats.Count >= 3, $"character {speaker} needs three chat lines")) return;
        (character.voice_1, character.voice_2, character.voice_3) = (chats[0], chats[1], chats[2]);
    }

    private void ReadGifts()
    {
        foreach (var line in sheets.Read("orders.tsv", "id"))
        {
            var master = new Order
            {
                id = line.Int("id"),
                type = line.Int("type", min: 1, max: 4),
                name = line["name"],
                description = line["description"],
                order_condition = line["order_condition"],
                value = line.Int("value", min: 1),
                reward_code = line["reward_code"],
                reward_amount = line.Int("reward_amount", min: 1),
            };
            var reward = new Reward(Named(line, master.reward_code), master.reward_amount, $"オーダー「{master.name}」の報酬です。");
            // The game shows no text of an order but its name.
            master.name += $"（{Packs.NameOf(reward.Item, reward.Amount)}）";
            Orders.Add(new(master, line.Word<Deed>("order_condition"), reward));
        }

        foreach (var line in sheets.Read("login_bonus.tsv"))
        {
            LoginBonus.Add(Gift(line, line["item_code"]));
            line.Check(line.Int("days") == LoginBonus.Count, "the days must count up from 1");
        }
        if (LoginBonus.Count != LoginDays) sheets.Mistakes.Add($"login_bonus.tsv: the calendar has {LoginDays} days");

        var welcome = sheets.Read("welcome.tsv");
        foreach (var friend in Friends)
        {
            Welcome[(int)friend.id] = welcome.ConvertAll(line => Gift(line, line["item_code"].Replace("{character}", $"{friend.id:000}")));
        }

        Reward Gift(Line line, string code) => new(Named(line, code), line.Int("amount", min: 1), line["message"]);
    }

    private void ReadOthers()
    {
        foreach (var line in sheets.Read("follows.tsv", "id", "visible_nuid"))
        {
            SamplePlayers.Add(new(
                line.Int("id", min: 1, max: Accounts.FirstNuid - 1), line.Int("visible_nuid", min: Accounts.VisibleNuidLimit),
                line["name"], line["message"], line.Int("level", min: 1), (int)line.Lookup(Characters, line.Int("character"), new()).id,
                line.Lookup(Badges, line.Int("main_badge"), new()), line.Lookup(Badges, line.Int("sub_badge"), new())));
        }
        foreach (var line in sheets.Read("vr_talks.tsv", "id"))
        {
            var friends = line["friends"].Split(' ').Select(id => int.TryParse(id, out var friend) ? friend : 0).ToList();
            line.Check(friends.TrueForAll(Characters.ContainsKey), "friends are ids of the cast");
            VrTalks.Add((new() { id = line.Int("id"), name = line["name"], asset_id = $"VRPrefab/Talk/{line["talk"]}" }, friends));
        }
        ForbiddenWords.AddRange(sheets.Read("forbidden_words.tsv").Select(line => line["word"]));
    }
}
