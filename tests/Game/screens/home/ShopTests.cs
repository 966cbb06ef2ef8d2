/*
 * Checks the shops on two levels. The first tests feed models by hand and need no running game:
 * bonus percentages, tabs and the cost of an offer. The others open a shop scene and press its
 * buttons, comparing what is shown with what was sent over the wire. Where the server's own data
 * can't bring about a case, a prepared answer or a list filled by the test takes its place.
 */
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class ShopTests : HomeTest
{
    /// <summary>
    /// 25 free on 60 paid is 41.67 percent, and the fraction is cut off, not rounded. Nothing free
    /// gives no line, and nothing paid gives none either, where a percentage would mean dividing by
    /// zero.
    /// </summary>
    [TestCase(60u, 25u, "ボーナス41%(+25個)")]
    [TestCase(60u, 0u, "")]
    [TestCase(0u, 25u, "")]
    public void A_bonus_is_a_whole_percentage_of_what_is_paid_for(uint paid, uint free, string line) => Assert.That(
        new ModelS110_1_BillingShop.ShopJewelContent(new() { coin_payment = paid, coin_free = free }).GetBonusText(first: false),
        Is.EqualTo(line));

    [Test]
    public void Tabs_follow_the_offers_that_are_displayed()
    {
        // Five offers on four tabs: 5 isn't displayed and 3 occurs twice, so three tabs remain.
        var offers = ((int[])[3, 5, 1, 3, 2]).Select(tab => new MasterData.Trade { tab_id = tab, display = tab == 5 ? 0 : 1 });
        var model = new ModelS111_Coupon { trades = [.. offers.Select(offer => new Packdata.Trade { master_shop_content = offer })] };
        Assert.That(model.Tabs.Select(tab => tab._m_name), Is.EqualTo(["期間限定", "アイテム\n交換", "衣装引換"]));
    }

    /// <summary>
    /// The offer belongs to event 1 and costs 7 of its second resource, so 7 held is just enough
    /// and 6 is not. For event 2 the model knows no such event; the cost stays empty and the trade
    /// is allowed.
    /// </summary>
    [TestCase(1, 7u, "シール", 7, true)]
    [TestCase(1, 6u, "シール", 7, false)]
    [TestCase(2, 6u, "", 0, true)]
    public void An_offer_of_an_event_costs_its_resource(int eventID, uint held, string name, int needed, bool isPossible)
    {
        var model = new ModelS111_Coupon
        {
            trades = [new() { master_shop_content = new() { id = 9, event_id = eventID, event_res_index = 2, event_res_amount = 7 } }],
            events = [new() { master_event = new() { id = 1, res2_name = "シール" }, db_event = new() { ev_res_2 = held } }],
        };
        Assert.That((model.IsTrade(9, out var cost, out _), cost.Name, cost.Needed), Is.EqualTo((isPossible, name, needed)));
    }

    [Test]
    public void An_exchange_counts_down_and_one_coupon_short_is_refused_without_asking_the_server()
    {
        Start(nameof(S111_Coupon));
        // Ten pieces and six coupons at first. Two exchanges at one coupon each leave eight and
        // four, one short of the five that the next offer costs.
        Assert.That((game.Read("ImageText/ItemCount"), game.Read("ImageText/TicketCount1")), Is.EqualTo(("10", "6")));
        for (var i = 0; i < 2; i++)
        {
            game.Press("BT_GetItem", id: 0);
            game.Press("BtSP_R");
            game.Expect("Text/Title", "解放");
            Assert.That(game.Read("Text/TxtPartsC"), Does.Contain("プレゼントボックス"));
            game.Press("BtQs_C");
        }

        game.Press("BT_GetItem", id: 1);
        game.Expect("Text/Title", "素材が足りません");
        Assert.That(game.Read("Text/TxtPartsC"), Does.EndWith("必要数5 , 所持数4 "));
        // Still two requests after the third attempt, so the refusal came from the game itself.
        Assert.That((game.Read("ImageText/ItemCount"), wire.SentTo("/trade/exec").Count), Is.EqualTo(("8", 2)));
    }

    [TestCase(1, "_0070")]
    [TestCase(0, "_0090")]
    public void The_shopkeeper_says_so_when_the_last_one_is_gone(int left, string voice)
    {
        Start(nameof(S111_Coupon));
        // The prepared answer sets how many remain after the exchange, which picks the line
        // spoken: one left gives the usual voice, none left the other.
        Answer("/trade/exec", new ResponseTradeExec { trades = [new() { master_shop_content = new() { id = 1, enable_count = left } }] });
        game.Press("BT_GetItem", id: 0);
        game.Press("BtSP_R");
        game.WaitUntil(() => SoundManager.Instance.audioSources["VOICE"].Clip?.Name.EndsWith(voice) ?? false);
    }

    /// <summary>
    /// The third tab is chosen before the refresh. With three tabs left it's the third again, here
    /// tab 2; with two it falls back to the last, tab 1; with none no item is shown.
    /// </summary>
    [TestCase(new[] { 3, 1, 2 }, "tab 2")]
    [TestCase(new[] { 3, 1 }, "tab 1")]
    [TestCase(new int[0], null)]
    public void A_refresh_keeps_the_third_tab_or_takes_the_last_there_is(int[] tabsLeft, string? shown)
    {
        Start(nameof(S111_Coupon));
        var view = new ViewS111_Coupon(game.Scene<VeskSceneBase>().uiObjTable[ViewS111_Coupon.Template]);
        Refresh([3, 1, 2]);
        game.Press(ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomSwitchTab.TabButtonName, id: 2);
        Refresh(tabsLeft);
        Assert.That(game.Read("Text/ItemName_Txt"), Is.EqualTo(shown));

        void Refresh(int[] tabs)
        {
            view.ClearList();
            foreach (var tab in tabs) view.AddList(new() { _m_tabID = tab, _m_title = $"tab {tab}" });
            // Hands back the index chosen before the refresh, which may now lie beyond the end of
            // the list.
            view.SelectTab(view._m_selectTab, [.. tabs.Select(tab => new ViewS111_Coupon.TTabItem("", tab))]);
            game.Pause(0.5f);
        }
    }

    [Test]
    public void The_menu_shows_the_jewels_and_after_midnight_the_way_back_to_it_leads_home()
    {
        Start(nameof(S109_1_Shop));
        Assert.That(game.Read("ImageText/ImageTxt_UserCoin"), Is.EqualTo("1_000"));
        Go("BT_Button01", nameof(S111_Coupon));
        // Emptying the cache does what midnight does, so the same return button now leads to home
        // and not to the shop menu.
        ApiCaller.Instance.cache.ForceDeleteCache();
        Go("BT_111_Return", nameof(S100_Home));
    }

    [Test]
    public void A_sample_item_is_stamped_at_its_press_and_switched_off_at_the_next_event()
    {
        Start(nameof(S112_ItemShop));
        // Looked up before the press and kept, because its state is asked for only after a further
        // click elsewhere.
        var button = game.Host.World.FindComponents<ZevLib.EventTrigger>().Single(one => one is { ButtonName: "BT_GetItem", ButtonID: 2 });
        game.Press("BT_GetItem", id: 2);
        Assert.That(ZevLib.SpriteStudioEngine.Utility.ShownParts.FindAll("Icon/Icon_Stamp").Count(), Is.EqualTo(1));
        game.Click(0, 280);
        Assert.That(button.Enable, Is.False);
    }
}
