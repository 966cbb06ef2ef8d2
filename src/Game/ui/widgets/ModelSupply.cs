/// <summary>Counts the AP potions among the player's supplies.</summary>
public sealed class ModelSupply
{
    private readonly IReadOnlyList<Packdata.Supply> supplies;

    private ModelSupply(IReadOnlyList<Packdata.Supply> supplies) => this.supplies = supplies;

    public int SupApMaxPotionCount => Count(VeskDefine.IsSupApMaxPotion);

    public int SupAp1PotionCount => Count(VeskDefine.IsSupAp1Potion);

    /// <summary>It reads the list itself, not a copy.</summary>
    public static ModelSupply CreateModel(IReadOnlyList<Packdata.Supply> supplies) => new(supplies);

    private int Count(Func<Packdata.Supply, bool> isOfKind) => supplies.Where(isOfKind).Sum(supply => supply.db_supply.amount);
}
