/*
 * Drives the dye shop, the dye list and the trade-in as a player would, then checks what is shown,
 * what was sent to the server and what the cache holds. A test opens its screen with Start or
 * GoTo, presses buttons, and reads the cells back with Rows and Enabled. The rest of the class
 * supplies Cache, IsOn, PressTwice and the Yes button. The trade-in works by dragging between
 * fixed canvas points, which Card, Slot and FillSlots provide.
 */
using VeskNetwork.Api.Instance;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

// The dye shop, the list of dyes and the trade-in.
public partial class WardrobeTests
{
    private const string Shop = nameof(S903_1_DyeingShop);
    private const string Dye = "BT_Item_On";
    private const string DyeName = "Text/On_Txt";
    private const string Change = "/pallet_shop/change";
    private const string Trade = "/costume/pallet_trade";

    [Test]
    public void What_is_bought_is_sold_out_at_once_and_counted_with_what_was_held()
    {
        Start(Shop);
        Assert.That(Rows(DyeName), Has.Count.EqualTo(6));
        ChooseTab(1);
        game.Pause(1);
        // The pattern may be absent from the first stock. The change that fetches another is the
        // free one, so the coins end at 950 on either path, but the tab has to be chosen again.
        if (!Rows(DyeName).Contains("花丸の型紙"))
        {
            PressTwice("BtChange00", Change);       // brings the other patterns
            ChooseTab(1);
            game.Pause(1);
        }

        // The cell is found by its text because its position depends on the stock. Single also
        // fails if the pattern is offered twice.
        var place = ShownParts.FindAll(Dye).Single(cell => new TagManager(cell).GetComponent<Text>("Text", "On_Txt")!.Value == "花丸の型紙");
        game.Press(Dye, id: place.GetComponent<ZevLib.EventTrigger>()!.ButtonID);
        PressTwice(Yes, "/pallet_shop/buy");
        ExpectDialog("「花丸の型紙」の購入が完了しました\n所持数　2　→　3");
        // This comparison ignores order, so it proves that one of four went off but not which. The
        // next line ties the sold-out mark to the pressed cell.
        Assert.That(Enabled(Dye), Is.EquivalentTo([true, true, true, false]));
        Assert.That(ShownParts.FindAll("Icon/IconSoldout").Single().IsBelow(place));
        Assert.That(Rows("ImageText/ImageTxt_UserCoin"), Is.EqualTo(["100_000", "950"]));
    }

    /// <summary>
    /// Ten paid changes at 50 coins take 1000 down to 500, after which the button goes off. The
    /// free change costs nothing and follows its own countdown of eight hours.
    /// </summary>
    [Test]
    public void The_free_change_comes_back_by_itself_and_paid_ones_end_with_the_last()
    {
        Start(Shop);
        PressTwice("BtChange00", Change);
        game.Expect("ImageText/TIME", "07|59|57");
        for (var left = 10; left > 0; left--)
        {
            game.Press("BtChange01");
            ExpectDialog($"あと{left}回");
            game.Press(Yes);
        }

        game.WaitUntil(() => !IsOn("BtChange01"));
        Assert.That(game.Read("Text/Change"), Is.EqualTo("今日はここまで"));
        // Stops a minute early, reads the seconds left from the screen and goes on to two before
        // zero: at 40 it advances 38. A fixed jump would miss 00|00|01, because the presses above
        // use up game time too.
        game.Clock.Advance(TimeSpan.FromHours(8) - TimeSpan.FromMinutes(1));
        game.Step();
        game.Clock.Advance(TimeSpan.FromSeconds(int.Parse(game.Read("ImageText/TIME")![^2..]) - 2));
        game.Expect("ImageText/TIME", "00|00|01");
        game.Press("BtChange00");
        game.Expect("ImageText/TIME", "07|59|59");
        Assert.That((Rows(DyeName).Count, Cache.player_pack!.wallet.hasCoins), Is.EqualTo((6, 500)));

        // Getting the free change back does not lift the limit on paid ones; that takes the
        // further hour.
        Assert.That(game.Read("Text/Change"), Is.EqualTo("今日はここまで"));
        game.Clock.Advance(TimeSpan.FromHours(1));
        game.Expect("Text/Change", "入れ替える");
    }

    /// <summary>
    /// The question opens while a change still costs coins, and the eight hours pass before the
    /// answer. The price must follow the moment of the answer, so the coins stay at 1000 and a new
    /// countdown starts.
    /// </summary>
    [Test]
    public void A_change_that_has_become_free_under_the_question_costs_nothing()
    {
        Start(Shop);
        PressTwice("BtChange00", Change);
        game.Press("BtChange01");
        ExpectDialog("あと10回");
        game.Clock.Advance(TimeSpan.FromHours(8));
        game.Press(Yes);
        game.WaitUntil(() => wire.SentTo(Change).Count == 2);
        game.Expect("ImageText/TIME", "07|59|59");
        Assert.That(Cache.player_pack!.wallet.hasCoins, Is.EqualTo(1000));
    }

