/// <summary>The three steps by which a badge can be raised, as far as its top level and the player's coins allow.</summary>
public sealed class S600_3_1_ModelBadgeEdit : BadgeModel
{
    public enum Refusal { None, TopLevel, TooFewCoins }

    /// <summary>+1, +5 and as far as it goes.</summary>
    public static LvUpState[] CreateLVUPState(Packdata.Badge badge, int coins)
    {
        return [Of(badge.estimated?.plus1), Of(badge.estimated?.plus5), Of(badge.estimated?.plus_max)];

        LvUpState Of(Packdata.Badge.Status? estimate) => new(
            isOK_PlusLevel: estimate is { plus_level: > 0 } && badge.IsOKPlusLevel(estimate.plus_level),
            isOK_CreditCost: coins >= estimate?.cost,
            estimate?.plus_level ?? 0,
            estimate?.cost ?? 0);
    }

    public DialogParts_18.TInfo CreateResult(Packdata.Badge before, Packdata.Badge after, int oldMoney) => new()
    {
        addLV = after.db_badge.level - before.db_badge.level,
        addHP = after.status.hp - before.status.hp,
        addATK = after.status.atk - before.status.atk,
        addConvergence = after.db_badge.convergence - before.db_badge.convergence,
        spendCoin = Coins - oldMoney,
        coin = oldMoney,
        badgeName = before.master_badge.name,
        badgeImage = before.master_badge.asset_id,
        badgeRarity = (int)before.master_badge.rarity,
        badgeLevel = before.db_badge.level,
        badgeHP = before.status.hp,
        badgeATK = before.status.atk,
        badgeConvergence = before.db_badge.convergence,
    };

    /// <summary>One step, with the levels that it really adds.</summary>
    public sealed record LvUpState(bool isOK_PlusLevel, bool isOK_CreditCost, int levels, int cost)
    {
        public Refusal Refusal => !isOK_PlusLevel ? Refusal.TopLevel : !isOK_CreditCost ? Refusal.TooFewCoins : Refusal.None;
    }
}
