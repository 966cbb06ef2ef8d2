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

    /// <summary>While it is read, another core compiles the screens that the player is about to see.</summary>
    protected override void StartScene() => Warmup.CompileAhead(typeof(Caution).Assembly);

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
