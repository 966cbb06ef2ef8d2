using VeskNetwork.Api.Instance;

namespace Server.Tests;

internal sealed class RewardTests : ServerTest
{
    [Test]
    public async Task Copies_of_a_badge_bring_the_character_then_convergence_then_coins()
    {
        var client = await Sample();
        var received = await Give(client, "bdg_012", amount: 6);
        Assert.That(received.new_badge_ids, Is.EqualTo(new[] { 12 }));
        Assert.That(received.new_character.Single().id, Is.EqualTo(8));
        Assert.That(received.convergence.Select(step => step.to), Is.EqualTo(new[] { 1, 2, 3, 4 }));
        Assert.That(received.overflow.Single().overflow_credit, Is.EqualTo(200));

        var home = await client.Call<ResponseHome>("/home");
        Assert.That(home.characters.Single(pack => pack.master_character.id == 8).costume.Single().master.code,
            Is.EqualTo("cos_uniform_008"));
        Assert.That(home.flags.Where(flag => flag.master_flag.character_id == 8).Select(flag => flag.db_flag.type),
            Is.EquivalentTo(new[] { 20001, 50001, 60001, 70001 }));
    }

    [Test]
    public async Task A_badge_grows_and_sells_as_its_estimate_said()
    {
        var client = await Newcomer();
        Packdata.Badge Own(ResponseBadgeList list) => list.badges.Single(badge => badge.master_badge.id == 2);
        var estimate = Own(await client.Call<ResponseBadgeList>("/badge/list")).estimated;
        Assert.That((estimate.plus1.cost, estimate.plus5.cost, estimate.plus_max.plus_level), Is.EqualTo((60, 900, 9)));

        var list = await client.Call<ResponseBadgeList>("/badge/enhance", new { badge_id = 2, level_plus = 9 });
        Assert.That((Own(list).status.atk, Own(list).status.hp), Is.EqualTo((estimate.plus_max.atk, estimate.plus_max.hp)));
        Assert.That(list.db_player.credit, Is.EqualTo(3000 - estimate.plus_max.cost));
        Assert.That(Own(list).skills.Select(skill => skill.is_available), Is.EqualTo(new[] { 1, 0 }));

        await Give(client, "cur_money", 44_100);
        list = await client.Call<ResponseBadgeList>("/badge/enhance", new { badge_id = 2, level_plus = 30 });
        var top = Own(list);
        Assert.That((top.status.atk, top.status.hp), Is.EqualTo((750, 2250)));
        Assert.That((top.estimated.plus5.plus_level, top.skills[1].is_available), Is.EqualTo((0, 1)));

        await client.Do("/player/update", new RequestPlayerUpdate { fav_sub_badge = 2 });
        var player = (await client.Call<ResponseBadgeList>("/badge/sell", new { badge_ids = new[] { 2 } })).db_player;
        Assert.That((player.credit, player.fav_sub_badge), Is.EqualTo((300 + 3 * (50 + 5 * 39), 0)));
    }

    [Test]
    public async Task What_does_not_fit_turns_into_coins_or_keeps_waiting_until_it_expires()
    {
        var client = await Sample();
        Assert.That((await Give(client, "kit_cos_007", 9999)).overflow.Single().overflow_credit, Is.EqualTo(3 * 300));
        Assert.That((await Give(client, "flag_motion_005_1")).overflow.Single().overflow_credit, Is.EqualTo(100));
        Assert.That((await Give(client, "cur_crystal", 999_000)).failed, Has.Count.EqualTo(1));
        var wardrobe = await Give(client, "acc_hand_006", 26);
        Assert.That(wardrobe.after.Count(present => present.received_at_ut == 0), Is.EqualTo(5));

        Clock.Now += TimeSpan.FromDays(Data.Balance.Presents.Days);
        Assert.That(await Waiting(client), Is.EqualTo(1), "clothes don't expire");
        await client.Do("/costume/increase_capacity");
        var present_ids = wardrobe.after.Select(present => present.db_present.id);
        var late = (await client.Call<ResponsePboxReceive>("/pbox/receive", new { present_ids })).success.Single();
        Assert.That((late.master!.code, late.limitdate_ut - late.received_at_ut), Is.EqualTo(("acc_hand_006", Data.Balance.Presents.Days * 24 * 60 * 60)));

        Clock.Now -= TimeSpan.FromDays(Data.Balance.Presents.Days);
        Assert.That(await Waiting(client), Is.EqualTo(4), "the clock was wrong");
    }

