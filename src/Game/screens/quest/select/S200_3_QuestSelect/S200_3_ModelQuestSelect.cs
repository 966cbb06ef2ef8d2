using VeskNetwork.Api.Instance;
using static SceneStatusQuest;

/// <summary>The quests of the kind that the player has chosen, and who can help with them.</summary>
public sealed class S200_3_ModelQuestSelect
{
    public required Packdata.Player player { get; set; }

    /// <summary>Those that were never finished come first.</summary>
    public List<Packdata.Quest> questList { get; } = [];

    /// <summary>Those whom the player follows come first.</summary>
    public required List<Packdata.Follow> followList { get; init; }

    public static S200_3_ModelQuestSelect CreateFromResponse(
        Packdata.Player player, ResponseQuestList quests, ResponseFollowList follows, SceneStatusQuest chosen)
    {
        var model = new S200_3_ModelQuestSelect { player = player, followList = [.. follows.follows, .. follows.recommends] };
        foreach (var quest in quests.new_quests.Concat(quests.progress)) model.AddFilterQuest(quest, chosen);
        Log.Info($"{model.questList.Count} quests to choose from");
        return model;
    }

    private void AddFilterQuest(Packdata.Quest quest, SceneStatusQuest chosen)
    {
        var master = quest.master_quest;
        var isKept = chosen._m_mode switch
        {
            Mode.Main => master.IsQuestMain() && master.required_character == chosen._m_character_id,
            Mode.Limit => master.IsQuestLimit(),
            Mode.Event => master.IsQuestEvent(),
            _ => false,
        };
        if (isKept) questList.Add(quest);
    }
}
