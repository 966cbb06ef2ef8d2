/// <summary>The shop for jewels.</summary>
public sealed partial class S110_1_BillingShop
{
    /// <summary>Home has found an unfinished purchase, and sends the player here to finish it.</summary>
    public static bool LoginProductCheck { get; set; }
}
