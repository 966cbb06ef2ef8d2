using Localdata;
using VeskNetwork.Api.Instance;

/// <summary>What the member screens know: the player's people and badges, the team, and who wears what.</summary>
public abstract class MemberModel
{
    public ResponseMemberList response { get; init; } = null!;

    /// <summary>A copy of the team in use: what a screen changes here counts only once it is stored.</summary>
    public LocalDataSet localData { get; init; } = null!;

    /// <summary>Those that the player owns, in the server's order.</summary>
    public List<Packdata.Badge> badges => field ??= response.badges.FindAll(badge => badge.db_badge.level > 0);

    /// <summary>Null for somebody whom the player has not met.</summary>
    public Packdata.Character? GetCharacterPack(int id) => ParamUtility.GetCharacterByID(id, response.characters);

    /// <summary>The person of that id, or else the partner.</summary>
    public Packdata.Character CharacterOrPartner(int id) =>
        GetCharacterPack(id) ?? ViewCharacterManager.GetPartnerPack(response.characters, response.player_pack.db_player)
        ?? response.characters[0];

    /// <summary>The person with the badges that they wear.</summary>
    public Packdata.Member MemberOf(Packdata.Character character) => ParamUtility.GetComblineCharaData(character, badges, localData);
}
