using VeskNetwork.Api.Instance;

namespace Server.Tests;

internal sealed class QuestTests : ServerTest
{
    private const int Hardest = 39;

    [Test]
    public async Task The_first_win_pays_out_brings_level_two_and_opens_the_next_chapter()
    {
        var client = await Newcomer();
        var helper = (await client.Call<ResponseFollowList>("/follow/list")).recommends[0];
        var started = await Start(client, quest: 1, helper: helper.cache_key);
        Assert.That(started.user_resources!.player_pack.db_player.ap, Is.EqualTo(17));
        Assert.That(await client.ErrorOf("/home"), Is.EqualTo("10010"));
        Assert.That(await client.ErrorOf("/quest/start", new { quest_id = 1 }), Is.EqualTo("10010"));

        var ended = (await client.Finish(started.cache, new(1)))!;
        var result = ended.update_result!;
        int InChests(string code) => result.chests.Where(chest => chest.master!.code == code).Sum(chest => chest.db_present.amount);
        Assert.That((result.player_before.level, result.player_now.level, result.player_now.ap), Is.EqualTo((1, 2, 22)));
        Assert.That((result.PlayerExp, result.Credit - InChests("cur_money")), Is.EqualTo((80, 250)));
        Assert.That(result.player_now.follow_point - InChests("cur_fp"), Is.EqualTo(510));
        Assert.That(result.members_before.Select(member => member.db_character.love_exp), Is.EqualTo(new[] { 0, 0, 0, 0 }));
        Assert.That(result.members_now.Select(member => member.db_character.love_exp), Is.EqualTo(new[] { 40, 40, 40, 40 }));
        Assert.That(result.emblems_now.Select(crest => crest.db_emblem.experience), Is.EqualTo(new[] { 0, 40, 20, 20 }));
        Assert.That((result.ending_reward!.flags!.code, ended.cache.follow!.nuid), Is.EqualTo(("flag_motion_005_2", helper.nuid)));
        Assert.That((InChests("kit_cos_005"), InChests("kit_acc_005"), InChests("flag_motion_005_2")), Is.EqualTo((1, 1, 1)));
        Assert.That(result.chests.Select(chest => chest.Name), Has.Some.Contains("×").And.None.Match("×.*×"));
        Assert.That(result.receive_event!.success.Select(present => present.master!.code), Does.Contain("kit_cos_005"));
        Assert.That(await client.ErrorOf("/quest/end"), Is.EqualTo("10001"));

        var list = await client.Call<ResponseQuestList>("/quest/list");
        Assert.That((list.progress.Single().CompleteRate, list.ClearedQuestNum), Is.EqualTo((100, 1)));
        Assert.That(list.new_quests.Select(quest => quest.master_quest.id), Does.Contain(2).And.Not.Contain(3));
        var stories = (await client.Call<ResponseAdventureList>("/collection/adventure_list")).adventures;
        Assert.That(stories.Where(story => story.character_id == 5).Select(story => story.asset_id), Is.EqualTo(new[]
        {
            "script_prologue_4", "script_prologue_5", "script_prologue_6", "script_prologue_7", "main_05_1_open", "main_05_1_close",
        }));

        await client.Do("/follow/new", new { follow_ids = new[] { helper.nuid } });
        ended = (await client.Finish((await Start(client, quest: 1, helper: helper.cache_key)).cache, new(1)))!;
        Assert.That((ended.update_result!.ending_reward, ended.cache.follow), Is.EqualTo(((object?)null, (object?)null)));
        Assert.That(ended.update_result.chests.Select(chest => chest.master!.code), Has.None.StartsWith("kit_"));
    }

