/// <summary>The kits or clothes that a screen lists, and which of them the player has marked.</summary>
public abstract class WardrobeList<TEntry>(WardrobeData wardrobe)
{
    public readonly Packdata.Player player = wardrobe.Player;
    public readonly ModelCostumeDye modelCostumeDye = ModelCostumeDye.CreateModel(wardrobe.Characters, wardrobe.Costumes);

    /// <summary>Of both kinds, whatever the screen shows of them.</summary>
    public abstract List<TEntry> All { get; }

    public List<TEntry> Marked => All.FindAll(IsMarked);

    public abstract List<string> Tags(bool isCostume);

    public abstract List<TEntry> ListItem(bool isCostume, string tag);

    public abstract WardrobeItem Describe(TEntry entry);

    /// <summary>How many pieces are meant, where a marked entry may stand for several; otherwise 0.</summary>
    public virtual int PiecesOf(TEntry entry) => 0;

    /// <summary>Empty for somebody whom the player has not met.</summary>
    public string GetCharaName(int characterID) =>
        ViewCharacterManager.GetCharacterPack(wardrobe.Characters, characterID)?.master_character.name ?? "";

    protected abstract bool IsMarked(TEntry entry);
}

/// <summary>A kit or a piece of clothing, as cells and dialogs show it.</summary>
/// <param name="Count">Null for clothes, of which each has its own cell.</param>
public sealed record WardrobeItem(string Name, string Icon, int Owner, int? Count, bool IsChecked, bool IsLocked = false);

/// <summary>The player's kits, one entry for each stock: first those for costumes, then those for accessories.</summary>
public abstract class WardrobeKits(WardrobeData wardrobe) : WardrobeList<ModelMaterial.ModelMaterialData>(wardrobe)
{
    private readonly ModelMaterial modelMaterial = ModelMaterial.CreateModel(wardrobe.Materials, summary: true);

    public override List<ModelMaterial.ModelMaterialData> All => [.. modelMaterial.kitsCos, .. modelMaterial.kitsAcce];

    public override List<string> Tags(bool isCostume) => isCostume ? modelMaterial.ListViewCostume() : modelMaterial.ListViewAccessory();

    public override List<ModelMaterial.ModelMaterialData> ListItem(bool isCostume, string tag) =>
        isCostume ? modelMaterial.ListItemCostume(tag) : modelMaterial.ListItemAccessory(tag);

    public override WardrobeItem Describe(ModelMaterial.ModelMaterialData entry)
    {
        var kit = entry.pack.master_material;
        return new(kit.name, kit.asset_id_icon, (int)kit.character_id, entry.pack.db_material.amount, entry.select);
    }
}
