using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class BadgeSaleTests : BadgeTest
{
    private static readonly Vector2 Beside = new(-400, 60);
    private static readonly Vector2 Rim = new(0, -80);

    private int[] OnTray => [.. Enumerable.Range(0, 10).Select(place => IdOf(Place(place)))];

    private IEnumerable<int> Ticked =>
        Cache.badges!.Select(badge => (int)badge.master_badge.id).Where(id => CardOf(id).IsActive("Badge", "Check"));

    [SetUp]
    public void StartGame() => Start("S600_4_1_BadgeBuy");

    [Test]
    public void Badges_swap_go_to_the_end_and_close_up_with_their_ticks_also_after_a_new_sort()
    {
        foreach (var id in (int[])[1, 2, 3]) Pull(CardOf(id));
        Sort("BT_BadgeBuy_Sort", 16);
        Move(0, PointOf(Place(2)));
        AssertTray(3, 2, 1);
        Move(0, Rim);
        AssertTray(2, 1, 3);
        Move(0, Beside);
        AssertTray(1, 3);
        Move(1, Beside);
        Move(0, Beside);
        AssertTray();
    }

    [Test]
    public void A_full_tray_replaces_only_the_badge_that_was_hit()
    {
        for (var card = 0; card < 10; card++) Pull(Card(card), to: card == 0 ? Tray : PointOf(Place(0)));
        var badges = OnTray;
        Pull(Card(10), to: Rim);
        AssertTray(badges);
        Pull(Card(10), to: PointOf(Place(3)));
        badges[3] = IdOf(Card(10));
        AssertTray(badges);
    }

    [Test]
    public void A_worn_badge_stays_in_the_list_and_a_protected_one_stops_the_sale()
    {
        ApiCaller.Instance.SetEquipData(5, 0, 2, index: 0);
        Sort("BT_BadgeBuy_Sort");
        foreach (var id in (int[])[1, 2, 3]) Pull(CardOf(id));
        Assert.That(CardOf(2).IsActive("Badge", "Text"));

        Answer("BT_BadgeBuy_Sell");
        Answer("BtQs_R");
        Game.Expect("Text/Txt_Center", "売却対象に保護されたバッジが含まれています");
        Answer("BtQs_C");
        Assert.That(Wire.SentTo("/badge/sell"), Is.Empty);
        AssertTray(1, 3);
    }

    [Test]
    public void A_sale_brings_the_price_and_empties_the_tray_also_after_a_refusal()
    {
        foreach (var id in (int[])[2, 1]) Pull(CardOf(id));
        var coins = Coins + Owned(1)!.status.price + Owned(2)!.status.price;
        Wire.Disturb("/badge/sell", Wire.Refusal("7003"));
        foreach (var button in (string[])["BT_BadgeBuy_Sell", "BtQs_R", "BtQs_C"]) Answer(button);
        AssertTray(2, 1);

        Wire.Intercept = null;
        foreach (var button in (string[])["BT_BadgeBuy_Sell", "BtQs_R", "BtQs_C"]) Answer(button);
        Assert.That((Coins, List.itemMax, IsDialogOpen), Is.EqualTo((coins, 28, false)));
        Assert.That(Game.Logged, Has.Some.Contains("\"badge_ids\":[1,2]"));
        AssertTray();
    }

    private UIStatusAllParamBadge Place(int place) => View.CreateParamTag<UIStatusAllParamBadge>("Badge", $"PARA_BADGE_{place:D2}");

    private void Move(int place, Vector2 to)
    {
        Game.Drag(PointOf(Place(place)), to);
        Game.Step(2);
    }

    private void AssertTray(params int[] ids)
    {
        Assert.That(OnTray, Is.EqualTo(ids.Concat(new int[10 - ids.Length])));
        Assert.That(Ticked, Is.EquivalentTo(ids));
        Assert.That(Game.Read("ImageText/ImgTxtBudgeCount"), Is.EqualTo($"{ids.Length:D2}"));
        Assert.That(Game.Read("ImageText/ImgTxtBuyMoney"), Is.EqualTo($"{ids.Sum(id => Owned(id)!.status.price)}"));
        Assert.That((View.IsButtonEnable("BT_BadgeBuy_Sell"), Copy == null), Is.EqualTo((ids is not [], true)));
    }
}
