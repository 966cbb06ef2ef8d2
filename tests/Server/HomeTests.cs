/*
 * Checks what a player meets outside of battles: login bonus, spoken lines, profile, AP, the
 * sample account and follows. The tests move Clock by hand and compare the server's answers with
 * exact numbers, so many steps depend on the time and state left by the step before. Refusals are
 * read with ErrorOf, while Call itself fails the test on any error.
 */
using VeskNetwork.Api.Instance;

namespace Server.Tests;

internal sealed class HomeTests : ServerTest
{
    /// <summary>
    /// A current of 0 means that no new bonus came. Twelve hours after the start at noon it is
    /// exactly midnight and still the old day; one second later the second bonus is due.
    /// </summary>
    [Test]
    public async Task The_login_bonus_comes_once_a_day_and_the_day_turns_one_second_after_midnight()
    {
        var client = await Newcomer();
        async Task<int> BonusAfter(TimeSpan wait)
        {
            Clock.Now += wait;
            return (await client.Call<ResponseHome>("/home")).login_bonus.current;
        }

        Assert.That(await BonusAfter(TimeSpan.Zero), Is.EqualTo(1));
        Assert.That(await BonusAfter(TimeSpan.FromHours(12)), Is.Zero);
        Assert.That(await BonusAfter(TimeSpan.FromSeconds(1)), Is.EqualTo(2));
        // Gaps of three days show that missed days do not break the row. After the tenth bonus it
        // begins again at 1, and a clock set back by a day brings nothing.
        for (var day = 3; day <= 10; day++) Assert.That(await BonusAfter(TimeSpan.FromDays(3)), Is.EqualTo(day));
        Assert.That(await BonusAfter(TimeSpan.FromDays(1)), Is.EqualTo(1));
        Assert.That(await BonusAfter(TimeSpan.FromDays(-1)), Is.Zero);
    }

    [Test]
    public async Task Home_lines_come_with_the_nickname_filled_in_and_escaped()
    {
        var client = await Newcomer(chosen: 16);
        await client.Do("/player/update", new RequestPlayerUpdate { nickname = "<主人公&" });
        var lines = (await client.Call<ResponseHome>("/home")).communication;
        // The order counts here: lines of the chosen character 16 come first, then those of 17.
        Assert.That(lines.Select(line => line.character_id).Distinct(), Is.EqualTo(new[] { 16, 17 }));

        lines = (await client.Call<ResponseHomeCommunication>("/home/communication", new { character_id = 1 })).communication;
        // Not every line needs to name the player, so they are joined before the search.
        var said = string.Concat(lines.Select(line => line.line));
        Assert.That(said, Does.Contain("&lt;主人公&amp;").And.Not.Contain("ニックネーム"));
    }

    [TestCase(24, ExpectedResult = false)]
    [TestCase(25, ExpectedResult = true)]       // the 1st of May
    public async Task<bool> A_birthday_is_only_spoken_of_on_its_day(int days)
    {
        // The clock moves before the account is made. It starts on the sixth, so 24 days lead to
        // the last day of April and 25 to the first of May.
        Clock.Now += TimeSpan.FromDays(days);
        var client = await Newcomer();
        var lines = (await client.Call<ResponseHomeCommunication>("/home/communication", new { character_id = 1 })).communication;
        return lines.Any(line => line.tag == "specified_birthday_character");
    }

    [Test]
    public async Task An_update_changes_only_what_it_names_and_only_to_what_the_player_owns()
    {
        var (client, other) = (await Sample(), await Sample());
        var own = (await client.Call<ResponseMemberList>("/member/list")).characters[3].db_character.id;
        var reply = await client.Call<ResponsePlayerUpdate>("/player/update", new RequestPlayerUpdate { fav_character = own });
        Assert.That((reply.playerdb.fav_character, reply.playerdb.nickname, reply.user.name), Is.EqualTo((own, "相席の転校生", "相席の転校生です")));

        // The name is valid but the character belongs to the other account. The unchanged name
        // afterwards shows that the update is refused as a whole.
        var foreign = new RequestPlayerUpdate { name = "新しい名前", fav_character = own };
        Assert.That(await other.ErrorOf("/player/update", foreign), Is.EqualTo("9999"));
        Assert.That((await PlayerOf(other)).db_user.name, Is.EqualTo("相席の転校生です"));
    }

