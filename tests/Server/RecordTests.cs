namespace Server.Tests;

/// <summary>What the wire records work out by themselves.</summary>
internal sealed class RecordTests
{
    [TestCase(10, 601, 47)]
    [TestCase(10, 600, 48)]
    [TestCase(10, 1, 49)]
    [TestCase(10, -5, 50)]
    [TestCase(60, 601, 60)]
    public void Ap_follows_from_the_time_at_which_it_is_full(int stored, int secondsToFull, int ap)
    {
        var player = new Packdata.Player { db_player = new() { ap = stored, max_ap = 50 }, max_ap_estimated_ut = 5000 + secondsToFull };
        Assert.That(player.GetCurrentAp(now: 5000), Is.EqualTo(ap));
        Assert.That(player.GetTimespanUntilMaxAp(now: 5000).TotalSeconds, Is.EqualTo(Math.Max(0, secondsToFull)));
    }

    [TestCase(1, 3, 34)]
    [TestCase(2, 3, 67)]
    [TestCase(3, 3, 100)]
    [TestCase(1, 0, 0)]
    public void The_share_of_routes_is_rounded_up(int done, int routes, int percent) =>
        Assert.That(new Packdata.Quest { route_num = done, route_max = routes }.CompleteRate, Is.EqualTo(percent));

    [Test]
    public void Gauges_without_a_goal_are_empty_but_the_result_screens_are_full()
    {
        var (player, character, result) = (new Packdata.Player(), new Packdata.Character(), new Packdata.QuestResult());
        Assert.That(new[] { player.NextExpRate, character.NextExpRate, result.PlayerExpRateAfter }, Is.EqualTo(new[] { 0, 0, 1 }));
    }

    [TestCase("a<b", "a<b")]
    [TestCase("<b>", "ニックネーム")]
    [TestCase("ねこ🐈", "ニックネーム")]
    [TestCase("か\u3099", "ニックネーム")]
    public void A_nickname_that_cannot_be_shown_is_replaced(string nickname, string shown)
    {
        var player = new Packdata.Player { db_player = new() { nickname = nickname } };
        player.CheckString();
        Assert.That(player.db_player.nickname, Is.EqualTo(shown));
    }

    [TestCase("2:", "root not found")]
    [TestCase("1:2", "node not found nodeid:2")]
    [TestCase("1:2 2:1", "node 1 is reached twice")]
    [TestCase("1:23 2:3 3:", "node 3 is reached twice")]
    public void A_map_that_is_no_tree_is_refused(string links, string message) =>
        Assert.That(() => Map(links).map, Throws.TypeOf<InvalidDataException>().With.Message.Contains(message));

    [Test]
    public void The_lose_link_is_the_first_that_needs_no_win_and_never_the_only_one()
    {
        var cache = Map("1:2 2:34 3: 4:");
        cache.FindQuestNodeFromList(3)!.condition.required_battle_result = 1;
        Assert.That(cache.map.GetLoseNode(), Is.Null);
        Assert.That(cache.map.FindNode(2)!.GetLoseNode()!.node_id, Is.EqualTo(4));
    }

    /// <summary>"1:23" is node 1 with the children 2 and 3.</summary>
    private static Packdata.QuestCache Map(string links) => new()
    {
        map_list =
        [
            .. links.Split(' ').Select(node => new Packdata.QuestNodeForFlat
            {
                node_id = node[0] - '0',
                link_ids = [.. node[2..].Select(digit => digit - '0')],
            }),
        ],
    };
}
