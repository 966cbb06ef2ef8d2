namespace VeskNetwork.Api.Instance;

/// <summary>The draws on offer.</summary>
public sealed class ApiGachaList : ApiBase<RequestNone, ResponseGachaList>
{
    public override void CacheResult(ResponseGachaList res)
    {
        Cache.Stamp();
        Cache.responseGachaList = res;
    }
}

/// <summary>Draws badges, for jewels, a ticket or follow points.</summary>
public sealed class ApiGacha : ApiBase<RequestGacha, ResponseGacha>
{
    public override void CacheResult(ResponseGacha res)
    {
        Cache.DeleteCacheOnGachaExec();
        Cache.Stamp();
        (Cache.badges, Cache.player_pack, Cache.characters) = (res.badges, res.player, res.characters);
        (Cache.supplies, Cache.materials) = (res.supplies, res.materials);
        Cache.responseGacha = res;
    }
}

/// <summary>The characters that a new player chooses from.</summary>
public sealed class ApiTutorialCharaSelectInfo : ApiBase<RequestNone, ResponseTutorialCharaSelectInfo>;

/// <summary>The free first draw.</summary>
public sealed class ApiTutorialGacha : ApiBase<RequestTutorialGacha, ResponsePboxReceive>;

/// <summary>The jewel packs on sale.</summary>
public sealed class ApiShopJewel : ApiBase<RequestShopJewel, ResponseShopJewel>
{
    public override void CacheResult(ResponseShopJewel res)
    {
        Cache.Stamp();
        (Cache.player_pack, Cache.characters) = (res.player_pack, res.characters);
    }
}

/// <summary>Opens a payment, before the store charges.</summary>
public sealed class ApiPaymentPrepare : ApiBase<RequestPaymentPrepare, ResponsePaymentPrepare>;

/// <summary>Hands in the store's receipt and gets the jewels.</summary>
public sealed class ApiPaymentSubmit : ApiBase<RequestPaymentSubmit, ResponsePaymentSubmit>
{
    public override void CacheResult(ResponsePaymentSubmit res)
    {
        if (res.wallet == null) return;
        Cache.Stamp();
        Cache.player_pack?.wallet = res.wallet;
    }
}

/// <summary>The month of birth, which limits what the player may spend.</summary>
public sealed class ApiBirthMonthGet : ApiBase<RequestNone, ResponseBirthMonthGet>;

/// <summary>Records the month of birth.</summary>
public sealed class ApiBirthMonthUpdate : ApiBase<RequestBirthMonthUpdate, ResponseBirthMonthUpdate>;

/// <summary>How many of the jewels were bought and how many given.</summary>
public sealed class ApiGetSummary : ApiBase<RequestNone, ResponseGetSummary>;

/// <summary>The trades on offer.</summary>
public sealed class ApiTradeList : ApiBase<RequestNone, ResponseTradeList>;

/// <summary>Makes a trade.</summary>
public sealed class ApiTradeExec : ApiBase<RequestTradeExec, ResponseTradeExec>
{
    public override void CacheResult(ResponseTradeExec res) => (Cache.materials, Cache.events) = (res.materials, res.events);
}

/// <summary>Recovers AP, for jewels or a potion.</summary>
public sealed class ApiApRecovery : ApiBase<RequestApRecovery, ResponseApRecovery>
{
    public override void CacheResult(ResponseApRecovery res) => (Cache.supplies, Cache.player_pack) = (res.supplies, res.player_pack);
}