    [Test]
    public async Task The_towns_chapters_wait_for_later_ones_of_any_friend_and_stay_with_whoever_has_read_them()
    {
        var client = await Newcomer();
        foreach (var (cleared, open) in ((int[], int[])[])
        [
            ([], []),
            ([1, 4, 7], []),
            ([4, 5], [37]),
            ([1, 2, 3], [37, 38]),
            ([37, 1, 2, 3], [37, 38]),
            ([40, 41, 42, 1, 2, 3], [37, 38]),
            ([37, 38, 1, 2], [37, 38]),
            ([37, 38, 1, 2, 3], [37, 38, Hardest]),
            ([Hardest], [Hardest]),
        ])
        {
            Remember(cleared);
            var list = await client.Call<ResponseQuestList>("/quest/list");
            var listed = list.new_quests.Concat(list.progress).Where(quest => quest.master_quest.IsQuestLimit());
            Assert.That(listed.Select(quest => (int)quest.master_quest.id), Is.EquivalentTo(open), string.Join(' ', cleared));
            foreach (var closed in new[] { 37, 38, Hardest }.Except(open))
                Assert.That(await client.ErrorOf("/quest/start", new { quest_id = closed }), Is.EqualTo("10011"));
        }
    }

    [Test]
    public async Task Badges_that_cannot_be_worn_count_as_none()
    {
        var client = await Sample();
        Packdata.QuestParty[] members =
        [
            new() { character_id = 6, main_badge_id = 2, sub_badge_id = 6 },
            new(),
            new() { character_id = 7, main_badge_id = 9, sub_badge_id = 9 },
        ];
        var cache = (await client.Call<ResponseQuestExec>("/quest/start", new { quest_id = 1, members })).cache;
        Assert.That(cache.members.Select(member => (member.total_atk, member.total_hp)), Is.EqualTo(new[] { (1, 10), (400, 1200) }));
    }

