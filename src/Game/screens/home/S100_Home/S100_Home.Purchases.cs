using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using static VeskSceneDefine;

// A purchase that was paid and never credited is found after the next login, and finished by the shop.
public sealed partial class S100_Home
{
    /// <summary>The store has not been asked for unfinished purchases since the last login.</summary>
    public static bool PaymentCheck { get; set; } = true;

    private ApiShopJewel? purchaseCheck;

    /// <summary>Its failures pass in silence: the player has asked for nothing.</summary>
    private void CheckPendingTransaction()
    {
        if (!PaymentCheck) return;
        PaymentCheck = false;
        var api = purchaseCheck = Calls.API_ShopJewel;
        ApiCaller.Instance.Ask(api).Then(call =>
        {
            if (call.Value is { } shop) new InAppPurchase().Initialize(shop.contents, onRestorePayment: (_, _, _, _) => OfferToFinishPurchase());
        });
    }

    /// <summary>
    /// An answer that comes later would bring back the purse of now, and the store may be the shop's by then. The next visit asks again.
    /// </summary>
    private void DropPurchaseCheck()
    {
        if (purchaseCheck is { IsApiDone: false } late) late.isAbortApi = PaymentCheck = true;
    }

    private void OfferToFinishPurchase()
    {
        if (IsLeaving)
        {
            PaymentCheck = true;
            return;
        }

        DialogManager.Instance.OpenText($"{GameSettings.PaidCurrencyName}購入エラー", "未完了の購入処理が存在するため処理を行います。", () =>
        {
            S110_1_BillingShop.LoginProductCheck = true;
            Push(eSCENE.S110_1_BillingShop);
            return true;
        });
    }
}
