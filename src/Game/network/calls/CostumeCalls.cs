namespace VeskNetwork.Api.Instance;

/// <summary>Dresses a character.</summary>
public sealed class ApiCostumeUpdate : ApiBase<RequestCostumeUpdate, ResponseCostumeUpdate>
{
    public override void CacheResult(ResponseCostumeUpdate res) => Cache.characters = res.characters;
}

/// <summary>Turns kits into costumes.</summary>
public sealed class ApiCostumeTransKit : ApiBase<RequestCostumeTransKit, ResponseCostumeTransKit>
{
    public override void CacheResult(ResponseCostumeTransKit res) => (Cache.costumes, Cache.materials) = (res.costumes, res.materials);
}

/// <summary>Sells kits.</summary>
public sealed class ApiCostumeSellKit : ApiBase<RequestCostumeSellKit, ResponseCostumeSellKit>
{
    public override void CacheResult(ResponseCostumeSellKit res)
    {
        Cache.player_pack?.db_player = res.player;
        Cache.materials = res.materials;
    }
}

/// <summary>Dyes parts of a costume.</summary>
public sealed class ApiCostumeDye : ApiBase<RequestCostumeDye, ResponseCostumeDye>
{
    public override void CacheResult(ResponseCostumeDye res) => (Cache.costumes, Cache.materials) = (res.costumes, res.materials);
}

/// <summary>Throws costumes away.</summary>
public sealed class ApiCostumeDelete : ApiBase<RequestCostumeDelete, ResponseCostumeDelete>
{
    public override void CacheResult(ResponseCostumeDelete res) => Cache.costumes = res.costumes;
}

/// <summary>Trades five dyes for another.</summary>
public sealed class ApiCostumePalletTrade : ApiBase<RequestCostumePalletTrade, ResponseCostumePalletTrade>
{
    public override void CacheResult(ResponseCostumePalletTrade res) => Cache.materials = res.materials;
}

/// <summary>Buys room in the wardrobe.</summary>
public sealed class ApiCostumeIncreaseCapacity : ApiBase<RequestNone, ResponseCostumeIncreaseCapacity>
{
    public override void CacheResult(ResponseCostumeIncreaseCapacity res) => Cache.player_pack = res.player;
}

/// <summary>The dye shop's line-up.</summary>
public sealed class ApiPalletShopList : ApiBase<RequestNone, ResponsePalletShopList>
{
    public override void CacheResult(ResponsePalletShopList res) => Cache.player_pack?.db_player = res.player;
}

/// <summary>Buys a dye.</summary>
public sealed class ApiPalletShopBuy : ApiBase<RequestPalletShopBuy, ResponsePalletShopBuy>
{
    public override void CacheResult(ResponsePalletShopBuy res) => (Cache.player_pack, Cache.materials) = (res.player, res.materials);
}

/// <summary>Asks for a new line-up.</summary>
public sealed class ApiPalletShopChange : ApiBase<RequestPalletShopChange, ResponsePalletShopChange>
{
    public override void CacheResult(ResponsePalletShopChange res) => Cache.player_pack = res.player;
}
