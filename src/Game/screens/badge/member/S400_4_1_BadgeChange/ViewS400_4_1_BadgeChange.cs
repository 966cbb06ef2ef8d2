/// <summary>The person, their two places, and all about the badge in hand.</summary>
public sealed class ViewS400_4_1_BadgeChange : EquipView
{
    private readonly UIStatusAllParam003 _m_CharacterParamInfo;

    public ViewS400_4_1_BadgeChange(GameObject root) : base(root, "BT_BadgeChange_Sort", "BT_BadgeChange_Set")
    {
        // Kept in a field because SetInfoCharacter and ChangeViewSkillName have to work on the
        // same panel.
        _m_CharacterParamInfo = CreateParamTag<UIStatusAllParam003>();
        SetButtonActive("BT_BadgeChange_ChangeInfo", false);
    }

    /// <summary>
    /// Reads skill names 0 and 1 without a check, so _m_Skill_Name must hold at least two entries.
    /// HP and ATK are the sums of the main and sub badge.
    /// </summary>
    public void SetInfoCharacter(UICharaInfo info) => _m_CharacterParamInfo.SetParam(new()
    {
        _m_name = info._m_CharaName,
        _m_love = info._m_LoveLevel,
        _m_image = GetResourceSprite(Portrait.Face(info._m_CharaID)),
        _m_hp = info.GetTotalHP,
        _m_atk = info.GetTotalATK,
        _m_skill0 = info._m_Skill_Name[0],
        _m_skill1 = info._m_Skill_Name[1],
    });

    public void ChangeViewSkillName() => _m_CharacterParamInfo.ChangeViewSkill();

    public override void SetList(BadgeDragDropEvent ddEvent, Func<Packdata.Badge, UIStatusAllParamBadge.TInfo> iconOf)
    {
        base.SetList(ddEvent, iconOf);
        // Counted after base.SetList has been given the same drag event: the number of badges in
        // the sorted list, then the number in the master list.
        CreateParamTag<UIStatusAllParam001>().SetParamBadge(ddEvent.SortBadgeList.Count, ddEvent.MasterBadgeList.Count);
    }

    /// <summary>
    /// With no badge in hand, null is passed on to the panel in place of an info object.
    /// </summary>
    public override void SetBadgeInfo(Packdata.Badge? badge) => CreateParamTag<UIStatusAllParam011>().SetParam(badge == null ? null : new()
    {
        _m_name = badge.master_badge.name,
        _m_level = badge.db_badge.level,
        _m_hp = badge.status.hp,
        _m_atk = badge.status.atk,
        _m_syusoku = badge.db_badge.convergence,
        _m_skillName = BadgeModel.SkillTexts(badge, skill => skill.name),
        _m_skillContent = BadgeModel.SkillTexts(badge, skill => skill.description),
    });

    /// <summary>
    /// The place is named by the type's name, but its button and frame by the type's number: a type
    /// with value 1 gets BT_badge_1 and BT_waku_1. The member index plays no part, as this screen
    /// has one wearer.
    /// </summary>
    protected override BadgeDragDropEvent.BadgeSetLocation CreatePlace(SET_BADGE_TYPE type, int member) =>
        new($"{type}", CreateParamBt<UIStatusAllParamBadge>($"BT_badge_{type:D}")) { frameName = $"BT_waku_{type:D}" };

    /// <summary>The person, with the skills of their main badge.</summary>
    public sealed class UICharaInfo : UIBadgeChange
    {
        public int _m_LoveLevel;
        /// <summary>
        /// Two entries from the start, so a person without a main badge can be shown without a
        /// special case.
        /// </summary>
        public string[] _m_Skill_Name = ["", ""];
    }
}
