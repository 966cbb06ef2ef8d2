/// <summary>The kits that are to become clothes: one piece from each stock that is marked.</summary>
public sealed class ModelS902_1_PatternTop(WardrobeData wardrobe) : WardrobeKits(wardrobe)
{
    /// <summary>Whatever is made from a kit takes one place.</summary>
    public bool HasRoom => modelCostumeDye.CostumeWeight + Marked.Count <= player.db_player.max_costume_weight;

    public List<int> GetSelectMaterialIDList() => Marked.ConvertAll(kit => (int)kit.pack.master_material.id);

    protected override bool IsMarked(ModelMaterial.ModelMaterialData entry) => entry.select;
}
