/// <summary>Keeps an object moving, from being started until it is stopped.</summary>
public abstract class EzActionVectorRoot : Component
{
    public abstract void StartAction();

    public abstract void StopAction();
}

/// <summary>A motion at a rate that may grow, and for a time that may be limited.</summary>
public abstract class EzActionVectorBase<T> : EzActionVectorRoot where T : struct
{
    public bool onAnimation;
    public T vector;

    /// <summary>What each second adds to the rate.</summary>
    public T accel;

    /// <summary>In seconds; 0 or less for none.</summary>
    public float limitTime;

    /// <summary>The seconds in which it has moved. Stopping does not take them back.</summary>
    public float timeElapsed;

    /// <summary>The object is destroyed at the limit.</summary>
    public bool deathOnTimeout;

    public override void StartAction() => onAnimation = true;

    public override void StopAction() => onAnimation = false;

    public virtual bool IsTimeout() => limitTime > 0 && timeElapsed >= limitTime;

    protected abstract void OnUpdateAction();

    protected sealed override void Update()
    {
        if (!onAnimation) return;
        if (!IsTimeout())
        {
            OnUpdateAction();
            NextTime();
        }
        else if (deathOnTimeout)
        {
            GameObject.Destroy();
        }
    }

    private void NextTime() => timeElapsed += Time.Delta;
}

/// <summary>Moves straight on, in local units a second.</summary>
public sealed class EzActionVectorLinearMove : EzActionVectorBase<Vector3>
{
    protected override void OnUpdateAction() => GameObject.LocalPosition += (vector + accel * timeElapsed) * Time.Delta;
}

/// <summary>Spins, in turns a second.</summary>
public sealed class EzActionVectorRotate : EzActionVectorBase<Vector3>
{
    public Vector3 totalRound;

    /// <summary>It stops when any axis has made so many turns, so one that stands still needs a limit too. Shorter than 1: none.</summary>
    public Vector3 limitRotate;

    public override bool IsTimeout() =>
        (limitRotate.Length() >= 1 && Vector3.GreaterThanOrEqualAny(totalRound, limitRotate)) || base.IsTimeout();

    protected override void OnUpdateAction()
    {
        var turns = (vector + accel * timeElapsed) * Time.Delta;
        GameObject.LocalAngles += 360 * turns;
        totalRound += turns;
    }
}

/// <summary>Circles around another object, in degrees a frame.</summary>
public sealed class EzActionVectorRevolve : EzActionVectorBase<Vector3>
{
    public GameObject? revolveAround;

    protected override void OnUpdateAction()
    {
        if (revolveAround is not { IsDestroyed: false, Position: var centre }) return;
        GameObject.Position = centre + Vector3.Transform(GameObject.Position - centre, Angles.ToRotation(vector));
    }
}
