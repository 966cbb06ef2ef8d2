using ZevLib;
using static VeskSceneDefine;

/// <summary>The notice before the title. It moves on after three seconds, or at a tap.</summary>
public sealed class Caution : VeskSceneBase
{
    public const string Template = "UI/Caution/Caution";

    private float timer = 3;

    protected override void LoadEntry()
    {
        LoadUIPath(Template, main: false);
        SideMenuManager.Instance.Active = false;
        LoadBG(Title.Background);
    }

    protected override void EventUpdate()
    {
        timer -= Time.Delta;
        if (timer < 0) Next(eSCENE.TITLE);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is { type: EventTrigger.Type.PointerUp, buttonName: EventInfo.Screen }) Next(eSCENE.TITLE);
        return false;
    }
}
