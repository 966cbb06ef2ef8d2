/*
 * Loads the template, the portraits and the event board in LoadEntry, then fills every sheet once
 * in LoadFinish. After that the tabs only switch sheets on and off through ShowSheet, and lists
 * and pages are filled by callbacks. Clicks arrive in OnGUIEvent, which echoes the button's name
 * and plays the few reactions there are. The methods share view, which is an empty TagManager
 * until LoadFinish replaces it.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using ListEvent = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect.ItemEvent;
using PageEvent = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollPageRect.ItemEvent;

/// <summary>Every control in every state, on seven sheets. The head bar's buttons slide the screen out and in again.</summary>
public sealed partial class PartsScreen : VeskSceneBase
{
    private const string Template = "Parts";
    private const string Board = "EventBoard";
    /// <summary>
    /// Counts the sheets inside the template, numbered 0 to 5. The event board is a template of its
    /// own and takes the next index, 6.
    /// </summary>
    private const int Sheets = 6;
    private const int Speeds = 3;
    private const int Schools = 4;

    private static readonly string[] Looks = ["plain", "main", "navy", "field", "card", "round"];
    private static readonly int[] StoryIcons = [0, 1, 5, 19, 22];

    private TagManager view = new();
    private bool isChecked = true;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        // Loaded ahead because ShowPeople asks for these sprites by the same names when it fills
        // the member page.
        foreach (var id in People) Load(Portrait.Whole(id), isBundle: true);
        LoadUI(Board, main: false);
    }

    protected override void LoadFinish()
    {
        // Must come first: the Show methods below write through view.
        view = new TagManager(uiObjTable[Template]);
        ShowButtons();
        ShowInputs();
        ShowNumbers();
        ShowThings();
        ShowPeople();
        ShowBoard();
        view.SetList("List", "Stories", max: 12, FillStory);
        // Looked up before the list, since both the page callback and SetPageList take it. It may
        // be null, and then the callback does nothing.
        var dots = view.GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "Pages");
        view.SetPageList("List", "Pages", Schools, FillPage, (_, page) => dots?.SettingPage(page), dots);
        // Comes last, when the sheets are filled. It starts on sheet 0 and puts a mark on the
        // fourth tab.
        view.InitSwitchTab("Sheets", index: 0, ShowSheet)?.SetBikkuriVis(index: 3, vis: true);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: { } name }) return false;
        // Clicks on anything not named BT_ are left unhandled; a button past this line counts as
        // handled even if it only echoes its name.
        if (!name.StartsWith("BT_", StringComparison.Ordinal)) return false;

        view.SetPlainText("Text", "Echo", name == "BT_NAME" ? $"こんにちは、{view.GetComponent<InputField>("INPUT", "Name")?.Value}さん" : name);
        // The way in is the callback of the way out, so the two follow each other. Without a
        // playerManager neither plays.
        if (name is "BT_RETURN" or "BT_AGAIN") playerManager?.PlayAnimation("out", loop: false, () => view.PlayAnim("in", next: "default"));
        // Flips the state inside the condition: it begins as true, so the first press shows cell 0
        // and the second cell 1.
        if (name == "BT_CHECK") view.SetImageCell("ico_check_002", (isChecked = !isChecked) ? 1 : 0);
        if (name.StartsWith("BT_speed_", StringComparison.Ordinal)) ChooseSpeed(name);
        return true;
    }

    private static void FillStory(ListEvent happened, int index, GameObject row)
    {
        // Fills a row only when it is created and passes over the list's other events.
        if (happened != ListEvent.Create) return;
        var parts = new TagManager(row);
        parts.SetText("Text", "Title", $"第{index + 1}章　はじまりの朝");
        // Goes round the five icons: index 7 takes entry 2, which is cell 5.
        parts.SetImageCell("menu_icon", StoryIcons[index % StoryIcons.Length]);
        parts.SetActive("ICON", "CLEAR", index < 2);
        // The fourth row alone is disabled, to show that state in a list.
        parts.SetButtonEnable("BT_STORY", index != 3);
    }

    /// <summary>
    /// Writes only what follows from the index, so filling a page again gives the same page.
    /// </summary>
    private static void FillPage(PageEvent happened, int index, GameObject page)
    {
        var parts = new TagManager(page);
        parts.SetImageCell("ico_gakuen", index);
        parts.SetText("Text", "Title", $"{index + 1} ページ");
    }

    private void ShowSheet(int shown)
    {
        // With shown at 6 no sheet matches, so all six go dark and the board below is shown
        // instead.
        for (var sheet = 0; sheet < Sheets; sheet++) view.SetActive("Sheet", $"{sheet}", sheet == shown);
        uiObjTable[Board].SetActive(shown == Sheets);
    }

    private void ShowButtons()
    {
        // "tile" joins for the on and off states only; the loop for the none state leaves it out.
        foreach (var look in Looks.Append("tile"))
        {
            view.SetStatusOn($"BT_{look}_on");
            view.SetButtonEnable($"BT_{look}_off", false);
        }

        foreach (var look in Looks) view.SetButtonNone($"BT_{look}_none", false);
        view.SetText("Text", "Num", "99");
        view.SetActive("Text", "Plus", true);
        view.SetActive("ICON", "Num", true);
    }

    private void ShowInputs()
    {
        // Offers 101 years, from the current one back to a hundred years ago.
        view.GetComponent<Dropdown>("Dropdown", "Year")?.SetOptions(Enumerable.Range(0, 101).Select(age => $"{Time.LocalNow.Year - age}年"));
        view.GetComponent<Slider>("Slider", "Volume")?.Changed += ShowVolume;
        // Called once by hand, so that the label is right before the slider first moves. A share
        // of 0.25 reads "25%".
        ShowVolume(view.GetSliderValue("Slider", "Volume"));

        void ShowVolume(float share) => view.SetImageText("ImageText", "Volume", $"{share * 100:0}%");
    }

    private void ChooseSpeed(string button)
    {
        // Works like a radio group: the pressed button gets cell 1 and the other two cell 0.
        for (var speed = 0; speed < Speeds; speed++)
            view.SetImageCellBt($"BT_speed_{speed}", "bt_menu_sitaji", button == $"BT_speed_{speed}" ? 1 : 0);
    }

    private void ShowNumbers()
    {
        view.As<UIStatusAllParam007>().SetParam(level: 28, exp: 1280, next_exp: 1800);
        view.As<UIStatusAllParam007>().SetParam(ap: 42, apMax: 60, new TimeSpan(0, 53, 25));
        view.CreateParamTag<UIStatusAllParam001>("Coins").SetParamCoin(128_500);
        view.CreateParamTag<UIStatusAllParam001>("Jewels").SetParamDiamond(1_250);
        // Gauge and image share a number, so Hp_2 is filled with Gage02.
        for (var gauge = 0; gauge < 3; gauge++) view.SetSliderImageFill("Slider", $"Hp_{gauge}", $"Gage0{gauge}");
        // Tags count from 0 but the value passed on from 1, so Badge_0 gets 1 and Badge_3 gets 4.
        for (var badge = 0; badge < 4; badge++) ListsScreen.FillBadge(view.CreateParamTag($"Badge_{badge}"), badge + 1);
    }

    private void ShowBoard()
    {
        var sample = Host.Current.BuiltIn.Load<GameEvent.PackTest>("event_board_sample")!;
        // One sample serves as both the board's description and its view.
        var keeper = GameObject.AddComponent(new GameEvent.EventTest { testInfo = sample, testView = sample });
        // Runs as a task, so LoadFinish goes on without waiting for the board.
        StartTask(keeper.ShowBoard(uiObjTable[Board], this));
    }
}
