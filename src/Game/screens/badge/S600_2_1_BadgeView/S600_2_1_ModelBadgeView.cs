/// <summary>What the album tells about a badge.</summary>
public sealed class S600_2_1_ModelBadgeView : BadgeModel
{
    /// <summary>
    /// Name, id and top level come from the badge's master data, HP and attack from its status.
    /// SkillTexts runs twice, once for names and once for descriptions.
    /// </summary>
    public static DialogParts_08_part_002.TInfo CreateDialogInfo(Packdata.Badge badge) => new()
    {
        skillName = SkillTexts(badge, skill => skill.name),
        skillInfo = SkillTexts(badge, skill => skill.description),
        badgeName = badge.master_badge.name,
        maxLV = (int)badge.master_badge.max_level,
        hp = badge.status.hp,
        atk = badge.status.atk,
        badgeID = badge.master_badge.id,
    };
}
