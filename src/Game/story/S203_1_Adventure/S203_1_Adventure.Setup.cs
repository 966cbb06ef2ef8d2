/*
 * Builds the story screen in two phases. LoadEntrySetup asks for the templates and notes the
 * starting state; once they are loaded, LoadFinishSetup copies them, wires the managers together
 * and readies the stage. Objects made here pass through Keep into sceneObject, which DeleteInTerm
 * destroys when the story ends. A scenePlayerObj that is still null tells LeaveStage and Term that
 * the second phase was never reached.
 */
using CutSceneMaker;
using ScenarioWriter.Brelk.Components;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskDefine;

// What every story needs before it starts: its managers, the balloon, the options, the place for choices, and the log.
public partial class S203_1_Adventure
{
    public const string SceneName = "203_1_Adventure";

    private const string prefabPath = "UI/SpriteStudio/";
    private const string OptionTemplate = $"{prefabPath}203_2_Option/203_2_Option";
    private const string TitleTemplate = $"{prefabPath}203_3_TitleRoute/203_3_TitleRoute";
    private const string SelectTemplate = $"{prefabPath}203_4_SELECT_B01/203_4_SELECT_B01";
    private const string BackLogTemplate = $"{prefabPath}203_6_BackLog/203_6_BackLog";
    private const string MaskTemplate = "ScenarioScripter/FadeMask";
    private const string SandTemplate = "ScenarioScripter/SandFade";
    private const string ManagerTemplate = $"{FolderName}Manager";
    private const string PlayerTemplate = $"{FolderName}MasterChildScenePlayer";

    /// <summary>All that was made for this story, and goes with it.</summary>
    private readonly List<GameObject> sceneObject = [];

    /// <summary>Null until the loading is over.</summary>
    private GameObject? scenePlayerObj;

    /// <summary>
    /// Unset until SettingSceneObject and SettingBackLog have run, so nothing may use these fields
    /// during loading.
    /// </summary>
    private GameObject BackLogBGObject = null!;
    private TagManager mainUITagManager = null!;
    private TagManager optionTagManager = null!;
    private TagManager backLogTagManager = null!;
    private BaloonManager baloonManager = null!;
    private Backlog backLog = null!;

    protected ScenePlayer scenePlayer { get; private set; } = null!;

    private static LayerManager layerManager => LayerManager.Instance;

    /// <summary>The players of the buttons that are switched on, by their names. Of two with one name the first counts.</summary>
    public static Dictionary<string, SpriteStudioEnginePlayerManager> CustomButtonSetting(GameObject? root)
    {
        Dictionary<string, SpriteStudioEnginePlayerManager> players = [];
        // Without a root the result is an empty dictionary; buttons without a player are left out.
        foreach (var button in root?.GetComponentsBelow<SpriteStudioEngineCustomButton>() ?? [])
        {
            if (button.GetPlayerManager() is { } player) players.TryAdd(button.ButtonName, player);
        }

        return players;
    }

    protected void LoadEntrySetup()
    {
        (ViewCharaActive, ViewMistActive) = (false, false);
        LoadUI(SceneName, main: true);
        string[] templates =
            [OptionTemplate, TitleTemplate, SelectTemplate, BackLogTemplate, MaskTemplate, SandTemplate, ManagerTemplate, PlayerTemplate];
        foreach (var name in templates) Load(name, isBundle: false);
        SideMenuManager.Instance.Active = false;
        layerManager.GetLight().GameObject.LocalAngles = LightAngles;
        data = LocalDataUtilty.LoadDataSet(0);
        // Taken before the story itself is requested. PlaceScenario and TellOfLoss compare the
        // count with this one to learn whether requests went unanswered since.
        unansweredBefore = AssetBundleManager.Instance.UnansweredCount;
    }

