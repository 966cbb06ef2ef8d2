namespace VeskNetwork.Api.Instance;

/// <summary>Nearly all that the player owns, the login bonus and the server's clock.</summary>
public sealed class ApiHome : ApiBase<RequestNone, ResponseHome>
{
    private readonly long askedAt = Session.GetCurrentLocalUT();

    public override void CacheResult(ResponseHome res)
    {
        if (res.login_bonus.current == 0) res.login_bonus.current = Cache.notedBonus;
        if (res.login_bonus.current != 0) Cache.unseenBonus = res.login_bonus;
        if (isOutdated) return;

        Session.CalibrateServerTime(res, askedAt);   // first, since the stamp is on the server's clock
        Cache.Stamp();
        (Cache.player_pack, Cache.characters, Cache.flags, Cache.costumes) = (res.player_pack, res.characters, res.flags, res.costumes);
        (Cache.emblems, Cache.supplies, Cache.materials, Cache.events) = (res.emblems, res.supplies, res.materials, res.events);
    }
}

/// <summary>What one character says at home.</summary>
public sealed class ApiHomeCommunication : ApiBase<RequestHomeCommunication, ResponseHomeCommunication>;

/// <summary>The talks of the VR menu.</summary>
public sealed class ApiHomeVrTalk : ApiBase<RequestNone, ResponseHomeVrTalk>
{
    public override void CacheResult(ResponseHomeVrTalk res) => Cache.responseHomeVrTalk = res;
}

/// <summary>Gives a new account its player.</summary>
public sealed class ApiNewPlayer : ApiBase<RequestNewPlayer, ResponseNewPlayer>;

/// <summary>Changes a name, the partner or a favourite badge.</summary>
public sealed class ApiPlayerUpdate : ApiBase<RequestPlayerUpdate, ResponsePlayerUpdate>
{
    public override void CacheResult(ResponsePlayerUpdate res)
    {
        if (Cache.TryGetPlayerPack() is not { } pack) return;
        (pack.db_player, pack.db_user) = (res.playerdb, res.user);
    }
}

/// <summary>Looks for a player by the id that they show.</summary>
public sealed class ApiPlayerFind : ApiBase<RequestPlayerFind, ResponsePlayerFind>;

/// <summary>The followed players, and some to follow.</summary>
public sealed class ApiFollowList : ApiBase<RequestNone, ResponseFollowList>;

/// <summary>Follows players.</summary>
public sealed class ApiFollowNew : ApiBase<RequestFollowNew, ResponseFollowList>;

/// <summary>Stops following players.</summary>
public sealed class ApiFollowRemove : ApiBase<RequestFollowRemove, ResponseFollowList>;

/// <summary>The events, with the player's resources in each.</summary>
public sealed class ApiEventHome : ApiBase<RequestNone, ResponseEventHome>
{
    public override void CacheResult(ResponseEventHome res) => Cache.events = res.events;
}
