using VeskNetwork.Store;

/// <summary>The packs of jewels in the server's order, and the player who buys them.</summary>
public sealed class ModelS110_1_BillingShop(Packdata.Player player, List<Packdata.Character> characters, List<MasterData.Shop> rows)
{
    public Packdata.Player player { get; set; } = player;

    public List<Packdata.Character> characters { get; } = characters;

    public List<ShopJewelContent> shopJewelContents { get; } = rows.ConvertAll(row => new ShopJewelContent(row));

    /// <summary>The player has never bought any.</summary>
    public bool IsFirstPurchase => player.db_player.shop_jewel_bought == 0;

    public ShopJewelContent? FindProductData(string productId) => shopJewelContents.Find(content => content.productId == productId);

    /// <summary>Takes the store's prices. What it does not sell is no longer listed.</summary>
    public void MatchWith(IReadOnlyList<StoreProduct> products)
    {
        foreach (var content in shopJewelContents)
        {
            if (products.FirstOrDefault(product => product.IsAvailable && product.Id == content.productId) is { } sold)
            {
                Log.Info($"{sold.Id} localized price : {sold.Price}");
                content.price = (uint)sold.Price;
            }
            else
            {
                content.display = 0;
            }
        }
    }

    /// <summary>One pack.</summary>
    public sealed class ShopJewelContent(MasterData.Shop row)
    {
        public readonly uint id = row.id;
        public readonly string name = row.name;
        public readonly uint amountPay = row.coin_payment;
        public readonly uint amountFree = row.coin_free;
        public readonly uint amountFreefirsttime = row.coin_free_firsttime;
        public readonly string assetId = row.asset_id;
        public readonly string productId = row.product_id;
        public uint display = row.display;

        /// <summary>In yen.</summary>
        public uint price = row.yen;

        public bool IsDisplay => display == 1;

        public uint Bonus(bool first) => first ? amountFreefirsttime : amountFree;

        public string GetBonusText(bool first) =>
            Bonus(first) is > 0 and var bonus && amountPay > 0 ? $"ボーナス{(int)((float)bonus / amountPay * 100)}%(+{bonus}個)" : "";
    }
}
