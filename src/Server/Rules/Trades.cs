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

        // The reply lists nothing else, so the game would not notice other goods.
        if (offer.Goods.Item is Material or EventMaterial) new Delivery(player).Give(offer.Goods);
        else PresentBox.Put(player, offer.Goods);
        return new() { trades = List(player).trades, materials = player.MaterialPacks(), events = player.EventPacks() };
    }

    private static List<Offer> Open(Player player) => player.Data.Offers.FindAll(offer => player.Call.LocalNow < offer.Until);

    private static Database.Trade? RowOf(Player player, Offer offer) => player.Trades.Find(row => row.shop_content_id == offer.Master.id);
}
