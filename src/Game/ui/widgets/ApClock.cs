/// <summary>Keeps a display of the player's AP up with the server's clock. Its owner updates it in every frame.</summary>
/// <param name="show">Gets the AP, its maximum and the time until it is full, whenever one of them has changed.</param>
public sealed class ApClock(Action<int, int, TimeSpan> show)
{
    private const int Notice = (int)LocalPushObject.E_PUSH_ID.AP_MAX;

    private (int Ap, int Max, TimeSpan UntilFull)? shown;

    /// <summary>Asks for the notice that AP is full, or takes it back if it is.</summary>
    public static void SetLocalPush(Packdata.Player player)
    {
        if (player.GetCurrentAp() >= player.db_player.max_ap) CancelLocalPush();
        else LocalPushObject.Instance.SetLocalNotificationInterval(Notice, (int)player.GetTimespanUntilMaxAp().TotalSeconds);
    }

    public static void CancelLocalPush() => LocalPushObject.Instance.CancelLocalNotification(Notice);

    public void Update(Packdata.Player player)
    {
        var now = (Ap: player.ShownAp, Max: player.db_player.max_ap, UntilFull: player.GetTimespanUntilMaxAp());
        if (shown == now) return;
        shown = now;
        show(now.Ap, now.Max, now.UntilFull);
    }
}
