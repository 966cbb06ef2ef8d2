using VeskNetwork.Manager;

/// <summary>The offers, and what the player has to pay for them with.</summary>
public sealed class ModelS111_Coupon
{
    public required List<Packdata.Trade> trades { get; init; }

    public List<Packdata.Material> materials { get; init; } = [];

    public List<Packdata.Event> events { get; init; } = [];

    public Packdata.Player? player { get; init; }

    public List<Packdata.Character>? characters { get; init; }

    public List<Packdata.Trade> Displayed => trades.FindAll(trade => trade.master_shop_content.display != 0);

    /// <summary>In the order of the first offer of each.</summary>
    public List<ViewS111_Coupon.TTabItem> Tabs =>
        [.. Displayed.Select(trade => trade.master_shop_content.tab_id).Distinct().Select(TabOf)];

    public static ModelS111_Coupon CreateModel(List<Packdata.Trade> trades, ApiCache cache) => new()
    {
        trades = trades,
        materials = cache.materials ?? [],
        events = cache.events ?? [],
        player = cache.TryGetPlayerPack(),
        characters = cache.characters,
    };

    public Packdata.Trade? Find(int id) => trades.Find(trade => trade.master_shop_content.id == id);

    public List<string> GetAllAssetID() => trades.ConvertAll(trade => trade.master_shop_content.asset_id);

    /// <summary>A material, or a resource of an event. That of an event which the player lacks has no name and is not needed.</summary>
    public Cost GetMaterialInfo(Packdata.Trade trade)
    {
        var offer = trade.master_shop_content;
        if (offer.material_amount != 0 || offer.event_id < 1)
        {
            var owned = materials.Find(material => material.master_material.code == offer.material_code)?.db_material.amount ?? 0;
            return new(trade.master_material?.name ?? "", offer.material_amount, owned, offer.suffix_reward);
        }

        return events.Find(held => held.master_event.id == offer.event_id) is { } held && offer.event_res_index is var index
            ? new(held.master_event.GetResource(index), offer.event_res_amount, (int)held.GetResourcce(index), offer.suffix_reward)
            : new("", 0, 0, offer.suffix_reward);
    }

    /// <summary>Whether there is such an offer, and the player can pay for it.</summary>
    public bool IsTrade(int id, out Cost cost, out string offerName)
    {
        var trade = Find(id);
        (cost, offerName) = trade == null ? (new Cost("", 0, 0, ""), "") : (GetMaterialInfo(trade), trade.master_shop_content.name);
        return trade != null && cost.Owned >= cost.Needed;
    }

    private static ViewS111_Coupon.TTabItem TabOf(int id) => new(TabName(id), id);

    private static string TabName(int id) => id switch
    {
        1 => "アイテム\n交換",
        2 => "衣装引換",
        3 => "期間限定",
        4 => "イベント\n1",
        5 => "イベント\n2",
        _ => "",
    };

    /// <summary>What an offer is paid with, and the word by which that is counted.</summary>
    public sealed record Cost(string Name, int Needed, int Owned, string Unit);
}
