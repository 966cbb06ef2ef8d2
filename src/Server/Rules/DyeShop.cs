using MasterData;

namespace Server;

/// <summary>A line-up of colours and patterns for each player, in which every entry sells once.</summary>
internal static class DyeShop
{
    private const int SecondsPerHour = 60 * 60;

    /// <summary>The game's clock may be a little ahead of ours, and it offers the free change by its own.</summary>
    private const int SecondsOfGrace = 2;

    public static ResponsePalletShopList List(Player player) => new()
    {
        player = player.PlayerRecord(),
        pallet_shop = LineUp(player),
        change_price = player.Balance.DyeShop.ChangePrice,
        change_recover_time = player.Balance.DyeShop.FreeChangeHours * SecondsPerHour,
    };

    public static ResponsePalletShopBuy Buy(Player player, RequestPalletShopBuy request)
    {
        var entry = player.DyeShop.Find(row => row.content_id == request.content_id) ?? throw new Refusal(Error.TradeClosed);
        Refusal.Unless(entry.bought == 0, Error.TradeSoldOut);
        var (offer, goods) = player.Data.DyeOffers[entry.content_id];
        player.Purse.PayCoins(offer.price_credit);
        player.Purse.PayJewels((int)offer.price_jewel);
        entry.bought = 1;
        new Delivery(player).Give(new(goods));
        return new() { player = player.Pack(), materials = player.MaterialPacks(), pallet_shops = LineUp(player) };
    }

    /// <summary>For a change that is not due, the trading post's words are the nearest.</summary>
    public static ResponsePalletShopChange Change(Player player, RequestPalletShopChange request)
    {
        var (row, rules) = (player.Row, player.Balance.DyeShop);
        if (request.use_jewel)
        {
            Refusal.Unless(PaidChangesLeft(player) > 0, Error.TradeSoldOut);
            player.Purse.PayJewels(rules.ChangePrice);
            (row.dye_changes, row.dye_day) = (PaidChangesToday(player) + 1, player.Call.Day);
        }
        else
        {
            Refusal.Unless(player.Now + SecondsOfGrace >= row.dye_free_at, Error.TradeSoldOut);
            row.dye_free_at = NextFreeChange(player);
        }
        Restock(player);
        return new() { player = player.Pack(), pallet_shops = LineUp(player) };
    }

    /// <summary>For a free change that is made now.</summary>
    public static long NextFreeChange(Player player) => player.Now + player.Balance.DyeShop.FreeChangeHours * SecondsPerHour;

    public static int PaidChangesLeft(Player player) => player.Balance.DyeShop.ChangesPerDay - PaidChangesToday(player);

    public static void Restock(Player player)
    {
        var known = player.DyeShop.Select(row => row.content_id).ToHashSet();
        player.DyeShop.Clear();
        Stock(player, Material.TYPE_FIX, player.Balance.DyeShop.Colours, known);
        Stock(player, Material.TYPE_PATTERN, player.Balance.DyeShop.Patterns, known);
    }

    private static int PaidChangesToday(Player player) => player.Row.dye_day == player.Call.Day ? player.Row.dye_changes : 0;

    /// <summary>What was on sale before comes again only when there is nothing else.</summary>
    private static void Stock(Player player, string type, int count, HashSet<int> known)
    {
        var offers = player.Data.DyeOffers.Values.Where(entry => entry.Goods.type == type).Select(entry => entry.Offer).ToList();
        for (var i = 0; i < count && offers.Count > 0; i++)
        {
            var fresh = offers.FindAll(offer => !known.Contains((int)offer.id));
            var offer = player.Random.Pick(fresh is [] ? offers : fresh, offer => (int)offer.rate);
            offers.Remove(offer);
            player.DyeShop.Add(new() { content_id = (int)offer.id });
        }
    }

    private static List<Packdata.PalletShop> LineUp(Player player) =>
    [
        .. from row in player.DyeShop
           let entry = player.Data.DyeOffers[row.content_id]
           select new Packdata.PalletShop { db_shop = row, master_content = entry.Offer, master_material = entry.Goods },
    ];
}
