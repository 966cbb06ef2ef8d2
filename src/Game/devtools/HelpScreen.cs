using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using ItemEvent = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect.ItemEvent;

/// <summary>Opens the help pages of any screen, for reading them through.</summary>
public sealed class HelpScreen : VeskSceneBase
{
    private const string Template = "Help";

    public static IReadOnlyList<string> Sets { get; } =
    [
        "101_1", "104_1", "200_1", "200_2", "200_3", "201_1", "400_1_1", "400_2_1", "400_4_1", "400_5_1",
        "600_1", "600_2", "600_3", "600_4_1", "700_1", "800_1_2", "event_1",
    ];

    protected override void LoadEntry() => LoadUI(Template, main: true);

    protected override void LoadFinish() => new TagManager(uiObjTable[Template]).SetList("List", "Sets", Sets.Count, FillRow);

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: "BT_SET" }) return false;
        StartTask(Show($"MiniTutorial/mini_tutorial_data_{Sets[info.buttonID]}"));
        return true;
    }

    private static void FillRow(ItemEvent happened, int index, GameObject row)
    {
        if (happened != ItemEvent.Create) return;
        var parts = new TagManager(row);
        parts.SetButtonText("BT_SET", Sets[index]);
        parts.SetButtonID("BT_SET", index);
    }

    private IEnumerator Show(string name)
    {
        Load(name, isBundle: true);
        yield return Wait.Until(IsLoadFinish);
        MiniTutorialView.Instance.Open(GetResourceComponent<MiniTutorialData>(name));
    }
}
