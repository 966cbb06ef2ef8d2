using System.Globalization;
using MasterData;

namespace Server;

internal sealed partial class GameData
{
    public List<Draw> Draws { get; } = [];
    public List<Shop> JewelPacks { get; } = [];
    public List<Offer> Offers { get; } = [];
    public Dictionary<int, (PalletShops Offer, Material Goods)> DyeOffers { get; } = [];

    private void ReadDraws()
    {
        foreach (var line in sheets.Read("draws.tsv", "code"))
        {
            int[] rates = [.. Enumerable.Range(1, Draw.RarityNames.Length).Select(rarity => line.Int($"rarity{rarity}"))];
            var featured = line["featured"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(code => Named(line, code)).ToList();
            var weights = DrawnBadges
                .Where(badge => rates.ElementAtOrDefault((int)badge.rarity - 1) > 0)
                .OrderByDescending(badge => (badge.rarity, featured.Contains(badge)))
                .Select(badge => (badge, featured.Contains(badge) ? Balance.Badge.FeaturedWeight : 1));
            var draw = new Draw(
                line["code"], line["name"], line["pays_with"] == JewelCode, line.Int("single", min: 1), line.Int("multi", min: 1),
                line["ticket"] == "" ? null : Named(line, line["ticket"]), rates, [.. weights], $"Banner/{line["banner"]}.bundle");

            line.Check(line["pays_with"] is JewelCode or FollowPointCode, $"draws cannot be paid with {line["pays_with"]}");
            line.Check(rates.Sum() == 100, "the rates must add up to 100");
            line.Check(rates.Index().All(rate => rate.Item == 0 || draw.OfRarity(rate.Index + 1).Count > 0), "a rarity has no badge");
            line.Check(!draw.TakesJewels || rates is [_, _, > 0, > 0], "a jewel draw promises rarities 3 and 4");
            Draws.Add(draw);
        }
    }

    private void ReadShops()
    {
        foreach (var line in sheets.Read("shop.tsv", "id", "product_id"))
        {
            JewelPacks.Add(new()
            {
                id = line.UInt("id"),
                name = $"{line["name"]} {line.UInt("coin_payment")}個",        // a row of the shop has no other place for it
                description = line["description"],
                asset_id = Icon(line),
                product_id = line["product_id"],
                yen = line.UInt("yen"),
                coin_payment = line.UInt("coin_payment"),
                coin_free = line.UInt("coin_free"),
                coin_free_firsttime = line.UInt("coin_free_firsttime"),
                display = 1,
                device_type = 2,
            });
        }
        foreach (var line in sheets.Read("trades.tsv", "id")) Offers.Add(ReadOffer(line));
        foreach (var line in sheets.Read("dye_shop.tsv", "id")) DyeOffers[line.Int("id")] = ReadDyeOffer(line);
    }

    private Offer ReadOffer(Line line)
    {
        var goods = new Reward(Named(line, line["item_code"]), line.Int("item_amount", min: 1), "交換所で交換しました。");
        var master = new Trade
        {
            id = line.Int("id"),
            tab_id = line.Int("tab_id", min: 1, max: 5),
            name = line["name"],
            description = line["description"] + (Trades.GoesToBox(goods) ? "\n品物は、プレゼントボックスに届きます。" : ""),
            asset_id = goods.Item is Material material ? material.asset_id_icon : goods.Item.asset_id,
            item_code = goods.Item.code,
            item_amount = goods.Amount,
            material_code = line["material_code"],
            material_amount = line.Int("material_amount"),
            event_id = line.Int("event_id"),
            event_res_index = line.Int("event_res_index"),
            event_res_amount = line.Int("event_res_amount"),
            suffix = line["suffix"],
            suffix_reward = line["suffix_reward"],
            enable_count = line.Int("enable_count", min: 1),
            end_time = line["until"],
            display = 1,
        };
        var price = master.material_amount > 0
            ? new Reward(Named(line, master.material_code), master.material_amount)
            : new Reward(ResourceOf(master.event_id, master.event_res_index) ?? new Supply(), master.event_res_amount);
        line.Check(price is { Item: Material or EventMaterial, Amount: > 0 }, "the price must be a material or an event resource");

        var until = DateTime.MaxValue;
        var isDate = master.end_time == "" || DateTime.TryParse(master.end_time, CultureInfo.InvariantCulture, out until);
        line.Check(isDate, "until is no date");
        return new(master, price, goods, until);
    }

    private (PalletShops, Material) ReadDyeOffer(Line line)
    {
        var offer = new PalletShops
        {
            id = line.UInt("id"),
            item_code = line["item_code"],
            price_credit = line.UInt("price_credit"),
            price_jewel = line.UInt("price_jewel"),
            rate = (uint)line.Int("rate", min: 1),
            grade = line.UInt("grade"),
        };
        var goods = Named(line, offer.item_code) as Material ?? new();
        line.Check(goods.type is Material.TYPE_FIX or Material.TYPE_PATTERN, "the dye shop sells colours and patterns");
        line.Check(offer.price_credit > 0 != offer.price_jewel > 0, "the price is either in coins or in jewels");
        line.Check(offer.price_credit == 0 || goods.price <= offer.price_credit, $"{offer.item_code} sells for more than it costs");
        return (offer, goods);
    }
}
