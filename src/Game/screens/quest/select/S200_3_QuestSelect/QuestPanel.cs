using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>One of the panels that slide in turn into the same place. Its template part is quest_panel.</summary>
/// <remarks>
/// The panels have buttons of the same names in the same places, so a moving one covers the screen: the second click of a double one
/// must not be taken for the next step.
/// </remarks>
public abstract class QuestPanel(GameObject root) : TagManager(root, force: true)
{
    private readonly SpriteStudioEnginePlayerManager? animManage =
        root.GetComponentsBelow<SpriteStudioEnginePlayerManager>(includeInactive: true).FirstOrDefault();

    public void AnimIn() => Move("in", () => SetActive("PANEL", "COVER", false));

    public void AnimOut() => Move("out", () => SetActive(false));

    private void Move(string animation, SpriteStudioEnginePlayerManager.CbEventAnimEnd onEnd)
    {
        if (animManage == null || animManage.PlayAnimName == animation) return;
        SetActive(true);
        SetActive("PANEL", "COVER", true);
        animManage.PlayAnimation(animation, loop: false, onEnd);
    }
}

/// <summary>A panel with a list, of which one row is chosen. A row's button has the index of its record as its id.</summary>
public abstract class QuestListPanel<TRow> : QuestPanel where TRow : class
{
    private int _m_selectIdx = -1;
    private SpriteStudioEnginePlayerManager? _m_select;

    protected QuestListPanel(GameObject root) : base(root) => SetButtonActive("BT_START", false);

    protected List<TRow> _m_list { get; set; } = [];

    public TRow? GetSelectInfo() => _m_list.ElementAtOrDefault(_m_selectIdx);

    public void SetStartButton(bool isOn)
    {
        SetButtonEnable("BT_START", isOn);
        SetImageCellBt("BT_START", "menu_qs", isOn ? 0 : 2);
    }

    /// <summary>Chooses the row that was pressed, and gives it the border of what is chosen.</summary>
    /// <returns>False if the press was in no row.</returns>
    public bool EventItem(EventInfo info)
    {
        if (info.gameObj?.Parent?.GetComponentAbove<SpriteStudioEnginePlayerManager>() is not { } row) return false;
        _m_select?.PlayAnimation("default", loop: true);
        row.PlayAnimation("on", next: "select_on");
        (_m_selectIdx, _m_select) = (info.buttonID, row);
        return true;
    }
}
