/*
 * Gives rewards to one player and gathers the outcome in Result, which grows with every present
 * handed to the same Delivery. Give packs a reward and passes it to TryGive, which checks for room
 * and lets Grant change the purse, wardrobe, badges or stock. Costumes and jewels are given whole
 * or not at all, whereas spare badges, flags and other stock are paid out in coins.
 */
using MasterData;

namespace Server;

/// <summary>Turns rewards into holdings, for every path, and writes down what came of them.</summary>
internal sealed class Delivery(Player player)
{
    private const int MaxStock = 9_999;

    public ResponsePboxReceive Result { get; } = new();

    /// <summary>What the player has no room for waits in the present box.</summary>
    public Packdata.Present Give(Reward reward)
    {
        var present = Packs.Present(reward);
        if (!TryGive(present)) PresentBox.Put(player, reward with { Message = "持ちきれなかったぶんを、あずかっています。" });
        return present;
    }

    /// <summary>False, and nothing given, when the wardrobe or the jewel purse is too full.</summary>
    public bool TryGive(Packdata.Present present)
    {
        // Four costumes of weight 3 need 12 of WardrobeRoom. The product is computed as long, so a
        // large amount cannot wrap around and seem to fit.
        var amount = present.db_present.amount;
        var fits = present.master switch
        {
            Costume costume => costume.weight * (long)amount <= player.WardrobeRoom,
            Jewel => player.Purse.HasRoomForJewels(amount),
            _ => true,
        };
        Result.all.Add(present);
        (fits ? Result.success : Result.failed).Add(present);
        if (fits) Grant(present, amount);
        return fits;
    }

    private void Grant(Packdata.Present present, int amount)
    {
        // The case for CoinCode must stand before the plain Currency case, which counts every
        // other currency as follow points.
        switch (present.master)
        {
            case Jewel:
                player.Purse.AddJewels(amount);
                break;
            case Currency { code: GameData.CoinCode }:
                player.Purse.AddCoins(amount);
                break;
            case Currency:
                player.Purse.AddFollowPoints(amount);
                break;
            case Costume costume:
                for (var i = 0; i < amount; i++) player.AddCostume(costume);
                break;
            case Badge badge:
                for (var i = 0; i < amount; i++) GrantBadge(present, badge);
                break;
            case Flag:
                GrantStock(present, limit: 1, player.Balance.Presents.CoinsPerSpareFlag);
                break;
            default:
                // An item with no price, or a price of 0, still pays 1 coin for each spare.
                GrantStock(present, MaxStock, coinsPerSpare: Math.Max(1, (int)(present.materials?.price ?? 0)));
                break;
        }
    }

    /// <summary>
    /// With 9,990 in stock and a limit of 9,999, a present of 20 adds 9 and pays for 11. A flag
    /// already owned keeps 0 and is paid out entirely.
    /// </summary>
    private void GrantStock(Packdata.Present present, int limit, int coinsPerSpare)
    {
        var kept = Math.Min(present.db_present.amount, limit - player.Stock(present.master!));
        if (kept > 0) player.AddStock(present.master!, kept);
        if (kept < present.db_present.amount) Overflow(present, (present.db_present.amount - kept) * coinsPerSpare);
    }

    /// <summary>
    /// Handles a single copy, since copies of one present can end differently. If the player lacks
    /// the badge and max_convergence is 0, the first of two copies adds it and the second becomes
    /// coins.
    /// </summary>
    private void GrantBadge(Packdata.Present present, Badge master)
    {
        var (id, owner, now) = ((int)master.id, (int)master.chara_id, (int)player.Now);
        if (player.Badge(id) is not { } badge)
        {
            // What no draw gives comes once, so it is protected from sale until the player says otherwise.
            var isDrawn = player.Data.DrawnBadges.Exists(drawn => drawn.id == id);
            player.Badges.Add(new() { item_id = id, level = 1, is_lock = isDrawn ? 0 : 1, created_at = now, updated_at = now });
            Result.new_badge_ids.Add(id);
        }
        else if (badge.convergence < master.max_convergence)
        {
            badge.convergence++;
            badge.updated_at = now;
            Result.convergence.Add(new() { badge = Badges.Pack(player, badge), from = badge.convergence - 1, to = badge.convergence });
        }
        else
        {
            Overflow(present, (int)master.rarity * player.Balance.Badge.SalePerCopy);
        }

        // Reached after all three outcomes, so even a copy paid out in coins introduces a
        // character the player has not met. A chara_id of 0 skips this.
        if (owner == 0 || player.Character(owner) != null) return;
        player.Meet(owner);
        Result.new_character.Add(player.Data.Characters[owner]);
    }

    /// <summary>
    /// The present is already listed in Result.success, so only this entry shows that some of it
    /// became coins. Its item is the whole present, not just the spare part.
    /// </summary>
    private void Overflow(Packdata.Present present, int coins)
    {
        player.Purse.AddCoins(coins);
        Result.overflow.Add(new() { item = present, overflow_credit = coins });
    }
}
