/// <summary>What one character wears: a costume, and at most one accessory in each slot.</summary>
public sealed class ModelCostume
{
    private readonly Packdata.Character _m_character;
    private readonly List<Packdata.Costume> _m_costumeTable;

    /// <summary>Ids of holdings by their slot, in the order in which the slots were filled.</summary>
    private readonly OrderedDictionary<string, int> _m_accessorys = [];

    private int _m_costume;

    private ModelCostume(Packdata.Character character, List<Packdata.Costume> holdings) =>
        (_m_character, _m_costumeTable) = (character, holdings);

    /// <summary>Of several costumes the last is worn, of several accessories for one slot the first.</summary>
    public static ModelCostume CreateModel(Packdata.Character character, List<Packdata.Costume>? holdings)
    {
        var model = new ModelCostume(character, holdings ?? []);
        foreach (var worn in model.Held(character.db_character.CostumeIDList()))
        {
            if (worn.IsCostume) model._m_costume = worn.db.id;
            else model._m_accessorys.TryAdd(worn.master.tag_name, worn.db.id);
        }

        return model;
    }

    public Packdata.Costume? GetCostumePack(int id) => _m_costumeTable.Find(holding => holding.db.id == id);

    public ViewCharacterManager.TSetupInfo GetSetupInfo() => new()
    {
        _m_charaID = (int)_m_character.master_character.id,
        _m_costumeID = GetCostumePack(_m_costume),
        _m_accessoryTable = [.. Held(_m_accessorys.Values)],
    };

    private IEnumerable<Packdata.Costume> Held(IEnumerable<int> ids) => ids.Select(GetCostumePack).OfType<Packdata.Costume>();
}
