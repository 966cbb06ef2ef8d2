/*
 * Narrows the shared badge model to one wearer and adds love level and main badge skill names to
 * that person's info.
 */
using static ViewS400_4_1_BadgeChange;

/// <summary>The badges of one person.</summary>
public sealed class S400_4_1_ModelBadgeChange : EquipModel
{
    /// <summary>
    /// Needs Wearers to hold an id already; an empty list throws.
    /// </summary>
    public int setCharacterID => Wearers[0];

    public UICharaInfo charaInfo
    {
        get
        {
            var info = CreateCharacterInfo<UICharaInfo>(setCharacterID);
            info._m_LoveLevel = GetCharacterPack(setCharacterID)!.db_character.love_level;
            // Without a main badge the names keep their default of two empty strings, which the
            // view can still index.
            if (MainOf(setCharacterID) is { } main) info._m_Skill_Name = BadgeModel.SkillTexts(main, skill => skill.name);
            return info;
        }
    }
}
