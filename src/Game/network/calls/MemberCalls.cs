namespace VeskNetwork.Api.Instance;

/// <summary>The player with all characters and badges.</summary>
public sealed class ApiMemberList : ApiBase<RequestNone, ResponseMemberList>
{
    public override void CacheResult(ResponseMemberList res)
    {
        if (isOutdated) return;
        Cache.Stamp();
        (Cache.badges, Cache.characters, Cache.player_pack) = (res.badges, res.characters, res.player_pack);
        Session.CreatePartyData(res.characters);
    }
}

/// <summary>All badges of the player.</summary>
public sealed class ApiBadgeList : ApiBase<RequestNone, ResponseBadgeList>;

/// <summary>A call that changes both the badges and the player's coins.</summary>
public abstract class ApiBadgeForCoins<TRequest> : ApiBase<TRequest, ResponseBadgeList> where TRequest : RequestBase, new()
{
    public override void CacheResult(ResponseBadgeList res)
    {
        Cache.badges = res.badges;
        Cache.player_pack?.db_player = res.db_player;
    }
}

/// <summary>Raises the level of a badge.</summary>
public sealed class ApiBadgeEnhance : ApiBadgeForCoins<RequestBadgeEnhance>;

/// <summary>Sells badges.</summary>
public sealed class ApiBadgeSell : ApiBadgeForCoins<RequestBadgeSell>;

/// <summary>Protects a badge from being sold, or stops that.</summary>
public sealed class ApiBadgeLock : ApiBase<RequestBadgeLock, ResponseBadgeList>
{
    public override void CacheResult(ResponseBadgeList res) => Cache.badges = res.badges;
}

/// <summary>The present box.</summary>
public sealed class ApiPboxList : ApiBase<RequestBase, ResponsePboxList>;

/// <summary>Collects presents.</summary>
public sealed class ApiPboxReceive : ApiBase<RequestPboxReceive, ResponsePboxReceive>
{
    // A present may have been a badge, and the reply has no list of them: the next screen asks.
    public override void CacheResult(ResponsePboxReceive res) => Cache.badges = null;
}

/// <summary>The orders and how far each has come.</summary>
public sealed class ApiOrderList : ApiBase<RequestNone, ResponseOrderList>;

/// <summary>Puts the rewards of fulfilled orders into the present box.</summary>
public sealed class ApiOrderReceive : ApiBase<RequestOrderReceive, ResponseOrderReceive>;
