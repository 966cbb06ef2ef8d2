namespace VeskNetwork.Api.Instance;

/// <summary>The quests that the player may start: those never finished, and the others.</summary>
public sealed class ResponseQuestList : ResponseBase
{
    public List<Packdata.Quest> new_quests = [];
    public List<Packdata.Quest> progress = [];

    public int ClearedQuestNum => progress.Count(quest => quest.IsCleared);
    public int TotalQuestNum => new_quests.Count + progress.Count;
}

/// <summary>Starts a quest; <c>cache_key</c> names the helper, or is empty.</summary>
public sealed class RequestQuestStart : RequestBase
{
    public int quest_id;
    public string cache_key = "";
    public List<Packdata.QuestParty> members = [];

    public static RequestQuestStart GetDummyRequest() => new()
    {
        quest_id = 1,
        members = [.. Enumerable.Range(1, 4).Select(id => new Packdata.QuestParty { character_id = id, main_badge_id = id })],
    };
}

/// <summary>Walks on from a node that the player chose.</summary>
public sealed class RequestQuestResume : RequestBase
{
    public int resume_node;
}

/// <summary>The answer to every step of a quest.</summary>
public sealed class ResponseQuestExec : ResponseBase
{
    public Packdata.QuestCache cache;
    public Packdata.QuestResult? update_result;
    public Packdata.UserResources? user_resources;

    public override bool IsValid() => cache is { quest_id: > 0 };
}

/// <summary>The story chapters that the player may read.</summary>
public sealed class ResponseAdventureList : ResponseBase
{
    public List<MasterData.Adventure> adventures = [];
}
