using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Store;
using ZevLib;
using static GameSettings;

// What the player sees and hears of a purchase. Checkout takes its steps, and goes on with them if the screen is left meanwhile.
public sealed partial class S110_1_BillingShop
{
    private readonly InAppPurchase _m_inAppPurchase = new();

    /// <summary>Purchases that an earlier run left unfinished, each as the step that finishes it.</summary>
    private readonly List<Action> unfinished = [];

    /// <summary>The texts of "購入完了" that wait for their turn.</summary>
    private readonly Queue<string> completed = [];

    private Checkout checkout = null!;
    private double _m_inAppPurchaseInitializeStartTime;
    private bool hasStoreFailed;

    /// <summary>Home has found an unfinished purchase, and the player has agreed there to finish it.</summary>
    public static bool LoginProductCheck { get; set; }

    private static bool IsPlayerFree =>
        !DialogManager.Instance.GetActive() && !UIConnectionManager.Instance.IsOpen() && !SceneManager.Instance.IsEntryScene;

    /// <summary>Nothing is listed any more.</summary>
    public void CbInAppPurchaseInitializeFailure()
    {
        hasStoreFailed = true;
        model.shopJewelContents.Clear();
    }

    protected override void EventUpdate()
    {
        if (!IsPlayerFree) return;
        if (completed.TryDequeue(out var text)) DialogManager.Instance.OpenText("購入完了", text, null);
        else if (unfinished.Count > 0) OfferToFinish();
    }

    private void OpenStore(List<MasterData.Shop> rows)
    {
        checkout = new Checkout(_m_inAppPurchase)
        {
            OnPreparing = () => WhileHere(UIConnectionManager.Instance.Open),
            OnSubmitting = () => WhileHere(ShowSubmit),
            OnCredited = (product, reply) => WhileHere(() => ShowCredit(product, reply)),
            OnAlreadyCredited = _ => WhileHere(ShowEarlierCredit),
            OnInterrupted = (why, retry) => WhileHere(() => OfferRetry(why, retry)),
            OnFatalError = error => WhileHere(() => CbPaymentFatalError(error)),
        };
        _m_inAppPurchase.Initialize(
            rows, CbInAppPurchaseInitializeComplete, CbInAppPurchaseInitializeFailure,
            CbPaymentConfirm, CbRestorePayment, () => WhileHere(CbPaymentCancel));
        _m_inAppPurchaseInitializeStartTime = Time.SinceStart;
    }

    private void WhileHere(Action show)
    {
        if (!IsLeft) show();
    }

    private void CbInAppPurchaseInitializeComplete(IReadOnlyList<StoreProduct> products) => model.MatchWith(products);

    private void DrawPresentBtn(ViewS110_1_BillingShop.TInfo row)
    {
        Log.Info($"SelectItem {row._m_name}");
        EventManager.Instance.Disable = true;
        checkout.Buy(model.shopJewelContents.Find(content => content.id == row._m_shopItemID)!.productId);
        ShopVoice.PlayVoice(ShopVoice.VOICE_TYPE.SELECT);
    }

    private void CbPaymentConfirm(string signature, int payment, string receipt, StoreProduct product)
    {
        EventManager.Instance.Disable = false;
        AttributionHelper.Instance.PurchaseEvent(product.Price, signature);
        checkout.Finish(signature, payment, receipt, product);
    }

    private void CbRestorePayment(string signature, int payment, string receipt, StoreProduct product) =>
        unfinished.Add(() => checkout.Finish(signature, payment, receipt, product));

    private static void CbPaymentCancel()
    {
        Release();
        DialogManager.Instance.OpenText($"{PaidCurrencyName}購入キャンセル", "購入をキャンセルしました。", null);
    }

    private void OfferToFinish()
    {
        if (LoginProductCheck) FinishAll();
        else DialogManager.Instance.OpenText($"{PaidCurrencyName}購入エラー", "未完了の購入処理が存在するため処理を行います。", FinishAll);
        LoginProductCheck = false;
    }

    private bool FinishAll()
    {
        foreach (var finish in unfinished) finish();
        unfinished.Clear();
        return true;
    }

    private static void ShowSubmit()
    {
        ShopVoice.PlayVoice(ShopVoice.VOICE_TYPE.BUY);
        UIConnectionManager.Instance.Open();
    }

    private void ShowCredit(StoreProduct product, ResponsePaymentSubmit reply)
    {
        // Before the player's row is replaced, which ends the bonus of the first purchase.
        completed.Enqueue(model.FindProductData(product.Id) is { } content
            ? $"{PaidCurrencyName}を{content.amountPay + content.Bonus(model.IsFirstPurchase)}個手に入れました。"
            : $"{PaidCurrencyName}を手に入れました。");
        (model.player.db_player, model.player.wallet) = (reply.db_player, reply.wallet ?? model.player.wallet);
        OnRefresh();
        if (!checkout.IsBusy) Release();
    }

    private void ShowEarlierCredit()
    {
        completed.Enqueue(VeskErrorCode.SearchCode(VeskErrorCode.CodeOf(Error.ReceiptUsed))._m_text);
        if (!checkout.IsBusy) Release();
        Send(Calls.API_ShopJewel, reply =>
        {
            model.player = reply.player_pack;
            OnRefresh();
        });
    }

    private static void OfferRetry(TransferState why, Action retry)
    {
        Release();
        var trouble = why == TransferState.NotReachable ? IApiErrorScreen.NotReachable + "。" : IApiErrorScreen.TimedOut;
        DialogManager.Instance.OpenText(IApiErrorScreen.Title, $"{trouble}\nリトライします。", () =>
        {
            retry();
            return true;
        });
    }

    private void CbPaymentFatalError(ApiException error)
    {
        Release();
        CbRequestFatalError(error);
    }

    /// <summary>The player may press again.</summary>
    private static void Release()
    {
        EventManager.Instance.Disable = false;
        UIConnectionManager.Instance.Close();
    }
}
