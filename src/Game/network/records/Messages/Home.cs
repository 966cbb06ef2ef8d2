namespace VeskNetwork.Api.Instance;

/// <summary>All that the home screen needs.</summary>
public sealed class ResponseHome : ResponseBase
{
    public Packdata.Player player_pack;
    public string gacha_info = "";
    public string banner = "";
    public List<Packdata.Present> pbox = [];
    public List<Packdata.DravikInformation> information = [];
    public Packdata.LoginBonus login_bonus;
    public long server_time;
    public int order_count;
    public int present_count;
    public List<Packdata.Flag> flags = [];
    public List<Packdata.Character> characters = [];
    public List<Packdata.Costume> costumes = [];
    public List<Packdata.Communication> communication = [];
    public List<Packdata.Emblem> emblems = [];
    public List<Packdata.Supply> supplies = [];
    public List<Packdata.Material> materials = [];
    public List<Packdata.Event> events = [];
}

/// <summary>Asks for the home lines of a character, by master id.</summary>
public sealed class RequestHomeCommunication : RequestBase
{
    public int character_id;
}

/// <summary>The home lines of one character.</summary>
public sealed class ResponseHomeCommunication : ResponseBase
{
    public List<Packdata.Communication> communication = [];
}

/// <summary>The talks of the VR room.</summary>
public sealed class ResponseHomeVrTalk : ResponseBase
{
    public List<Packdata.VrTalk> vr_talks = [];
}

/// <summary>Creates the player of a new account; the name has come with the registration.</summary>
public sealed class RequestNewPlayer : RequestBase
{
    public string name = "";
}

/// <summary>Says that the player exists.</summary>
public sealed class ResponseNewPlayer : ResponseBase;

/// <summary>Changes names or favourites; −1 and the empty text leave a value as it is.</summary>
public sealed class RequestPlayerUpdate : RequestBase
{
    public int fav_character = -1;
    public int fav_main_badge = -1;
    public int fav_sub_badge = -1;
    public int tutorial = -1;
    public string nickname = "";
    public string name = "";
    public string msg = "";
}

/// <summary>Both rows of the player after a change.</summary>
public sealed class ResponsePlayerUpdate : ResponseBase
{
    public Database.Player playerdb;
    public Database.User user;
}

/// <summary>Looks a player up by their public id.</summary>
public sealed class RequestPlayerFind : RequestBase
{
    public uint visible_nuid;
}

/// <summary>The player who was found.</summary>
public sealed class ResponsePlayerFind : ResponseBase
{
    public Packdata.Follow target;
}

/// <summary>Follows players, by <c>nuid</c>.</summary>
public sealed class RequestFollowNew : RequestBase
{
    public List<int> follow_ids = [];
}

/// <summary>Stops following players, by <c>nuid</c>.</summary>
public sealed class RequestFollowRemove : RequestBase
{
    public List<int> follow_ids = [];
}

/// <summary>Whom the player follows, and whom they might.</summary>
public sealed class ResponseFollowList : ResponseBase
{
    public List<Packdata.Follow> follows = [];
    public List<Packdata.Follow> recommends = [];

    /// <summary>The badge pictures of all entries, in order. A sub badge counts only beside a main badge.</summary>
    public List<string> BadgeAssetIds
    {
        get
        {
            List<string> assets = [];
            foreach (var follow in follows.Concat(recommends))
            {
                if (follow.member?.master_main_badge is not { } main) continue;
                assets.Add(main.asset_id);
                if (follow.member.master_sub_badge is { } sub) assets.Add(sub.asset_id);
            }
            return assets;
        }
    }
}

/// <summary>The events, the running one first.</summary>
public sealed class ResponseEventHome : ResponseBase
{
    public List<Packdata.Event> events = [];
}
