using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using ItemEvent = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect.ItemEvent;

/// <summary>Opens the help pages of any screen, for reading them through. A first visit begins with those of the home screen.</summary>
public sealed class HelpScreen : VeskSceneBase
{
    private const string Template = "Help";
    private const string OwnSet = "101_1";

    public static IReadOnlyList<(string Set, string Screen)> Sets { get; } =
    [
        ("101_1", "ホーム"), ("104_1", "プレゼント"), ("200_1", "クエスト"), ("200_2", "物語をえらぶ"), ("200_3", "出発の準備"), ("201_1", "マップ"),
        ("400_1_1", "メンバー"), ("400_2_1", "チーム編成"), ("400_4_1", "バッジをつける"), ("400_5_1", "チームのバッジ"),
        ("600_1", "バッジ"), ("600_2", "バッジのアルバム"), ("600_3", "バッジの強化"), ("600_4_1", "バッジを売る"),
        ("700_1", "オーダー"), ("800_1_2", "ステータス"), ("event_1", "イベント"),
    ];

    public static string NameOf(string set) => $"MiniTutorial/mini_tutorial_data_{set}";

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        foreach (var (set, _) in Sets) Load(NameOf(set), isBundle: true);
    }

    protected override void LoadFinish() => new TagManager(uiObjTable[Template]).SetList("List", "Sets", Sets.Count, FillRow);

    protected override void StartScene() => MiniTutorialView.Instance.OpenOnFirstVisit(NameOf(OwnSet), PagesOf(OwnSet));

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: "BT_SET" }) return false;
        MiniTutorialView.Instance.Open(PagesOf(Sets[info.buttonID].Set));
        return true;
    }

    private static void FillRow(ItemEvent happened, int index, GameObject row)
    {
        if (happened != ItemEvent.Create) return;
        var parts = new TagManager(row);
        parts.SetText("Text", "Screen", Sets[index].Screen);
        parts.SetText("Text", "Set", Sets[index].Set);
        parts.SetButtonID("BT_SET", index);
    }

    private MiniTutorialData? PagesOf(string set) => GetResourceComponent<MiniTutorialData>(NameOf(set));
}
