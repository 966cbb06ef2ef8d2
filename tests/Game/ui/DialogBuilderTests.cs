/*
 * Opens the game's dialogs by their sample names, presses their buttons as a player would and
 * checks what was called back, what is shown and whether the dialog is still there. Open hands
 * DialogSamples a listener that adds each callback to the heard list, and Outcome joins that list
 * with the dialog's present state. A test screen lies behind, counts the clicks that reach it and
 * can be told to react to them. Sample data decides prices, counts and names, and tests vary it to
 * reach the limits.
 */
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>The dialogs of the test screen's list, over a screen that answers nothing itself.</summary>
public class DialogBuilderTests
{
    private TestGame game = null!;
    /// <summary>
    /// Filled by the listener of Open. Callbacks that a test passes to a dialog itself do not
    /// appear here.
    /// </summary>
    private List<string> heard = null!;

    private static DialogManager Dialogs => DialogManager.Instance;

    /// <summary>The callbacks so far, each with the dialog's state at that time, and then its state now.</summary>
    private string Outcome => string.Join(' ', heard.Append(Dialogs.GetActive() ? "open" : "closed"));

    [SetUp]
    public void Start() => (game, heard) = (TestGame.Start(nameof(DialogTests.Behind), typeof(DialogTests.Behind)), []);

    [TearDown]
    public void Stop() => game.Dispose();

    /// <summary>
    /// The dialogs are opened one over the other without closing, so each also has to replace the
    /// one before it.
    /// </summary>
    [Test]
    public void Every_dialog_finds_its_parts_has_a_button_and_room_for_its_texts([Range(0, 3)] int data)
    {
        foreach (var (name, open) in new DialogSamples(DialogSampleData.All[data], heard.Add).All)
        {
            open();
            game.Step(10);
            var buttons = Dialogs.Window!.GetComponentsBelow<SpriteStudioEngineCustomButton>();
            // Enabled is not enough: a button needs a pixel at which a click would hit it, or the
            // player could be stuck in the dialog.
            Assert.That(buttons.Exists(button => button.Enable && HitTest.PixelOf(button.GameObject) != null), name);
            Assert.That(DialogSamples.Cramped(), Is.Empty, name);
        }
    }

    // A "!" marks a callback that came while the dialog was still open.
    [TestCase("AgeSelect", "BtQsTxt_L", "no! open")]
    [TestCase("110_8", "BT_CLOSE", "closed")]
    [TestCase("104_3", "BT_CLOSE", "open")]
    [TestCase("104_4", "BtQs_C", "yes! open")]
    [TestCase("AP choice", "BtSP_C_CENTER", "yes closed")]
    [TestCase("AP short", "BT_CLOSE", "closed")]
    [TestCase("AP question", "BtSP_R", "yes closed")]
    [TestCase("AP result", "BtQs_C", "closed")]
    [TestCase("200_10", "BtQs_L", "closed")]
    [TestCase("200_10", "BtQs_R", "yes! open")]
    [TestCase("202_4", "BtQs_C", "yes closed")]
    [TestCase("202_5", "BtSP_L", "no closed")]
    [TestCase("202_7", "BT_CLOSE", "closed")]
    [TestCase("301_2", "BtQs_C", "yes closed")]
    [TestCase("350_3", "BtQs_C", "yes closed")]
    [TestCase("600_3_4", "BtQs_L", "closed")]
    [TestCase("600_3_4", "BtQs_R", "yes! open")]
    [TestCase("600_3_5", "BtQs_C", "closed")]
    [TestCase("600_4_4", "BtQs_L", "no! open")]
    [TestCase("600_4_4", "BtQs_R", "yes! open")]
    [TestCase("600_5_2", "BT_CLOSE", "closed")]
    [TestCase("600_4_6", "BtQs_C", "yes! open")]
    [TestCase("801_2_3", "BT_D_Return", "no closed")]
    [TestCase("801_2_4", "BtQs_C", "yes! closed")]
    [TestCase("802_2", "BtQs_L", "no! open")]
    [TestCase("901_7", "BtSP_R", "yes closed")]
    [TestCase("902_14", "BtQs_R", "yes! open")]
    [TestCase("902_15", "BtQs_C", "yes closed")]
    [TestCase("903_1_3 coins", "BtQs_R", "yes! open")]
    [TestCase("903_1_4", "BtQs_C", "yes closed")]
    [TestCase("903_1_7", "BtSP_C", "yes! open")]
    [TestCase("ResponceCosMax", "BT_CLOSE", "closed")]
    [TestCase("id 203_7", "BtQs_R", "open")]
    [TestCase("id 200_11", "BtCmn", "closed")]
    public void A_press_reaches_its_callback_once(string dialog, string button, string outcome)
    {
        Open(dialog);
        game.Press(button);
        // Time for a dialog to play its closing and for the callbacks that come after it. A second
        // call would be heard by then.
        game.Pause(0.5f);
        Assert.That(Outcome, Is.EqualTo(outcome));
        // The screen behind is told of the press as well, once.
        Assert.That(game.Scene<DialogTests.Behind>().Clicks, Is.EqualTo([button]));
    }

