/// <summary>A transition action between two values. A new transition takes over from the running one, which then never completes.</summary>
public abstract class EzActionBase<T> : EzActionRoot where T : struct
{
    public T inValue;
    public T outValue;
    public Action? onComplete;

    /// <summary>The object is destroyed when a transition ends.</summary>
    public bool deathOnComplete;

    private Tween? running;

    public bool isDoingAction { get; protected set; }

    public abstract T GetCurrentValue();

    public override void In() => Go(GetCurrentValue(), toIn: true, doNow: false);

    public override void Out() => Go(GetCurrentValue(), toIn: false, doNow: false);

    public override void InToOut() => Go(inValue, toIn: false, doNow: false);

    public override void OutToIn() => Go(outValue, toIn: true, doNow: false);

    public override void InNow() => Go(outValue, toIn: true, doNow: true);

    public override void OutNow() => Go(inValue, toIn: false, doNow: true);

    /// <summary>Starts the tween that shows the values between the two and ends in <see cref="OnCompleteAction"/>.</summary>
    protected abstract Tween Action(T from, T to, TweenTime time);

    protected virtual void OnCompleteAction()
    {
        isDoingAction = false;
        onComplete?.Invoke();
        if (deathOnComplete) GameObject.Destroy();
    }

    private void Go(T from, bool toIn, bool doNow)
    {
        running?.Stop();
        (isIn, isDoingAction) = (toIn, true);
        var time = doNow ? new TweenTime(Seconds: 0) : new TweenTime(tweenTime, easeType, delayTime);
        var started = Action(from, toIn ? inValue : outValue, time);
        if (!started.IsDone) running = started;     // one that ended at once may have started the next from its callback
    }
}
