/*
 * Plays the game as simulated players through its API and asserts bounds on levels, on daily wins
 * and on the outcome of the first contest. The ten-day test moves the clock from visit to visit;
 * Visit collects, draws and enhances, then repeats PlayQuest, and Summary turns the state into a
 * line of the report. A test must set the client field before it calls these helpers. PlayQuest
 * leaves its results in shared fields: the win and loss counts, the lost quests and the contest
 * lines.
 */
using VeskNetwork.Api.Instance;

namespace Server.Tests;

/// <summary>Plays the first ten days of three kinds of player and prints them, so that the balance is seen and not guessed.</summary>
internal sealed class TenDaysTests : ServerTest
{
    private readonly Random random = new(1);
    /// <summary>
    /// Maps a quest id to the party's attack at its last loss. A quest lost at 1000 is tried again
    /// above 1100; an absent id reads as 0 and holds nothing back.
    /// </summary>
    private readonly Dictionary<uint, int> lostWithAttack = [];
    private readonly List<string> contests = ["quest foe              rounds won  closest lead of the party"];
    private Client client = null!;
    private int wins;
    private int losses;

    [TestCase("evenings only", new[] { 20 }, 8, false)]
    [TestCase("three times a day", new[] { 7, 12, 20 }, 25, false)]
    [TestCase("buys jewels, plays on", new[] { 7, 12, 17, 22 }, 25, true)]
    public async Task Ten_days_bring_steady_progress(string kind, int[] hours, int questsPerVisit, bool pays)
    {
        client = await Newcomer();
        await client.Do("/birthmonth/update", new { birth_year_month = "1990-03" });
        // Day 0 begins twelve hours after the start, so a first visit at 20 comes 32 hours in.
        var midnight = Clock.Now.AddHours(12);
        List<string> report = [kind, "day level quests lost routes chapters cast badges attack  coins jewels points  minutes to full AP"];
        List<int> levels = [];
        for (var day = 0; day < 10; day++)
        {
            (wins, losses) = (0, 0);
            // Days 0, 3, 6 and 9 bring a purchase. The prepared payment goes into the receipt, so
            // the order must stay: prepare, charge, submit.
            if (pays && day % 3 == 0)
            {
                var payment = await client.Prepare("jewel_1500");
                await client.Do("/payment/submit", StandInStore.Charge(Options.DataFolder, "jewel_1500", payment));
            }
            foreach (var hour in hours)
            {
                // The time is set from midnight and not added up, so the minutes spent in one
                // visit do not shift the next. Visit adds at most 25 times three minutes, well
                // short of the five hours between the closest visits.
                Clock.Now = midnight.AddDays(day).AddHours(hour);
                await Visit(questsPerVisit, pays);
            }
            report.Add(await Summary(day + 1));
            levels.Add((await PlayerOf(client)).db_player.level);
            Assert.That(wins, Is.AtLeast(3).And.GreaterThan(2 * losses), "every day is worth playing");
        }
        TestContext.Out.WriteLine(string.Join('\n', report.Concat(contests)));
        Assert.That(levels[0], Is.AtLeast(4));
        Assert.That(levels[^1], Is.GreaterThan(levels[6]).And.LessThan(50));
    }