    [Test]
    public async Task Presents_from_before_the_release_are_dated_by_the_first_clock_that_may_be_right()
    {
        var today = Clock.Now;
        Clock.Now = today.AddYears(-20);
        var client = await Newcomer();
        List<int> waiting = [];
        foreach (var days in new[] { 0, Data.Balance.Presents.Days - 1, Data.Balance.Presents.Days })
        {
            Clock.Now = today.AddDays(days);
            waiting.Add(await Waiting(client));
        }
        Assert.That(waiting, Is.EqualTo(new[] { 6, 6, 0 }));
    }

    [Test]
    public async Task Presents_and_badges_keep_their_dates_beyond_january_2038()
    {
        Clock.Now = new(2038, 1, 19, 0, 0, 0, TimeSpan.Zero);
        var client = await Newcomer();
        await Give(client, "cur_fp_1");
        Clock.Now += TimeSpan.FromDays(1);
        var box = await Give(client, "cur_fp_1");
        var (latest, now) = (box.success.Single(), Clock.Now.ToUnixTimeSeconds());
        Assert.That((latest.created_at_ut, latest.received_at_ut), Is.EqualTo((now, now)));
        Assert.That(box.after.Select(present => present.received_at_ut), Is.EqualTo(new[] { 0, 0, 0, 0, 0, 0, now, now - 24 * 60 * 60 }));
        await Give(client, "bdg_012");
        Assert.That((await client.Call<ResponseBadgeList>("/badge/list")).badges.Max(badge => badge.created_at_ut), Is.EqualTo(now));
    }

    [Test]
    public async Task A_present_is_received_once_and_only_by_its_owner()
    {
        var (client, thief) = (await Newcomer(), await Newcomer());
        var present_ids = (await client.Call<ResponsePboxList>("/pbox/list")).presents.Select(present => present.db_present.id);
        foreach (var (who, count) in new[] { (thief, 0), (client, 6), (client, 0) })
        {
            Assert.That((await who.Call<ResponsePboxReceive>("/pbox/receive", new { present_ids })).success, Has.Count.EqualTo(count));
        }
        Assert.That((await PlayerOf(client)).wallet.hasCoins, Is.EqualTo(1200));
    }

    [Test]
    public async Task However_many_presents_have_piled_up_they_can_be_received_at_once()
    {
        var client = await Newcomer();
        await Task.WhenAll(Enumerable.Range(0, 120).Select(_ => client.Do("/dbg/present", new { code = "cur_fp_1" })));
        var present_ids = (await client.Call<ResponsePboxList>("/pbox/list")).presents.Select(present => present.db_present.id);
        Assert.That(present_ids, Is.Ordered, "the game lists a hundred, and the oldest expire next");
        Assert.That((await client.Call<ResponsePboxReceive>("/pbox/receive", new { present_ids })).success, Has.Count.EqualTo(126));
    }

    [Test]
    public async Task Orders_pay_once_in_their_day_or_week_and_the_week_begins_on_monday()
    {
        var client = await Newcomer();
        List<int> paid = [];
        for (var day = 0; day < 12; day++, Clock.Now += TimeSpan.FromDays(1))
        {
            await client.Do("/home");
            var request = new { order_ids = new[] { 1, 2, 5 } };
            paid.Add((await client.Call<ResponseOrderReceive>("/order/receive", request)).presents.Count);
            Assert.That((await client.Call<ResponseOrderReceive>("/order/receive", request)).presents, Is.Empty);
        }
        Assert.That(paid, Is.EqualTo(new[] { 1, 1, 1, 1, 2, 1, 1, 1, 1, 1, 1, 2 }));
    }

