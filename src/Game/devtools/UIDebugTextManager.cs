/// <summary>The last lines of the log, kept for developers to see over the running game.</summary>
public sealed class UIDebugTextManager : Immortal<UIDebugTextManager>
{
    public const int LOG_MAX = 20;

    private readonly Queue<string> logStack = new();

    /// <summary>Rich text, the oldest first.</summary>
    public IReadOnlyCollection<string> Lines => logStack;

    public void SetLog(string text)
    {
        if (logStack.Count == LOG_MAX) logStack.Dequeue();
        logStack.Enqueue($"<color=#88ff88>{text}</color>");
    }
}
