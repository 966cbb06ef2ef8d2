using VeskNetwork.Api;
using VeskNetwork.Store;
using ZevLib;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>The sample player has 1,000 jewels, and registers as a small child, who may spend 5,000 yen a month.</summary>
public sealed class JewelShopTests : HomeTest
{
    private const string Shop = nameof(S110_1_BillingShop);
    private const string Unfinished = "未完了の購入処理が存在するため処理を行います。";

    [Test]
    public void The_first_purchase_has_its_own_bonus_and_the_month_has_a_limit()
    {
        StartRegistered();
        Assert.That(game.Read("Text/Txt_Name"), Is.EqualTo("ひとにぎり 100個"));
        Assert.That((game.Read("Text/Txt_Bonus"), game.Read("Text/Txt_Limit")), Is.EqualTo(("ボーナス20%(+20個)", "初回限定")));
        Buy(row: 1);
        Acknowledge("ジュエルを600個手に入れました。");
        Buy(row: 1);
        Acknowledge("ジュエルを530個手に入れました。");
        Assert.That((game.Read("Text/Txt_Bonus"), game.Read("Text/Txt_Limit")), Is.EqualTo(("", "")));

        game.Press("BT_Item", id: 3);
        Acknowledge("年齢による課金制限額を超えています。");
        game.Press("BT_Item", id: 0);
        game.Press("BtSP_L");
        Acknowledge("購入をキャンセルしました。");
        AssertRestsWith("2_130");
    }

    [TestCase(false, "ジュエルを120個手に入れました。")]
    [TestCase(true, "そのアイテムは受け取り済みです。")]
    public void A_purchase_during_which_the_game_died_is_credited_once_at_the_next_visit(bool serverHeard, string told)
    {
        StartRegistered();
        wire.Disturb("/payment/submit", serverHeard ? wire.LoseAnswer : Wire.Silence);
        Buy(row: 0);
        game.Pause(2);

        Restart();
        Acknowledge(Unfinished);
        Acknowledge(told);
        AssertRestsWith("1_120");
        Restart();
        AssertRestsWith("1_120");
    }

    [TestCase("/payment/prepare", false, "ジュエルを120個手に入れました。")]
    [TestCase("/payment/submit", true, "そのアイテムは受け取り済みです。")]
    public void A_step_whose_answer_was_lost_is_tried_again(string path, bool hasAgreed, string told)
    {
        StartRegistered();
        wire.Disturb(path, wire.LoseAnswer);
        game.Press("BT_Item", id: 0);
        if (hasAgreed) game.Press("BtSP_R");
        game.WaitUntil(() => game.Read("Text/Title") == "通信エラー");
        Assert.That(game.Read("Text/TxtPartsC"), Does.EndWith("リトライします。"));

        wire.Intercept = null;
        game.Press("BtQs_C");
        if (!hasAgreed) game.Press("BtSP_R");
        Acknowledge(told);
        AssertRestsWith("1_120");
    }

    [TestCase(Shop)]
    [TestCase(nameof(S100_Home))]
    public void Two_unfinished_purchases_need_one_question_and_each_is_told(string askedAt)
    {
        StartRegistered();
        wire.Disturb("/payment/submit", Wire.Refusal("12002"));
        foreach (var row in (int[])[0, 1])
        {
            Buy(row);
            Acknowledge("年齢による課金制限額を超えています。");
        }

        Restart(askedAt);
        Acknowledge(Unfinished);
        Acknowledge("ジュエルを120個手に入れました。");
        Acknowledge("ジュエルを530個手に入れました。");
        AssertRestsWith("1_650");
        Assert.That(S110_1_BillingShop.LoginProductCheck, Is.False);

        Go("BT_BillingShop_Return", nameof(S100_Home));
        game.Pause(1);
        Assert.That(DialogManager.Instance.GetActive(), Is.False);
    }