    [Test]
    public async Task What_a_finished_order_pays_waits_in_the_present_box_when_its_day_is_over()
    {
        var client = await Newcomer();
        await client.Do("/home");
        Clock.Now += TimeSpan.FromDays(1);
        await client.Do("/home");
        await client.Do("/home");
        var presents = (await client.Call<ResponsePboxList>("/pbox/list")).presents;
        Assert.That(presents.Select(present => (present.Name, present.db_present.msg)),
            Has.One.EqualTo(("フォローポイント×50", "オーダー「今日も顔を出す」の報酬です。")));
    }

    [Test]
    public async Task Each_day_pays_its_bonus_and_orders_once_however_the_clock_comes_to_it()
    {
        var (client, today) = (await Newcomer(), Clock.Now);
        List<(int Bonus, int Orders)> paid = [];
        foreach (var day in new[] { 0, 400, 401, 0, 1, 400, 2 })
        {
            Clock.Now = today.AddDays(day);
            var bonus = (await client.Call<ResponseHome>("/home")).login_bonus.current;
            paid.Add((bonus, (await client.Call<ResponseOrderReceive>("/order/receive", new { order_ids = new[] { 1 } })).presents.Count));
        }
        Assert.That(paid, Is.EqualTo(new[] { (1, 1), (2, 1), (3, 1), (0, 0), (4, 1), (0, 0), (5, 1) }));
    }

    [TestCase("/gacha/jewel", "jewel_gacha", "cur_crystal", 800, "9001")]
    [TestCase("/gacha/jewel", "pickup_gacha", "cur_crystal", 800, "9001")]
    [TestCase("/gacha/friend", "friend_gacha", "cur_fp", 900, "9002")]
    public async Task A_draw_takes_its_price_and_keeps_the_odds_it_shows(
        string path, string gacha_code, string money, int price, string broke)
    {
        const int Rounds = 200;
        var client = await Newcomer();
        await Give(client, money, Rounds * price);
        var shown = (await client.Call<ResponseGachaList>("/gacha/list")).GetGachaPackByCode(gacha_code)!;
        List<MasterData.Badge> drawn = [];
        for (var round = 0; round < Rounds; round++)
        {
            var reply = await client.Call<ResponseGacha>(path, new { gacha_code, count = 9 });
            drawn.AddRange(reply.receive_event.success.Select(present => present.badges!));
            Assert.That((reply.jewel_use + reply.fp_use, reply.omake.Count), Is.EqualTo((price, reply.jewel_use > 0 ? 1 : 0)));
            if (reply.jewel_use > 0) Assert.That(drawn.TakeLast(9).Max(badge => badge.rarity), Is.AtLeast(3));
        }

        Assert.That(await client.ErrorOf(path, new { gacha_code, count = 9 }), Is.EqualTo(broke));
        Assert.That(shown.rates.Sum(rate => double.Parse(rate.rate)), Is.EqualTo(100).Within(0.3));
        double Percent(Func<MasterData.Badge, bool> counts) => 100.0 * drawn.Count(counts) / (Rounds * 9);
        Assert.That(Enumerable.Range(1, 4).Select(rarity => Percent(badge => badge.rarity == rarity)),
            Is.EqualTo(shown.rarity_rates).Within(3));
        Assert.That(shown.elements.Select(element => Percent(badge => badge.id == element.master_badge.id)),
            Is.EqualTo(shown.rates.Select(rate => double.Parse(rate.rate))).Within(2));
    }

