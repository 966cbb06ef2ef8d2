/// <summary>What a profile says.</summary>
public sealed class S400_3_1_ModelMemberProfile : MemberModel
{
    public ViewS400_3_1_MemberProfile.ParamInfo ProfileOf(Packdata.Character character)
    {
        var member = MemberOf(character);
        // The constructor takes the master record for the texts; love comes from the player's
        // record, and badges and totals from the member that MemberOf builds.
        return new(character.master_character)
        {
            love = character.db_character.love_level,
            main = UIStatusAllParamBadge.TInfo.Unmarked(member.db_main_badge, member.master_main_badge),
            sub = UIStatusAllParamBadge.TInfo.Unmarked(member.db_sub_badge, member.master_sub_badge),
            hp = member.total_hp,
            atk = member.total_atk,
        };
    }
}
