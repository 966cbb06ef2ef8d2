using VeskNetwork.Api.Instance;

/// <summary>The stories that the player may read again, and the friends whose stories they are.</summary>
public sealed record ModelS116_3_CollectionEvent(ResponseAdventureList response, List<Packdata.Character> characters)
{
    public static ModelS116_3_CollectionEvent CreateModel(ResponseAdventureList stories, List<Packdata.Character> characters) =>
        new(stories, characters);

    public List<MasterData.Adventure> GetViewList(int characterID) => response.adventures.FindAll(story => story.character_id == characterID);

    /// <summary>Empty for somebody whom the player has not met.</summary>
    public string GetName(int characterID) => ViewCharacterManager.GetCharacterPack(characters, characterID)?.master_character.name ?? "";
}
