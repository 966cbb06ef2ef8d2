/// <summary>The clothes that take room in the wardrobe. Those that somebody wears are locked.</summary>
public sealed class ModelS902_1_PatternClear(WardrobeData wardrobe) : WardrobeList<ModelCostumeDye.Model>(wardrobe)
{
    /// <summary>
    /// Gathered once per model from the costume ids of all characters, so that each cell needs only
    /// a quick lookup. After a deletion the scene makes a new model, and with it a new set.
    /// </summary>
    private readonly HashSet<int> worn = [.. wardrobe.Characters.SelectMany(wearer => wearer.db_character.CostumeIDList())];

    public override List<ModelCostumeDye.Model> All => modelCostumeDye._m_modelList;

    public bool IsWorn(ModelCostumeDye.Model entry) => worn.Contains(entry.costume.db.id);

    public override List<string> Tags(bool isCostume) =>
        isCostume ? modelCostumeDye.ListViewCostume() : modelCostumeDye.ListViewAccessory();

    public override List<ModelCostumeDye.Model> ListItem(bool isCostume, string tag) =>
        isCostume ? modelCostumeDye.ListItemCostume(tag) : modelCostumeDye.ListItemAccessory(tag);

    public override WardrobeItem Describe(ModelCostumeDye.Model entry)
    {
        var piece = entry.costume.master;
        // The null count makes the cell hide its counter, and also keeps its button from being
        // switched off as it is for a stock of 0.
        return new(piece.name, piece.asset_id, (int)piece.character_id, Count: null, entry.select, IsWorn(entry));
    }

    protected override bool IsMarked(ModelCostumeDye.Model entry) => entry.select;
}
