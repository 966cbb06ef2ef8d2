/*
 * Fills a long list of badges and a pager with invented contents to try scrolling on. LoadFinish
 * hands both lists a method that fills one entry: FillBadge works out every mark from the number
 * alone, and FillPage reads the Pages table. An entry therefore looks the same however often it is
 * filled, and no state has to be kept for it.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using PageEvent = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollPageRect.ItemEvent;

/// <summary>A shelf of 300 badges beside a pager: the longest list that the game has, to scroll and to measure.</summary>
public sealed class ListsScreen : VeskSceneBase
{
    public const int Badges = 300;

    private const string Template = "Lists";
    private const int Rarities = 5;

    private static readonly string[] Symbols =
    [
        "icon_camera", "icon_ap", "icon_clock", "icon_dye", "icon_collection", "icon_heart",
        "icon_shop", "icon_event", "icon_gift", "icon_sound", "icon_ticket",
    ];

    private static readonly (string Name, int Icon)[] Pages =
        [("放課後の旗", 5), ("図書室の午後", 19), ("夏祭りの灯", 22), ("とっておき", 6), ("帰り道", 0)];

    /// <summary>Made-up values that differ from one number to the next, so that every mark turns up somewhere.</summary>
    public static void FillBadge(TagManager badge, int number)
    {
        badge.SetImage("Badge", "Image", Host.Current.BuiltIn.Load<Sprite>(Symbols[number % Symbols.Length]));
        badge.SetSize("Badge", "Image", new Vector2(54));
        // 3 and 5 share no factor, so five numbers in a row reach all five rarities: 0, 3, 1, 4,
        // 2.
        badge.SetImageCell("ico_rea", number * 3 % Rarities);
        // Counts down from 60 to 1 and starts over: number 0 gives 60, 59 gives 1 and 60 gives 60
        // again. Zero does not occur.
        badge.SetImageText("ImageText", "BadgeLvImgTxt", $"{60 - number % 60}");
        badge.SetImageText("ImageText", "BadgeShuImgTxt", number % 7 == 3 ? "+2" : "");
        badge.SetActive("Badge", "Lock", number % 6 == 1);
        badge.SetActive("Badge", "IcoNew", number % 9 == 2);
        badge.SetActive("Badge", "Favorite", number % 10 == 3);
        badge.SetActive("Badge", "IcoEv", number % 13 == 3);
        badge.SetActive("Badge", "Text", number % 17 == 4);
        badge.SetButtonID("BadgeRect", number);
    }

    protected override void LoadEntry() => LoadUI(Template, main: true);

    protected override void LoadFinish()
    {
        var view = new TagManager(uiObjTable[Template]);
        view.FillList("List", "Badges", [.. Enumerable.Range(0, Badges)], FillBadge);
        // Looked up first because the pager takes it as well. If the template has none, the page
        // callback skips it.
        var dots = view.GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "Pages");
        view.SetPageList("List", "Pages", Pages.Length, FillPage, (_, page) => dots?.SettingPage(page), dots);
    }

    /// <summary>
    /// Reports a click on a badge as handled, without doing anything else.
    /// </summary>
    protected override bool OnGUIEvent(EventInfo info) => info is { type: EventTrigger.Type.PointerClick, buttonName: "BadgeRect" };

    private static void FillPage(PageEvent happened, int index, GameObject page)
    {
        var parts = new TagManager(page);
        parts.SetText("Text", "Title", Pages[index].Name);
        parts.SetImageCell("menu_icon", Pages[index].Icon);
        // Runs from 4 for the first page down to 0 for the fifth. A sixth page would give -1, so
        // Pages may not outgrow Rarities.
        parts.SetImageCell("ico_rea", Rarities - 1 - index);
    }
}
