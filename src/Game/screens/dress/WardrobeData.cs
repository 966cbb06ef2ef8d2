using VeskNetwork.Manager;

/// <summary>What the wardrobe's screens know of the player. They ask the server for none of it: home has left it in the cache.</summary>
public sealed record WardrobeData(
    Packdata.Player Player, List<Packdata.Character> Characters, List<Packdata.Costume> Costumes, List<Packdata.Material> Materials)
{
    /// <summary>The member whose profile was open, or else the partner.</summary>
    public Packdata.Character Member =>
        ViewCharacterManager.GetCharacterPack(Characters, StatusManager.Instance.SceneData.Member._m_character_id) ?? Partner;

    public Packdata.Character Partner => ViewCharacterManager.GetPartnerPack(Characters, Player.db_player) ?? Characters[0];

    /// <summary>Null after the day's turn.</summary>
    public static WardrobeData? Of(ApiCache cache) =>
        cache.TryGetPlayerPack() is { } player && cache.TryGetCharacterPacks() is [_, ..] characters
            ? new(player, characters, CostumesOf(cache, characters), cache.materials ?? [])
            : null;

    /// <summary>Home's call does not tell of a friend who has joined beside a quest, but they come in their uniform.</summary>
    private static List<Packdata.Costume> CostumesOf(ApiCache cache, List<Packdata.Character> characters) =>
        [.. (cache.costumes ?? []).Concat(characters.SelectMany(member => member.costume)).DistinctBy(costume => costume.db.id)];
}
