/*
 * Puts seven battle layers on the screen's own object and gives each a button that plays it in or
 * out. LoadEntry creates the layers and hands each its setup data or null, LoadWait reports true
 * once each one is set up, and EventUpdate draws the buttons and reacts to them. The list fixes
 * the order of the buttons, while the set remembers which layers are in at the moment.
 */
using static UIBattleSkillEventManager;
using static UIBattleStatusManager;

/// <summary>The seven layers of a battle with sample members. A button for each plays it in, and out again.</summary>
public sealed class BattleUISample : ToolScreen
{
    private const int Enemy = 101;

    private static readonly int[] Party = [4, 5, 6, 7, 8];

    private readonly List<(UIBattleBaseManager Layer, string Label)> m_list = [];
    private readonly HashSet<UIBattleBaseManager> shown = [];

    protected override void LoadEntry()
    {
        base.LoadEntry();
        Add<UIBattleCutinManager>("Cutin", new UIBattleCutinManager.CutinSetun { _m_type = UIBattleCutinManager.TYPE.SEARCH });
        Add<UIBattleStatusManager>("Status", new StatusSetun
        {
            _m_playerList = [.. Party.Select(id => new StatusSetun.TMember(Picture(UIBattleStatusManager.GetTexPath(id))))],
            _m_enemyInfo = new(Picture(UIBattleStatusManager.GetTexPath(Enemy))),
        });
        Add<UIBattleSkillEventManager>("SkillEvent", new SkillEventSetun
        {
            _m_playerList = [.. Party.Select(id => new SkillEventSetun.TMember(Picture(UIBattleSkillEventManager.GetTexPath(id))))],
        });
        Add<UIBattleMainBaseManager>("MainBase");
        Add<UIBattleMainCutinManager>("MainCutin");
        Add<UIBattleMainOneshotManager>("Oneshot");
        Add<UIBattleMainResultManager>("Result");
    }

    protected override bool LoadWait() => m_list.TrueForAll(entry => entry.Layer.IsSetup);

    protected override void EventUpdate()
    {
        for (var i = 0; i < m_list.Count; i++)
        {
            var (layer, label) = m_list[i];
            // Buttons stand side by side: the one at index 0 starts at x 4, the one at index 6 at
            // 796 and ends at 928.
            if (!Host.Current.Gui.Button(Gui.ToPixels(new Rect(4 + 132 * i, 596, 132, 40)), label)) continue;
            // Remove succeeds only for a layer that is in, so it tests and flips the state in one
            // step. A layer that is out falls through to Add.
            if (shown.Remove(layer)) layer.AnimOut();
            else if (shown.Add(layer)) layer.AnimIn();
        }
    }

    private static Sprite? Picture(string path) => Host.Current.BuiltIn.Load<Sprite>(path);

    private void Add<T>(string label, UIBattleBaseManager.SetupInfo? info = null) where T : UIBattleBaseManager, new()
    {
        var layer = GameObject.AddComponent<T>();
        layer.Init(info);
        m_list.Add((layer, label));
    }
}
