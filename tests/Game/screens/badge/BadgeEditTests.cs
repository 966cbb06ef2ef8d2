using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib.SpriteStudioEngine;
using static S600_3_1_ModelBadgeEdit;

namespace Game.Tests;

public sealed class BadgeEditTests : BadgeTest
{
    private UIStatusAllParamBadge Place => View.CreateParamTag<UIStatusAllParamBadge>("Badge", "Drop");

    private bool[] Steps => [.. ViewS600_3_1_BadgeEdit.LVUP_BUTTON_NAME.Select(View.IsButtonEnable)];

    [SetUp]
    public void StartGame() => Start("S600_3_1_BadgeEdit");

    [Test]
    public void A_third_of_the_row_starts_a_drag_also_after_the_card_was_left_and_a_sideways_pull_scrolls()
    {
        var (card, third) = (Card(2), Card(2).GetRootObject()!.Size.Y / 3);
        var nearTop = PointOf(card) + new Vector2(0, 64);
        Hold(nearTop, nearTop + new Vector2(0, 20), nearTop + new Vector2(0, third - 0.5f));
        Assert.That(Copy, Is.Null);
        Assert.That(Game.Read("Text/TxtCharaName"), Is.EqualTo("名無しの権兵衛"));

        MoveTo(nearTop + new Vector2(0, third));
        Assert.That(IdOf(IconOn(Copy)), Is.EqualTo(IdOf(card)));
        MoveTo(new Vector2(-400, 100));
        Assert.That(Vector2.Distance(Copy!.LocalPosition.AsVector2(), new Vector2(-400, 100)), Is.LessThan(0.1));
        Assert.That(List.NormalizedPosition.X, Is.Zero, "the list stands still meanwhile");
        LetGo();
        Assert.That((Copy, IdOf(Place)), Is.EqualTo(((GameObject?)null, 0)));
        Game.Pause(0.5f);
        Assert.That(card.GetButtonObject("BadgeRect")!.GetPlayerManager()!.PlayAnimName, Is.EqualTo("select_on"));

        Hold(nearTop, nearTop - new Vector2(100, 0), nearTop + new Vector2(-200, 30));
        Assert.That(Copy, Is.Null);
        Assert.That(List.NormalizedPosition.X, Is.Positive);
        LetGo();
        Game.Click(-400, -310);
        Assert.That(Game.Read("Text/TxtCharaName"), Is.Null, "a press beside everything ends the choice");
    }

