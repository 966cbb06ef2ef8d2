namespace VeskNetwork.Api.Instance;

/// <summary>All draws.</summary>
public sealed class ResponseGachaList : ResponseBase
{
    public List<Packdata.Gacha> list = [];

    /// <summary>The code of a draw, counted from 1.</summary>
    public string GetGachaCode(int index) => list[Math.Max(index, 1) - 1].gacha_code;

    public Packdata.Gacha? GetGachaPackByCode(string code) => list.Find(gacha => gacha.gacha_code == code);
}

/// <summary>Draws badges; the code stays empty for follow points.</summary>
public sealed class RequestGacha : RequestBase
{
    public string gacha_code = "";
    public int count;
    public int use_ticket;
}

/// <summary>What a draw gave and took, and the holdings afterwards.</summary>
public sealed class ResponseGacha : ResponseBase
{
    public ResponsePboxReceive receive_event;
    public int fp_use;
    public int jewel_use;
    public Packdata.Player player;
    public List<Packdata.Badge> badges = [];
    public List<Packdata.Character> characters = [];
    public List<Packdata.Supply> supplies = [];
    public List<Packdata.Material> materials = [];
    public List<Packdata.Present> omake = [];
}

/// <summary>The characters that a new player chooses from.</summary>
public sealed class ResponseTutorialCharaSelectInfo : ResponseBase
{
    public List<MasterData.Characters> character_masters = [];
}

/// <summary>Makes the free first draw for the chosen character.</summary>
public sealed class RequestTutorialGacha : RequestBase
{
    public int character_id;
}

/// <summary>Asks for the jewel packs.</summary>
public sealed class RequestShopJewel : RequestBase
{
    public int device_type = 2;
}

/// <summary>The jewel packs, with the player who looks at them.</summary>
public sealed class ResponseShopJewel : ResponseBase
{
    public List<MasterData.Shop> contents = [];
    public List<Packdata.Character> characters = [];
    public Packdata.Player player_pack;
}

/// <summary>Opens a payment before the store charges.</summary>
public sealed class RequestPaymentPrepare : RequestBase
{
    public int device_type = 2;
    public string product_id = "";
}

/// <summary>The id of the opened payment.</summary>
public sealed class ResponsePaymentPrepare : ResponseBase
{
    public int dravik_trans_id;
}

/// <summary>Hands in the store's receipt. The payment's id is spelt without the "s" here.</summary>
public sealed class RequestPaymentSubmit : RequestBase
{
    public int device_type = 2;
    public int dravik_tran_id;
    public string payment_data = "";
    public string payment_signature = "";
}

/// <summary>The jewels after a purchase.</summary>
public sealed class ResponsePaymentSubmit : ResponseBase
{
    public Packdata.Player.Wallet? wallet;
    public Database.Player db_player;
}

/// <summary>The month of birth, such as "1990-03"; empty until it was given.</summary>
public sealed class ResponseBirthMonthGet : ResponseBase
{
    public string birth_year_month = "";
}

/// <summary>Gives the month of birth, which limits what a month's purchases may cost.</summary>
public sealed class RequestBirthMonthUpdate : RequestBase
{
    public string birth_year_month = "";
}

/// <summary>Says that a month of birth is known.</summary>
public sealed class ResponseBirthMonthUpdate : ResponseBase;

/// <summary>The jewels: all, the bought ones and the given ones.</summary>
public sealed class ResponseGetSummary : ResponseBase
{
    public int has_coins;
    public int has_paid_coins;
    public int has_free_coins;
}

/// <summary>The offers of the trading post.</summary>
public sealed class ResponseTradeList : ResponseBase
{
    public List<Packdata.Trade> trades = [];
}

/// <summary>Takes one offer of the trading post.</summary>
public sealed class RequestTradeExec : RequestBase
{
    public int shop_content_id;
}

/// <summary>The offers, and what is left to pay with.</summary>
public sealed class ResponseTradeExec : ResponseBase
{
    public List<Packdata.Trade> trades = [];
    public List<Packdata.Material> materials = [];
    public List<Packdata.Event> events = [];
}

/// <summary>Recovers AP with jewels (100) or with a potion (0).</summary>
public sealed class RequestApRecovery : RequestBase
{
    public int use_rj;
}

/// <summary>The player and the potions after a recovery.</summary>
public sealed class ResponseApRecovery : ResponseBase
{
    public List<Packdata.Supply> supplies = [];
    public Packdata.Player player_pack;
}
