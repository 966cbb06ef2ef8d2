using VeskNetwork.Api.Instance;

/// <summary>The player, those whom they follow, and those whom the server recommends.</summary>
public sealed record ModelS500_1_FollowHome(ResponseFollowList response, Packdata.Player playerPack)
{
    /// <summary>What is no id is searched for as 0, which nobody has.</summary>
    public static uint ParseID(string? text) => uint.TryParse(text, out var id) ? id : 0;

    public bool IsSearchID(int nuid) => response.follows.Exists(follow => follow.nuid == nuid);
}
