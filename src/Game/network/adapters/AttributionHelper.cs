/// <summary>Reports the start and purchases to a tracking service. A desktop has none: they go to the log, and nothing leaves it.</summary>
public sealed class AttributionHelper : Immortal<AttributionHelper>
{
    public string purchaseToken = "";
    public string tutorialCompleteToken = "";

    /// <param name="transactionId">Not reported.</param>
    public void PurchaseEvent(double money, string transactionId)
    {
        if (!string.IsNullOrEmpty(purchaseToken)) Log.Info($"Tracked {purchaseToken}: {money} JPY");
    }

    /// <summary>Reports nothing.</summary>
    public void TutorialCompleteEvent() { }

    protected override void OnCreated()
    {
        if (Existing != this)
        {
            Destroy();
            return;
        }

        base.OnCreated();
        Log.Info("Tracking started, into the log");
    }
}
