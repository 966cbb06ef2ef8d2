/*
 * Loads the maintenance template over the title's background with the side menu switched off,
 * shows or hides its two buttons together by a flag in the resident scene status, and answers
 * their clicks with the title or a help page.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Where every screen leads while the server is closed.</summary>
public sealed class Maintenance : VeskSceneBase
{
    public const string Template = "UI/Maintenance/Maintenance";

    protected override void LoadEntry()
    {
        LoadUIPath(Template, main: false);
        SideMenuManager.Instance.Active = false;
        LoadBG(Title.Background);
    }

    protected override void LoadFinish()
    {
        Title.FrameBackground();
        var view = new TagManager(uiObjTable[Template]);
        // The flag works in reverse: true hides both buttons, and false, its value after Init,
        // shows them.
        var showsButtons = !StatusManager.Instance.SceneData.Resident.isMaintenanceButton;
        view.SetButtonActive("BT_TITLE", showsButtons);
        view.SetButtonActive("BT_INFO", showsButtons);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_TITLE": SetSceneTitle(); return true;
            case "BT_INFO": OpenInBrowser(UIWebViewDialog.URL_HELP + "maintenance.html"); return true;
            default: return false;
        }
    }
}
