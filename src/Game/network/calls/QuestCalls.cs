namespace VeskNetwork.Api.Instance;

/// <summary>A quest call that may change what the player owns.</summary>
public class ApiQuestBase<TRequest> : ApiBase<TRequest, ResponseQuestExec> where TRequest : RequestBase, new()
{
    public override void CacheResult(ResponseQuestExec res)
    {
        Cache.Stamp();
        if (res.update_result != null) RewindMap();
        if (res.user_resources != null) WriteBack(res.user_resources);
        Cache.responseQuestExec = res;
    }

    protected override void CacheEmptyResult() => Cache.Stamp();

    private static void RewindMap()
    {
        var quest = StatusManager.Instance.SceneData.Quest;
        (quest._m_statusID, quest._m_actionCount) = (0, 0);
        StageSelect.Manager.ForgetPlace();
    }

    /// <summary>Here alone an empty list means "unchanged".</summary>
    private static void WriteBack(Packdata.UserResources resources)
    {
        Cache.player_pack = resources.player_pack;
        if (resources.badges.Count > 0) Cache.badges = resources.badges;
        if (resources.characters.Count > 0) Cache.characters = resources.characters;
        if (resources.flags.Count > 0) Cache.flags = resources.flags;
        if (resources.costumes.Count > 0) Cache.costumes = resources.costumes;
        if (resources.emblems.Count > 0) Cache.emblems = resources.emblems;
        if (resources.supplies.Count > 0) Cache.supplies = resources.supplies;
        if (resources.materials.Count > 0) Cache.materials = resources.materials;
    }
}

/// <summary>The quests that the player may start.</summary>
public sealed class ApiQuestList : ApiBase<RequestNone, ResponseQuestList>
{
    public override void CacheResult(ResponseQuestList res)
    {
        Cache.Stamp();
        Cache.responseQuestList = res;
    }
}

/// <summary>Pays the AP and walks the map up to the first stop.</summary>
public sealed class ApiQuestStart : ApiQuestBase<RequestQuestStart>;

/// <summary>The running quest, from its first node.</summary>
public sealed class ApiGetQuestCache : ApiBase<RequestNone, ResponseQuestExec>
{
    public override void CacheResult(ResponseQuestExec res) => Cache.responseQuestExec = res;
}

/// <summary>Walks on along the chosen road.</summary>
public sealed class ApiQuestResume : ApiBase<RequestQuestResume, ResponseQuestExec>
{
    public override void CacheResult(ResponseQuestExec res) => Cache.responseQuestExec = res;
}

/// <summary>Gives the running quest up.</summary>
public sealed class ApiQuestRetire : ApiBase<RequestNone, ResponseQuestExec>
{
    public override void CacheResult(ResponseQuestExec res)
    {
        Cache.Stamp();
        Cache.responseQuestExec = null;
        StageSelect.Manager.ForgetPlace();
    }

    protected override void CacheEmptyResult() => Cache.Stamp();
}

/// <summary>Pays to fight a lost battle again.</summary>
public sealed class ApiQuestContinue : ApiBase<RequestNone, ResponseQuestExec>
{
    public override void CacheResult(ResponseQuestExec res) => Cache.responseQuestExec = res;
}

/// <summary>Ends the quest and collects its rewards.</summary>
public sealed class ApiQuestEnd : ApiQuestBase<RequestNone>;

/// <summary>The story chapters that the player may read.</summary>
public sealed class ApiAdventureList : ApiBase<RequestNone, ResponseAdventureList>
{
    public override void CacheResult(ResponseAdventureList res) => Cache.responseAdventureList = res;
}
