/*
 * Loads the one template its subclass names, turns the side menu off, centres the partner and
 * leaves on BT_Return; hiding stamps is left to the subclass.
 */
using ZevLib;

/// <summary>The partner's outfit among four places for stamps.</summary>
public abstract class StampsScene(string template) : MyRoomScene(template)
{
    protected override void LoadEntry()
    {
        base.LoadEntry();
        SideMenuManager.Instance.Active = false;
    }

    protected override void InitFinish() => PlacePartner(x: 0, fieldOfView: 20);

    protected override bool OnClick(EventInfo info)
    {
        if (info.buttonName == "BT_Return") Pop();
        return info.buttonName is "BT_Return" or "BT_HideMenu";
    }
}
