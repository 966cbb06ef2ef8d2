using MasterData;

namespace Server;

/// <summary>The trading post, which takes materials and event resources.</summary>
internal static class Trades
{
    public static ResponseTradeList List(Player player) => new()
    {
        trades = Open(player).ConvertAll(offer => new Packdata.Trade
        {
            master_shop_content = offer.Master,
            master_material = offer.Price.Item as Material,
            db_trade = RowOf(player, offer),
        }),
    };

    public static ResponseTradeExec Take(Player player, RequestTradeExec request)
    {
        var offer = Open(player).Find(offer => offer.Master.id == request.shop_content_id) ?? throw new Refusal(Error.TradeClosed);
        var row = RowOf(player, offer) ?? player.Trades.Add(new() { shop_content_id = offer.Master.id });
        Refusal.Unless(++row.amount <= offer.Master.enable_count, Error.TradeSoldOut);
        player.UseStock(offer.Price.Item, offer.Price.Amount, Error.TradeUnaffordable);

        if (GoesToBox(offer.Goods)) PresentBox.Put(player, offer.Goods);
        else new Delivery(player).Give(offer.Goods);
        return new() { trades = List(player).trades, materials = player.MaterialPacks(), events = player.EventPacks() };
    }

    /// <summary>The reply to a trade lists only materials and events, so the game would not notice other goods.</summary>
    public static bool GoesToBox(Reward goods) => goods.Item is not (Material or EventMaterial);

    private static List<Offer> Open(Player player) => player.Data.Offers.FindAll(offer => player.Call.LocalNow < offer.Until);

    private static Database.Trade? RowOf(Player player, Offer offer) => player.Trades.Find(row => row.shop_content_id == offer.Master.id);
}
