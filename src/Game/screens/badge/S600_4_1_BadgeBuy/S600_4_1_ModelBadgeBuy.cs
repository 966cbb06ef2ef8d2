/// <summary>Which badges can be sold, and what they bring.</summary>
public sealed class S600_4_1_ModelBadgeBuy : BadgeModel
{
    public static int PriceOf(List<Packdata.Badge> badges) => badges.Sum(badge => badge.status.price);

    public bool IsWorn(Packdata.Badge badge) => localData.isEquip((int)badge.master_badge.id);
}
