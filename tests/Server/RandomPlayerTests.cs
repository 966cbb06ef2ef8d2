using VeskNetwork.Api.Instance;

namespace Server.Tests;

/// <summary>Somebody sends whatever comes to mind. The seeds of player and server are fixed, so each run does the same.</summary>
internal sealed class RandomPlayerTests : ServerTest
{
    private static readonly string[] Gifts = ["/home", "/order/receive", "/quest/end"];

    private static readonly int[] HurtfulNumbers = [0, -1, -100, 100, 9999, int.MaxValue, int.MinValue];

    private static readonly Move[] Moves =
    [
        new("/home"), new("/quest/end"), new("/quest/end"), new("/quest/continue"), new("/quest/retire"), new("/costume/increase_capacity"),
        new("/quest/start", (n, _) => new { quest_id = 3 * n[0] - 2, members = new[] { Member(5, n[1], n[2]), Member(n[3], 0, 62) } }),
        new("/quest/resume", (n, _) => new { resume_node = n[0] }),
        new("/supply/ap_recover", (n, _) => new { use_rj = n[0] % 3 * 100 }),
        new("/badge/enhance", (n, _) => new { badge_id = n[0], level_plus = n[1] }),
        new("/badge/sell", (n, _) => new { badge_ids = n[..2] }),
        new("/badge/lock", (n, _) => new { badge_id = n[0], is_lock = n[1] - 1 }),
        new("/gacha/jewel", (n, _) => new { gacha_code = "jewel_gacha", count = n[0] < 3 ? 1 : n[0] * n[0], use_ticket = n[1] / 4 }),
        new("/gacha/friend", (n, _) => new { count = n[0] * n[0] }),
        new("/pbox/receive", (n, first) => new { present_ids = n[..2].Select(id => first["presents"] + id) }),
        new("/order/receive", (n, _) => new { order_ids = n[..2] }),
        new("/trade/exec", (n, _) => new { shop_content_id = n[0] }),
        new("/follow/new", (n, _) => new { follow_ids = n[..1] }),
        new("/player/update", (n, first) => new { fav_character = first["characters"] + n[0], fav_main_badge = n[1] }),
        new("/costume/update", (n, first) => new { character_id = first["characters"] + 3 + n[0] % 3, costume_ids = Costumes(n, first) }),
        new("/costume/delete", (n, first) => new { costume_ids = Costumes(n, first) }),
        new("/costume/dye", (n, first) =>
            new { costume_id = Costumes(n, first)[0], materials = new[] { new { item_id = n[2], position = n[3] } } }),
        new("/costume/trans_kit", (n, _) => new { item_ids = new[] { 15 + n[0] } }),
        new("/costume/sell_kit", (n, _) => new { items = new[] { new { item_id = 15 + n[0], amount = 1 + n[1] / 30 } } }),
        new("/costume/pallet_trade", (n, _) => new { item_ids = new[] { 11, 11, 11, 11, 10 + n[0] } }),
        new("/pallet_shop/buy", (n, _) => new { content_id = n[0] }),
        new("/pallet_shop/change", (n, _) => new { use_jewel = n[0] > 2 }),
    ];

    private readonly Random dice = new(1);

    [Test]
    public async Task Whatever_a_player_sends_in_whatever_order_they_get_nothing_for_nothing()
    {
        HashSet<string> accepted = [];
        for (var game = 0; game < 30; game++)
        {
            var client = await Sample();
            if (game % 2 == 0) await LoseBattle(client);
            var nuid = (await PlayerOf(client)).db_player.nuid;
            var first = new[] { "presents", "characters", "costumes" }.ToDictionary(
                table => table,
                table => int.Parse(Ledger.Rows(Options.DataFolder, $"SELECT min(id) FROM {table} WHERE nuid = {nuid}")[0]));
            var before = Holdings(nuid);
            for (var step = 0; step < 60; step++)
            {
                Clock.Now += TimeSpan.FromSeconds(dice.Next(3600));
                var move = Moves[dice.Next(Moves.Length)];
                int[] numbers = [Number(), Number(), Number(), Number()];
                var reply = await client.Call(move.Path, move.Request?.Invoke(numbers, first));
                var after = Holdings(nuid);
                Assert.That(IsHonest(move.Path, reply.Status, before, after), $"{move.Path} {string.Join(' ', numbers)}, step {step} of {game}");
                if (reply.Status == 200) accepted.Add(move.Path);
                before = after;
            }
        }

        Assert.That(Moves.Select(move => move.Path).Except(accepted), Is.Empty, "the player must get everywhere");
    }

    private static bool IsHonest(string path, int status, Dictionary<string, long> before, Dictionary<string, long> after)
    {
        var changes = after.Keys.Union(before.Keys).Select(key => after.GetValueOrDefault(key) - before.GetValueOrDefault(key)).ToList();
        return after.Values.Min() >= 0 && status switch
        {
            200 => Gifts.Contains(path) || changes.Min() < 0 || (changes.Max() == 0 && path != "/supply/ap_recover"),
            400 => changes.TrueForAll(change => change == 0),
            _ => false,
        };
    }

    private static Packdata.QuestParty Member(int character, int main, int sub) =>
        new() { character_id = character, main_badge_id = main, sub_badge_id = sub };

    /// <summary>From there the jewel shop leads everywhere, while the quest runs.</summary>
    private static async Task LoseBattle(Client client)
    {
        var quest = await client.Call<ResponseQuestExec>("/quest/start", new { quest_id = 38, members = new[] { Member(5, 0, 0) } });
        Assert.That(quest.cache.history[^1].battle!.is_win, Is.Zero);
    }

    private static int[] Costumes(int[] numbers, Dictionary<string, int> first) => [first["costumes"] + 12 + numbers[1]];

    /// <summary>Mostly one that names something, now and then one that is meant to hurt.</summary>
    private int Number() => dice.Next(10) switch
    {
        < 5 => dice.Next(1, 6),
        < 9 => dice.Next(1, 43),
        _ => HurtfulNumbers[dice.Next(HurtfulNumbers.Length)],
    };

    private Dictionary<string, long> Holdings(int nuid) => Ledger.Rows(
        Options.DataFolder,
        $"""
        SELECT 'coins', coins FROM players WHERE nuid = {nuid}
        UNION SELECT 'points', follow_points FROM players WHERE nuid = {nuid}
        UNION SELECT 'paid', paid_jewels FROM players WHERE nuid = {nuid}
        UNION SELECT 'free', free_jewels FROM players WHERE nuid = {nuid}
        UNION SELECT 'room', wardrobe FROM players WHERE nuid = {nuid}
        UNION SELECT 'experience', experience FROM players WHERE nuid = {nuid}
        UNION SELECT format('goods %d %d', category, item_id), amount FROM goods WHERE nuid = {nuid}
        UNION SELECT 'badge ' || item_id, level + convergence FROM badges WHERE nuid = {nuid}
        UNION SELECT 'costume ' || id, 1 FROM costumes WHERE nuid = {nuid}
        UNION SELECT 'present ' || id, amount FROM presents WHERE nuid = {nuid} AND received_at = 0
        """).Select(row => row.Split('|')).ToDictionary(cells => cells[0], cells => long.Parse(cells[1]));

    /// <summary>A path, and how to make its request from four numbers and the player's first row ids.</summary>
    private sealed record Move(string Path, Func<int[], Dictionary<string, int>, object>? Request = null)
    {
        public override string ToString() => Path;
    }
}
