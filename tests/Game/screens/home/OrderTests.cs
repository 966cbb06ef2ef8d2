/*
 * Plays the order screen: collecting rewards by tab or singly, the guide's voice, the counts in
 * the menu and the change of day while the list is open. The tests press buttons against the test
 * server or put a prepared answer in its place, then compare the rows, dialogs and voice clip with
 * what is expected. Two tests also fetch the server's own state to compare the menu's numbers with
 * it.
 */
using VeskNetwork.Api.Instance;
using static VeskSceneDefine;

namespace Game.Tests;

public sealed class OrderTests : HomeTest
{
    private const string Orders = nameof(S700_1_OrderHome);
    private const string Names = "Text/Txt_Info";

    /// <summary>
    /// Empty while there is no clip, so that a comparison fails or goes on waiting instead of
    /// throwing.
    /// </summary>
    private static string Voice => SoundManager.Instance.audioSources["VOICE"].Clip?.Name ?? "";

    [Test]
    public void A_press_collects_the_rewards_of_one_tab_which_then_count_as_finished()
    {
        Start();
        Go("BT_Home_Home", Orders);
        Assert.That(Voice, Does.Match("_00[456]0$"));
        ChooseTab(1);
        game.Press("BT_Order_Accept");
        ExpectDialog("今日も顔を出す");
        game.Press("BtQs_C");
        // The collected order has left the list, and the two whose goal is not reached remain.
        Assert.That(Rows(Names), Is.EqualTo(["辻くらべに3回勝つ（コイン×500）", "バッジのレベルを3つ上げる（フォローポイント×50）"]));

        game.Press("BT_Order_FilterComplete");
        ExpectDialog("クエストを3回終える");
        game.Press("BT_CLOSE");
        ChooseTab(2);
        game.Press("BT_ParaList002", id: 1);
        ExpectDialog("クエストを20回終える");
        // The clip can start later than the dialog opens, so it is waited for.
        game.WaitUntil(() => Voice.EndsWith("_0080"));
        game.Press("BtQs_C");
        Go("BT_Order_Return", Home);
    }

    [Test]
    public void The_menu_counts_orders_and_presents_as_home_would()
    {
        Start();
        GoTo(eSCENE.S700_1_OrderHome);
        ChooseTab(1);
        game.Press("BT_Order_Accept");
        ExpectDialog("今日も顔を出す");
        AssertCounts();
        game.Press("BtQs_C");
        GoTo(eSCENE.S104_1_PresentboxHome);
        game.Press("BT_GetPresent", id: 0);
        ExpectDialog("プレゼントを受け取りました！");
        AssertCounts();

        void AssertCounts()
        {
            // Asks the server directly and waits for the reply, since Fetch only hands it to the
            // callback later.
            ResponseHome home = null!;
            game.Scene<VeskSceneBase>().Fetch(VeskNetwork.Api.ApiFactory.getInstance().API_Home, reply => home = reply);
            game.WaitUntil(() => home != null);
            var menu = MainMenuManager.Instance;
            Assert.That((menu.OrderNum, menu.PresentNum), Is.EqualTo((home.order_count, home.present_count)));
        }
    }

    [TestCase("BT_Order_Accept")]
    [TestCase("BT_ParaList002")]
    public void Orders_whose_day_has_ended_are_paid_and_named_all_the_same(string button)
    {
        Start(change: setup => setup with { Now = new(2026, 5, 13, 23, 58, 0) });
        GoTo(eSCENE.S700_1_OrderHome);
        ChooseTab(1);
        // From 23:58 to 00:03, with the list of the day before still on screen.
        game.Clock.Advance(TimeSpan.FromMinutes(5));
        game.Press(button);
        ExpectDialog("今日も顔を出す");
        // Both finished orders are named whichever button was pressed, though the second case
        // presses a single row. The rows then show the new day's progress, 0/3.
        Assert.That(DialogTexts(), Has.Some.Contains("クエストを3回終える"));
        Assert.That(Rows("ImageText/ImgTextAchive"), Has.Some.EqualTo("0/3"));

        ResponsePboxList box = null!;
        game.Scene<VeskSceneBase>().Fetch(VeskNetwork.Api.ApiFactory.getInstance().API_PboxList, reply => box = reply);
        game.WaitUntil(() => box != null);
        // A present with no time of receipt is still waiting in the box.
        Assert.That(MainMenuManager.Instance.PresentNum, Is.EqualTo(box.presents.Count(present => present.received_at_ut == 0)));
    }

    /// <summary>
    /// With none finished one of three remarks is heard; ten and eleven lie on either side of a
    /// limit and get different ones.
    /// </summary>
    [TestCase(0, "_00[123]0$")]
    [TestCase(10, "_0190$")]
    [TestCase(11, "_0200$")]
    public void The_guide_remarks_on_how_many_are_finished(int finished, string voice)
    {
        Start(nameof(S103_1_UserStatus));
        // Set before the scene is entered, because the list is asked for on the way in.
        Answer("/order/list", new ResponseOrderList { orders = [.. Enumerable.Repeat(Finished(), finished)] });
        GoTo(eSCENE.S700_1_OrderHome);
        game.Press("BT_Order_FilterComplete");
        game.Pause(0.5f);
        Assert.That(Voice, Does.Match(voice));

        static Packdata.Order Finished() =>
            new() { master_order = new() { type = 4 }, db_order = new() { received_reward = 1 }, reward = new() };
    }

    [Test]
    public void The_list_dialog_hands_on_the_orders_that_are_not_received()
    {
        Start(Orders);
        List<int> asked = [];
        ViewS700_1_OrderHome.ItemInfo[] orders = [new() { id = 7 }, new() { id = 8, received = true }, new() { id = 9 }];
        var scene = game.Scene<S700_1_OrderHome>();
        // The scene's own input is off while the dialog is opened over it by hand.
        scene.EventActive = false;
        DialogManager.Instance.OpenDialog700_6(scene.uiObjTable["700_1_OrderHome"], orders, isAchive: true, asked.Add, asked.AddRange);
        game.Press("BT_ParaList002", id: 2);
        game.Press("BT_Order_Accept");
        // The row with id 2 is the third order, 9, and goes to the first callback. Accepting all
        // then hands 7 and 9 to the second and leaves out 8, which is already received.
        Assert.That(asked, Is.EqualTo([9, 7, 9]));
    }
}
