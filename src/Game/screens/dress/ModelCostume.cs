using VeskNetwork.Api.Instance;

/// <summary>
/// What one character wears and could wear: a costume, and at most one accessory in each slot. Every id is a holding's row id.
/// </summary>
public sealed class ModelCostume
{
    /// <summary>What accessories are matched to while no costume is worn.</summary>
    private const uint DefaultGroup = 1;

    private readonly Packdata.Character _m_character;
    private readonly List<Packdata.Costume> _m_costumeTable;

    /// <summary>By slot, in the order in which the slots were filled.</summary>
    private readonly OrderedDictionary<string, int> _m_accessorys = [];

    private readonly OrderedDictionary<string, List<int>> _m_viewCostumeList = [];
    private readonly OrderedDictionary<string, List<int>> _m_viewAccessoryList = [];

    private int _m_costume;

    private ModelCostume(Packdata.Character character, List<Packdata.Costume> holdings) =>
        (_m_character, _m_costumeTable) = (character, holdings);

    private IEnumerable<Packdata.Costume> Own =>
        _m_costumeTable.Where(holding => holding.master.character_id == _m_character.master_character.id);

    /// <summary>Of several costumes the last is worn, of several accessories for one slot the first.</summary>
    public static ModelCostume CreateModel(Packdata.Character character, List<Packdata.Costume>? holdings)
    {
        var model = new ModelCostume(character, holdings ?? []);
        foreach (var worn in model.Held(character.db_character.CostumeIDList()))
        {
            if (worn.IsCostume) model._m_costume = worn.db.id;
            else model._m_accessorys.TryAdd(worn.master.tag_name, worn.db.id);
        }

        foreach (var holding in model.Own)
        {
            var slots = holding.IsCostume ? model._m_viewCostumeList : model._m_viewAccessoryList;
            slots.TryAdd(holding.master.tag_name, []);
            slots[holding.master.tag_name].Add(holding.db.id);
        }

        return model;
    }

    public List<string> ListViewCostume() => [.. _m_viewCostumeList.Keys];

    public List<string> ListViewAccessory() => [.. _m_viewAccessoryList.Keys];

    public List<int> ListItemIDCostume(string slot) => _m_viewCostumeList.GetValueOrDefault(slot) ?? [];

    public List<int> ListItemIDAccessory(string slot) => _m_viewAccessoryList.GetValueOrDefault(slot) ?? [];

    /// <summary>A name that is no slot gives all of the character's costumes.</summary>
    public List<Packdata.Costume> ListItemCostume(string slot) => ListItem(ListItemIDCostume(slot), isCostume: true);

    /// <summary>A name that is no slot gives all of the character's accessories.</summary>
    public List<Packdata.Costume> ListItemAccessory(string slot) => ListItem(ListItemIDAccessory(slot), isCostume: false);

    /// <summary>The icons of all that the character owns.</summary>
    public List<string> GetAssetIDList() => [.. Own.Select(holding => holding.master.asset_id)];

    public Packdata.Costume? GetCostumePack(int id) => _m_costumeTable.Find(holding => holding.db.id == id);

    /// <summary>−1 for what is not held.</summary>
    public int GetCostumeDbID(int id) => GetCostumePack(id)?.db.id ?? -1;

    /// <summary>0 while none is worn.</summary>
    public int GetCostumeID() => _m_costume;

    /// <summary>Anything but a costume that is held changes nothing.</summary>
    public void SetCostumeID(int id)
    {
        if (GetCostumePack(id) is { IsCostume: true }) _m_costume = id;
    }

    public IReadOnlyDictionary<string, int> GetAccessoryID() => _m_accessorys;

    /// <summary>0 for an empty slot.</summary>
    public int GetAccessoryID(string slot) => _m_accessorys.GetValueOrDefault(slot);

    /// <summary>It takes the place of what is in its slot. What is not held changes nothing.</summary>
    public void SetAccessoryID(int id)
    {
        if (GetCostumePack(id) is { } accessory) _m_accessorys[accessory.master.tag_name] = id;
    }

    public void SetAccessoryID(IReadOnlyDictionary<string, int> table)
    {
        var copy = table.ToList();
        _m_accessorys.Clear();
        foreach (var (slot, id) in copy) _m_accessorys[slot] = id;
    }

    public bool IsEquipAccessory() => _m_accessorys.Count > 0;

    public void AllRemoveAccessory() => _m_accessorys.Clear();

    /// <summary>Puts on what the photo studio keeps for the character. A record that was never dressed means "as they are".</summary>
    public void TakeOver(Localdata.ViewCostume record)
    {
        if (record.costumeID == 0) return;
        SetCostumeID(record.costumeID);
        SetAccessoryID(record.accessoryDict);
    }

    /// <summary>Fills each slot by chance with an accessory of the costume's group, or leaves it empty.</summary>
    public ViewCharacterManager.TSetupInfo GetCostumeRandom()
    {
        var group = GetCostumePack(_m_costume)?.master.group_id ?? DefaultGroup;
        _m_accessorys.Clear();
        foreach (var (slot, ids) in _m_viewAccessoryList)
        {
            var matching = Held(ids).Where(accessory => accessory.master.group_id == group).ToList();
            if (matching is not []) _m_accessorys[slot] = matching[Chance.Below(0, matching.Count)].db.id;
        }

        return GetSetupInfo();
    }

    public ViewCharacterManager.TSetupInfo GetSetupInfo() => new()
    {
        _m_charaID = (int)_m_character.master_character.id,
        _m_costumeID = GetCostumePack(_m_costume),
        _m_accessoryTable = [.. Held(_m_accessorys.Values)],
    };

    /// <summary>Null if nothing at all is worn.</summary>
    public RequestCostumeUpdate? CreateRequest()
    {
        List<int> ids = [.. _m_accessorys.Values.Prepend(_m_costume).Where(id => GetCostumeDbID(id) >= 0)];
        return ids is [] ? null : new() { character_id = _m_character.db_character.id, costume_ids = ids };
    }

    private List<Packdata.Costume> ListItem(List<int> ids, bool isCostume) =>
        [.. ids is [] ? Own.Where(holding => holding.IsCostume == isCostume) : Held(ids)];

    private IEnumerable<Packdata.Costume> Held(IEnumerable<int> ids) => ids.Select(GetCostumePack).OfType<Packdata.Costume>();
}