    [Test]
    public async Task A_lost_battle_can_only_be_continued_against_the_wounded_enemy_or_given_up()
    {
        var client = await Newcomer();
        Remember(37, 38, 1, 2, 3);
        var lost = (await Start(client, Hardest, size: 1)).cache.history[^1];
        Assert.That((lost.battle!.is_win, lost.hp), Is.EqualTo((0, 0)));
        Assert.That(await client.ErrorOf("/quest/end"), Is.EqualTo("10001"));
        Assert.That(await client.ErrorOf("/quest/resume", new { resume_node = lost.node_id + 1 }), Is.EqualTo("9999"));

        var again = await client.Call<ResponseQuestExec>("/quest/continue");
        var rematch = again.cache.history[0];
        Assert.That((rematch.node_id, rematch.battle!.enemy.hp), Is.EqualTo((lost.node_id, $"{lost.battle.final_enemy_hp}")));
        Assert.That((rematch.battle.initial_ally_hp, again.user_resources!.player_pack.wallet.hasCoins), Is.EqualTo((900, 200)));
        var whole = await client.Call<ResponseQuestExec>("/quest/get_cache");
        Assert.That(whole.cache.history.Select(step => step.node_id), Is.EqualTo(new[] { 1, 2, 3 }));
        var place = whole.cache.map_list.Single(node => node.node_id == lost.node_id);
        Assert.That(place.node_type, Is.EqualTo((int)NodeType.Battle), "its story has been heard");

        await client.Do("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 1 });
        await client.Do("/costume/increase_capacity");
        Assert.That(await client.ErrorOf("/quest/continue"), Is.EqualTo("10005"));
        await client.Do("/quest/retire");
        Assert.That(await client.ErrorOf("/quest/start", new { quest_id = Hardest }), Is.EqualTo("10003"));
    }

    [Test]
    public async Task A_quest_whose_map_has_changed_keeps_what_was_done_and_goes_on_from_there()
    {
        var client = await Sample();
        var begun = (await Start(client, quest: 4)).cache;
        // One place before the contest is gone, and one behind it is new. The other luck would show if the contest were fought again.
        Ledger.Rows(Options.DataFolder, """
            UPDATE runs SET json = CAST(replace(replace(CAST(json AS TEXT),
                '"node_id":4,', '"node_id":99,'),
                '"History":[', '"Seed":1,"History":[{"node_id":98},') AS BLOB)
            """);
        var cache = (await client.Call<ResponseQuestExec>("/quest/get_cache")).cache;
        Assert.That(Json.Write(cache.history), Is.EqualTo(Json.Write(begun.history)));
        Assert.That((await client.Finish(cache, new(1)))!.cache.end_id, Is.EqualTo(1));
    }

    [Test]
    public async Task Event_quests_pay_their_resources()
    {
        var client = await Newcomer();
        await client.CollectEverything();
        await client.Do("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 9 });
        await client.Finish((await Start(client, quest: 40)).cache, new(1));
        var resources = (await client.Call<ResponseEventHome>("/event/home")).events[0];
        Assert.That((resources.GetResourcce(1), resources.GetResourcce(2)), Is.EqualTo((5u, 1u)));
    }

    [Test]
    public async Task Every_quest_can_be_completed_and_choosing_a_road_again_brings_the_same_luck()
    {
        var (client, random) = (await Sample(), new Random(1));
        Remember();
        await Give(client, "cur_money", 9_000_000);
        await Give(client, "cur_crystal", 90_000);
        foreach (var badge in Data.Badges.Values.Where(badge => badge.rarity >= 4 && badge.id != 3))
        {
            var level = (await Give(client, badge.code)).convergence.FirstOrDefault()?.badge.db_badge.level ?? 1;
            await client.Do("/badge/enhance", new { badge_id = badge.id, level_plus = badge.max_level - level });
        }

        foreach (var quest in Data.QuestRules)
        {
            HashSet<int> routes = [];
            for (var tries = 0; routes.Count < quest.Rewards.Count; tries++)
            {
                Assert.That(tries, Is.LessThan(40), $"quest {quest.Id}");
                Clock.Now += TimeSpan.FromHours(1);
                var cache = (await Start(client, quest.Id, with: quest.Hero, without: tries % 2 * quest.Hero)).cache;
                if (cache.resumable_nodes is [var first, var second])
                {
                    var once = await client.Call("/quest/resume", new { resume_node = second });
                    await client.Do("/quest/resume", new { resume_node = first });
                    Assert.That((await client.Call("/quest/resume", new { resume_node = second })).Text, Is.EqualTo(once.Text));
                }
                routes.Add((await client.Finish(cache, random))!.cache.end_id);
            }
        }
        var list = await client.Call<ResponseQuestList>("/quest/list");
        Assert.That(list.progress.Select(quest => quest.CompleteRate), Has.Exactly(42).EqualTo(100));
    }

    [TestCase(7, 0, 201)]
    [TestCase(0, 7, 7)]
    public async Task The_stranger_stands_in_for_an_opponent_who_is_in_the_party(int with, int without, int opponent)
    {
        var cache = (await Start(await Sample(), quest: 1, with: with, without: without)).cache;
        var place = cache.map_list.Single(node => node.enemy_id != "");
        var enemy = cache.GetBattleResult(place.node_id)!.enemy;
        string[] shown = [place.battle!.enemy_show_id, enemy.asset_id, $"{cache.characters[0].character_id}"];
        Assert.That(shown, Is.All.EqualTo($"{opponent}"));
    }

    /// <summary>Lets all players have cleared these quests and no others.</summary>
    private void Remember(params int[] cleared) => Ledger.Rows(Options.DataFolder, "DELETE FROM quests; " + string.Concat(cleared.Select(
        quest => $"INSERT INTO quests (nuid, quest_id, quest_end, count) SELECT nuid, {quest}, 1, 1 FROM players; ")));

    private static async Task<ResponseQuestExec> Start(
        Client client, int quest, string helper = "", int with = 0, int without = 0, int size = Party.MaxSize)
    {
        var members = Tactics.BestParty((await client.Call<ResponseBadgeList>("/badge/list")).badges, with, without).Take(size);
        return await client.Call<ResponseQuestExec>("/quest/start", new { quest_id = quest, cache_key = helper, members });
    }
}
