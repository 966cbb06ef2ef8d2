/*
 * Plays the game for tests that need a plausible player. BestParty picks the members for a quest,
 * Finish carries a started quest to its end, and CollectEverything gathers rewards. Contest then
 * reads the battles from the quest's history and sums up how close each one was.
 */
using VeskNetwork.Api.Instance;

namespace Server.Tests;

/// <summary>What any sensible player does.</summary>
internal static class Tactics
{
    /// <summary>The four characters with the strongest own badges, and the best of the rest as sub badges.</summary>
    public static List<Packdata.QuestParty> BestParty(List<Packdata.Badge> badges, int with = 0, int without = 0)
    {
        var ranked = badges.OrderByDescending(badge => badge.status.atk).Select(badge => badge.master_badge).ToList();
        // DistinctBy keeps the strongest badge of each character. False sorts before true and the
        // sort is stable, so the wanted character moves to the front and the rest stay in order of
        // attack: 5, 7, 1, 3, 9 with 9 gives 9, 5, 7, 1. At the default of 0 neither parameter has
        // an effect, as badges without a character are already out.
        var mains = ranked.Where(badge => badge.chara_id != 0 && badge.chara_id != without).DistinctBy(badge => badge.chara_id)
            .OrderBy(badge => badge.chara_id != with).Take(4).ToList();
        // Spare badges of any character qualify, even of the one left out. A slot for which none
        // remains gets id 0.
        var subs = ranked.Except(mains).ToList();
        return
        [
            .. mains.Select((main, slot) => new Packdata.QuestParty
            {
                character_id = (int)main.chara_id,
                main_badge_id = (int)main.id,
                sub_badge_id = (int)(subs.ElementAtOrDefault(slot)?.id ?? 0),
            }),
        ];
    }

    /// <summary>Takes any road that is offered, and ends the quest; after a loss without a road, retires and returns null.</summary>
    public static async Task<ResponseQuestExec?> Finish(this Client client, Packdata.QuestCache cache, Random random)
    {
        while (cache.is_end == 0)
        {
            // A link counts as a road only if the server also lists its node as resumable.
            var roads = cache.map.FindNode(cache.current_node)!.links.FindAll(link => cache.resumable_nodes.Contains(link.node_id));
            if (roads.Count == 0)
            {
                await client.Do("/quest/retire");
                return null;
            }
            cache = (await client.Call<ResponseQuestExec>("/quest/resume", new { resume_node = random.Pick(roads).node_id })).cache;
        }
        return await client.Call<ResponseQuestExec>("/quest/end");
    }

    public static async Task CollectEverything(this Client client)
    {
        var orders = (await client.Call<ResponseOrderList>("/order/list")).orders;
        await client.Do("/order/receive", new { order_ids = orders.Select(order => order.master_order.id) });
        // The box is read after the orders are received, so anything they put there is collected
        // as well.
        var presents = (await client.Call<ResponsePboxList>("/pbox/list")).presents.Where(present => present.received_at_ut == 0);
        await client.Do("/pbox/receive", new { present_ids = presents.Select(present => present.db_present.id) });
    }
}

/// <summary>How a battle went. The lead is the party's gauge less the enemy's, in percent; below 0 the party was behind.</summary>
internal sealed record Contest(string Enemy, int Rounds, bool IsWon, int Closest)
{
    public static IEnumerable<Contest> In(Packdata.QuestCache cache) =>
        cache.history.Where(step => step.battle != null).Select(step => Of(step.battle!, cache.ally_max_hp));

    public override string ToString() => $"{Enemy,-16}{Rounds,7}{(IsWon ? "  yes" : "   no")}{Closest,9} %";

    private static Contest Of(Packdata.QuestBattleResult battle, int fullHp)
    {
        // The party starts with the HP it brought into this battle, but its gauge is measured
        // against full HP. Closest stays at 100 if nobody attacks.
        int enemyFullHp = int.Parse(battle.enemy.hp), party = battle.initial_ally_hp, enemy = enemyFullHp, rounds = 1, closest = 100;
        foreach (var line in battle.logs.Where(line => line.action == "attack"))
        {
            // An attack by the enemy closes a round.
            if (line.actor == "enemy") (party, rounds) = (Math.Max(0, party - int.Parse(line.value)), rounds + 1);
            else enemy = Math.Max(0, enemy - int.Parse(line.value));
            // Both gauges are cut to whole percents: 150 of 200 HP against 360 of 400 is 75 - 90 =
            // -15.
            closest = Math.Min(closest, 100 * party / fullHp - 100 * enemy / enemyFullHp);
        }
        // After two enemy attacks the counter stands at 3. A win then fell in round 3, but a loss
        // came with the second attack, so one is taken off.
        return new(battle.enemy.code, battle.is_win == 1 ? rounds : rounds - 1, battle.is_win == 1, closest);
    }
}
