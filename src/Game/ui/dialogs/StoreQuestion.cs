using VeskNetwork.Store;
using ZevLib;

/// <summary>The stand-in store's question, which names the price and asks whether the player buys.</summary>
public static class StoreQuestion
{
    /// <param name="answer">Called once. If the dialog is closed or replaced from elsewhere, nothing is bought.</param>
    public static void Ask(StoreProduct product, Action<bool> answer) => DialogManager.Instance.StartTask(Asking(product, answer));

    private static IEnumerator Asking(StoreProduct product, Action<bool> answer)
    {
        // The shop shuts presses out while it waits for the store, since a real one asks in a window of its own.
        var events = EventManager.Instance;
        var overlay = UIConnectionManager.Instance;
        var shop = SceneManager.Instance.GetActiveScene<SceneRootBase>();
        var (wasDeaf, wasCovered) = (events.Disable, overlay.IsOpen());
        events.Disable = false;
        overlay.Close();

        var buys = false;
        var dialogs = DialogManager.Instance;
        var question = $"{GameSettings.PaidCurrencyName}「{product.Name}」を{product.Price:#,0}円で購入しますか？\n※体験用のストアです。実際のお金はかかりません。";
        dialogs.OpenText("購入の確認", question, "やめる", null, "購入する", () => buys = true);
        var window = dialogs.Window;
        yield return Wait.Until(() => window == null || !dialogs.GetActive());

        // Maintenance may have ended the shop, and the next screen is to hear presses.
        if (shop is not { IsLeft: true })
        {
            events.Disable = wasDeaf;
            if (wasCovered) overlay.Open();
        }

        answer(buys);
    }
}