    /// <summary>
    /// The test leaves the clock alone and both kinds of recovery are off, so PlayQuest returns
    /// false once the AP no longer suffice, and that ends the loop.
    /// </summary>
    [Test]
    public async Task The_first_hour_pays_a_nine_draw_and_reaches_level_six_without_waiting_for_ap()
    {
        client = await Newcomer();
        await client.Do("/home");
        await client.CollectEverything();
        var draw = await client.Call<ResponseGacha>("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 9 });
        Assert.That(draw.player.wallet.hasCoins, Is.EqualTo(500));
        while (await PlayQuest(recovers: false, pays: false)) { }
        Assert.That((await PlayerOf(client)).db_player.level, Is.AtLeast(6));
        Assert.That(wins, Is.AtLeast(15));
        Assert.That(losses, Is.Zero);
    }

    [TestCase("one friend alone", 1, false, false, 0, 5)]
    [TestCase("the first friends", 4, false, false, 10, 40)]
    [TestCase("the first friends and a helper", 4, true, false, 35, 50)]
    [TestCase("the first friends and a helper, with the welcome's draw", 4, true, true, 48, 50)]
    public async Task The_first_contest_can_go_either_way(string team, int size, bool helped, bool draws, int fewestWins, int mostWins)
    {
        client = await Newcomer();
        await client.CollectEverything();
        if (draws) await client.Do("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 9 });
        var members = Tactics.BestParty((await client.Call<ResponseBadgeList>("/badge/list")).badges).Take(size);
        var helper = !helped ? "" : (await client.Call<ResponseFollowList>("/follow/list")).recommends[0].cache_key;
        List<Contest> fought = [];
        while (fought.Count < 50)
        {
            Clock.Now += TimeSpan.FromHours(1);
            var started = await client.Call<ResponseQuestExec>("/quest/start", new { quest_id = 1, cache_key = helper, members });
            // The cache of a started quest already holds the contest's whole course, so it can be
            // judged without being played, and the run is then retired.
            fought.Add(Contest.In(started.cache).First());
            await client.Do("/quest/retire");
        }
        var won = fought.FindAll(contest => contest.IsWon);
        var fromBehind = won.Count(contest => contest.Closest < 0);
        var rounds = fought.CountBy(contest => contest.Rounds).OrderBy(pair => pair.Key).Select(pair => $"{pair.Value} in {pair.Key}");
        TestContext.Out.WriteLine($"{team}: {won.Count} of 50 won, {fromBehind} from behind; rounds: {string.Join(", ", rounds)}");
        Assert.That(won, Has.Count.InRange(fewestWins, mostWins));
        Assert.That(fought.Select(contest => contest.Rounds), Is.All.InRange(2, 6));
    }

    private async Task Visit(int quests, bool pays)
    {
        await client.Do("/home");
        await client.CollectEverything();
        // An empty error means success, so each of these loops draws until the server refuses.
        // Collecting comes before them to have more to spend, and Enhance after them to take in
        // the new badges.
        while (await client.ErrorOf("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 1, use_ticket = 1 }) == "") { }
        while (await client.ErrorOf("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 9 }) == "") { }
        while (await client.ErrorOf("/gacha/friend", new { count = 1 }) == "") { }
        await Enhance();
        // The count is checked first, so no quest is started beyond the limit. Paid recovery is
        // open to the first twelve quests of a visit.
        for (var played = 0; played < quests && await PlayQuest(recovers: true, pays && played < 12); played++)
        {
            Clock.Now += TimeSpan.FromMinutes(3);
        }
    }

    /// <summary>Spreads the coins over the party's badges, the cheapest level first.</summary>
    private async Task Enhance()
    {
        var list = await client.Call<ResponseBadgeList>("/badge/list");
        // The party is picked anew from every reply, since a raised badge can change it. Badges
        // with no level to gain are left out; when none remain, or the cheapest costs more than
        // the coins at hand, the loop ends.
        while (Worn(list.badges).Where(badge => badge.estimated.plus5.plus_level > 0).MinBy(badge => badge.estimated.plus5.cost) is { } next
            && next.estimated.plus5.cost <= list.db_player.credit)
        {
            var request = new { badge_id = next.master_badge.id, level_plus = next.estimated.plus5.plus_level };
            list = await client.Call<ResponseBadgeList>("/badge/enhance", request);
        }
    }

    /// <summary>Plays the easiest quest with a route still to find, and leaves one that was lost until the party is stronger.</summary>
    private async Task<bool> PlayQuest(bool recovers, bool pays)
    {
        var (members, list) = (await client.Call<ResponseMemberList>("/member/list"), await client.Call<ResponseQuestList>("/quest/list"));
        var attack = Worn(members.badges).Sum(badge => badge.status.atk);
        // Quests below 100 percent come first, with the key (0, difficulty) if uncleared and (1,
        // difficulty) if cleared. Finished ones share the first key 2 and fall to a random pick.
        // At least one quest must pass the filter, or this throws.
        var quest = list.new_quests.Concat(list.progress)
            .Where(quest => attack > lostWithAttack.GetValueOrDefault(quest.master_quest.id) * 1.1)
            .MinBy(quest => quest.CompleteRate < 100 ? (quest.IsCleared ? 1 : 0, (int)quest.master_quest.difficulty) : (2, random.Next()))!
            .master_quest;
        var helper = (await client.Call<ResponseFollowList>("/follow/list")).recommends[0].cache_key;
        var hero = (int)quest.required_character;
        // Next(2) gives 0 or 1, so without is the hero's id in about half of the calls and 0 in
        // the others.
        var party = Tactics.BestParty(members.badges, with: hero, without: random.Next(2) * hero);
        var request = new { quest_id = quest.id, cache_key = helper, members = party };

        Reply started;
        // Error 10003 is the one that is retried, each time after a successful recovery.
        // Recover(100) comes second, when Recover(0) is off or refused and the caller may pay.
        while ((started = await client.Call("/quest/start", request)).Error == "10003")
        {
            if (!(recovers && await Recover(0)) && !(pays && await Recover(100))) return false;
        }
        if (contests.Count <= 30)
        {
            contests.AddRange(Contest.In(started.As<ResponseQuestExec>().cache).Select(contest => $"{quest.id,5} {contest}"));
        }
        // Finish gives null for a lost quest. A loss still returns true below, because the result
        // tells whether a quest was played.
        if (await client.Finish(started.As<ResponseQuestExec>().cache, random) != null) wins++;
        else (losses, lostWithAttack[quest.id]) = (losses + 1, attack);
        return true;

        async Task<bool> Recover(int use_rj) => await client.ErrorOf("/supply/ap_recover", new { use_rj }) == "";
    }

    private async Task<string> Summary(int day)
    {
        var members = await client.Call<ResponseMemberList>("/member/list");
        var quests = (await client.Call<ResponseQuestList>("/quest/list")).progress;
        var (pack, player) = (members.player_pack, members.player_pack.db_player);
        // The widths follow the header line of the ten-day report, so change both together. The
        // quests column shows the wins.
        return $"{day,3}{player.level,6}{wins,7}{losses,5}{quests.Sum(quest => quest.route_num),7}" +
            $"{quests.Count(quest => quest.master_quest.IsQuestMain()),9}{members.characters.Count,5}{members.badges.Count,7}" +
            $"{Worn(members.badges).Sum(badge => badge.status.atk),7}{player.credit,7}{pack.wallet.hasCoins,7}{player.follow_point,7}" +
            $"{pack.GetTimespanUntilMaxAp(Clock.Now.ToUnixTimeSeconds()).TotalMinutes,9:0}";
    }

    /// <summary>
    /// Keeps the badges that the best party wears as main or sub, in the order of the given list;
    /// an id without a badge matches nothing.
    /// </summary>
    private static List<Packdata.Badge> Worn(List<Packdata.Badge> badges)
    {
        var ids = Tactics.BestParty(badges).SelectMany(member => new[] { member.main_badge_id, member.sub_badge_id }).ToList();
        return badges.FindAll(badge => ids.Contains(badge.db_badge.item_id));
    }
}
