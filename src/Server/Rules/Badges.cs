using MasterData;

namespace Server;

/// <summary>What a badge is worth in battle and in coins, and how it grows. Requests name badges by master id.</summary>
internal static class Badges
{
    public static ResponseBadgeList List(Player player) => new() { badges = player.BadgePacks(), db_player = player.PlayerRecord() };

    public static ResponseBadgeList Enhance(Player player, RequestBadgeEnhance request)
    {
        var badge = Owned(player, request.badge_id);
        Refusal.Unless(request.level_plus > 0);
        Refusal.Unless(request.level_plus <= LevelsLeft(player.Data, badge), Error.BadgeAtTop);
        player.Purse.PayCoins(Cost(player.Data, badge, request.level_plus));
        badge.level += request.level_plus;
        badge.updated_at = (int)player.Now;
        Orders.Count(player, Deed.BadgeLevel, request.level_plus);
        return List(player);
    }

    public static ResponseBadgeList Sell(Player player, RequestBadgeSell request)
    {
        foreach (var id in Refusal.Distinct(request.badge_ids))
        {
            var badge = Owned(player, id);
            Refusal.Unless(badge.is_lock == 0, Error.BadgeLocked);
            player.Purse.AddCoins(Status(player.Data, badge).price);
            player.Badges.Remove(badge);
            if (player.Row.fav_main_badge == id) player.Row.fav_main_badge = 0;
            if (player.Row.fav_sub_badge == id) player.Row.fav_sub_badge = 0;
        }
        return List(player);
    }

    public static ResponseBadgeList Lock(Player player, RequestBadgeLock request)
    {
        Refusal.Unless(request.is_lock is 0 or 1);
        Owned(player, request.badge_id).is_lock = request.is_lock;
        return List(player);
    }

    public static Packdata.Badge Pack(Player player, Database.Badge badge)
    {
        var data = player.Data;
        var affordable = 1;
        while (affordable < LevelsLeft(data, badge) && Cost(data, badge, affordable + 1) <= player.Row.coins) affordable++;
        return new()
        {
            db_badge = badge,
            master_badge = data.Badges[badge.item_id],
            status = Status(data, badge),
            skills = [.. Skills(data, badge)],
            estimated = new()
            {
                plus1 = Status(data, badge, 1),
                plus5 = Status(data, badge, 5),
                plus_max = Status(data, badge, affordable),
            },
            created_at_ut = (uint)badge.created_at,     // without a sign, its 32 bits last until 2106
            updated_at_ut = (uint)badge.updated_at,
        };
    }

    /// <summary>The badge after as many of the given levels as it has left.</summary>
    public static Packdata.Badge.Status Status(GameData data, Database.Badge badge, int plusLevels = 0)
    {
        var (master, rules) = (data.Badges[badge.item_id], data.Balance.Badge);
        var plus = Math.Min(plusLevels, LevelsLeft(data, badge));
        var grown = badge.level + plus - 1;
        return new()
        {
            atk = Strength(master.atk_base, master.atk_max),
            hp = Strength(master.hp_base, master.hp_max),
            price = (int)master.rarity * (rules.SalePerCopy * (badge.convergence + 1) + rules.SalePerLevel * grown),
            plus_level = plus,
            cost = Cost(data, badge, plus),
        };

        int Strength(long first, long last) =>
            (int)((first + (last - first) * grown / (master.max_level - 1)) * (100 + rules.ConvergencePercent * badge.convergence) / 100);
    }

    public static Packdata.Skill[] Skills(GameData data, Database.Badge badge)
    {
        var master = data.Badges[badge.item_id];
        return [Of(master.skill1, master.skill1_unlock), Of(master.skill2, master.skill2_unlock)];

        Packdata.Skill Of(uint id, uint unlock) =>
            new() { master_skill = data.Skills[(int)id], is_available = badge.level >= unlock ? 1 : 0 };
    }

    /// <summary>A badge that nobody owns, as a draw's list or a sample player shows it.</summary>
    public static Database.Badge Specimen(Badge master, int level = 1) =>
        new() { item_id = (int)master.id, level = Math.Clamp(level, 1, (int)master.max_level) };

    private static Database.Badge Owned(Player player, int id) => player.Badge(id) ?? throw new Refusal(Error.UnknownBadge);

    private static int LevelsLeft(GameData data, Database.Badge badge) =>
        Math.Max(0, (int)data.Badges[badge.item_id].max_level - badge.level);

    // Each level costs in proportion to the one it leaves.
    private static int Cost(GameData data, Database.Badge badge, int levels) =>
        data.Balance.Badge.LevelCost * (int)data.Badges[badge.item_id].rarity * levels * (2 * badge.level + levels - 1) / 2;
}
