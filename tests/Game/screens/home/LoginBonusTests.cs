/*
 * Plays the home scene through its login bonus card: when the card appears, which day it stamps,
 * what it hides and what waits until it is closed. The tests start the game at a scene, move its
 * clock or change scenes, and then read the card from the animations its cells are playing. Moving
 * the clock comes before the visit that is to count as a new day. Requests recorded on the wire
 * show whether home has begun a day again or asked for something twice.
 */
using Desktop;
using VeskNetwork.Store;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>The first visit of a day, and the first after a login.</summary>
public sealed class LoginBonusTests : HomeTest
{
    /// <summary>
    /// The button that closes the card. Reading it also tells whether a card is up at all, as it
    /// gives null without one.
    /// </summary>
    private const string Next = "BtLoginBonusNext";

    /// <summary>For each day: stamped before, stamped now, or still to come.</summary>
    private static string Card => string.Concat(
        from day in Enumerable.Range(1, ViewS105_1_LoginBonus.MAX_BONUS)
        from cell in ShownParts.FindAll($"LoginImage/Day{day:00}")
        select cell.GetComponentBelow<SpriteStudioEnginePlayerManager>()!.PlayAnimName switch { "finishing" => 'x', "get_anime" => '!', _ => '.' });

    /// <summary>
    /// Goes by how far the parts of the model are faded in, so a partner who is loaded and speaking
    /// can still count as unseen. It needs a loaded model.
    /// </summary>
    private bool IsPartnerSeen =>
        People._m_partner!.RootObject!.GetComponentsBelow<ModelRenderer>().Any(part => CharacterTest.FadeOf(part) > 0);

    [Test]
    public void The_card_stamps_one_day_after_the_other_and_only_at_the_first_visit()
    {
        Start(S100_Home.FirstVisit);
        Assert.That(Card, Is.EqualTo("!........."));
        for (var day = 2; day <= 10; day++)
        {
            // The clock moves before home is entered, so each of the nine rounds is the first
            // visit of a new day. After day 10 nine cells are finished and the tenth is the one
            // just stamped.
            game.Clock.Advance(TimeSpan.FromDays(1));
            GoTo(eSCENE.S100_Home);
        }

        Assert.That(Card, Is.EqualTo("xxxxxxxxx!"));
        // Same day, second visit: no card this time.
        GoTo(eSCENE.S100_Home);
        Assert.That(game.Read(Next), Is.Null);
    }

    [Test]
    public void Todays_cell_is_empty_until_its_stamp_lands()
    {
        Start(nameof(S105_1_LoginBonus));
        // Only cells that are found add a character, so this card shows six days. The fifth stays
        // a dot until its animation starts, which 1.5 seconds later it has.
        Assert.That(Card, Is.EqualTo("xxxx.."));
        game.Pause(1.5f);
        Assert.That(Card, Is.EqualTo("xxxx!."));
    }

    [Test]
    public void A_new_day_that_began_elsewhere_still_has_its_card_at_home()
    {
        Start(nameof(S104_1_PresentboxHome));
        // The day changes in the present box, and two scene changes and a receipt follow before
        // home is seen. The second stamp must survive all of them.
        game.Clock.Advance(TimeSpan.FromDays(1));
        GoTo(eSCENE.S103_1_UserStatus);
        GoTo(eSCENE.S104_1_PresentboxHome);
        game.Press("BT_AllGet");
        ExpectDialog("プレゼントを受け取りました！");
        GoTo(eSCENE.S100_Home);
        Assert.That(Card, Is.EqualTo("x!........"));
    }

    [Test]
    public void A_home_that_was_left_open_overnight_begins_the_new_day_once_nothing_is_open_over_it()
    {
        Start();
        game.Press("BT_Home_Menu");
        game.Clock.Advance(TimeSpan.FromDays(1));
        game.Pause(20);
        // Twenty seconds past the change of day the open menu still holds the new day back, and no
        // third request has gone out.
        Assert.That((MainMenuManager.Instance.Active, wire.SentTo("/home").Count), Is.EqualTo((true, 2)));

        // Held on to before the menu closes, so that the old scene can still be asked whether it
        // faded out once the card is there.
        var yesterday = game.Scene<S100_Home>();
        game.Press("BT_CLOSE");
        game.WaitUntil(() => game.Read(Next) != null && VeskGame.RunningScene == Home);
        Assert.That((Card, yesterday.FadeOutScene), Is.EqualTo(("x!........", true)));
        game.Press(Next);
        game.Pause(20);
        // One request more than before, even after another twenty seconds: the new day began once.
        Assert.That(wire.SentTo("/home"), Has.Count.EqualTo(3));
    }

