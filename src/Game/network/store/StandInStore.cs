using System.Security.Cryptography;
using System.Text;

namespace VeskNetwork.Store;

/// <summary>Plays the app store, without real money: it asks, signs a receipt, and remembers a purchase until it is confirmed.</summary>
public sealed class StandInStore : Immortal<StandInStore>
{
    private const string UnfinishedFile = "store.json";

    private IStoreListener? listener;
    private byte[] key = [];

    /// <summary>Shows the product's price and answers whether the player buys.</summary>
    public Action<StoreProduct, Action<bool>> AskToBuy { get; set; } = StoreQuestion.Ask;

    /// <summary>Switched off, it fails like a store that is down.</summary>
    public bool IsOpen { get; set; } = true;

    public IReadOnlyList<StoreProduct> Products { get; private set; } = [];

    private List<Charge> Unfinished => field ??= Host.Current.Files.Read(UnfinishedFile, bytes => Json.Read<List<Charge>>(bytes)) ?? [];

    /// <summary>Starts the store for a listener, who takes the place of the one before.</summary>
    public void Initialize(IStoreListener newListener, IEnumerable<StoreProduct> products)
    {
        (listener, Products) = (newListener, [.. products]);
        var keyPath = VeskGame.Options.StoreKeyFile;
        Host.Current.Workers.Run(() => Convert.FromHexString(File.ReadAllText(keyPath).Trim())).Then(read =>
        {
            if (listener != newListener) return;
            if (!IsOpen || read.Value == null)
            {
                newListener.OnInitializeFailed(read.Error?.Message ?? "the store is closed");
                return;
            }

            key = read.Value;
            newListener.OnInitialized(this);
            foreach (var charge in Unfinished.ToList()) newListener.ProcessPurchase(WithReceipt(charge));
        });
    }

    public void InitiatePurchase(string productId) => StartTask(Sell(Find(productId)));

    public void ConfirmPendingPurchase(StoreProduct product)
    {
        Unfinished.RemoveAll(charge => charge.orderId == product.TransactionId);
        Save();
    }

    private IEnumerator Sell(StoreProduct product)
    {
        yield return null;
        if (!product.IsAvailable || !IsOpen)
        {
            var reason = product.IsAvailable ? PurchaseFailure.StoreUnavailable : PurchaseFailure.ProductUnavailable;
            listener?.OnPurchaseFailed(product, reason);
            yield break;
        }

        bool? buys = null;
        AskToBuy(product, answer => buys ??= answer);
        yield return Wait.Until(() => buys != null);
        if (buys == false)
        {
            listener?.OnPurchaseFailed(product, PurchaseFailure.Cancelled);
            yield break;
        }

        var charge = new Charge { orderId = Guid.NewGuid().ToString(), productId = product.Id };
        Unfinished.Add(charge);
        var saved = Save();
        yield return saved;
        if (saved.Value)
        {
            listener?.ProcessPurchase(WithReceipt(charge));
            yield break;
        }

        // A charge that could be forgotten is none.
        Unfinished.Remove(charge);
        listener?.OnPurchaseFailed(product, PurchaseFailure.StoreUnavailable);
    }

    private StoreProduct Find(string id) => Products.FirstOrDefault(product => product.Id == id) ?? new StoreProduct(id, Name: "", Price: 0);

    private Pending<bool> Save() => Host.Current.Files.Save(UnfinishedFile, Json.WriteBytes(Unfinished));

    private StoreProduct WithReceipt(Charge charge)
    {
        var json = Json.Write(charge);
        var signature = Convert.ToBase64String(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(json)));
        var payload = Json.Write(new InAppPurchase.AndroidReceipt.PayloadData { json = json, signature = signature });
        var receipt = new InAppPurchase.AndroidReceipt { Store = nameof(StandInStore), TransactionID = charge.orderId, Payload = payload };
        return Find(charge.productId) with { TransactionId = charge.orderId, Receipt = Json.Write(receipt) };
    }

    /// <summary>What is saved, and what is signed.</summary>
    private sealed class Charge
    {
        public string orderId = "";
        public string productId = "";
    }
}
