/// <summary>Who has something to replay: a story, or a chat.</summary>
public sealed record ModelS116_4_CollectionCharaSelect(List<int> openCharaIndex, ModelItemFlag flagModel)
{
    public static ModelS116_4_CollectionCharaSelect CreateModel(ModelS116_3_CollectionEvent stories, ModelItemFlag flags) =>
        new([.. stories.response.adventures.Select(story => (int)story.character_id).Distinct()], flags);

    /// <summary>For stories; of chats the flags know.</summary>
    public bool IsCharacterOpen(int characterID) => openCharaIndex.Contains(characterID);
}
