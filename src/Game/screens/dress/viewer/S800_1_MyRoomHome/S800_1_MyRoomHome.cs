/*
 * Shows the menu of "my room" and pushes the scene that belongs to the pressed button, so that
 * popping that scene leads back here. It first clears the marks on its door buttons and sets the
 * partner to one side.
 */
using ZevLib;
using static VeskSceneDefine;

/// <summary>The doors of "my room".</summary>
public sealed class S800_1_MyRoomHome() : MyRoomScene("800_1_MyRoomHome")
{
    /// <summary>
    /// The names must match buttons in the template, as HideMarks sets a status on each.
    /// </summary>
    protected override void LoadFinish() => HideMarks(
        "BT_MyRoomHome_CharaView", "BT_MyRoomHome_CostumeChange", "BT_MyRoomHome_Evaluation", "BT_MyRoomHome_PhotoView",
        "BT_MyRoomHome_Event");

    protected override void InitFinish() => PlacePartner(x: 0.2f, fieldOfView: 20);

    protected override bool OnClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_MyRoomHome_Return": Pop(); return true;
            case "BT_MyRoomHome_CharaView": Push(eSCENE.S801_0_CharaViewSelect2); return true;
            case "BT_MyRoomHome_CostumeChange": Push(eSCENE.S802_1_CostumeChange); return true;
            case "BT_MyRoomHome_Evaluation": Push(eSCENE.S803_1_1_EvaluationHome); return true;
            case "BT_MyRoomHome_PhotoView": Push(eSCENE.S803_2_1_PhotoView); return true;
            // The event button is reported as handled but opens nothing.
            default: return info.buttonName == "BT_MyRoomHome_Event";
        }
    }
}
