using Packdata;
using VeskNetwork.Api.Instance;
using static SceneStatusQuest;

namespace StageSelect;

/// <summary>
/// Lays out the running quest and walks it. The map is loaded anew after every story and battle, so where the walk stands is kept in
/// <see cref="Status"/>.
/// </summary>
public sealed partial class Manager : Component
{
    private const float ModelSeconds = 60;

    private const string PlaceKey = "quest_place";

    /// <summary>As many calls of a visit as any place takes.</summary>
    private const int WholeVisit = 2;

    /// <summary>What scrolls. Its first child is the town.</summary>
    public GameObject mapRoot = null!;

    /// <summary>Lies over the screen's template, which would else take every press, and under the fade between screens.</summary>
    public GameObject controls = null!;

    public GameObject uiRoot = null!;
    public PlayerCharacter player = null!;
    public Node nodeTemplate = null!;
    public Character characterTemplate = null!;
    public GameObject talkOptionTemplate = null!;
    public Toggle skipReadToggle = null!;
    public LoopEffect loopEffect = null!;
    public List<MapEffect.Data>? mapEffectData;
    public TextAsset? tutorialJson;

    public static Manager? Instance { get; private set; }

    public static SceneStatusQuest Status => StatusManager.Instance.SceneData.Quest;

    /// <summary>Null until the quest is known.</summary>
    public NodeData nodeData { get; private set; } = null!;

    /// <summary>Who walks.</summary>
    public int CharacterID { get; private set; }

    public Cutin Cutin { get; private set; } = null!;

    public MapEffect MapEffect { get; private set; } = null!;

    /// <summary>The map is laid out, and may be shown.</summary>
    public bool IsReady { get; private set; }

    private static bool IsTutorial => StatusManager.Instance.SceneData.Tutorial.isTutorial;

    private static S201_1_StageSelect_ Scene => S201_1_StageSelect_.Instance!;

    /// <summary>Forgets the walk, but for its place.</summary>
    public static void Reset()
    {
        Debug.Log("Manager.Reset");
        (Status._m_actionCount, Status._m_hp, Status._m_nodeID) = (0, -1, null);
        Status._m_battle_loss_check = Status._m_battle_continue = false;
    }

    /// <summary>For a quest that is opened again: neither a walk that was cut off nor another choice made since must count.</summary>
    public static void Rewind()
    {
        Reset();
        Status._m_statusID = Status._m_character_id = 0;
    }

    /// <summary>Notes on the disk that nothing is left to do where the party stands.</summary>
    public static void NotePlace()
    {
        if (IsTutorial) return;
        Preferences.Current.SetString(PlaceKey, $"{Status._m_statusID} {Status._m_hp}");
        Preferences.Current.FlushAfterFrame();
    }

    /// <summary>For when the server begins or ends a quest.</summary>
    public static void ForgetPlace()
    {
        Preferences.Current.Delete(PlaceKey);
        Preferences.Current.FlushAfterFrame();
    }

    /// <summary>For a quest that was left by closing the game: it goes on from the last place that was noted.</summary>
    public static void Return()
    {
        Rewind();
        var note = Preferences.Current.GetString(PlaceKey).Split(' ');
        if (note is [var place, var hp] && int.TryParse(place, out var id) && int.TryParse(hp, out var points))
            (Status._m_statusID, Status._m_actionCount, Status._m_hp) = (id, WholeVisit, points);
    }

    public static bool AlreadyRead(int characterID, string scenarioID)
    {
        Debug.LogWarning("AlreadyRead ローカルチェック");
        return LocalData.AdventureAlready.Load(characterID).IsCheck(scenarioID);
    }

    public void ShowLoopEffect(string text) => loopEffect.Play(text);

