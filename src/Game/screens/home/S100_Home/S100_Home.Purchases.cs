using VeskNetwork.Manager;
using static VeskSceneDefine;

// A purchase that was paid and never credited is found after the next login, and finished by the shop.
public sealed partial class S100_Home
{
    /// <summary>The store has not been asked for unfinished purchases since the last login.</summary>
    public static bool PaymentCheck { get; set; } = true;

    /// <summary>Its failures pass in silence: the player has asked for nothing.</summary>
    private void CheckPendingTransaction()
    {
        if (!PaymentCheck) return;
        PaymentCheck = false;
        var api = Calls.API_ShopJewel;
        (api.OnConnectionErrorAutoSetting, api.OnNotReachableErrorAutoSetting) = (false, false);
        api.OnSuccess = reply =>
        {
            if (IsLeft) PaymentCheck = true;        // the store may belong to the shop by now, so the next visit asks again
            else new InAppPurchase().Initialize(reply.contents, onRestorePayment: (_, _, _, _) => OfferToFinishPurchase());
        };
        ApiCaller.Instance.ExecAPI(api);
    }

    private void OfferToFinishPurchase()
    {
        if (IsLeft) return;
        DialogManager.Instance.OpenText($"{GameSettings.PaidCurrencyName}購入エラー", "未完了の購入処理が存在するため処理を行います。", () =>
        {
            S110_1_BillingShop.LoginProductCheck = true;
            Push(eSCENE.S110_1_BillingShop);
            return true;
        });
    }
}
