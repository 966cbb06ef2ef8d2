using VeskNetwork.Manager;

/// <summary>The team that is being put together, and the saved ones. A team is a name and four people: badges belong to people.</summary>
public sealed class S400_2_1_ModelTeamEdit : MemberModel
{
    /// <summary>The ids in the four places.</summary>
    public List<int> Team => localData.party.character_ids;

    /// <param name="slot">0 is the team in use.</param>
    public void Store(int slot)
    {
        ApiCaller.Instance.SetPartyData(Team, slot);
        ApiCaller.Instance.SetTeamName(localData.teamName, slot);
        ApiCaller.Instance.SaveLocaldata();
    }

    /// <summary>Goes on with a saved team.</summary>
    public void UpdateLocalData(int slot) =>
        (localData.teamName, localData.party.character_ids) = (NameOf(slot), [.. IdsOf(slot)]);

    public (string Name, Packdata.Party Party) SavedTeam(int slot) =>
        (NameOf(slot), new() { members = [.. IdsOf(slot).Select(GetCharacterPack).OfType<Packdata.Character>().Select(MemberOf)] });

    private static string NameOf(int slot) =>
        LocalDataUtilty.LoadDataSet(slot).teamName is { Length: > 0 } name ? name : $"Team {(char)('A' + slot - 1)}";

    private static List<int> IdsOf(int slot) => LocalDataUtilty.LoadDataSet(slot).party.character_ids;
}
