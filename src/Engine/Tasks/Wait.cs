namespace Engine;

/// <summary>Something that a frame task can wait for by yielding it. It is asked once a frame.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>
/// What a frame task may yield besides null (the next frame), any <see cref="IWaitable"/> such as another task or a load,
/// and another routine, which runs in place as part of the task.
/// </summary>
public static class Wait
{
    /// <summary>After this frame has been drawn.</summary>
    public static object EndOfFrame { get; } = new();

    /// <summary>At least until the next frame. What the last frame ran over counts for a wait that follows directly.</summary>
    public static object Seconds(float seconds) => new Duration(seconds);

    public static IWaitable Until(Func<bool> condition) => new Condition(condition);

    internal sealed record Duration(float Seconds);

    private sealed class Condition(Func<bool> condition) : IWaitable
    {
        public bool IsDone => condition();
    }
}
