/*
 * Lists the help sets and opens the one that is clicked. LoadEntry requests the pages of every set
 * in advance, so OnGUIEvent can fetch them from the loaded resources at once. Sets is the one
 * source for loading, rows and clicks.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Opens the help pages of any screen, for reading them through.</summary>
public sealed class HelpScreen : VeskSceneBase
{
    private const string Template = "Help";

    public static IReadOnlyList<(string Set, string Screen)> Sets { get; } =
    [
        ("101_1", "ホーム"), ("104_1", "プレゼント"), ("200_1", "クエスト"), ("200_2", "物語をえらぶ"), ("200_3", "出発の準備"), ("201_1", "マップ"),
        ("400_1_1", "メンバー"), ("400_2_1", "チーム編成"), ("400_4_1", "バッジをつける"), ("400_5_1", "チームのバッジ"),
        ("600_1", "バッジ"), ("600_2", "バッジのアルバム"), ("600_3", "バッジの強化"), ("600_4_1", "バッジを売る"),
        ("700_1", "オーダー"), ("800_1_2", "ステータス"), ("event_1", "イベント"),
    ];

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        foreach (var (set, _) in Sets) Load(MiniTutorialData.NameOf(set), isBundle: true);
    }

    protected override void LoadFinish() => new TagManager(uiObjTable[Template]).FillList("List", "Sets", Sets, (row, pages) =>
    {
        row.SetText("Text", "Screen", pages.Screen);
        row.SetText("Text", "Set", pages.Set);
    });

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: "BT_SET" }) return false;
        // The button's id serves as the index into Sets, so the rows must keep the order of that
        // list. NameOf builds the same name here as in LoadEntry, or the resource would not be
        // found.
        MiniTutorialView.Instance.Open(GetResourceComponent<MiniTutorialData>(MiniTutorialData.NameOf(Sets[info.buttonID].Set)));
        return true;
    }
}
