using Packdata;
using ZevLib;
using static VeskSceneDefine;

/// <summary>A contest that the server has decided already, shown as a film. The player can only skip it, and answer for a loss.</summary>
/// <remarks>
/// Alone, <c>battle_39</c> is the first battle of that quest, <c>defeat_39</c> the same for somebody who will lose it and has no jewels,
/// and <c>battle_5_9</c> the sample between those two.
/// </remarks>
[AlsoOpenedAs(@"battle_\d+(_\d+)?|defeat_\d+")]
public sealed partial class Battle : VeskSceneBase
{
    /// <summary>だれかさん, who has neither voice nor faces nor a portrait.</summary>
    public const int StandardEnemy = 201;

    public const string abBaseAd = "BattleEffect/";

    private const string HitByParty = abBaseAd + "eff_battle_hit_p01";
    private const string HitByEnemy = abBaseAd + "eff_battle_hit_e01";

    private static readonly string[] LoadCheckIgnoreFiles = [GetTexPath(StandardEnemy)];

    /// <summary>Plays the sample battle in place of the quest's.</summary>
    public bool isTestMode;

    public int debugChrID = 1;
    public int debugEnmID = StandardEnemy;

    public GameObject battleCamera = null!;

    private readonly List<UIBattleBaseManager> _m_list = [];
    private UIBattleMainBaseManager mainBase = null!;
    private UIBattleMainOneshotManager mainOneshot = null!;
    private UIBattleMainResultManager mainResult = null!;

    /// <summary>Kept here, since the day's turn may take it from the cache at any moment. Null in the sample battle.</summary>
    private QuestCache? quest;

    private QuestBattleResult btlResult = null!;
    private int enemyID;
    private eSCENE nextScene = eSCENE.S201_1_StageSelect_;
    private bool shopBack;

    /// <summary>The jewel shop sets it on its way back: the player has seen the fight, and only owes the answer.</summary>
    public bool ReturnFromShopJewel { get => shopBack; set => shopBack = value; }

    private static SceneStatusQuest Status => StatusManager.Instance.SceneData.Quest;

    /// <summary>It would show, many times too large, whatever flies between the fighters.</summary>
    private static Camera CharacterCamera => LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);

    private IEnumerable<int> PartyIDs => btlResult.ally.Take(friendModel.Length).Select(member => member.character_id).Where(id => id != 0);

    public static string GetTexPath(int id) => Portrait.Bust(id);

    protected override IEnumerator PrepareAlone(string name)
    {
        int[] numbers = [.. name.Split('_').Skip(1).Select(int.Parse)];
        if (numbers is [var fighter, var opponent]) (debugChrID, debugEnmID) = (fighter, opponent);
        if (numbers is not [var questID]) isTestMode = true;
        else if (name.StartsWith("defeat")) yield return SampleQuest.StartAtDefeat(this, questID);
        else yield return SampleQuest.StartAtBattle(this, questID);
    }

    protected override void RequestNetworkAPI()
    {
        APIRequestComplete = isTestMode || StatusManager.Instance.SceneData.Tutorial.isTutorial;
        if (APIRequestComplete) return;
        CachedOrSend(Cache.TryGetResponseQuestExec(), Calls.API_QuestCache, reply => (quest, APIRequestComplete) = (reply.cache, true));
    }

    protected override void LoadEntry()
    {
        SceneBGM = "030_battle";
        ViewMistActive = false;
        SideMenuManager.Instance.Active = false;
        if (isTestMode) nextScene = eSCENE.S100_Home;

        if ((quest == null ? SampleBattle() : QuestBattle(quest)) is not { } record)
        {
            SceneManager.Instance.OffhandNext(new((int)eSCENE.S201_1_StageSelect_, sceneSubID: 0));
            return;
        }

        btlResult = record;
        foreach (var id in PartyIDs) Load(Portrait.Face(id), isBundle: true);
        foreach (var id in PartyIDs.Append(enemyID))
        {
            Load(GetTexPath(id), isBundle: true);
            foreach (var timeline in Enum.GetValues<Timeline>()) Load(PathOf(timeline, id), isBundle: true);
        }

        SetUpUI();
        LoadEffects();
    }

    protected override bool LoadWait() => _m_list.TrueForAll(layer => layer.IsSetup) && currentAbQue >= abQue;

    protected override void LoadFinish()
    {
        if (IsLoadFailure(LoadCheckIgnoreFiles) || lacksFigure)
        {
            OnAssetBundleDownloadError();
            return;
        }

        CharacterCamera.Enabled = false;
        SetUpSkills();
        playerHitEffect = PlaceHitEffect(HitByEnemy, new Vector3(-21, 3, 0));
        enemyHitEffect = PlaceHitEffect(HitByParty, new Vector3(21, 3, 0));
        BackgroundManager.Instance.ImageDelete(Color.White with { A = 0 });
        replay = StartTask(Replay());
        if (ReturnFromShopJewel) EndScene();
    }

    protected override void InitFinish() => GC.Collect(1);      // now, and not in the middle of a blow

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "Skip": EndScene(); return true;
            case UIBattleMainResultManager.BT_NEXT: Leave(); return true;
            default: return false;
        }
    }

    protected override void Term()
    {
        CharacterCamera.Enabled = true;
        foreach (var layer in _m_list) layer.Destroy();
        DestroyFighters();
    }

    private static GameObject? PlaceHitEffect(string archive, Vector3 position)
    {
        var effect = AssetBundleManager.GetAsset<GameObject>(archive)?.Copy();
        effect?.SetActive(false);
        effect?.Position = position;
        return effect;
    }

    private QuestBattleResult SampleBattle()
    {
        enemyID = debugEnmID;
        BattleLog blow = new() { actor = "pt0", target = EnemyActor, action = "attack", value = "300" };
        BattleLog answer = new() { actor = EnemyActor, target = "pt0", action = "attack", value = "200" };
        return new()
        {
            ally = [new() { character_id = debugChrID, total_atk = 1000, total_hp = 1000 }],
            enemy = new() { asset_id = "0", hp = "900", atk = "800" },
            initial_ally_hp = 1000,
            is_win = 1,
            logs = [blow, answer, blow, answer, blow],
        };
    }

    /// <returns>Null if the map's present place has no battle.</returns>
    private QuestBattleResult? QuestBattle(QuestCache running)
    {
        enemyID = int.TryParse(Status._m_battle?.EnemyName, out var id) ? id : StandardEnemy;
        Log.Info($"{enemyID}   ENEMY");
        if (Status._m_battle?.BGMID is [_, ..] music) SceneBGM = music;
        return running.GetBattleResult(Status._m_statusID);
    }

    private void SetUpUI()
    {
        _m_list.AddRange(mainBase = new(), new UIBattleMainCutinManager(), mainOneshot = new(), mainResult = new());
        foreach (var layer in _m_list) GameObject.AddComponent(layer).Init();
    }
}
