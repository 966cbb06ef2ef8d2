/*
 * Keeps a shortcut to the debug menu above the screens. Place copies the button into the info
 * layer, OnCreated wires its click to PushMenu and listens for scene starts, and Init decides at
 * each start whether the button shows.
 */
using ZevLib;
using static VeskSceneDefine;

/// <summary>The small button at the screen's edge that opens the debug menu. It stays through all scenes.</summary>
public sealed class SceneTestMenuButton : Component
{
    private static readonly eSCENE[] HiddenOn =
    [
        eSCENE.S100_Home, eSCENE.S101_Menu, eSCENE.S109_1_Load, eSCENE.S201_1_StageSelect, eSCENE.S202_1_StageResult,
        eSCENE.S203_1_Adventure, eSCENE.S301_0_BattleResultHome, eSCENE.S600_2_1_BadgeView, eSCENE.S600_1_1_BadgeHome,
        eSCENE.S803_1_7_BeEvaluation, eSCENE.S803_2_3_EvaluationView, eSCENE.ScenarioScripter, eSCENE.Battle, eSCENE.BattleBegin,
    ];

    private static VeskSceneBase? Screen => SceneManager.Instance.GetActiveScene<VeskSceneBase>();

    /// <summary>Above the screens, below menus and dialogs.</summary>
    public static void Place() => Host.Current.BuiltIn.Load<GameObject>(nameof(SceneTestMenuButton))
        ?.Copy(LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI_INFO));

    /// <summary>
    /// Compares by class, so a screen derived from a listed one hides the button too. With no
    /// active screen, or a scene without a class, nothing matches and the button stays visible.
    /// </summary>
    public void Init() => GameObject.SetActive(!HiddenOn.Any(scene => VeskSceneManager.ClassOf(scene)?.IsInstanceOfType(Screen) ?? false));

    public void PushMenu()
    {
        // Ignores the click while the screen does not take events.
        if (Screen is { EventActive: true } screen) screen.Push(eSCENE.S101_Menu);
    }

    protected override void OnCreated()
    {
        GameObject.GetComponentBelow<Button>()?.Clicked += PushMenu;
        SceneManager.Instance.EventFuncEntry(happened =>
        {
            if (happened == SceneManager.SceneEvent.START) Init();
        });
    }
}
