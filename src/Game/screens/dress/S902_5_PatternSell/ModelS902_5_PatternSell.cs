using VeskNetwork.Api.Instance;

/// <summary>The kits that are to be sold: of each stock, as many as its <c>num</c> says.</summary>
public sealed class ModelS902_5_PatternSell(WardrobeData wardrobe) : WardrobeKits(wardrobe)
{
    private const int RarePrice = 1_000;

    public List<ModelMaterial.ModelMaterialData> MarkedRare =>
        Marked.FindAll(kit => kit.pack.master_material.price >= RarePrice || IsLastChance(kit));

    public int GetSellMoney() => Marked.Sum(kit => kit.TotalMoney);

    public List<RequestCostumeSellKit.TItem> GetRequestSellKitList() =>
        Marked.ConvertAll(kit => new RequestCostumeSellKit.TItem { item_id = (int)kit.pack.master_material.id, amount = kit.num });

    public override int PiecesOf(ModelMaterial.ModelMaterialData entry) => entry.num;

    protected override bool IsMarked(ModelMaterial.ModelMaterialData entry) => entry.num > 0;

    /// <summary>No kit would be left of something that the player does not have.</summary>
    private bool IsLastChance(ModelMaterial.ModelMaterialData kit) =>
        kit.num == kit.pack.db_material.amount &&
        !modelCostumeDye._m_costumeTable.Exists(piece => piece.master.id == kit.pack.master_material.value);
}