    // The sample account has 20 of 25 AP.
    [TestCase(0, 20)]
    [TestCase(299, 20)]
    [TestCase(300, 21)]
    [TestCase(1499, 24)]
    [TestCase(1500, 25)]
    [TestCase(100_000, 25)]
    public async Task Game_and_server_agree_on_one_ap_in_five_minutes(int seconds, int ap)
    {
        var client = await Sample();
        // This snapshot is taken before the clock moves, so GetCurrentAp has to work out the gain
        // itself, while the server's figure is fetched afterwards. 1499 seconds hold four full
        // spans of 300, hence 24; from 1500 on the limit of 25 holds.
        var before = await PlayerOf(client);
        Clock.Now += TimeSpan.FromSeconds(seconds);
        Assert.That((await PlayerOf(client)).db_player.ap, Is.EqualTo(ap));
        Assert.That(before.GetCurrentAp(Clock.Now.ToUnixTimeSeconds()), Is.EqualTo(ap));
    }

    /// <summary>
    /// Level 1 takes 75 experience and level 2 takes 120, which fits 50 + 15n + 10n². At 75 + 120 =
    /// 195 the top level is reached, and from there the gauge shows 120 of 120 however much is
    /// added.
    /// </summary>
    [TestCase(74, 1, 74, 75)]
    [TestCase(75, 2, 0, 120)]
    [TestCase(195, 3, 120, 120)]
    [TestCase(9_999, 3, 120, 120)]
    public void The_gauge_of_the_highest_level_stays_full(int experience, int level, int progress, int required) =>
        Assert.That(new Curve(Base: 50, Linear: 15, Square: 10, Top: 3).At(experience), Is.EqualTo((level, progress, required)));

    [Test]
    public async Task A_clock_that_is_set_back_takes_no_ap_and_lengthens_no_wait()
    {
        var client = await Sample();
        await client.Do("/pallet_shop/change", new { use_jewel = false });
        Clock.Now -= TimeSpan.FromDays(365);
        Assert.That((await PlayerOf(client)).GetCurrentAp(Clock.Now.ToUnixTimeSeconds()), Is.EqualTo(20));

        // The clock now stands 364 days and 16 hours before the first change, yet the second must
        // pass, or Call throws. Eight hours are 96 spans of five minutes, more than enough to fill
        // the AP to 25.
        Clock.Now += TimeSpan.FromHours(8);
        var changed = await client.Call<ResponsePalletShopChange>("/pallet_shop/change", new { use_jewel = false });
        Assert.That(changed.player.db_player.ap, Is.EqualTo(25));
    }

    [Test]
    public async Task Recovery_adds_to_the_present_ap_and_keeps_the_seconds_already_waited()
    {
        var client = await Newcomer();
        async Task<int> Recover(int price) =>
            (await client.Call<ResponseApRecovery>("/supply/ap_recover", new { use_rj = price })).player_pack.db_player.ap;

        Assert.That(await client.ErrorOf("/supply/ap_recover", new { use_rj = 0 }), Is.EqualTo("16002"));
        // The quest uses up AP, so that time can restore some.
        await client.Do("/quest/start", new { quest_id = 1, members = new[] { new { character_id = 5 } } });
        await Give(client, "sup_ap_1", 2);
        Clock.Now += TimeSpan.FromSeconds(200);
        Assert.That(await Recover(0), Is.EqualTo(18));
        // With the 200 seconds from before the potion this makes 300, so one AP returns and 18
        // becomes 19. Had the potion reset the wait, it would still be 18.
        Clock.Now += TimeSpan.FromSeconds(100);
        await Give(client, "sup_ap_full", 50);
        Assert.That(await Recover(0), Is.EqualTo(19 + 21), "the full potion goes first");
        // At 40 AP the hour adds nothing, so each of the three purchases adds just 21.
        Clock.Now += TimeSpan.FromHours(1);
        Assert.That(new[] { await Recover(100), await Recover(100), await Recover(100) }, Is.EqualTo(new[] { 61, 82, 103 }));
        Assert.That(await client.ErrorOf("/supply/ap_recover", new { use_rj = 100 }), Is.EqualTo("16001"));
        // Stops when one more full potion would pass 999: 103 + 42 × 21 = 985. Seven full potions
        // are left by then, so the refusal that follows is about the limit and not about a lack of
        // potions.
        while (await Recover(0) + 21 <= 999) { }
        Assert.That(await client.ErrorOf("/supply/ap_recover", new { use_rj = 0 }), Is.EqualTo("16003"));
    }

