/// <summary>Sends transition messages to the components of one object, or broadcasts them to it and all below.</summary>
public static class EzActionController
{
    public static void SendMessageIn(GameObject? obj) => DoSendMessage(obj, action => action.In());

    public static void SendMessageOut(GameObject? obj) => DoSendMessage(obj, action => action.Out());

    public static void SendMessageInNow(GameObject? obj) => DoSendMessage(obj, action => action.InNow());

    public static void SendMessageOutNow(GameObject? obj) => DoSendMessage(obj, action => action.OutNow());

    public static void SendMessageInToOut(GameObject? obj) => DoSendMessage(obj, InToOut);

    public static void SendMessageOutToIn(GameObject? obj) => DoSendMessage(obj, OutToIn);

    public static void BroadcastIn(GameObject? obj) => DoBroadCast(obj, action => action.In());

    public static void BroadcastOut(GameObject? obj) => DoBroadCast(obj, action => action.Out());

    public static void BroadcastInNow(GameObject? obj) => DoBroadCast(obj, action => action.InNow());

    public static void BroadcastOutNow(GameObject? obj) => DoBroadCast(obj, action => action.OutNow());

    public static void BroadcastInToOut(GameObject? obj) => DoBroadCast(obj, InToOut);

    public static void BroadcastOutToIn(GameObject? obj) => DoBroadCast(obj, OutToIn);

    /// <summary>
    /// InNow comes first and applies the in state without delay, so a delay before the move shows
    /// that state and not whichever one was left from before.
    /// </summary>
    private static void InToOut(ITransition action)
    {
        action.InNow();
        action.InToOut();
    }

    /// <summary>
    /// The mirror of InToOut: the out state is applied at once, then the move to in begins.
    /// </summary>
    private static void OutToIn(ITransition action)
    {
        action.OutNow();
        action.OutToIn();
    }

    /// <summary>
    /// Asks the object alone, not its children. Each component gets the whole message before the
    /// next one, so with two of them InToOut runs as InNow, InToOut, InNow, InToOut.
    /// </summary>
    private static void DoSendMessage(GameObject? obj, Action<ITransition> message) =>
        Checked(obj)?.GetComponents<ITransition>().ForEach(message);

    /// <summary>
    /// Inactive objects are included, so a hidden child changes its state too.
    /// </summary>
    private static void DoBroadCast(GameObject? obj, Action<ITransition> message) =>
        Checked(obj)?.GetComponentsBelow<ITransition>(includeInactive: true).ForEach(message);

    /// <summary>
    /// A missing target is logged and returned as null, on which the callers' ?. skips both the
    /// search and the message.
    /// </summary>
    private static GameObject? Checked(GameObject? obj)
    {
        if (obj != null) return obj;
        Log.Warning("Target GameObject NULL");
        return null;
    }
}
