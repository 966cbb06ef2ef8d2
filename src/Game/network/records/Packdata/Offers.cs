namespace Packdata;

/// <summary>An offer of the trading post; without a player row it was never traded.</summary>
public sealed class Trade
{
    public Database.Trade? db_trade;
    public MasterData.Trade master_shop_content;
    public List<MasterData.TradeBonus> master_shop_content_bonus = [];
    public MasterData.Material? master_material;

    public int EnableCount => master_shop_content.enable_count - (db_trade?.amount ?? 0);
}

/// <summary>An entry of the dye shop's line-up.</summary>
public sealed class PalletShop
{
    public Database.PalletShops db_shop;
    public MasterData.PalletShops master_content;
    public MasterData.Material master_material;

    public bool IsTypeCredit => master_content.price_credit != 0;
    public bool IsTypeJewel => master_content.price_jewel != 0;
}

/// <summary>A story chapter with the player's row.</summary>
public sealed class Adventure
{
    public Database.Adventure db_shop;
    public MasterData.Adventure master_content;
}

/// <summary>An event with the player's resources.</summary>
public sealed class Event
{
    public Database.Event? db_event;
    public MasterData.Event master_event;
    public int event_status;

    public uint GetResourcce(int index) => db_event?.GetResource(index) ?? 0;
}

/// <summary>A draw with its badges, odds and prices.</summary>
public sealed class Gacha
{
    public string banner_url = "";
    public List<Badge> elements = [];
    public string gacha_code = "";
    public List<GachaRate> rates = [];
    public List<int> rarity_rates = [];
    public GachaCost costs;
}

/// <summary>One line of a draw's odds, as the player reads it.</summary>
public sealed class GachaRate
{
    public string name = "";
    public string rate = "";
}

/// <summary>The prices of a draw; <c>supply_use</c> is the code of the ticket that it takes.</summary>
public sealed class GachaCost
{
    public int single;
    public int multi;
    public string supply_use = "";
}