    [Test]
    public async Task The_sample_account_has_something_for_every_screen_however_often_it_is_made()
    {
        var client = await Sample();
        // Sample has already made this call once; the exact counts below would be off if the
        // second one added everything again.
        await client.Do("/dbg/skip_tutorial");
        var members = await client.Call<ResponseMemberList>("/member/list");
        var (player, wallet) = (members.player_pack.db_player, members.player_pack.wallet);
        Assert.That((player.level, player.credit, wallet.hasCoins, wallet.hasPaidCoins), Is.EqualTo((5, 100_000, 1000, 400)));
        Assert.That((members.characters.Count, members.badges.Count), Is.EqualTo((13, 30)));
        var presents = (await client.Call<ResponsePboxList>("/pbox/list")).presents;
        Assert.That(presents.Select(present => present.received_at_ut > 0), Is.EqualTo(new[] { false, false, false, true, true }));
        var ready = (await client.Call<ResponseOrderList>("/order/list")).orders.Where(order => order.db_order.current_value > 0);
        Assert.That(ready.Select(order => order.master_order.type), Is.EqualTo(new[] { 1, 2, 3, 4 }));
    }

    [Test]
    public async Task Players_of_one_server_find_follow_and_help_each_other()
    {
        var (client, friend) = (await Sample(), await PlayerOf(await Newcomer(chosen: 7)));
        var found = (await client.Call<ResponsePlayerFind>("/player/find", new { friend.visible_nuid })).target;
        Assert.That((found.member.character_id, found.member.main_badge_id), Is.EqualTo((7, 8)));
        // The same request is sent twice, first as a stranger and then as a follower, so following
        // is all that makes the difference.
        var start = new { quest_id = 1, found.cache_key, members = new[] { new { character_id = 5 } } };
        Assert.That(await client.ErrorOf("/quest/start", start), Is.EqualTo("9999"), "a stranger does not help");

        var list = await client.Call<ResponseFollowList>("/follow/new", new { follow_ids = new[] { found.nuid } });
        // The sample account already follows 1, 2 and 3, and the new one is added at the end.
        Assert.That(list.follows.Select(follow => follow.nuid), Is.EqualTo(new[] { 1, 2, 3, found.nuid }));
        Assert.That(list.recommends.Select(follow => follow.nuid), Has.Exactly(5).InRange(4, 12));
        Assert.That((await client.Call<ResponseQuestExec>("/quest/start", start)).cache.follow!.nuid, Is.EqualTo(found.nuid));

        // Player 9 is not followed, and naming it does not disturb the removal of the others.
        list = await client.Call<ResponseFollowList>("/follow/remove", new { follow_ids = new[] { 2, 9, found.nuid } });
        Assert.That(list.follows.Select(follow => follow.nuid), Is.EqualTo(new[] { 1, 3 }));
    }

    [Test]
    public async Task The_follow_list_has_an_end()
    {
        // The restart comes before the account is made, as the limit belongs to the game data. If
        // the text to replace were not found, the limit would stay at 20 and the first assertion
        // would fail.
        await Restart(WithData("balance.json", text => text.Replace("\"follows\": 20", "\"follows\": 4")));
        var client = await Sample();
        // With three follows already there, two more make 5 and are refused, while one more makes
        // exactly 4 and fits.
        Assert.That(await client.ErrorOf("/follow/new", new { follow_ids = new[] { 4, 5 } }), Is.EqualTo("15001"));
        Assert.That(await client.ErrorOf("/follow/new", new { follow_ids = new[] { 4 } }), Is.Empty);
    }
}
