/// <summary>All that the player owns and can dye, whoever wears it. Every id is a holding's row id.</summary>
public sealed class ModelCostumeDye
{
    private ModelCostumeDye(List<Packdata.Character> characters, List<Packdata.Costume> holdings)
    {
        _m_costumeTable = holdings;
        _m_modelList =
        [
            .. from holding in holdings
               where holding.Dye
               select new Model(characters.Find(owner => owner.master_character.id == holding.master.character_id), holding),
        ];
    }

    /// <summary>Also those that cannot be dyed.</summary>
    public List<Packdata.Costume> _m_costumeTable { get; }

    public List<Model> _m_modelList { get; }

    /// <summary>The room that is taken in the wardrobe.</summary>
    public int CostumeWeight => _m_modelList.Sum(entry => (int)entry.costume.master.weight);

    public static ModelCostumeDye CreateModel(List<Packdata.Character> characters, List<Packdata.Costume> holdings) =>
        new(characters, holdings);

    public List<string> ListViewCostume() => Slots(isCostume: true);

    public List<string> ListViewAccessory() => Slots(isCostume: false);

    public List<int> ListItemIDCostume(string slot) => [.. InSlot(slot, isCostume: true).Select(entry => entry.costume.db.id)];

    public List<int> ListItemIDAccessory(string slot) => [.. InSlot(slot, isCostume: false).Select(entry => entry.costume.db.id)];

    /// <summary>A name that is no slot gives all costumes.</summary>
    public List<Model> ListItemCostume(string slot) => ListItem(slot, isCostume: true);

    /// <summary>A name that is no slot gives all accessories.</summary>
    public List<Model> ListItemAccessory(string slot) => ListItem(slot, isCostume: false);

    public Model? GetCostumePack(int id) => _m_modelList.Find(entry => entry.costume.db.id == id);

    /// <summary>−1 for what is not held or cannot be dyed.</summary>
    public int GetCostumeDbID(int id) => GetCostumePack(id)?.costume.db.id ?? -1;

    public List<int> GetSelectCostumeIDList() => [.. _m_modelList.Where(entry => entry.select).Select(entry => entry.costume.db.id)];

    private List<Model> OfKind(bool isCostume) => _m_modelList.FindAll(entry => entry.IsCostume == isCostume);

    private List<string> Slots(bool isCostume) => [.. OfKind(isCostume).Select(entry => entry.costume.master.tag_name).Distinct()];

    private List<Model> InSlot(string slot, bool isCostume) => OfKind(isCostume).FindAll(entry => entry.costume.master.tag_name == slot);

    private List<Model> ListItem(string slot, bool isCostume) => InSlot(slot, isCostume) is [_, ..] entries ? entries : OfKind(isCostume);

    /// <summary>One costume or accessory.</summary>
    public sealed class Model(Packdata.Character? character, Packdata.Costume costume)
    {
        /// <summary>Null for an owner whom the player has not met.</summary>
        public readonly Packdata.Character? character = character;

        public readonly Packdata.Costume costume = costume;

        /// <summary>A mark for the screen that lists it.</summary>
        public bool select;

        public bool IsCostume => costume.IsCostume;

        /// <summary>Its owner, wearing nothing else of the wardrobe.</summary>
        public static ViewCharacterManager.TSetupInfo CreateSetupInfo(Packdata.Costume holding) => new()
        {
            _m_charaID = (int)holding.master.character_id,
            _m_costumeID = holding.IsCostume ? holding : null,
            _m_accessoryTable = holding.IsCostume ? [] : [holding],
        };

        public ViewCharacterManager.TSetupInfo GetSetupInfo() => CreateSetupInfo(costume);

        public string GetSetupInfoAccessory() => costume.master.asset_id_model;
    }
}