    /// <summary>
    /// For 801_2_4 the expected text differs from the plain press: its callback comes as "yes" and
    /// not "yes!", because the screen has already closed the dialog when it is called.
    /// </summary>
    [TestCase("301_2", "BtQs_C", "yes closed")]
    [TestCase("801_2_4", "BtQs_C", "yes closed")]
    [TestCase("902_13", "BtQs_R", "yes closed")]
    [TestCase("Sort", "BtQs_C", "1 by 15 yes closed")]
    public void A_double_click_calls_back_once_when_the_screen_closes_the_dialog_first(string dialog, string button, string outcome)
    {
        game.Scene<DialogTests.Behind>().OnClick = Dialogs.Close;
        Open(dialog);
        game.Pause(1);
        // Looked up before the first click, after which the button may be gone. The second click
        // goes to the same place all the same.
        var place = Canvas.ToUnits(game.PixelOf(button)!.Value);
        game.Click(place.X, place.Y);
        game.Click(place.X, place.Y);
        Assert.That(Outcome, Is.EqualTo(outcome));
    }

    /// <summary>
    /// With 100 of each the remainder reads "0", so the price is exactly met. Where offersMore is
    /// set, too little money brings a button that leads to buying more, and pressing it calls back
    /// while the dialog is open.
    /// </summary>
    [TestCase("200_10", false)]
    [TestCase("903_1_3 coins", false)]
    [TestCase("903_1_3 jewels", true)]
    [TestCase("903_1_8", true)]
    [TestCase("CheckAddCosMax", true)]
    public void The_exact_price_is_enough_and_with_one_less_nothing_can_be_paid(string dialog, bool offersMore)
    {
        Open(dialog, DialogSampleData.Usual with { Coins = 100, Jewels = 100 });
        // The dialogs name the part for the remainder differently, so the second name is tried if
        // the first is not shown.
        Assert.That((CanPay(), game.Read("ImageText/ImgTxtSuji002") ?? game.Read("ImageText/newValue")), Is.EqualTo((true, "0")));

        Open(dialog, DialogSampleData.Short);
        Assert.That((CanPay(), game.Read("BtQsTxt_R") != null), Is.EqualTo((false, offersMore)));
        if (!offersMore) return;
        game.Press("BtQsTxt_R");
        Assert.That(heard, Is.EqualTo(["more!"]));

        // The OK button stays on the screen when the money is short, and what changes is whether
        // its trigger is enabled.
        static bool CanPay() => ShownParts.FindAll("BtQs_R").Exists(ok => ok.GetComponent<EventTrigger>()!.Enable);
    }

    [TestCase(0, "AP全回復薬を消費する  0個保持", false)]
    [TestCase(2, "AP全回復薬を消費する  2個保持", true)]
    public void Only_a_potion_that_is_there_can_be_chosen(int held, string label, bool canBeChosen)
    {
        // Must be set before the dialog opens, which reads the number held from this cache.
        ApiCaller.Instance.cache.supplies = [new() { master_supply = new() { id = 1 }, db_supply = new() { amount = held } }];
        Open("AP choice");
        // Both potions have a button of this name, and the second is the one that restores
        // everything.
        var potion = ShownParts.FindAll("BtSP_C_CENTER")[1];
        Assert.That((ShownParts.Read(potion), potion.GetComponent<EventTrigger>()!.Enable), Is.EqualTo((label, canBeChosen)));
    }