    [Test]
    public async Task The_ticket_gives_four_stars_and_free_jewels_go_before_paid_ones()
    {
        var client = await Sample();
        var ticket = new RequestGacha { gacha_code = "jewel_gacha", count = 1, use_ticket = 1 };
        var reply = await client.Call<ResponseGacha>("/gacha/jewel", ticket);
        Assert.That((reply.receive_event.success.Single().badges!.rarity, reply.player.wallet.hasCoins), Is.EqualTo((4u, 1000)));
        Assert.That(await client.ErrorOf("/gacha/jewel", ticket), Is.EqualTo("9001"));

        var wallet = (await client.Call<ResponseGacha>("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 9 })).player.wallet;
        Assert.That((wallet.hasFreeCoins, wallet.hasPaidCoins), Is.EqualTo((0, 200)));
    }

    [Test]
    public async Task A_trade_holds_to_its_count_and_date_and_sends_supplies_to_the_present_box()
    {
        await Restart(WithCell("trades.tsv", line: 19, "until", "2026-04-07 00:00:00"));
        var client = await Sample();
        var reply = await client.Call<ResponseTradeExec>("/trade/exec", new { shop_content_id = 4 });
        Assert.That(reply.materials.Select(pack => pack.master_material.code), Does.Contain("kit_cos_013"));
        Assert.That((reply.events[0].GetResourcce(1), reply.trades.Single(trade => trade.master_shop_content!.id == 4).EnableCount), Is.EqualTo((5u, 0)));
        Assert.That(reply.trades[0].db_trade, Is.Null);
        Assert.That(await client.ErrorOf("/trade/exec", new { shop_content_id = 4 }), Is.EqualTo("6003"));

        await client.Do("/trade/exec", new { shop_content_id = 2 });
        var newest = (await client.Call<ResponsePboxList>("/pbox/list")).presents.Last(present => present.received_at_ut == 0);
        Assert.That(newest.supplies!.code, Is.EqualTo("sup_ap_full"));

        Clock.Now += TimeSpan.FromHours(12);
        Assert.That(await client.ErrorOf("/trade/exec", new { shop_content_id = 7 }), Is.EqualTo("6001"));
    }

    [Test]
    public async Task Clothes_that_quests_learned_to_give_reach_those_who_had_cleared_them_before()
    {
        var client = await Newcomer();
        var before = await Waiting(client);
        await WhileStopped(() =>
        {
            Ledger.Rows(Options.DataFolder, """
                INSERT INTO quests (nuid, quest_id, quest_end, count) SELECT nuid, value, 1, 1 FROM players, json_each('[1, 3, 36, 37, 42]');
                INSERT INTO quests (nuid, quest_id, quest_end, count) SELECT nuid, 39, 2, 1 FROM players;
                PRAGMA user_version = 2
                """);
            return Task.CompletedTask;
        });
        client.Address = Address;

        var presents = (await client.Call<ResponsePboxList>("/pbox/list")).presents;
        var gifts = Data.QuestRules.Where(quest => quest.Id is 3 or 36 or 37 or 42).SelectMany(quest => quest.Gifts);
        Assert.That(presents.Skip(before).Select(present => present.master!.code), Is.EquivalentTo(gifts.Select(gift => gift.Item.code)));
    }

    [Test]
    public async Task Badges_that_no_draw_gives_are_protected_and_earlier_players_get_that_and_the_larger_wardrobe_too()
    {
        var client = await Sample();
        await Give(client, "bdg_012", 2);
        async Task<(int, IEnumerable<int>)> RoomAndProtected()
        {
            var list = await client.Call<ResponseBadgeList>("/badge/list");
            var isProtected = list.badges.Where(badge => badge.db_badge.is_lock == 1);
            return (list.db_player.max_costume_weight, isProtected.Select(badge => badge.db_badge.item_id).ToList());
        }
        Assert.That(await RoomAndProtected(), Is.EqualTo((40, new[] { 3, 62 })));

        await WhileStopped(() =>
        {
            Ledger.Rows(Options.DataFolder, "UPDATE players SET wardrobe = 25; UPDATE badges SET is_lock = 0; PRAGMA user_version = 4");
            return Task.CompletedTask;
        });
        client.Address = Address;
        Assert.That(await RoomAndProtected(), Is.EqualTo((45, new[] { 62 })));
    }

    private static async Task<int> Waiting(Client client) =>
        (await client.Call<ResponsePboxList>("/pbox/list")).presents.Count(present => present.received_at_ut == 0);
}
