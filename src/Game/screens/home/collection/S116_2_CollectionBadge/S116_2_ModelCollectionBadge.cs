using VeskNetwork.Api.Instance;

/// <summary>The player's badges by their numbers.</summary>
public sealed record S116_2_ModelCollectionBadge(ResponseMemberList response)
{
    /// <summary>0 without any badge.</summary>
    public int HighestID => response.badges.Max(badge => (int?)badge.master_badge.id) ?? 0;

    public MasterData.Badge? Find(int badgeID) => response.badges.Find(badge => badge.master_badge.id == badgeID)?.master_badge;
}