    /// <summary>
    /// OK opens the same dialog again, so its new button lies under the pointer when the second
    /// click comes. That click must be lost even five frames later, while one made after a second
    /// counts.
    /// </summary>
    [Test]
    public void The_second_click_of_a_double_one_does_not_answer_the_next_question([Values(0, 3, 5)] int framesBetween)
    {
        Dialogs.OpenDialog802_2(okFunc: () => Open("802_2"), cancelFunc: null);
        game.Pause(1);
        var ok = Canvas.ToUnits(game.PixelOf("BtQs_R")!.Value);
        game.Click(ok.X, ok.Y);
        game.Step(framesBetween);
        game.Click(ok.X, ok.Y);
        game.Pause(1);
        // Nothing heard: the first answer went to the callback above, which does not report.
        Assert.That(Outcome, Is.EqualTo("open"));
        game.Click(ok.X, ok.Y);
        Assert.That(Outcome, Is.EqualTo("yes! open"));
    }

    /// <summary>
    /// 801_2_4 calls back while it is still open and closes afterwards, 301_2 closes first. In both
    /// orders the closing must concern the old dialog and not the one just opened by the callback.
    /// </summary>
    [Test]
    public void A_dialog_that_a_callback_opens_stays_open([Values] bool calledBeforeClosing)
    {
        if (calledBeforeClosing) Dialogs.OpenDialog801_2_4(null, () => Open("301_2"));
        else Dialogs.OpenDialog301_2(1, 1, 1, 2, 2, 2, () => Open("301_2"));
        game.Press("BtQs_C");
        game.Pause(1);
        Assert.That(Outcome, Is.EqualTo("open"));
    }

    /// <summary>
    /// The marks are one filter and one order, and a press replaces the mark of its own group.
    /// Button 028 in Sort and 029 in DyeSort bring back the defaults: after 003, 017 and 028 a
    /// press on 006 leaves the order at 015. The choice reaches its callback on OK, in DyeSort
    /// before the dialog closes and in Sort after.
    /// </summary>
    [TestCase("Sort", "", "001 015", "1 by 15")]
    [TestCase("Sort", "003 017", "003 017", "3 by 17")]
    [TestCase("Sort", "003 017 028 006", "006 015", "6 by 15")]
    [TestCase("DyeSort", "020 025", "020 025", "20 by 25!")]
    [TestCase("DyeSort", "015 024 029", "002 023", "2 by 23!")]
    public void Filter_and_order_are_marked_at_once_and_applied_on_OK(string dialog, string presses, string marked, string applied)
    {
        Open(dialog);
        foreach (var number in presses.Split(' ', StringSplitOptions.RemoveEmptyEntries)) game.Press($"BT_002_{number}");
        Assert.That((Marked(), Outcome), Is.EqualTo((marked, "open")));
        game.Pause(1);
        Assert.That(Marked(), Is.EqualTo(marked), "and it stays so");
        game.Press("BtQs_C");
        Assert.That(Outcome, Is.EqualTo($"{applied} yes closed"));

        // A button counts as marked by the animation it plays, and its number is the last three
        // characters of its name.
        static string Marked() => string.Join(' ', Dialogs.Window!.GetComponentsBelow<SpriteStudioEngineCustomButton>()
            .Where(button => button.mgr!.PlayAnimName == "select_on").Select(button => button.ButtonName[^3..]));
    }

    [Test]
    public void The_filter_for_dyes_calls_the_characters_by_their_first_names()
    {
        Open("DyeSort");
        // Ids 5 to 16 are twelve rows, matching the twelve buttons 009 to 020 below, in the order
        // of the table.
        var cast = TestGame.Sources.Table("content/world/cast.tsv").Where(row => int.Parse(row["id"]) is >= 5 and <= 16);
        var labels = Enumerable.Range(9, 12).Select(number => game.Read($"BT_002_{number:D3}"));
        Assert.That(labels, Is.EqualTo(cast.Select(row => row["first"])));
    }

    [Test]
    public void A_photo_can_be_posted_once_it_is_chosen()
    {
        // Three separate pictures of one pixel, enough to tell which was handed back.
        Texture[] photos = [.. Enumerable.Range(0, 3).Select(_ => new Texture(1, 1, new byte[4], new PictureInfo(Scale: 1)))];
        Texture? posted = null;
        Dialogs.OpenDialog801_2_3(photos, null, photo => posted = photo, null, null);
        // Before a choice none of the buttons for posting can be read.
        Assert.That(((string[])["BT_Post", "BT_Twitter", "BT_FaceBook"]).Select(game.Read), Is.All.Null);

        game.Press("BT_Picture", id: 0);
        game.Press("BT_Picture", id: 2);
        // The second choice takes the mark from the first. Single fails if both are ticked.
        Assert.That(ShownParts.FindAll("Icon/Check").Single().GetComponentAbove<EventTrigger>()!.ButtonID, Is.EqualTo(2));
        game.Press("BT_Post");
        Assert.That((posted, Outcome), Is.EqualTo((photos[2], "closed")));
    }

