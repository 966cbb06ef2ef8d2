/*
 * Covers the present box from the sharing out of its list to slow, refused and late answers. The
 * tests take presents by button and compare the rows, the dialogs and the purse in the shared
 * cache. For the awkward cases they hold back, replace or copy requests on the wire, so that
 * answers arrive after the player has moved on. Lifting such a disturbance comes before delivering
 * what it held.
 */
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

public sealed class PresentBoxTests : HomeTest
{
    private const string Box = nameof(S104_1_PresentboxHome);
    private const string Names = "Text/Name_Txt";

    /// <summary>
    /// Waiting presents come first: 150 fill all 101 places and leave the history none. With 30
    /// waiting, 101 - 30 = 71 of the 90 taken ones are remembered.
    /// </summary>
    [TestCase(150, 5, 101, 0)]
    [TestCase(30, 90, 30, 71)]
    public void Box_and_history_share_101_places(int waiting, int taken, int listed, int remembered)
    {
        var model = new S104_1_ModelPresentboxHome();
        // The first ones count as taken, the rest as waiting.
        var box = Enumerable.Range(0, taken + waiting).Select(i => new Packdata.Present { received_at_ut = i < taken ? 1 : 0 });
        model.SetPresents([.. box]);
        Assert.That((model.receivablePresents.Count, model.history.Count), Is.EqualTo((listed, remembered)));
    }

    [Test]
    public void One_present_is_taken_and_then_all_while_the_chosen_order_stays()
    {
        Start();
        Go("BT_Home_Presentbox", Box);
        // Noted before anything is taken, for the comparison further down.
        var jewels = ApiCaller.Instance.cache.player_pack!.wallet.hasCoins;
        var oldestFirst = Rows(Names);
        Assert.That(oldestFirst, Has.One.EndsWith("×5").And.None.EndsWith("×1"));
        game.Press("BT_New");
        Assert.That(Rows(Names), Is.EqualTo(Enumerable.Reverse(oldestFirst)));

        game.Press("BT_GetPresent", id: 0);
        // The newest is on top now, so row 0 is the last of the list that was read oldest first.
        ExpectDialog(oldestFirst[^1]);
        game.Press("BtQs_C");
        // Still newest first, which shows that the refreshed list kept the chosen order.
        Assert.That(Rows(Names), Is.EqualTo(oldestFirst[..^1].AsEnumerable().Reverse()));

        game.Press("BT_AllGet");
        game.Press("BtQs_C");
        game.Expect("ImageText/NumImgTxt", "0/0");
        Assert.That(ApiCaller.Instance.cache.player_pack!.wallet.hasCoins, Is.GreaterThan(jewels), "for the screen that comes next");
        Assert.That(new TagManager(game.Scene<VeskSceneBase>().uiObjTable.GetAt(0).Value).IsButtonEnable("BT_AllGet"), Is.False);
        game.Press("BT_GetLog");
        ExpectDialog(oldestFirst[0]);
        game.Press("BT_CLOSE");
        Go("BT_Present_Return", Home);
        // One request for the single present and one for all the others together.
        Assert.That(wire.SentTo("/pbox/receive"), Has.Count.EqualTo(2));
    }

    [Test]
    public void A_badge_from_the_box_tells_all_that_it_brought_and_is_known_afterwards()
    {
        Start(nameof(S103_1_UserStatus));
        var badges = TestGame.Sources.Table("content/world/badges.tsv");
        // One badge of character 8 and the first of the table are put in the box before it is
        // opened.
        Give(badges.First(badge => badge["character"] == "8")["code"]);
        Give(badges[0]["code"]);
        GoTo(eSCENE.S104_1_PresentboxHome);

        game.Press("BT_AllGet");
        // The dialogs come one after the other, and each must be closed before the next is
        // expected.
        foreach (var title in (string[])["プレゼントを受け取りました！", "キャラクター解放", "バッジ収束"])
        {
            ExpectDialog(title);
            game.Press("BtQs_C");
        }

        // The cached list of members would lack the new character, so it has to be gone and be
        // asked for again.
        Assert.That(ApiCaller.Instance.cache.TryGetResponseMemberList(), Is.Null);
    }

