using CutSceneMaker;
using LocalData;
using Localdata;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

/// <summary>
/// The story screen. It plays the story that the quest's status names, and leaves there the node from which the map goes on.
/// </summary>
[AlsoOpenedAs(@"(script|main|event|limited|test)_\w+")]
public partial class S203_1_Adventure : VeskSceneBase
{
    public const string FolderName = "ScenarioPrefab/";

    public const string FirstStory = "script_prologue_4";

    /// <summary>The ends whose answers cannot be taken.</summary>
    private readonly List<string> SelectLockIDList = [];

    /// <summary>Kept from the start: the first run names its next story before this one has ended.</summary>
    private string scenarioID = "";

    /// <summary>Whose record says what was read. A quest that waits meanwhile keeps its own.</summary>
    private int owner;

    private LocalDataSet data = null!;
    private bool isPlayScenario;
    private bool isLoadError;
    private bool hasReachedEnd;

    /// <summary>The story's talk effects, each once.</summary>
    private readonly List<string> LoadAssetBandleList = [];

    private static SceneStatusQuest Quest => StatusManager.Instance.SceneData.Quest;

    private string scenarioPath => Path.GetFileNameWithoutExtension(scenarioID);

    public override void CbRequestSuccess(ResponseBase response)
    {
        if (response is ResponseMemberList { player_pack: var player })
            (ScenarioUtil.playerName, ScenarioUtil.playerNicName) = (player.db_user.name, player.db_player.nickname);
        APIRequestComplete = true;
    }

    protected override IEnumerator PrepareAlone(string name)
    {
        Quest._m_scenarioID = name.Equals(nameof(S203_1_Adventure), StringComparison.OrdinalIgnoreCase) ? FirstStory : name;
        yield break;
    }

    protected override void RequestNetworkAPI() => Send(Calls.API_MemberList, CbRequestSuccess);

    protected override void LoadEntry()
    {
        LoadEntrySetup();
        scenarioID = Quest._m_scenarioID ?? "";
        owner = Quest._m_collectionMode ? StatusManager.Instance.SceneData.Collection._m_character_id : Quest._m_character_id;
        Log.Info(scenarioPath);
        Load(FolderName + scenarioPath, isBundle: true);
    }

    protected override void LoadFinish()
    {
        LoadFinishSetup();
        PlaceScenario(scenarioPath);
        scenePlayer.isScenarioFirst = !AdventureAlready.Load(owner).IsCheck(scenarioID);
    }

    protected override bool IsInitWait()
    {
        if (isLoadError) return true;
        if (!isPlayScenario && IsLoadFinish()) StartScenario();
        return isPlayScenario && scenePlayer.isInit;
    }

    protected override void InitFinish() => PlaceCameras();

    protected override void StartScene()
    {
        scenePlayer.isStartScene = true;
        StartTask(LoadMusic());
    }

    protected override void EventUpdate()
    {
        PlaceCameras();
        ShowLongWait(NodeBase.BackgroundIsDue || PuppetManager.instance?.loadNode is not null);
        FollowChoice();
        TellOfLoss();
        scenePlayer.IsHeld = IsCovered;
        if (!isPlayScenario || scenePlayer.isPlayScenario) return;
        (isPlayScenario, hasReachedEnd) = (false, true);
        if (!ContinueFirstRun()) Pop();
    }

    protected override void Term()
    {
        LeaveStage();
        Quest._m_collectionMode = false;
        if (scenePlayerObj is null) Log.Warning("Adventure 終了処理スキップ");
        else SaveWhatWasRead();
    }

    /// <summary>Copies a story that has been loaded, and asks for its talk effects.</summary>
    /// <returns>Null for one that is missing, of which the player is told.</returns>
    protected GameObject? PlaceScenario(string name)
    {
        if (GetResourceComponent<NodeRoot>(FolderName + name) is not { } template)
        {
            Log.Error($"The story {name} cannot be loaded.");
            isLoadError = true;
            if (AssetBundleManager.Instance.UnansweredCount == unansweredBefore)
                StatusManager.Instance.SceneData.Tutorial.GiveUp();       // the next start would come back to what does not exist
            OnAssetBundleDownloadError();
            return null;
        }

        var scenario = Keep(template.GameObject.Copy());
        var paths = scenario.GetComponentsBelow<NodePrefabCreate>().Select(node => node.prefabPath);
        LoadAssetBandleList.AddRange(paths.Where(path => path != "").Distinct());
        foreach (var path in LoadAssetBandleList) Load(path, isBundle: true);
        return scenario;
    }

    private void StartScenario()
    {
        foreach (var path in LoadAssetBandleList) scenePlayer.bandleObject[path] = GetResource<GameObject>(path);
        scenePlayer.StartScenario(backLogTagManager);
        scenePlayer.Lock_PlayScenarioSelect(SelectLockIDList);
        scenePlayer.readTitles = data.GetReadSelections(scenarioPath);
        isPlayScenario = true;
    }

    /// <summary>Ahead: a piece takes longer than the beat on which it begins. One by one, so that people and places need not wait for all.</summary>
    private IEnumerator LoadMusic()
    {
        foreach (var music in scenePlayer.playRoot?.GameObject.GetComponentsBelow<NodeBackGroundMusic>() ?? [])
        {
            Load(SoundResourceManager.pathBGMName + music.clipName, isBundle: true);
            yield return Wait.Until(IsLoadFinish);
        }
    }

    private void CbSelectFunc(string jumpTitle)
    {
        if (!scenePlayer.readTitles.Contains(jumpTitle)) scenePlayer.SelectSelection.Add(jumpTitle);
    }

    private void SaveWhatWasRead()
    {
        if (hasReachedEnd)
        {
            var record = AdventureAlready.Load(owner);
            record.SetCheck(scenarioID);
            AdventureAlready.Save(record);
        }

        data.GetReadSelections(scenarioPath).AddRange(scenePlayer.SelectSelection);
        ApiCaller.Instance.SetReadData(data.readSelectionNode);
        ApiCaller.Instance.SaveLocaldata();
    }
}
