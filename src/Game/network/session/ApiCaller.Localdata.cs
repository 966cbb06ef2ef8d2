using System.Text;
using System.Text.Json;
using Localdata;

namespace VeskNetwork.Manager;

// The four team sets are read once. Everyone shares that one copy, and a save writes all of it.
public sealed partial class ApiCaller
{
    public const string localDataKey = "localdata";
    public const int DataSetCount = 4;

    /// <summary>None until a set is asked for.</summary>
    public List<LocalDataSet>? dataset { get; set; }

    /// <summary>All sets: the stored ones, or the defaults if there are none.</summary>
    internal List<LocalDataSet> DataSets
    {
        get
        {
            if (dataset == null) LoadLocaldata();
            dataset ??= DefaultSets();
            while (dataset.Count < DataSetCount) dataset.Add(LocalDataSet.CreateEmpty());
            return dataset;
        }
    }

    public static void InitDataset() => Instance.dataset = DefaultSets();

    public LocalDataSet CreateEmptyLocalData() => LocalDataSet.CreateEmpty();

    /// <summary>An index without a set gives set 0, the one in use.</summary>
    public LocalDataSet GetDataSet(int index)
    {
        if (index is >= 0 and < DataSetCount) return DataSets[index];
        Log.Error($"invalid index required, {index}");
        return DataSets[0];
    }

    public void SetTeamName(string name, int index) => GetDataSet(index).teamName = name;

    public void SetPartyData(IReadOnlyCollection<int> character_ids, int index)
    {
        if (character_ids.Count == Party.MAX_CHARACTER) GetDataSet(index).party.character_ids = [.. character_ids];
        else Log.Warning("party number invalid");
    }

    /// <summary>
    /// Fits the saved teams to the people whom the player has; the save may stem from another server. A team with an empty slot or a
    /// stranger becomes the first four, and strangers give their badges back.
    /// </summary>
    public void CreatePartyData(List<Packdata.Character> characters)
    {
        var owned = characters.ConvertAll(character => (int)character.master_character.id);
        List<int> firstFour = [.. Enumerable.Range(0, Party.MAX_CHARACTER).Select(owned.ElementAtOrDefault)];
        var isChanged = false;
        foreach (var set in DataSets)
        {
            isChanged |= set.equip.RemoveAll(entry => !owned.Contains(entry.character_id)) > 0;
            var isValid = set.party.IsValidParty() && set.party.character_ids.TrueForAll(owned.Contains);
            if (isValid || set.party.character_ids.SequenceEqual(firstFour)) continue;
            Log.Warning("Find Invalid Party");
            (set.party.character_ids, isChanged) = ([.. firstFour], true);
        }

        if (isChanged) SaveLocaldata();
    }

    public void SetCostumeData(int charaID, ViewCostume costume) => GetDataSet(0).GetCostume(charaID).CopyCostume(costume);

    public void SetEquipData(int chara_id, int mainBadgeId, int subBadgeId, int index)
    {
        var equip = GetDataSet(index).GetOrCreateEquip(chara_id);
        (equip.main_badge, equip.sub_badge) = (mainBadgeId, subBadgeId);
    }

    public void SetEquipData(List<Equip> setEquip, int index) => GetDataSet(index).equip = Json.Copy(setEquip);

    public void SetOptionData(OptionData data) => data.CopyTo(GetDataSet(0).option);

    public void SetReadData(Dictionary<string, List<string>> saveDict) => GetDataSet(0).readSelectionNode = saveDict;

    /// <summary>The set's party with its badges, as a quest start names it.</summary>
    public List<Packdata.QuestParty> GetQuestPartyList(int index)
    {
        var set = GetDataSet(index);
        return set.party.character_ids.ConvertAll(id =>
        {
            var equip = set.FindEquip(id) ?? new Equip(id, 0, 0);
            return new Packdata.QuestParty { character_id = id, main_badge_id = equip.main_badge, sub_badge_id = equip.sub_badge };
        });
    }

    /// <returns>Whether it has reached the disk, a few frames later.</returns>
    public Pending<bool> SaveLocaldata()
    {
        Preferences.Current.SetString(localDataKey, Convert.ToBase64String(Json.WriteBytes(DataSets)));
        return Preferences.Current.Flush();
    }

    /// <summary>Goes back to what was saved, and so drops every unsaved change. Screens ask for a set instead.</summary>
    public void LoadLocaldata()
    {
        var stored = Preferences.Current.GetString(localDataKey);
        if (stored == "") return;
        try
        {
            var sets = Json.Read<List<LocalDataSet>>(Convert.FromBase64String(stored));
            dataset = sets.Contains(null!) ? throw new JsonException("A set is missing.") : sets;
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            Host.Current.Files.SetAside(localDataKey, Encoding.UTF8.GetBytes(stored));
            Log.Warning($"The local save data cannot be read and was set aside as {localDataKey}.broken: {error.Message}");
        }
    }

    // Set 0 is the team in use, which starts as the first of the three named ones.
    private static List<LocalDataSet> DefaultSets() =>
        [.. "AABC".Select(letter => new LocalDataSet { teamName = $"Team {letter}", party = { character_ids = [0, 0, 0, 0] } })];
}
