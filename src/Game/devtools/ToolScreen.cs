using ZevLib;

/// <summary>A developer's screen: what its scene brings along, without partner or mist, and a way back in the lower right corner.</summary>
public class ToolScreen : VeskSceneBase
{
    /// <summary>Asks first: a tool may run on the developer's own save, whose only key is among the preferences.</summary>
    public static void AskToClearPreferences(Action? onCleared = null) => DialogManager.Instance.OpenText(
        "Clear Player Prefs",
        "Teams, options and the only key to this account will be gone for good.",
        "Cancel",
        null,
        "Clear",
        () =>
        {
            Preferences.Current.DeleteAll();
            onCleared?.Invoke();
            return true;
        });

    protected override void LoadEntry()
    {
        (ViewCharaActive, ViewMistActive) = (false, false);
        LoadUI("ToolFrame", main: true);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: "BT_Return" }) return false;
        if (SceneManager.Instance.SceneStack.Count > 0) Pop();
        else SetSceneTitle();       // it was opened without an account
        return true;
    }
}

/// <summary>For a tool that needs the whole width, or has no player whom the side menu could lead anywhere.</summary>
public class WideToolScreen : ToolScreen
{
    protected override void LoadEntry()
    {
        base.LoadEntry();
        SideMenuManager.Instance.Active = false;
    }
}
