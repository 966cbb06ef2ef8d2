namespace VeskNetwork.Api.Instance;

/// <summary>The player with all characters and badges.</summary>
public sealed class ResponseMemberList : ResponseBase
{
    public Packdata.Player player_pack;
    public List<Packdata.Character> characters = [];
    public List<Packdata.Badge> badges = [];
}

/// <summary>Adds levels to a badge, by master id.</summary>
public sealed class RequestBadgeEnhance : RequestBase
{
    public int badge_id;
    public int level_plus;
}

/// <summary>Sells badges, by master id.</summary>
public sealed class RequestBadgeSell : RequestBase
{
    public List<int> badge_ids = [];
}

/// <summary>Protects a badge from sale (1) or frees it (0), by master id.</summary>
public sealed class RequestBadgeLock : RequestBase
{
    public int badge_id;
    public int is_lock;
}

/// <summary>All badges, and the player's purse.</summary>
public sealed class ResponseBadgeList : ResponseBase
{
    public List<Packdata.Badge> badges = [];
    public Database.Player db_player;
}

/// <summary>The waiting presents, then those lately received.</summary>
public sealed class ResponsePboxList : ResponseBase
{
    public List<Packdata.Present> presents = [];
}

/// <summary>Takes presents out of the box.</summary>
public sealed class RequestPboxReceive : RequestBase
{
    public List<int> present_ids = [];
}

/// <summary>What came of receiving something: presents, a draw, a trade-in or a quest's rewards.</summary>
public sealed class ResponsePboxReceive : ResponseBase
{
    public List<Packdata.Present> all = [];
    public List<Packdata.Present> success = [];
    public List<Packdata.Present> failed = [];
    public List<Packdata.Present> after = [];
    public List<int> new_badge_ids = [];
    public List<Packdata.EvConvergence> convergence = [];
    public List<Packdata.EvItemConvert> item_convert = [];
    public List<MasterData.Characters> new_character = [];
    public List<int> new_emblem = [];
    public List<Packdata.Overflow> overflow = [];
}

/// <summary>All orders.</summary>
public sealed class ResponseOrderList : ResponseBase
{
    public List<Packdata.Order> orders = [];
}

/// <summary>Collects the rewards of orders, by master id.</summary>
public sealed class RequestOrderReceive : RequestBase
{
    public List<int> order_ids = [];
}

/// <summary>The rewards that went into the present box, and all orders.</summary>
public sealed class ResponseOrderReceive : ResponseBase
{
    public List<Packdata.Present> presents = [];
    public List<Packdata.Order> orders = [];
}