    /// <summary>
    /// Goes through the whole choice with real clicks: OK is disabled without a year, the list is
    /// scrolled to its end, and the last entry gives 1926. The month list is then left open while
    /// the dialog is closed or replaced. It must be destroyed too, with the month still at 1.
    /// </summary>
    [Test]
    public void A_year_must_be_chosen_even_the_oldest_can_be_and_an_open_list_goes_with_its_dialog([Values] bool isReplaced)
    {
        var registered = 0;
        var birth = Dialogs.OpenDialogAgeSelect(() => ++registered > 0, null);
        game.Step();
        Assert.That(ShownParts.FindAll("BtQsTxt_R").Single().GetComponent<EventTrigger>()!.Enable, Is.False);
        game.Press("Dropdown/Year");
        // The list of a dropdown is a plain ScrollView, which sets it apart from the scroll areas
        // that belong to the dialogs.
        var list = game.Host.World.FindComponents<ScrollView>().Single(view => view is not SpriteStudioEngineCustomScrollRect);
        // Far more notches than there are years, so that the last entry is in view.
        game.Wheel(Canvas.ToUnits(HitTest.PixelOf(list.GameObject)!.Value), notches: 200);
        game.Pause(2);
        var oldest = Canvas.ToUnits(HitTest.PixelOf(list.Content!.Children[^1])!.Value);
        game.Click(oldest.X, oldest.Y);
        game.Press("BtQsTxt_R");

        game.Press("Dropdown/Month");
        list = game.Host.World.FindComponents<ScrollView>().Single(view => view is not SpriteStudioEngineCustomScrollRect);
        if (isReplaced) Open("301_2");
        else Dialogs.Close();
        game.Pause(0.5f);
        Assert.That((list.IsDestroyed, registered, birth.GetYear(), birth.GetMonth()), Is.EqualTo((true, 1, 1926, 1)));
    }

    /// <summary>
    /// Days -1 to 99 are given oldest first and shown turned round. Day 99 is 10 April 1970, at
    /// nine o'clock because the times are shown in Japanese time. The list ends with day 0, and the
    /// entry before it is not shown.
    /// </summary>
    [Test]
    public void The_history_has_the_latest_first_and_scrolls_to_the_oldest()
    {
        Dialogs.OpenDialog104_3(Enumerable.Range(-1, 101).Select(day => new Packdata.Present { received_at_ut = day * 86400L }));
        game.Pause(1);
        Assert.That(game.Read("Text/Txt_Info"), Is.EqualTo("1970年04月10日09時00分00秒\n"));
        game.Wheel(Vector2.Zero, notches: 300);
        game.Pause(2);
        Assert.That(ShownParts.FindAll("Text/Txt_Info").Select(ShownParts.Read).TakeLast(2), Is.EqualTo(
            ["1970年01月02日09時00分00秒\n", "1970年01月01日09時00分00秒\n"]));

        // The note for an empty history is there just when no entry is.
        Assert.That(game.Read("Text/Txt_Empty"), Is.Null);
        Dialogs.OpenDialog104_3([]);
        Assert.That(game.Read("Text/Txt_Empty"), Is.Not.Null);
    }

    /// <summary>
    /// The bar ends at the new points over those needed for the next level, as 20 of 200 gives 0.1,
    /// and where nothing is needed it reads 0 instead of dividing. Each level on the way must be
    /// seen, so from 3 to 5 the 4 has to appear.
    /// </summary>
    [TestCase(3, 50, 100, 3, 80, 100, "3", "0.8")]
    [TestCase(3, 50, 100, 5, 20, 200, "3 4 5", "0.1")]
    [TestCase(19, 0, 100, 20, 1, 1, "19 20", "1")]      // the top level
    [TestCase(3, 5, 0, 4, 5, 0, "3 4", "0")]
    public void A_crest_climbs_through_its_levels(int from, int exp, int next, int to, int newExp, int newNext, string levels, string fill)
    {
        Dialogs.OpenDialog202_7([new("園枝学院", 1, from, exp, next, to, newExp, newNext, 500, 900)]);
        List<string?> shown = [];
        // Read in each of 70 frames, because a level in between is on show for a short time.
        // Distinct keeps the order of first appearance.
        for (var frame = 0; frame < 70; frame++, game.Step()) shown.Add(game.Read("ImageText/Txt_Level"));

        Assert.That(string.Join(' ', shown.Distinct()), Is.EqualTo(levels));
        Assert.That((game.Read("Slider/SchoolGage"), game.Read("ImageText/Txt_Exp")), Is.EqualTo((fill, "900")));
        Assert.That(game.Read("Result/LevelUp") != null, Is.EqualTo(to > from));
    }

