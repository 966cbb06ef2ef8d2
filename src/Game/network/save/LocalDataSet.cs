namespace Localdata;

/// <summary>One of the four saved teams. Set 0 is the one in use, and also holds the options and what the player has seen.</summary>
public sealed class LocalDataSet
{
    public string teamName = "";
    public Party party = new();
    public List<ViewCostume> costume = [];

    /// <summary>By scenario path: the titles of the choices already taken.</summary>
    public Dictionary<string, List<string>> readSelectionNode = [];

    public OptionData option = new();
    public List<Equip> equip = [];

    /// <summary>The tags of the help pages already shown.</summary>
    public Dictionary<string, bool> miniTutorial = [];

    public static LocalDataSet CreateEmpty() => new();

    public void Init() => (party, equip, option, readSelectionNode) = (new(), [], new(), []);

    /// <summary>For a screen whose changes may be discarded: it shares nothing with this set.</summary>
    public LocalDataSet Copy() => Json.Copy(this);

    /// <summary>The stored list itself, for the caller to extend.</summary>
    public List<string> GetReadSelections(string scenarioPath) =>
        readSelectionNode.GetValueOrDefault(scenarioPath) ?? (readSelectionNode[scenarioPath] = []);

    public Equip? FindEquip(int characterId) => equip.Find(entry => entry.character_id == characterId);

    /// <summary>As <see cref="FindEquip"/>, with a warning where there is none.</summary>
    public Equip? GetEquip(int characterId)
    {
        if (FindEquip(characterId) is { } found) return found;
        Log.Warning($"{teamName} というチーム内にID:{characterId} のキャラクターがいないか、データが存在しません");
        return null;
    }

    public Equip CreateEquip(int characterId, int mainBadgeId, int subBadgeId)
    {
        equip.Add(new Equip(characterId, mainBadgeId, subBadgeId));
        return equip[^1];
    }

    public Equip GetOrCreateEquip(int characterId) => FindEquip(characterId) ?? CreateEquip(characterId, 0, 0);

    public bool isEquip(int badgeId) => equip.Exists(entry => entry.Holds(badgeId));

    public bool isTeamEquip(int badgeId) => equip.Exists(entry => entry.Holds(badgeId) && party.character_ids.Contains(entry.character_id));

    /// <summary>A character without an entry gets one.</summary>
    public ViewCostume GetCostume(int characterId)
    {
        if (costume.Find(entry => entry.charaID == characterId) is { } found) return found;
        costume.Add(new ViewCostume { charaID = characterId });
        return costume[^1];
    }

    public void SetMiniTutorial(string tag) => miniTutorial.TryAdd(tag, true);

    public bool IsMiniTuroeial(string tag) => miniTutorial.ContainsKey(tag);
}

/// <summary>The master ids of a team's members in slot order; 0 is an empty slot.</summary>
public sealed class Party
{
    public const int MAX_CHARACTER = 4;

    public List<int> character_ids = [];

    /// <summary>A party of another size is first replaced by four empty slots.</summary>
    public bool IsValidParty()
    {
        if (character_ids is not { Count: MAX_CHARACTER }) character_ids = [0, 0, 0, 0];
        return !character_ids.Contains(0);
    }
}

/// <summary>The two badges of a character, by master id; 0 for none.</summary>
public sealed class Equip(int character_id, int main_badge, int sub_badge)
{
    public int character_id = character_id;
    public int main_badge = main_badge;
    public int sub_badge = sub_badge;

    public bool Holds(int badgeId) => main_badge == badgeId || sub_badge == badgeId;
}