    [Test]
    public void Beside_a_quest_presents_are_told_and_the_purse_follows()
    {
        Start(Box);
        var jewels = ApiCaller.Instance.cache.player_pack!.wallet.hasCoins;
        // With home refused, the higher purse cannot come from its reply.
        wire.Disturb("/home", Wire.Refusal("10010"));
        game.Press("BT_AllGet");
        ExpectDialog("プレゼントを受け取りました！");
        Assert.That(ApiCaller.Instance.cache.player_pack!.wallet.hasCoins, Is.GreaterThan(jewels));
    }

    [Test]
    public void A_slow_server_tells_of_purse_and_login_bonus_while_the_player_goes_on()
    {
        Start(Box);
        // The day changes before the receipt, so the held answer of home carries the new login
        // bonus as well as the purse.
        game.Clock.Advance(TimeSpan.FromDays(1));
        var jewels = ApiCaller.Instance.cache.player_pack!.wallet.hasCoins;
        wire.Disturb("/home", Wire.Silence);
        game.Press("BT_AllGet");
        game.Press("BtQs_C");
        GoTo(eSCENE.S600_1_1_BadgeHome);

        wire.Intercept = null;
        // The last request to home is the held one. Its answer arrives in the badge scene and must
        // still reach the cache, with the bonus kept as unseen.
        wire.Deliver(wire.SentTo("/home")[^1]);
        game.Pause(1);
        Assert.That(ApiCaller.Instance.cache.player_pack!.wallet.hasCoins, Is.GreaterThan(jewels));
        Assert.That(ApiCaller.Instance.cache.unseenBonus, Is.Not.Null);
    }

    [Test]
    public void What_has_expired_meanwhile_is_not_called_received()
    {
        Start(Box);
        // An answer without any presents stands for everything having expired.
        Answer("/pbox/receive", new VeskNetwork.Api.Instance.ResponsePboxReceive());
        game.Press("BT_AllGet");
        ExpectDialog("プレゼントの受取に失敗しました。");
        Assert.That(Rows(Names), Is.Empty);
    }

    [Test]
    public void Hasty_presses_before_a_slow_server_has_answered_take_one_present()
    {
        Start(Box);
        wire.Disturb("/pbox/receive", Wire.Silence);
        // Read once, because the ten clicks must fall on the same spot without waiting for the
        // button to be usable.
        var point = Canvas.ToUnits(game.PixelOf("BT_GetPresent")!.Value);
        for (var press = 0; press < 10; press++) game.Click(point.X, point.Y);
        // Fails if more than one of the clicks got through as a request.
        wire.Deliver(wire.SentTo("/pbox/receive").Single());
        game.Press("BtQs_C");
        game.Expect("ImageText/NumImgTxt", "3/3");
    }

    [Test]
    public void A_late_answer_to_what_home_had_asked_brings_no_old_purse_back()
    {
        Start(Box);
        var (asked, answered) = ((HttpRequest)null!, (HttpRequest)null!);
        // A copy is answered by the server at once while the original stays open. The copy
        // therefore holds the purse as it was before the presents were taken.
        wire.Disturb("/shop/jewel", request => wire.Deliver(answered = (asked = request).Copy()));
        // Makes home ask the shop when it is entered.
        S100_Home.PaymentCheck = true;
        GoTo(eSCENE.S100_Home);
        GoTo(eSCENE.S104_1_PresentboxHome);
        game.Press("BT_AllGet");
        game.Press("BtQs_C");

        var jewels = ApiCaller.Instance.cache.player_pack!.wallet.hasCoins;
        // Now the original gets that old answer; the purse must stay as the presents left it.
        asked.Answer(answered.Status, answered.Body);
        game.Pause(1);
        Assert.That(ApiCaller.Instance.cache.player_pack!.wallet.hasCoins, Is.EqualTo(jewels));
    }

    /// <summary>
    /// Puts a preset into the player's box by its code and waits until the server is done, so the
    /// box can be opened right after.
    /// </summary>
    private void Give(string code)
    {
        var api = ApiFactory.getInstance().DebugAPI_InsertPreset;
        api.injectionJson = $$"""{"code":"{{code}}"}""";
        var call = game.Scene<VeskSceneBase>().Fetch(api);
        game.WaitUntil(() => call.IsDone);
    }
}
