/*
 * Loads a single layout with the side menu off and the partner centred, clears its four stamp
 * places through HideStamps, and leaves on BT_Return.
 */
using ZevLib;

/// <summary>Four empty places for the stamps of other players.</summary>
public sealed class S803_1_7_BeEvaluation() : MyRoomScene("803_1_7_BeEvaluation")
{
    protected override void LoadEntry()
    {
        // The base call loads the template and the partner's figure.
        base.LoadEntry();
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish() => HideStamps(tagManager);

    protected override void InitFinish() => PlacePartner(x: 0, fieldOfView: 20);

    protected override bool OnClick(EventInfo info)
    {
        if (info.buttonName == "BT_Return") Pop();
        return info.buttonName is "BT_Return" or "BT_HideMenu";
    }
}
