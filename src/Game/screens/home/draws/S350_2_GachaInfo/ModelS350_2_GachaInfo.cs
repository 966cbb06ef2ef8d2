using VeskNetwork.Manager;

/// <summary>One draw, and the tickets that the player has for it.</summary>
public sealed class ModelS350_2_GachaInfo(Packdata.Gacha gachaPack, Packdata.Supply? gachaTicketPack)
{
    public Packdata.Gacha gachaPack { get; } = gachaPack;

    /// <summary>The rarest first.</summary>
    public List<Packdata.Badge> badgeList => [.. gachaPack.elements.OrderByDescending(badge => badge.master_badge.rarity)];

    public int GachaTicke => gachaTicketPack?.db_supply.amount ?? 0;

    public Packdata.GachaCost? GetGacha1Cost => gachaPack.costs.single >= 1 ? gachaPack.costs : null;

    public Packdata.GachaCost? GetGacha9Cost => gachaPack.costs.multi >= 1 ? gachaPack.costs : null;

    public Packdata.GachaCost? GetGachaTCost => gachaPack.costs.supply_use != "" ? gachaPack.costs : null;

    /// <returns>Null if the cache no longer knows the draw.</returns>
    public static ModelS350_2_GachaInfo? CreateFromLocalCache(string? code)
    {
        var cache = ApiCaller.Instance.cache;
        cache.DeleteCacheIfTTL();
        if (cache.responseGachaList?.GetGachaPackByCode(code ?? "") is not { } draw) return null;
        return new(draw, cache.supplies?.Find(supply => supply.master_supply.code == draw.costs.supply_use));
    }
}
