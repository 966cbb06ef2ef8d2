using VeskNetwork.Store;

namespace Game.Tests;

public sealed class PurchaseTests : NetworkTest
{
    private int paidBefore;
    private Action? retry;

    public enum BreakOff { Charged, PaymentForgotten, SubmitUnsent, AnswerLost, PaymentClosed }

    private int Bought => Call(Calls.API_GetSummary).has_paid_coins - paidBefore;

    [SetUp]
    public void BecomeAnAdult()
    {
        SignUp();
        Call(Calls.API_BirthMonthUpdate, request => request.birth_year_month = "1990-03");
        paidBefore = Call(Calls.API_GetSummary).has_paid_coins;
    }

    [TestCase(true, true, "credited jewel_100", 100)]
    [TestCase(false, true, "cancelled", 0)]
    [TestCase(true, false, "cancelled", 0)]
    public void Only_a_purchase_that_player_and_store_agree_to_brings_jewels(bool agrees, bool storeIsOpen, string end, int jewels)
    {
        var checkout = OpenShop();
        StandInStore.Instance.AskToBuy = (product, answer) => answer(agrees && product.Price == 120);
        StandInStore.Instance.IsOpen = storeIsOpen;
        checkout.Buy("jewel_100");
        Assert.That((TakeEnds(), Bought), Is.EqualTo((end, jewels)));
        AssertNothingIsLeft();
    }

    [TestCase(BreakOff.Charged, "credited jewel_100")]
    [TestCase(BreakOff.PaymentForgotten, "credited jewel_100")]
    [TestCase(BreakOff.SubmitUnsent, "credited jewel_100")]
    [TestCase(BreakOff.PaymentClosed, "credited jewel_100")]
    [TestCase(BreakOff.AnswerLost, "already credited")]
    public void A_purchase_that_is_broken_off_is_completed_exactly_once_after_the_next_start(BreakOff step, string end)
    {
        var checkout = OpenShop(finishes: step is BreakOff.SubmitUnsent or BreakOff.AnswerLost);
        Wire.Disturb("/payment/submit", step == BreakOff.AnswerLost ? Wire.LoseAnswer : Wire.Silence);
        checkout.Buy("jewel_100");
        Game.Pause(2);
        if (step == BreakOff.PaymentForgotten) Preferences.Current.Delete(Ends.Single().Split(' ')[^1]);
        Ends.Clear();
        if (step == BreakOff.PaymentClosed) Call(Calls.API_PaymentPrepare, request => request.product_id = "jewel_500");

        Restart();
        LogIn();
        OpenShop();
        Assert.That((TakeEnds(), Bought), Is.EqualTo((end, 100)));
        AssertNothingIsLeft();
    }

    [Test]
    public void Two_interrupted_purchases_keep_their_own_payments_and_both_arrive()
    {
        var checkout = OpenShop(finishes: false);
        checkout.Buy("jewel_100");
        var first = TakeEnds();
        checkout.Buy("jewel_500");
        var second = TakeEnds();

        OpenShop(finishes: false);
        Assert.That(TakeEnds(), Is.EqualTo($"{first}, {second}"));
        OpenShop();
        Assert.That((TakeEnds(), Bought), Is.EqualTo(("credited jewel_100, credited jewel_500", 600)));
    }

    [Test]
    public void A_payment_that_the_server_keeps_forgetting_is_renewed_once_and_the_charge_is_kept()
    {
        var checkout = OpenShop();
        Wire.Disturb("/payment/submit", Refusal("12003"));
        checkout.Buy("jewel_100");
        Assert.That((TakeEnds(), Wire.SentTo("/payment/submit").Count), Is.EqualTo(("fatal 12003", 2)));

        Wire.Intercept = Wire.Deliver;
        OpenShop();
        Assert.That((TakeEnds(), Bought), Is.EqualTo(("credited jewel_100", 100)));
    }

    [TestCase("/payment/prepare")]
    [TestCase("/payment/submit")]
    public void A_step_that_timed_out_can_be_tried_again(string path)
    {
        var checkout = OpenShop();
        Wire.Disturb(path, Wire.Silence);
        checkout.Buy("jewel_100");
        Assert.That(TakeEnds(), Is.EqualTo("TimedOut"));

        Wire.Intercept = null;
        retry!();
        Assert.That((TakeEnds(), Bought), Is.EqualTo(("credited jewel_100", 100)));
    }

    [Test]
    public void A_credited_purchase_is_confirmed_even_if_the_shop_then_fails()
    {
        OpenShop(onCredited: () => throw new ApiInvalidCacheException("no product")).Buy("jewel_100");
        Assert.That(TakeEnds(), Is.EqualTo("fatal no product"));
        AssertNothingIsLeft();
    }

    private Checkout OpenShop(bool finishes = true, Action? onCredited = null)
    {
        var purchases = new InAppPurchase();
        var checkout = new Checkout(purchases)
        {
            OnCredited = (product, _) => (onCredited ?? (() => Ends.Add($"credited {product.Id}")))(),
            OnAlreadyCredited = _ => Ends.Add("already credited"),
            OnFatalError = error => Ends.Add($"fatal {error.game_errorcode ?? error.msg}"),
            OnInterrupted = (why, again) =>
            {
                Ends.Add($"{why}");
                retry = again;
            },
        };
        InAppPurchase.PaymentFunc onCharged = finishes
            ? checkout.Finish
            : (_, payment, _, product) => Ends.Add($"payment {payment} for {product.TransactionId}");

        StandInStore.Instance.AskToBuy = (_, answer) => answer(true);
        purchases.Initialize(Call(Calls.API_ShopJewel).contents, null, null, onCharged, onCharged, () => Ends.Add("cancelled"));
        Game.WaitUntil(() => purchases.IsInitalizeCompleted);
        return checkout;
    }

    private void AssertNothingIsLeft()
    {
        Restart();
        LogIn();
        OpenShop(finishes: false);
        Assert.That(Ends, Is.Empty);
    }
}
