/*
 * Lists scenes through its base class, with Fill writing each row's text and OnClick leading back
 * or on to the chosen scene's menu.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A list of sample scenes.</summary>
public sealed class S801_0_CharaViewSelect2() : ViewerMenuScene("801_0_CharaViewSelect2", "ViewMenuSelectList", "BT_SceneDelete")
{
    protected override void Fill(TagManager row, int number)
    {
        // Row 3 reads "シーン3"; the time is the same on each row.
        row.SetText("Text", "SceneTxt", $"シーン{number}");
        row.SetText("Text", "TimeTxt", "３：３０");
    }

    protected override bool OnClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_CharaViewSelect_Return": Pop(); return true;
            case "BT_SceneSelect": id = info.buttonID; Push(VeskSceneDefine.eSCENE.S801_0_CharaViewMenu); return true;
            default: return info.buttonName == "BT_SceneDelete";
        }
    }
}