    [TestCase(80, 2)]
    [TestCase(81, 0)]
    public void A_badge_leaves_the_tray_when_it_is_let_go_more_than_80_away(float distance, int left)
    {
        Pull(CardOf(2));
        var top = PointOf(Place) + new Vector2(0, 100);
        Hold(top);
        Game.Pause(0.5f);
        MoveTo(top + new Vector2(0, 30), top + new Vector2(0, distance));
        var copy = LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI).Children[^1];
        var looks = copy.GetComponentsBelow<SpriteStudioEnginePlayerManager>().Select(player => player.PlayAnimName);
        Assert.That(looks, Has.None.EqualTo("select_on"));
        LetGo();
        Assert.That((IdOf(Place), Steps[0], CardOf(2).IsActive("Badge", "Check")), Is.EqualTo((left, left != 0, left != 0)));
    }

    [Test]
    public void The_second_badge_replaces_the_first_and_one_at_its_top_level_offers_no_step()
    {
        Pull(CardOf(2));
        Pull(CardOf(1));
        Assert.That(IdOf(Place), Is.EqualTo(1));
        Assert.That(Steps, Is.All.False);
        Pull(CardOf(2), to: new Vector2(-220, 200));
        Assert.That(IdOf(Place), Is.EqualTo(2), "its card is free again, and the tray's corner takes it");
    }

    [Test]
    public void Max_pays_once_for_the_levels_of_the_estimate_and_keeps_the_order()
    {
        Sort("BT_BadgeEdit_Sort", 4, 17);
        Pull(CardOf(2));
        var (level, estimate, coins) = (Owned(2)!.db_badge.level, Owned(2)!.estimated.plus_max, Coins);
        Answer("BT_BadgeEdit_LvUpMax");
        var ok = Canvas.ToUnits(Game.PixelOf("BtQs_R")!.Value);
        Wire.Disturb("/badge/enhance", Wire.Silence);
        Game.Click(ok.X, ok.Y);
        Game.Click(ok.X, ok.Y);
        Game.Pause(2);
        Wire.Deliver(Wire.SentTo("/badge/enhance").Single());
        Game.WaitUntil(() => Coins != coins);

        Assert.That((Owned(2)!.db_badge.level, Coins), Is.EqualTo((level + estimate.plus_level, coins - estimate.cost)));
        Answer("BtQs_C");
        Assert.That(Game.Read("ImageText/ImageTxt_UserCoin"), Is.EqualTo(ParamUtility.GetCoinImageText(Coins)));
        Assert.That(Game.Read("ImageText/LvImgTxt_L"), Is.EqualTo($"{level + estimate.plus_level}"));
        Assert.That(Game.Read("BT_BadgeEdit_Sort"), Is.EqualTo("R以上\n低レベル順"));
        Assert.That(Steps, Is.All.False);
        Assert.That(CardOf(2).IsActive("Badge", "Check"));
    }

    [Test]
    public void After_a_refusal_the_badge_is_still_there_and_the_player_goes_on()
    {
        Pull(CardOf(2));
        var level = Owned(2)!.db_badge.level;
        Wire.Disturb("/badge/enhance", Wire.Refusal("7002"));
        foreach (var button in (string[])["BT_BadgeEdit_LvUp5", "BtQs_R", "BtQs_C"]) Answer(button);
        Wire.Intercept = null;
        foreach (var button in (string[])["BT_BadgeEdit_LvUp1", "BtQs_R"]) Answer(button);
        Assert.That(Owned(2)!.db_badge.level, Is.EqualTo(level + 1));
    }

    [Test]
    public void A_reply_without_the_raised_badge_empties_the_tray_and_says_that_something_went_wrong()
    {
        Pull(CardOf(2));
        var reply = new ResponseBadgeList { badges = Cache.badges!.FindAll(badge => badge != Owned(2)), db_player = Cache.player_pack!.db_player };
        var body = ApiFactory.getInstance().API_BadgeEnhance.GetEncryptedPayload(Json.Write(reply));
        Wire.Disturb("/badge/enhance", request => request.Answer(200, body));
        foreach (var button in (string[])["BT_BadgeEdit_LvUp1", "BtQs_R"]) Answer(button);
        Assert.That((Game.Scene<VeskSceneBase>().dialogName, IdOf(Place)), Is.EqualTo(("9999998", 0)));

        Answer("BtQs_C");
        Pull(CardOf(1));
        Assert.That(IdOf(Place), Is.EqualTo(1));
    }
}

public sealed class BadgeStepTests
{
    [TestCase(9, 1, 100, Refusal.None)]         // the last level, with the last coin
    [TestCase(9, 1, 99, Refusal.TooFewCoins)]
    [TestCase(9, 2, 99, Refusal.TopLevel)]
    [TestCase(10, 0, 100, Refusal.TopLevel)]
    [TestCase(1, null, 100, Refusal.TopLevel)]  // the server sent no estimate
    public void A_step_of_100_coins_stays_within_level_10_and_the_purse(int level, int? levels, int coins, Refusal refusal)
    {
        var badge = new Packdata.Badge { db_badge = new() { level = level }, master_badge = new() { max_level = 10 } };
        if (levels != null) badge.estimated = new() { plus5 = new() { plus_level = levels.Value, cost = 100 } };
        Assert.That(CreateLVUPState(badge, coins)[1].Refusal, Is.EqualTo(refusal));
    }
}
