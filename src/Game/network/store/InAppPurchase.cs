using System.Text;
using VeskNetwork.Store;

/// <summary>The game's side of the store. It remembers which payment of the server belongs to which charge.</summary>
public sealed class InAppPurchase : IStoreListener
{
    private Action<IReadOnlyList<StoreProduct>>? OnInitializeComplete;
    private Action? OnInitializeFailure;
    private PaymentFunc? OnPaymentConfirm;
    private PaymentFunc? OnRestorePayment;
    private Action? OnPaymentCancel;
    private StandInStore? _m_controller;

    /// <summary>The server's payment for the purchase that this object has started; 0 for none.</summary>
    private int _m_dravikTransactionID;

    private bool _m_purchaseStart;

    /// <param name="dravikTransactionID">0 where no payment is known for the charge.</param>
    public delegate void PaymentFunc(string signature, int dravikTransactionID, string receipt, StoreProduct product);

    public bool IsInitalizeCompleted { get; private set; }

    /// <summary>Starts the store, which then hands every interrupted purchase to <paramref name="onRestorePayment"/>.</summary>
    public void Initialize(
        List<MasterData.Shop> rows,
        Action<IReadOnlyList<StoreProduct>>? onInitializeComplete = null,
        Action? onInitializeFailure = null,
        PaymentFunc? onPaymentConfirm = null,
        PaymentFunc? onRestorePayment = null,
        Action? onPaymentCancel = null)
    {
        Log.Info("initialize");
        (OnInitializeComplete, OnInitializeFailure) = (onInitializeComplete, onInitializeFailure);
        (OnPaymentConfirm, OnRestorePayment, OnPaymentCancel) = (onPaymentConfirm, onRestorePayment, onPaymentCancel);
        foreach (var row in rows) Log.Info($"Product id : {row.product_id}");
        StandInStore.Instance.Initialize(this, rows.Select(row => new StoreProduct(row.product_id, row.name, (int)row.yen)));
    }

    /// <returns>False, with nothing started, while the store is not ready.</returns>
    public bool Purchase(string productId, int dravikTransactionID)
    {
        if (_m_controller == null)
        {
            Log.Info("_m_controller : True");
            return false;
        }

        Log.Info(productId);
        (_m_purchaseStart, _m_dravikTransactionID) = (true, dravikTransactionID);
        _m_controller.InitiatePurchase(productId);
        return true;
    }

    /// <summary>Only once the server has credited it: the store then forgets the purchase.</summary>
    public void ConfirmPendingPurchase(StoreProduct? product)
    {
        Log.Info("ConfirmPendingPurchase");
        _m_purchaseStart = false;
        if (product == null) return;
        _m_controller?.ConfirmPendingPurchase(product);
        _m_dravikTransactionID = 0;
        Preferences.Current.Delete(product.TransactionId);
        Preferences.Current.Flush();
    }

    public void OnInitializeFailed(string reason)
    {
        Log.Warning($"OnInitializeFailed: {reason}");
        IsInitalizeCompleted = false;
        OnInitializeFailure?.Invoke();
    }

    public void ProcessPurchase(StoreProduct product)
    {
        Log.Info("ProcessPurchase");
        if (_m_dravikTransactionID != 0)
        {
            Preferences.Current.SetInt(product.TransactionId, _m_dravikTransactionID);
            Preferences.Current.Flush();

            // A payment belongs to one charge: the next that is handed over must not take it too.
            _m_dravikTransactionID = 0;
        }

        var payload = Json.Read<AndroidReceipt.PayloadData>(Json.Read<AndroidReceipt>(product.Receipt).Payload);
        var receipt = Convert.ToBase64String(Encoding.UTF8.GetBytes(payload.json));
        PaymentConfirm(payload.signature, Preferences.Current.GetInt(product.TransactionId), receipt, product);
    }

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailure reason)
    {
        Log.Warning($"OnPurchaseFailed: {reason}");
        _m_dravikTransactionID = 0;
        OnPaymentCancel?.Invoke();
    }

    public void OnInitialized(StandInStore controller)
    {
        Log.Info("OnInitialized");
        _m_controller = controller;
        OnInitializeComplete?.Invoke(controller.Products);
        IsInitalizeCompleted = true;
    }

    public void OnDeferred(StoreProduct product) => Log.Info($"Purchase deferred: {product.Id}");

    private void PaymentConfirm(string signature, int dravikTransactionID, string receipt, StoreProduct product) =>
        (_m_purchaseStart ? OnPaymentConfirm : OnRestorePayment)?.Invoke(signature, dravikTransactionID, receipt, product);

    /// <summary>The store's receipt; its <c>Payload</c> is the JSON of a <see cref="PayloadData"/>.</summary>
    public sealed class AndroidReceipt
    {
        public string Store = "";
        public string TransactionID = "";
        public string Payload = "";

        /// <summary>What was bought, and the store's signature of that text.</summary>
        public sealed class PayloadData
        {
            public string json = "";
            public string signature = "";
        }
    }
}