    /// <summary>
    /// Each entry is a part and the text it must show, and an empty text means that the part is
    /// hidden. Plain spaces separate the entries, so the spaces inside the texts are wide ones. The
    /// sums can be followed in the numbers: 128_450 and 50 coins make 128_500, and 20 costumes and
    /// 3 more make 23.
    /// </summary>
    [TestCase("600_3_5", "ImageText/ImgTxtHpNew=+72 ImageText/ImgTxtMoneyNew=128_440 ICON/UPDOWN_MONEY=1 ImageText/ImgTxtSyusokuNew=")]
    [TestCase("600_4_6", "ImageText/ImgTxtSuji001=128_450 ImageText/ImgTxtSuji002=128_500 Dialog/UpdownIcon=0")]
    [TestCase("301_2", "ImageText/oldLV=11 ImageText/newLV=12 ImageText/newPoint=32 ImageText/oldFollow=1_225")]
    [TestCase("600_3_4", "ImageText/ImgTxtLvNew=13 ImageText/ImgTxtCoinSpend=-50 ImageText/ImgTxtCoinNew=128_450")]
    [TestCase("600_4_4", "ImageText/oldMoney=128_450 ImageText/ImgTxtAddCoin=+50 ImageText/newMoney=128_500 Text/Txt_Center=")]
    [TestCase("600_4_5", "ImageText/newMoney= Text/Txt_Title= Text/Txt_Center=売却対象に保護されたバッジが含まれています")]
    [TestCase("600_5_2", "Text/TXT_BadgeName=　バトンの温度 ImageText/ImgTxt_LV=12/40 ImageText/ImgTxt_Convert=+1 ico_rea=2")]
    [TestCase("902_6", "Text/Txt_Q=3着を作成しますか？ Text/Txt_R=衣装作成数　20　→　23")]
    [TestCase("902_7", "Text/Txt_Q=3着を作成しました Text/Txt_R=衣装作成数　117　→　120")]
    [TestCase("902_11", "Text/Txt_Q=3点を破棄しますか？ Text/Txt_R=衣装作成数　120　→　117")]
    [TestCase("902_12", "Text/Txt_Q=3点を破棄しました Text/Txt_R=衣装作成数　23　→　20")]
    [TestCase("902_13", "ImageText/SellMoney=50 ImageText/OldMoney=128_450 ImageText/NewMoney=128_500 Text/Txt_R=")]
    [TestCase("902_15", "ImageText/SellMoney=50 ImageText/OldMoney=128_450 ImageText/NewMoney=128_500")]
    [TestCase("200_8", "Text/Cost_Info=-10 Text/routeTitle=メインルート Text/Difficulty=")]
    public void A_dialog_shows_what_it_was_given(string dialog, string parts)
    {
        Open(dialog);
        game.Pause(1);
        // The names are taken from the expectation and read afresh. A part that is not shown gives
        // null, which prints as nothing after the equals sign.
        var shown = parts.Split(' ').Select(part => part.Split('=')[0]).Select(part => $"{part}={game.Read(part)}");
        Assert.That(string.Join(' ', shown), Is.EqualTo(parts));
    }

