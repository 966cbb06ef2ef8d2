using static MasterData.Material;

/// <summary>The player's dyes, patterns and kits, by kind.</summary>
public sealed class ModelMaterial
{
    public readonly List<Packdata.Material> materials;
    public readonly List<ModelMaterialData> fixs;
    public readonly List<ModelMaterialData> randoms;
    public readonly List<ModelMaterialData> patterns;
    public readonly List<ModelMaterialData> kitsCos;
    public readonly List<ModelMaterialData> kitsAcce;

    private ModelMaterial(List<Packdata.Material> holdings, bool summary)
    {
        materials = holdings;
        fixs = GetCreateTypeList(holdings, TYPE_FIX, summary);
        randoms = GetCreateTypeList(holdings, TYPE_RANDOM, summary);
        patterns = GetCreateTypeList(holdings, TYPE_PATTERN, summary);
        kitsCos = GetCreateTypeList(holdings, TYPE_KIT_COS, summary);
        kitsAcce = GetCreateTypeList(holdings, TYPE_KIT_ACCE, summary);
    }

    /// <summary>All but the kits.</summary>
    public List<ModelMaterialData> allModelList => [.. fixs, .. patterns, .. randoms];

    /// <param name="summary">One entry for each stock; otherwise one for each unit of it.</param>
    public static ModelMaterial CreateModel(List<Packdata.Material> holdings, bool summary) => new(holdings, summary);

    /// <inheritdoc cref="CreateModel"/>
    public static List<ModelMaterialData> GetCreateTypeList(List<Packdata.Material>? holdings, string type, bool summary) =>
    [
        .. (holdings ?? []).Where(stock => stock.master_material.type == type)
            .SelectMany(stock => Enumerable.Repeat(stock, summary ? 1 : Math.Max(stock.db_material.amount, 0)))
            .Select((stock, number) => new ModelMaterialData($"{type}_{number}", stock)),
    ];

    /// <summary>Their icons, each once.</summary>
    public static List<string> CreateAssetIDList(IEnumerable<Packdata.Material> holdings) =>
        [.. holdings.Select(stock => stock.master_material.asset_id_icon).Distinct()];

    /// <inheritdoc cref="CreateAssetIDList(IEnumerable{Packdata.Material})"/>
    public static List<string> CreateAssetIDList(IEnumerable<ModelMaterialData> entries) =>
        CreateAssetIDList(entries.Select(entry => entry.pack));

    public List<string> GetAssetIDList() => CreateAssetIDList(materials);

    /// <summary>Kits have no slots.</summary>
    public List<string> ListViewCostume() => [];

    /// <inheritdoc cref="ListViewCostume"/>
    public List<string> ListViewAccessory() => [];

    public List<ModelMaterialData> ListItemCostume(string slot) => kitsCos;

    public List<ModelMaterialData> ListItemAccessory(string slot) => kitsAcce;

    /// <summary>A stock, or one unit of it.</summary>
    public sealed class ModelMaterialData(string id, Packdata.Material pack)
    {
        /// <summary>No other entry of its model has it.</summary>
        public readonly string id = id;

        public readonly Packdata.Material pack = pack;

        /// <summary>A mark for the screen that lists it.</summary>
        public bool select;

        /// <summary>How many the screen is about to buy or sell.</summary>
        public int num;

        public int TotalMoney => num * (int)pack.master_material.price;
    }
}
