/// <summary>Notices for later, one for each id. On a desktop they come only while the game runs.</summary>
public sealed class LocalPushObject : Immortal<LocalPushObject>
{
    private static readonly string[] strTitle = [GameSettings.Title];
    private static readonly string[] strMsg = ["APが最大まで回復しました！"];

    private readonly Dictionary<int, FrameTask> scheduled = [];

    public enum E_PUSH_ID { AP_MAX }

    /// <summary>With the title and text that belong to the id.</summary>
    public void SetLocalNotificationInterval(int id, int seconds)
    {
        if (id >= 0 && id < strTitle.Length) SetLocalNotificationInterval(id, strTitle[id], strMsg[id], seconds);
    }

    /// <summary>Replaces the notice of that id, unless the player has switched notices off.</summary>
    public void SetLocalNotificationInterval(int id, string title, string message, int seconds)
    {
        var line = $"SetLocalNotificationInterval:{seconds}";
        UIDebugTextManager.Instance.SetLog(line);
        Log.Info(line);
        if (!LocalDataUtilty.LoadDataSet(0).option.Push) return;
        scheduled.GetValueOrDefault(id)?.Stop();
        scheduled[id] = StartTask(Notify(title, message, seconds));
    }

    public void CancelLocalNotification(int id)
    {
        UIDebugTextManager.Instance.SetLog("CancelLocalPush");
        scheduled.GetValueOrDefault(id)?.Stop();
    }

    private static IEnumerator Notify(string title, string message, int seconds)
    {
        var due = Time.UtcNow.AddSeconds(seconds);      // by the clock, which goes on while the computer sleeps
        yield return Wait.Until(() => Time.UtcNow >= due);
        if (!Host.Current.Options.Device.Notify(title, message)) Log.Info($"No notice on this system: {message}");
    }
}
