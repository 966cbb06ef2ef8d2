namespace VeskNetwork.Store;

/// <summary>A consumable product. One that has been charged for also carries its transaction and receipt.</summary>
public sealed record StoreProduct(string Id, string Name, int Price)
{
    public bool IsAvailable => Price > 0;

    public string TransactionId { get; init; } = "";

    /// <summary>The JSON of an <see cref="InAppPurchase.AndroidReceipt"/>.</summary>
    public string Receipt { get; init; } = "";
}

public enum PurchaseFailure { Cancelled, StoreUnavailable, ProductUnavailable }

/// <summary>Whom the store answers, always on a later frame.</summary>
public interface IStoreListener
{
    void OnInitializeFailed(string reason);

    /// <summary>The player was charged. The purchase comes again at every initialisation until it is confirmed.</summary>
    void ProcessPurchase(StoreProduct product);

    void OnPurchaseFailed(StoreProduct product, PurchaseFailure reason);

    void OnInitialized(StandInStore controller);
}
