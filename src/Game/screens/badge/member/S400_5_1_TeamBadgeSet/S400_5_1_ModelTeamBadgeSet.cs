using static ViewS400_5_1_TeamBadgeSet;

/// <summary>The badges of the whole team.</summary>
public sealed class S400_5_1_ModelTeamBadgeSet : EquipModel
{
    public List<MemberData> localPartyData => [.. Wearers.Select(CreateCharacterInfo<MemberData>)];
}