    protected override void OnCreated() =>
        GameObject.GetComponentBelow<Canvas>()!.Camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.UI);

    protected override void OnDestroyed() => controls.DestroyNow();

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled()
    {
        Instance = null;
        Cutin?.Dispose();
        nodeData?.Dispose();
    }

    protected override void Start()
    {
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI_INFO, controls, copy: false);
        skipReadToggle.IsOn = Setting.SkipReadTalk;
        skipReadToggle.Changed += isOn => Setting.SkipReadTalk = isOn;
        StartTask(StartUp());
    }

    protected override void LateUpdate()
    {
        mapRoot.LocalPosition = -player.GameObject.LocalPosition;
        FollowWithHint();
    }

    private IEnumerator StartUp()
    {
        // A map that is opened alone has no quest before its screen has prepared one.
        while (S201_1_StageSelect_.Instance is not { IsPrepared: true }) yield return null;
        Debug.Log("Manager.Start");
        if (IsTutorial) Debug.Log("チュートリアル");
        Scene.OnLoadedAsync().Then(_ =>
        {
            Scene.SetGiveUPButtonActive(!IsTutorial);
            skipReadToggle.GameObject.SetActive(!IsTutorial);
        });
        (Cutin, MapEffect) = (new Cutin(GameObject), new MapEffect(mapRoot, mapEffectData));

        var exec = GetExecAsync();
        var sources = Pending.All(Scene.OnLoadedAsync(), exec, Cutin.InitAsync(), NetworkAPI.AdventureListAsync());
        yield return sources;
        if (exec is { IsDone: true, Value: null, Error: null }) yield break;      // the server closes, and its own screen is on the way
        if ((sources.Error ?? TryInit(exec.Value!)) is { } error)
        {
            Debug.LogException(error);
            if (error is not NoAnswerException) Scene.OnQuestError(error);
            yield break;
        }

        var model = player.SetModelAsync(CharacterID).Within(ModelSeconds, this);
        yield return model;
        if (model.Error != null) Debug.LogException(model.Error);
        if (model.Error is TimeoutException)
        {
            Scene.OnConnectionErrror();
            yield break;
        }

        IsReady = true;
        while (!Scene.EventActive) yield return null;
        if (model.Error == null) BeginWalk();
        else Scene.OnAssetBundleDownloadError(WalkWithoutModel);
    }

    private Pending<ResponseQuestExec> GetExecAsync()
    {
        if (IsTutorial) return NetworkAPI.LocalQuestCacheAsync(tutorialJson?.Text ?? "");
        var resumes = int.TryParse(Status._m_nodeID, out var nodeID);
        Status._m_nodeID = null;
        Debug.LogFormat("resumeNodeID: {0}", resumes ? nodeID : "null");
        return resumes ? NetworkAPI.QuestResumeAsync(nodeID) : NetworkAPI.QuestCacheAsync();
    }

    /// <returns>What is wrong with the quest, if it cannot be laid out.</returns>
    private Exception? TryInit(ResponseQuestExec response)
    {
        try
        {
            Init(response);
            return null;
        }
        catch (InvalidDataException error)
        {
            return error;
        }
    }

    private void Init(ResponseQuestExec response)
    {
        var cache = response.cache ?? throw new InvalidDataException("There is no quest.");
        LogQuest(response);
        if (Status._m_hp == -1)
            Status._m_hp = cache.history.Find(entry => entry.battle?.initial_ally_hp > 0)?.battle!.initial_ally_hp ?? cache.ally_max_hp;
        Scene.SetHP(Status._m_hp, cache.ally_max_hp);

        // After a restart, or a look at other quests, nobody has said whose quest this is and of which kind.
        if (Status._m_character_id == 0 && !IsTutorial)
        {
            var quest = cache.quest_master;
            Status._m_character_id = (int)quest.required_character;
            Status._m_mode = quest.IsQuestMain() ? Mode.Main : quest.IsQuestEvent() ? Mode.Event : Mode.Limit;
        }
        CharacterID = cache.GetMiniCharacterId();
        nodeData = new NodeData(nodeTemplate, mapRoot, response);
        CreateCharacters(cache.characters);
        player.GameObject.SiblingIndex = mapRoot.Children.Count - 1;
        player.Init(nodeData.Current);
    }

    private static void LogQuest(ResponseQuestExec response)
    {
        if (Log.Level > LogLevel.Info) return;
        response.Dump();
        Debug.Log(Json.Write(response.cache.quest_master));
        foreach (var entry in response.cache.history) Debug.LogFormat("result: {0}", Json.Write(entry));
        Debug.Log("history.node_id\n" + string.Join('→', response.cache.history.Select(entry => entry.node_id)));
    }

    private void CreateCharacters(List<QuestCharacter> characters)
    {
        foreach (var data in characters)
        {
            var character = characterTemplate.CopyBelow(mapRoot);
            character.Init(data);
            character.SetModelAsync();
        }
    }

    /// <summary>By way of the title, home would only lead back here.</summary>
    private bool WalkWithoutModel()
    {
        BeginWalk();
        return true;
    }
}

/// <summary>What the player has chosen for all maps, until the game ends.</summary>
public static class Setting
{
    /// <summary>Stories that were read before are passed over.</summary>
    public static bool SkipReadTalk { get; set; }
}
