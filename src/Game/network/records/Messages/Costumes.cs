namespace VeskNetwork.Api.Instance;

/// <summary>Dresses a character. All ids are those of the player's rows.</summary>
public sealed class RequestCostumeUpdate : RequestBase
{
    public int character_id;
    public List<int> costume_ids = [];
}

/// <summary>All characters with what they wear now.</summary>
public sealed class ResponseCostumeUpdate : ResponseBase
{
    public List<Packdata.Character> characters = [];
}

/// <summary>Turns one kit of each id into its costume.</summary>
public sealed class RequestCostumeTransKit : RequestBase
{
    public List<int> item_ids = [];
}

/// <summary>The wardrobe and the kits that are left.</summary>
public sealed class ResponseCostumeTransKit : ResponseBase
{
    public List<Packdata.Costume> costumes = [];
    public List<Packdata.Material> materials = [];
}

/// <summary>Sells kits.</summary>
public sealed class RequestCostumeSellKit : RequestBase
{
    public List<TItem> items = [];

    /// <summary>An amount of one kit.</summary>
    public sealed class TItem
    {
        public int item_id;
        public int amount;
    }
}

/// <summary>The purse and the kits that are left.</summary>
public sealed class ResponseCostumeSellKit : ResponseBase
{
    public Database.Player player;
    public List<Packdata.Material> materials = [];
}

/// <summary>Dyes parts of a costume, named by its row id.</summary>
public sealed class RequestCostumeDye : RequestBase
{
    public int costume_id;
    public List<Material> materials = [];

    /// <summary>A dye or pattern, and the id of the part that takes it.</summary>
    public sealed class Material
    {
        public int item_id;
        public int position;
    }
}

/// <summary>The wardrobe and the dyes that are left.</summary>
public sealed class ResponseCostumeDye : ResponseBase
{
    public List<Packdata.Costume> costumes = [];
    public List<Packdata.Material> materials = [];
}

/// <summary>Throws costumes away, by row id.</summary>
public sealed class RequestCostumeDelete : RequestBase
{
    public List<int> costume_ids = [];
}

/// <summary>The costumes that are left.</summary>
public sealed class ResponseCostumeDelete : ResponseBase
{
    public List<Packdata.Costume> costumes = [];
}

/// <summary>Hands in five random dyes for another.</summary>
public sealed class RequestCostumePalletTrade : RequestBase
{
    public List<int> item_ids = [];
}

/// <summary>The new dye, and all materials.</summary>
public sealed class ResponseCostumePalletTrade : ResponseBase
{
    public ResponsePboxReceive receive_event;
    public List<Packdata.Material> materials = [];
}

/// <summary>The player with a larger wardrobe.</summary>
public sealed class ResponseCostumeIncreaseCapacity : ResponseBase
{
    public Packdata.Player player;
}

/// <summary>The dye shop's line-up. Only this reply spells its key without an "s".</summary>
public sealed class ResponsePalletShopList : ResponseBase
{
    public Database.Player player;
    public List<Packdata.PalletShop> pallet_shop = [];
    public int change_price;
    public int change_recover_time;
}

/// <summary>Buys an entry of the line-up, by master id.</summary>
public sealed class RequestPalletShopBuy : RequestBase
{
    public int content_id;
}

/// <summary>The player, the materials and the line-up after a purchase.</summary>
public sealed class ResponsePalletShopBuy : ResponseBase
{
    public Packdata.Player player;
    public List<Packdata.Material> materials = [];
    public List<Packdata.PalletShop> pallet_shops = [];
}

/// <summary>Asks for a new line-up, free or for jewels.</summary>
public sealed class RequestPalletShopChange : RequestBase
{
    public bool use_jewel;
}

/// <summary>The player and the new line-up.</summary>
public sealed class ResponsePalletShopChange : ResponseBase
{
    public Packdata.Player player;
    public List<Packdata.PalletShop> pallet_shops = [];
}
