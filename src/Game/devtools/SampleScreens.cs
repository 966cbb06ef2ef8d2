/*
 * Two small scenes that lead to each other, built on one abstract base that differs only by title,
 * background and the name of the other scene. LoadFinish writes the current scene stack on the
 * screen, so the effect of each way of leaving can be read after the move.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The smallest whole screen: it loads a template, fills it, and leaves by Next, Push or Pop.</summary>
public abstract class SampleScreen(string title, int background, string other) : VeskSceneBase
{
    private const string Template = "Sample";

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadBG(background);
    }

    protected override void LoadFinish()
    {
        var scenes = SceneManager.Instance;
        // An empty stack would give a blank text, so a word for "none" takes its place.
        var stack = scenes.SceneStack.Select(entry => scenes.GetSceneName(entry._m_sceneID)).DefaultIfEmpty("なし");
        var view = new TagManager(uiObjTable[Template]);
        view.SetText("Text", "Title", title);
        view.SetText("Text", "Stack", string.Join(" → ", stack));
        // With nothing on the stack there is no scene to return to, so the button is off.
        view.SetButtonEnable("BT_Return", scenes.SceneStack.Count > 0);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        // Looked up at each click, before the button is known, so other must name a registered
        // scene even for Return; otherwise this throws.
        var there = VeskSceneManager.Instance.FindScene(other)!.Value;
        switch (info.buttonName)
        {
            case "BT_Next": Next(there); return true;
            case "BT_Push": Push(there); return true;
            case "BT_Return": Pop(); return true;
            default: return false;
        }
    }
}

/// <summary>
/// The names "Gate" and "Roof" must match the scene table, as FindScene looks them up.
/// </summary>
public sealed class GateScreen() : SampleScreen("校門", background: 3, other: "Roof");

public sealed class RoofScreen() : SampleScreen("屋上", background: 14, other: "Gate");
