/*
 * Lists numbered sequences through its base class, which is given the template, the list and the
 * delete button; Fill labels a row and OnClick leads back or on to the studio.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The sample sequences of a scene. Each opens the studio.</summary>
public sealed class S801_0_CharaViewMenu() : ViewerMenuScene("801_0_CharaViewMenu", "ViewMenuList", "BT_SequenceDelete")
{
    protected override void Fill(TagManager row, int number) => row.SetText("Text", "SequenceNum", $"{number}");

    protected override bool OnClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_CharaViewMenu_Return": Pop(); return true;
            // The pressed row's id is kept before the studio is pushed.
            case "BT_SequencePlay": id = info.buttonID; Push(VeskSceneDefine.eSCENE.S801_1_1_CharaView); return true;
            default:
                return info.buttonName is "BT_SequenceDelete" or "BT_CharaViewMenu_VR" or "BT_CharaViewMenu_CameraReset"
                    or "BT_CharaViewMenu_AllPlay" or "BT_CharaViewMenu_AddSequence" or "BT_CharaViewMenu_ChangeCostume";
        }
    }
}