    /// <summary>On the Azores summer time ends at 01:00, when it becomes 00:00 once more.</summary>
    [Test]
    public void A_home_in_the_night_s_repeated_hour_does_not_begin_the_day_again_and_again()
    {
        // A transition's time of day has to be given on 1 January of year 1, or the library
        // rejects it.
        var (spring, autumn) = (new DateTime(1, 1, 1, 0, 0, 0), new DateTime(1, 1, 1, 1, 0, 0));
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(spring, month: 3, day: 29),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(autumn, month: 10, day: 25));
        var azores = TimeZoneInfo.CreateCustomTimeZone("Azores", TimeSpan.FromHours(-1), null, null, null, [summer]);
        // At 00:20 UTC it is 00:20 in summer time here. The local times from 00:00 to 01:00 come
        // twice that night, at 00:00 to 01:00 and at 01:00 to 02:00 UTC, so 00:20 alone does not
        // tell which is meant.
        var clock = new SteppedClock(new DateTimeOffset(2026, 10, 25, 0, 20, 0, TimeSpan.Zero), azores);
        Start(change: setup => setup with { Now = new(2026, 10, 25, 9, 20, 0), Host = options => options with { Clock = clock } });
        game.Pause(20);
        // Two is also what the test above counts before its new day begins.
        Assert.That(wire.SentTo("/home"), Has.Count.EqualTo(2));
    }

    [Test]
    public void Nobody_is_seen_behind_the_card_and_even_a_double_click_only_brings_partner_and_buttons_back()
    {
        Start(S100_Home.FirstVisit);
        game.Pause(15);
        Assert.That(LinesOf(People._m_partner!, "login"), Has.Member(game.Read(Balloon)));
        Assert.That((People._m_subpartner!.CharacterPack, game.Read("BT_Home_Quest")), Is.EqualTo(((object?)null, (string?)null)));
        Assert.That(IsPartnerSeen, Is.False);

        // The point is taken once, while the button is there. The second click then lands on the
        // same spot even if the card is already going, and must neither open a dialog nor block
        // the partner and the menu.
        var button = Canvas.ToUnits(game.PixelOf(Next)!.Value);
        for (var clicks = 0; clicks < 2; clicks++) game.Click(button.X, button.Y);
        ExpectGreeting(People._m_partner!);
        game.Pause(1);
        Assert.That((IsPartnerSeen, DialogManager.Instance.GetActive()), Is.EqualTo((true, false)));
        TouchHead(People._m_partner!);
        Assert.That(LinesOf(People._m_partner!, "chat"), Has.Member(game.Read(Balloon)));
        game.Press("BT_Home_Menu");
        Assert.That(MainMenuManager.Instance.Active);
    }

    [Test]
    public void The_card_works_without_a_partner()
    {
        Start(S100_Home.FirstVisit, setup => setup with { Server = options => options with { ArchiveFolder = options.GameDataFolder } });
        game.Press(Next);
        game.Press("BT_Home_Menu");
        Assert.That(MainMenuManager.Instance.Active);
    }

    [Test]
    public void An_unfinished_purchase_is_looked_for_once_after_the_card()
    {
        Start(S100_Home.FirstVisit);
        StandInStore.Instance.AskToBuy = (_, answer) => answer(true);
        var purchases = new InAppPurchase();
        purchases.Initialize([new() { product_id = "jewel_100", yen = 120 }]);
        // The purchase is tried again until it returns true. Afterwards nothing may be sent to the
        // shop as long as the card is up.
        game.WaitUntil(() => purchases.Purchase("jewel_100", dravikTransactionID: 1));
        game.Pause(2);
        Assert.That(wire.SentTo("/shop/jewel"), Is.Empty);

        // The answer is held back until the player has left for the orders. Delivered there it
        // must open no dialog; the error is shown at the next visit to home instead.
        wire.Disturb("/shop/jewel", Wire.Silence);
        game.Press(Next);
        game.Press("BT_Home_Home");
        wire.Intercept = null;
        wire.Deliver(wire.SentTo("/shop/jewel").Single());
        game.WaitForScene(nameof(S700_1_OrderHome));
        Assert.That(DialogManager.Instance.GetActive(), Is.False, "home had no time left to ask");

        GoTo(eSCENE.S100_Home);
        game.Expect("Text/Title", "ジュエル購入エラー");
        DialogManager.Instance.Close();
        GoTo(eSCENE.S100_Home);
        // The unheard look and one more make two, although home has been entered again since the
        // error was closed.
        Assert.That(wire.SentTo("/shop/jewel"), Has.Count.EqualTo(2));
    }
}
