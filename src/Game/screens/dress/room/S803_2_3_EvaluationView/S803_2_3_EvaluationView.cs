using ZevLib;

/// <summary>An outfit with its sample stamps. The gallery shows the same template, whose buttons have the gallery's names.</summary>
public sealed class S803_2_3_EvaluationView() : MyRoomScene(Template)
{
    public const string Template = "803_2_3_EvaluationView";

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