    protected void LoadFinishSetup()
    {
        // Must come first: the steps below use the tag managers, the balloon manager and the
        // player that it creates.
        SettingSceneObject();
        SettingBaloon();
        SettingBGManager();
        SettingScenePlayer();
        SettingBackLog();
        SettingCamera();
    }

    private GameObject Keep(GameObject made)
    {
        // What bypasses this list outlives the story, unless it hangs below an object that is in
        // it.
        sceneObject.Add(made);
        return made;
    }

    /// <summary>Stretches an object over a layer, above all that is there.</summary>
    private GameObject Place(Layer layer, GameObject made)
    {
        // The object itself goes into the layer, not a copy, so the reference that is returned and
        // kept is the one on screen.
        layerManager.SetGameObject(layer, made, copy: false).Stretch();
        made.LocalScale = Vector3.One;
        return Keep(made);
    }

    /// <summary>
    /// Works on a copy, so the loaded template stays as it was. The template must have finished
    /// loading.
    /// </summary>
    private GameObject CopyOf(string template) => GetResource<GameObject>(template)!.Copy();

    private void SettingSceneObject()
    {
        baloonManager = Keep(CopyOf(ManagerTemplate)).GetComponentBelow<BaloonManager>()!;
        scenePlayerObj = Keep(CopyOf(PlayerTemplate));
        scenePlayer = scenePlayerObj.GetComponent<ScenePlayer>()!;
        scenePlayer.FadeSetup();

        mainUITagManager = new TagManager(uiObjTable[SceneName], force: true);
        optionTagManager = new TagManager(Place(Layer.UI, CopyOf(OptionTemplate)));
        // Each Place puts its object on top, so the order here is the stacking order: options,
        // then choices, then the log over both.
        baloonManager.SelectionManager = Place(Layer.UI, new GameObject("Selections"));

        var dimming = new GameObject(nameof(BackLogScreenActive));
        dimming.AddComponent(new Image { Color = Color.Black with { A = 0.7f } });
        backLogTagManager = new TagManager(dimming.InstantiatePrefabParentOf(GetResource<GameObject>(BackLogTemplate)!), force: true);
        BackLogBGObject = Place(Layer.UI, dimming);
        // Needs BackLogBGObject, which the line above sets. Left active, the log would make
        // IsCovered true and keep taps from the story.
        BackLogScreenActive = false;
    }

    private void SettingBaloon()
    {
        baloonManager.SettingSelectionPrefab(GetResource<GameObject>(SelectTemplate));
        var view = baloonManager.view;
        // Parts are looked up under "Scenario"; if the text is missing, the writer is null and the
        // setup goes on.
        var writer = Part("ScenarioText")?.GetOrAddComponent<ScenarioWriterText>();
        view.BaloonInit(writer, mainUITagManager.GetComponent<Text>("Text", "SpeakerName"));
        (view.frame, view.namePlate, view.nextIcon) = (Part("Baloon"), Part("NamePlate"), Part("NextIcon"));
        view.Clear();

        GameObject? Part(string name) => mainUITagManager.GetGameObject("Scenario", name);
    }

    private void SettingScenePlayer()
    {
        // Keys lose the prefix: "BT_Adventure_Opt_Auto1" becomes "Auto1". "BT_Adventure_OptClose"
        // lacks the last underscore of the prefix and keeps its full name.
        foreach (var (name, player) in CustomButtonSetting(optionTagManager.GetRootObject()))
            scenePlayer.OptButtonsAnimManager[name.Replace(OptionButton, "")] = player;
        scenePlayer.ChangeAutoValue(ButtonName.Auto1);
        scenePlayer.SetTitleObj(GetResource<GameObject>(TitleTemplate));
        // Hidden last, since CustomButtonSetting above finds only buttons that are switched on.
        ShowOptions(false);
    }

    private void SettingBackLog()
    {
        // The log is a component on the player's own object, so it is destroyed along with it.
        backLog = scenePlayer.GetComponent<Backlog>()!;
        backLog.tagManager = backLogTagManager;
    }
}
