/// <summary>What a profile says.</summary>
public sealed class S400_3_1_ModelMemberProfile : MemberModel
{
    public ViewS400_3_1_MemberProfile.ParamInfo ProfileOf(Packdata.Character character)
    {
        var member = MemberOf(character);
        return new(character.master_character)
        {
            love = character.db_character.love_level,
            main = Unmarked(member.db_main_badge, member.master_main_badge),
            sub = Unmarked(member.db_sub_badge, member.master_sub_badge),
            hp = member.total_hp,
            atk = member.total_atk,
        };
    }

    private static UIStatusAllParamBadge.TInfo? Unmarked(Database.Badge? badge, MasterData.Badge? master)
    {
        var icon = UIStatusAllParamBadge.TInfo.Of(badge, master);
        if (icon != null) (icon._m_lock, icon._m_favorite) = (false, false);
        return icon;
    }
}
