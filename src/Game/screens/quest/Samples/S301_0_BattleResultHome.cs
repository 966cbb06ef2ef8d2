/*
 * Shows a won battle's result with thirty list rows, three character panels and the MVP mark, all
 * set in LoadFinish rather than taken from a reply. LoadEntry loads the template to which
 * tagManager is then bound, and a click on the next button goes on to the stage map.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

/// <summary>A battle's result with fixed contents. No road leads here: a battle shows its own ending.</summary>
public sealed class S301_0_BattleResultHome : VeskSceneBase
{
    private const string Template = "301_0_BattleResultHome";
    private const int Rows = 30;

    private readonly TagManager tagManager = new();

    public void SetMVP(bool visible) => tagManager.SetActiveAll(visible, "Icon_MVP");

    public void ResultChange(bool win)
    {
        // One of the two decorations is on at a time, and the caption's cell follows: 1 for a win,
        // 2 for a loss.
        tagManager.SetActive("Icon_Result", "Icon_DecoWin", win);
        tagManager.SetActive("Icon_Result", "Icon_DecoLose", !win);
        tagManager.SetImageCell("txt_result", win ? 1 : 2);
    }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        ViewMistActive = false;
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        tagManager.Init(uiObjTable[Template]);
        // The row callback ignores the values of the array; its length is what counts.
        tagManager.FillList("List", "StageResultList", new int[Rows], (row, _) =>
        {
            row.SetActive("Icon", "StampIcon", false);
            row.SetActive("Icon", "StampMask", false);
        });
        for (var panel = 1; panel <= 3; panel++)
            tagManager.CreateParamTag("CharaList", $"Chara{panel}").SetActive("Icon", "LevelUp_Icon", false);
        SetMVP(visible: true);
        ResultChange(win: true);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: "BT_BattleResult_Next" }) return false;
        Next(eSCENE.S201_1_StageSelect_);
        return true;
    }
}
