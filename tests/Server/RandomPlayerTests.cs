using CsCheck;

namespace Server.Tests;

internal sealed class RandomPlayerTests : ServerTest
{
    private static readonly string[] Gifts = ["/home", "/order/receive", "/quest/end"];

    // Mostly numbers that name something, now and then one that is meant to hurt.
    private static readonly Gen<int> Number = Gen.Frequency(
        (5, Gen.Int[1, 5]), (4, Gen.Int[1, 42]), (1, AnyOf(0, -1, -100, 100, 9999, int.MaxValue, int.MinValue)));

    private static readonly Move[] Moves =
    [
        new("/home"), new("/quest/end"), new("/quest/end"), new("/quest/continue"), new("/quest/retire"), new("/costume/increase_capacity"),
        new("/quest/start", (n, _) => new { quest_id = 3 * n[0] - 2, members = new[] { Member(5, n[1], n[2]), Member(n[3], 0, 62) } }),
        new("/quest/resume", (n, _) => new { resume_node = n[0] }),
        new("/supply/ap_recover", (n, _) => new { use_rj = n[0] % 3 * 100 }),
        new("/badge/enhance", (n, _) => new { badge_id = n[0], level_plus = n[1] }),
        new("/badge/sell", (n, _) => new { badge_ids = n[..2] }),
        new("/badge/lock", (n, _) => new { badge_id = n[0], is_lock = n[1] - 1 }),
        new("/gacha/jewel", (n, _) => new { gacha_code = "jewel_gacha", count = n[0] * n[0], use_ticket = n[1] / 4 }),
        new("/gacha/friend", (n, _) => new { count = n[0] * n[0] }),
        new("/pbox/receive", (n, first) => new { present_ids = n[..2].Select(id => first["presents"] + id) }),
        new("/order/receive", (n, _) => new { order_ids = n[..2] }),
        new("/trade/exec", (n, _) => new { shop_content_id = n[0] }),
        new("/follow/new", (n, _) => new { follow_ids = n[..1] }),
        new("/player/update", (n, first) => new { fav_character = first["characters"] + n[0], fav_main_badge = n[1] }),
        new("/costume/update", (n, first) => new { character_id = first["characters"] + n[0], costume_ids = Costumes(n, first) }),
        new("/costume/delete", (n, first) => new { costume_ids = Costumes(n, first) }),
        new("/costume/dye", (n, first) =>
            new { costume_id = Costumes(n, first)[0], materials = new[] { new { item_id = n[2], position = n[3] } } }),
        new("/costume/trans_kit", (n, _) => new { item_ids = new[] { 15 + n[0] } }),
        new("/costume/sell_kit", (n, _) => new { items = new[] { new { item_id = 15 + n[0], amount = n[1] } } }),
        new("/costume/pallet_trade", (n, _) => new { item_ids = new[] { 11, 11, 11, 11, 10 + n[0] } }),
        new("/pallet_shop/buy", (n, _) => new { content_id = n[0] }),
        new("/pallet_shop/change", (n, _) => new { use_jewel = n[0] > 2 }),
    ];

    [Test]
    public async Task Whatever_a_player_sends_in_whatever_order_they_get_nothing_for_nothing()
    {
        var steps = Gen.Select(AnyOf(Moves), Number.Array[4], Gen.Int[0, 3600]).Array[40, 80];
        var accepted = new HashSet<string>();
        await steps.SampleAsync(
            async plan =>
            {
                var client = await Sample();
                var nuid = (await PlayerOf(client)).db_player.nuid;
                var first = new[] { "presents", "characters", "costumes" }.ToDictionary(
                    table => table,
                    table => int.Parse(Ledger.Rows(Options.DataFolder, $"SELECT min(id) FROM {table} WHERE nuid = {nuid}")[0]));
                var before = Holdings(nuid);
                foreach (var (move, numbers, seconds) in plan)
                {
                    Clock.Now += TimeSpan.FromSeconds(seconds);
                    var reply = await client.Call(move.Path, move.Request?.Invoke(numbers, first));
                    var after = Holdings(nuid);
                    var changes = after.Keys.Union(before.Keys)
                        .Select(key => after.GetValueOrDefault(key) - before.GetValueOrDefault(key)).ToList();
                    var isHonest = reply.Status switch
                    {
                        200 => Gifts.Contains(move.Path) || changes.Min() < 0 || (changes.Max() == 0 && move.Path != "/supply/ap_recover"),
                        400 => changes.TrueForAll(change => change == 0),
                        _ => false,
                    };
                    if (!isHonest || after.Values.Min() < 0) return false;
                    if (reply.Status == 200) accepted.Add(move.Path);
                    before = after;
                }
                return true;
            },
            iter: 30, threads: 1);
        Assert.That(accepted, Has.Count.AtLeast(20), "the player must get somewhere");
    }

    private static Gen<T> AnyOf<T>(params T[] values) => Gen.Int[0, values.Length - 1].Select(index => values[index]);

    private static Packdata.QuestParty Member(int character, int main, int sub) =>
        new() { character_id = character, main_badge_id = main, sub_badge_id = sub };

    private static int[] Costumes(int[] numbers, Dictionary<string, int> first) => [first["costumes"] + 12 + numbers[1]];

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