    [Test]
    public void A_purchase_of_a_pack_that_is_no_longer_listed_is_told_without_an_amount()
    {
        StartRegistered();
        wire.Disturb("/payment/submit", Wire.Refusal("12002"));
        Buy(row: 0);
        Acknowledge("年齢による課金制限額を超えています。");

        wire.Intercept = null;
        game.Scene<VeskSceneBase>().Next(eSCENE.S110_1_BillingShop);
        game.Expect("Text/TxtPartsC", Unfinished);
        game.Scene<S110_1_BillingShop>().CbInAppPurchaseInitializeFailure();
        Acknowledge(Unfinished);
        Acknowledge("ジュエルを手に入れました。");
        AssertRestsWith("1_120");
    }

    [Test]
    public void A_refused_month_of_birth_is_asked_for_again_and_cancelling_leaves()
    {
        Start(Shop);
        wire.Disturb("/birthmonth/update", Wire.Refusal("11001"));
        Register();
        Acknowledge("誕生日が未来に設定されています。");
        Go("BtQsTxt_L", nameof(S100_Home));
    }

    [Test]
    public void Maintenance_during_a_purchase_leaves_the_player_able_to_press()
    {
        StartRegistered();
        wire.Disturb("/payment/prepare", Wire.Refusal("1007"));
        game.Press("BT_Item", id: 0);
        game.WaitForScene("Maintenance");
        Assert.That(EventManager.Instance.Disable, Is.False);
    }

    [Test]
    public void Maintenance_while_the_store_asks_leaves_the_player_able_to_press()
    {
        StartRegistered();
        game.Press("BT_Item", id: 0);
        game.Expect("Text/Title", "購入の確認");
        wire.Disturb("/get_summary", Wire.Refusal("1007"));
        game.Scene<VeskSceneBase>().Send(ApiFactory.getInstance().API_GetSummary, _ => { });
        game.WaitForScene("Maintenance");
        Assert.That((EventManager.Instance.Disable, UIConnectionManager.Instance.IsOpen()), Is.EqualTo((false, false)));
    }

    [Test]
    public void A_store_that_is_down_gives_an_empty_list_at_once()
    {
        Start(nameof(S109_1_Shop));
        StandInStore.Instance.IsOpen = false;
        game.Press("BT_Button00");
        Assert.That(game.WaitForScene(Shop), Is.LessThan(5 * 30));
        Assert.That((game.Read("BT_Item"), game.Read("Text/Txt_Empty") != null), Is.EqualTo(((string?)null, true)));
    }

    [Test]
    public void Who_lacks_jewels_is_led_to_the_shop_and_back_to_the_same_draw()
    {
        Start(nameof(S350_2_GachaInfo));
        wire.Disturb("/gacha/jewel", Wire.Refusal("9001"));
        game.Press("BT_GACHA_9REN");
        game.Press("BtSP_R");
        game.Expect("Text/Title", "ガチャ失敗");
        game.Press("BtSP_R");
        Register();
        Buy(row: 0);
        Acknowledge("ジュエルを120個手に入れました。");
        game.Press("BT_BillingShop_Return");

        game.WaitForScene(nameof(S350_2_GachaInfo));
        Assert.That(StatusManager.Instance.SceneData.Gacha._m_gachaID, Is.EqualTo("jewel_gacha"));
        AssertRestsWith("1_120");
    }

    private void StartRegistered()
    {
        Start(Shop);
        Register();
    }

    private void Register()
    {
        foreach (var button in (string[])["Dropdown/Year", "2025", "BtQsTxt_R"]) game.Press(button);
    }

    private void Restart(string scene = Shop)
    {
        game.Dispose();
        Start(scene);
    }

    private void Buy(int row)
    {
        game.Press("BT_Item", id: row);
        game.Press("BtSP_R");
    }

    private void Acknowledge(string text)
    {
        game.Expect("Text/TxtPartsC", text);
        game.Press("BtQs_C");
    }

    private void AssertRestsWith(string jewels)
    {
        game.Pause(1);
        Assert.That(game.Read("ImageText/ImageTxt_UserCoin"), Is.EqualTo(jewels));
        Assert.That((DialogManager.Instance.GetActive(), UIConnectionManager.Instance.IsOpen(), EventManager.Instance.Disable),
            Is.EqualTo((false, false, false)));
    }
}