    /// <summary>
    /// Count sets how many badges or teams the sample has. Beyond the places available the rest is
    /// left out: of 12 badges 10 are shown in 600_4_4, and of 100 in the list of nine, 9.
    /// </summary>
    [TestCase("350_3", 3, "Badge/Image", 1)]
    [TestCase("350_3 nine", 2, "Badge/Image", 6)]
    [TestCase("350_3 nine", 100, "Badge/Image", 9)]
    [TestCase("350_3 nine", 2, "Badge/LvText", 0)]
    [TestCase("600_4_4", 3, "Badge/Image", 3)]
    [TestCase("600_4_4", 12, "Badge/Image", 10)]
    [TestCase("400_1_6", 2, "BT_TeamSelect", 2)]
    [TestCase("id 400_2_6_Save", 3, "BT_TeamSelect", 0)]
    public void Places_without_a_badge_or_a_team_are_hidden(string dialog, int count, string part, int shown)
    {
        Open(dialog, DialogSampleData.Usual with { Count = count });
        Assert.That(ShownParts.FindAll(part), Has.Count.EqualTo(shown));
    }

    /// <summary>
    /// Choosing the third card must leave the names numbered by place. The reward pressed with id 1
    /// opens its description, and the title shows that the id has arrived.
    /// </summary>
    [Test]
    public void A_team_card_and_a_reward_know_their_place()
    {
        Open("400_1_6");
        game.Press("BT_TeamSelect", id: 2);
        Assert.That(ShownParts.FindAll("Text/Team_Txt").Select(ShownParts.Read), Is.EqualTo(["チーム1", "チーム2", "チーム3"]));
        Open("202_4");
        game.Press("BT_ITEM_M_001", id: 1);
        Assert.That(game.Read("Text/TitleText"), Is.EqualTo("あかねの赤 1"));
    }

    /// <summary>
    /// The same button locks and then unlocks. The mark is read after the callback has changed the
    /// badge, and the dialog remains open for the next press.
    /// </summary>
    [Test]
    public void The_lock_mark_follows_what_the_callback_has_done()
    {
        Open("600_5_2");
        foreach (var isLocked in (bool[])[true, false])
        {
            game.Press("BT_Lock");
            Assert.That((game.Read("Badge/Lock") != null, Dialogs.GetActive()), Is.EqualTo((isLocked, true)));
        }
    }

    /// <summary>
    /// The first dialog is replaced before its picture has come, and the second asks for one that
    /// does not exist. If the late picture were put into whichever dialog is open, it would appear
    /// in the second.
    /// </summary>
    [Test]
    public void An_item_shows_once_its_picture_has_come_and_only_in_the_dialog_that_asked_for_it()
    {
        Dialogs.OpenDialog903_3_5("先の品", "rule_circle", null);
        Dialogs.OpenDialog903_3_5("ない品", "Icon/Item/item_9999", null);
        game.Pause(2);
        Assert.That((game.Read("Icon/DummyImg"), Outcome), Is.EqualTo(((string?)null, "open")));

        Dialogs.OpenDialog903_3_5("次の品", "rule_blinds", null);
        // Right after opening, the picture is still on its way and no placeholder is shown for it.
        Assert.That(game.Read("Icon/DummyImg"), Is.Null);
        game.WaitUntil(() => game.Read("Dialog005/Item01") != null);
    }

    /// <summary>
    /// Compares lengths in characters with the names in the content tables. If a longer name is
    /// added there, the failure lists it, and the sample has to be lengthened.
    /// </summary>
    [Test]
    public void The_samples_are_as_long_as_the_longest_names_of_the_game()
    {
        var longest = DialogSampleData.Longest;
        (string Table, string Column, string Sample)[] names =
        [
            ("world/cast", "name", longest.Person), ("world/badges", "name", longest.Badge),
            ("world/materials", "name", longest.Item), ("world/costumes", "name", longest.Item), ("world/flags", "name", longest.Item),
            ("world/quests", "title", longest.Quest.Title), ("world/quests", "subtitle", longest.Quest.Subtitle),
            ("server/skills", "description", longest.Skill.Text), ("server/orders", "name", longest.Order),
        ];
        var longer = names.SelectMany(kind => TestGame.Sources.Table($"content/{kind.Table}.tsv")
            .Select(row => row[kind.Column]).Where(name => name.Length > kind.Sample.Length));
        Assert.That(longer, Is.Empty);
    }

    /// <summary>
    /// Without data the usual sample is taken. The constant result lets a call serve as a callback
    /// that has to return a value.
    /// </summary>
    private bool Open(string dialog, DialogSampleData? data = null)
    {
        // Whether the dialog is active is asked when the callback comes and not when it is
        // registered, which is what makes the "!" tell the order of calling and closing.
        new DialogSamples(data ?? DialogSampleData.Usual, name => heard.Add(Dialogs.GetActive() ? $"{name}!" : name)).Open(dialog);
        return true;
    }
}
