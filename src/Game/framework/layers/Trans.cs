/// <summary>Something that shows the progress of a wipe.</summary>
public interface ITrans
{
    /// <summary>From 0 to 1.</summary>
    float Range { get; set; }
}

/// <summary>
/// Drives the wipe on its object. A new wipe stops the running one, whose action is never called, and goes on from where it was.
/// </summary>
public sealed class Trans : Component
{
    public float cutoutRange;

    private ITrans? trans;

    public void Init() => trans = GetComponent<ITrans>();

    /// <param name="time">Seconds for the whole way; from half-way it takes half.</param>
    public FrameTask TransIn(float time, Action? action = null) => Begin(goal: 1, time, action);

    /// <inheritdoc cref="TransIn"/>
    public FrameTask TransOut(float time, Action? action = null) => Begin(goal: 0, time, action);

    /// <summary>Changes only what is shown: the next wipe still starts where the last one ended.</summary>
    public void SetVisible(bool visible) => trans?.Range = visible ? 1 : 0;

    protected override void OnCreated() => Init();

    protected override void Start() => Apply(cutoutRange);

    private FrameTask Begin(float goal, float time, Action? action)
    {
        StopAllTasks();
        return StartTask(Run(goal, time, action));
    }

    private IEnumerator Run(float goal, float time, Action? action)
    {
        var (from, start) = (cutoutRange, Time.SinceStart);
        var length = time * MathF.Abs(goal - from);
        for (var elapsed = 0f; elapsed < length; elapsed = (float)(Time.SinceStart - start))
        {
            Apply(float.Lerp(from, goal, elapsed / length));
            yield return Wait.EndOfFrame;
        }

        Apply(goal);
        action?.Invoke();
    }

    private void Apply(float range)
    {
        cutoutRange = range;
        trans?.Range = range;
    }
}