    [Test]
    public void Too_few_coins_buy_nothing_and_too_few_jewels_lead_to_their_shop()
    {
        Start(Shop);
        (Cache.player_pack!.db_player.credit, Cache.player_pack.wallet.hasCoins) = (0, 0);
        game.Press(Dye, id: 0);
        game.WaitUntil(() => game.PixelOf("BtQs_L") != null);
        Assert.That(IsOn(Yes), Is.False);
        game.Press("BtQs_L");
        ChooseTab(1);
        game.Press(Dye, id: 0);
        game.Press("BtQsTxt_R");
        game.WaitForScene(nameof(S109_1_Shop));
    }

    [Test]
    public void The_goods_come_back_after_a_refused_change()
    {
        Start(Shop);
        var goods = Rows(DyeName);
        // Silence leaves the request waiting, so that the emptied shelf can be seen. The refusal
        // is then handed to that same request, and the goods must return in their old order.
        wire.Disturb(Change, Wire.Silence);
        game.Press("BtChange00");
        Assert.That(Rows(DyeName), Is.Empty);
        Wire.Refusal("16001")(wire.SentTo(Change).Single());
        game.Press("BtQs_C");
        Assert.That(Rows(DyeName), Is.EqualTo(goods));
    }

    [Test]
    public void The_list_has_a_cell_for_each_stock_and_keeps_its_tab_when_the_order_turns()
    {
        Start();
        // Distinct times that rise with the ids give both sort orders one right answer. Taking out
        // the patterns leaves the third tab empty.
        Cache.materials!.ForEach(stock => stock.created_at_ut = 1_000 + stock.master_material.id);
        Cache.materials.RemoveAll(stock => stock.master_material.type == MasterData.Material.TYPE_PATTERN);
        GoTo(eSCENE.S903_2_1_DyeingListView);
        Assert.That(Rows(DyeName), Is.EqualTo(["なぞの葉っぱ"]));
        ChooseTab(1);
        Assert.That(Rows(DyeName).Prepend(game.Read("BtSort")), Is.EqualTo(["入手新しい順", "くさぎの水色", "玉ねぎの黄", "あかねの赤"]));
        game.Press("BtSort");
        Assert.That(Rows(DyeName).Prepend(game.Read("BtSort")), Is.EqualTo(["入手古い順", "あかねの赤", "玉ねぎの黄", "くさぎの水色"]));
        ChooseTab(2);
        Assert.That(game.Read("Text/Txt_Empty"), Does.Contain("染料ショップ"));
    }

    /// <summary>
    /// A card placed in a slot goes off, so the cells switched off count the filled slots: none
    /// after sorting, four once the fifth is dragged out again. BtOk stays off until the gap is
    /// closed.
    /// </summary>
    [Test]
    public void Five_units_of_one_dye_are_traded_for_a_colour_and_sorting_empties_the_slots()
    {
        Start(nameof(S903_3_1_DyeingGacha));
        FillSlots(3);
        game.Press("BtSort");
        Assert.That((Enabled(Dye).Contains(false), game.Read("DROP/SET00")), Is.EqualTo((false, (string?)null)));
        FillSlots(5);
        game.Drag(Slot(4), new(0, 280));
        Assert.That((IsOn("BtOk"), Enabled(Dye).Count(isOn => !isOn)), Is.EqualTo((false, 4)));
        game.Drag(Card(4), Slot(4));

        PressTwice("BtOk", Trade);
        ExpectDialog("を入手しました！");
        var colours = Cache.materials!.FindAll(stock => stock.master_material.type == MasterData.Material.TYPE_FIX);
        Assert.That(colours.Sum(stock => stock.db_material.amount), Is.EqualTo(7));
        Assert.That((Rows(DyeName).Count, IsOn("BtOk")), Is.EqualTo((1, false)));
    }

    /// <summary>
    /// The slots are not filled again after the refusal, so the second BtOk works only if the five
    /// cards are still in place. The second answer carries an empty receive_event.
    /// </summary>
    [Test]
    public void A_refused_trade_can_be_tried_again_and_one_without_a_prize_opens_no_dialog()
    {
        Start(nameof(S903_3_1_DyeingGacha));
        FillSlots(5);
        wire.Disturb(Trade, Wire.Refusal("16001"));
        game.Press("BtOk");
        game.Press("BtQs_C");
        Answer(Trade, new ResponseCostumePalletTrade { receive_event = new() });
        game.Press("BtOk");
        game.WaitUntil(() => game.Read("Text/Txt_Empty") != null);
        Assert.That(DialogManager.Instance.GetActive(), Is.False);
    }

    /// <summary>
    /// Centre of a card on the canvas, counted from 0 at the left: Card(4) is at (212, -215).
    /// </summary>
    private static Vector2 Card(int index) => new(-428 + 160 * index, -215);

    /// <summary>
    /// Slots lie 164 apart and cards 160, so the two rows need separate formulas: Slot(4) is at
    /// (202, 72).
    /// </summary>
    private static Vector2 Slot(int index) => new(-454 + 164 * index, 72);

    /// <summary>
    /// Puts card i into slot i. This relies on a placed card keeping its cell, switched off, so
    /// that the cards after it do not move up.
    /// </summary>
    private void FillSlots(int count)
    {
        game.Pause(0.2f);
        for (var i = 0; i < count; i++) game.Drag(Card(i), Slot(i));
    }
}
