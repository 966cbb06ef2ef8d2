namespace Server;

/// <summary>The numbers of <c>balance.json</c>. Those that the game prints or computes by itself are constants beside their rule.</summary>
internal sealed record Balance(
    Balance.Start NewPlayer,
    Curve PlayerLevels,
    Curve AffectionLevels,
    Curve CrestLevels,
    int BaseAp,
    Balance.Questing Quest,
    Balance.Fighting Battle,
    Balance.BadgeGrowth Badge,
    Balance.Giving Presents,
    int WardrobeStep,
    Balance.LineUp DyeShop,
    Balance.SpendingLimit[] SpendingLimits)
{
    public sealed record Start(int Coins, int Jewels, int FollowPoints, int Wardrobe, int Follows);

    public sealed record Questing(
        int ExperiencePerAp, int CoinsPerAp, int CoinsPerWin, int AffectionPerAp, int CrestExperiencePerAp,
        int HelperPoints, int FollowedHelperPoints, int HealPercent);

    public sealed record Fighting(
        int Turns, int SpreadPercent, int RhythmPercent, int MinHitPercent, int MaxHitPercent, int ComboPercent, int RescuePercent, int ComboLength);

    public sealed record BadgeGrowth(
        int AttackPerRarity, int HpPerRarity, int TopStrengthPercent, int BaseLevels, int LevelsPerRarity, int SecondSkillLevel,
        int MaxConvergence, int ConvergencePercent, int LevelCost, int SalePerCopy, int SalePerLevel, int FeaturedWeight);

    public sealed record Giving(int Days, int CoinsPerSpareFlag);

    public sealed record LineUp(int Colours, int Patterns, int FreeChangeHours, int ChangePrice, int ChangesPerDay);

    public sealed record SpendingLimit(int BelowAge, int Yen);
}

/// <summary>How experience turns into levels.</summary>
internal sealed record Curve(int Base, int Linear, int Square, int Top)
{
    public int Required(int level) => Base + Linear * level + Square * level * level;

    /// <summary>At the top both amounts are those of the last step, so that a gauge shows full.</summary>
    public (int Level, int Progress, int Required) At(int experience)
    {
        for (var level = 1; level < Top; level++)
        {
            if (experience < Required(level)) return (level, experience, Required(level));
            experience -= Required(level);
        }
        return (Top, Required(Top - 1), Required(Top - 1));
    }
}
