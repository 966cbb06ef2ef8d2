namespace Engine;

/// <summary>How long a tween takes, along which curve, and how long it waits before it sets anything.</summary>
public readonly record struct TweenTime(float Seconds, Ease Ease = Ease.Linear, float Delay = 0);

/// <summary>A value on its way from one end to the other. Tweens run side by side and end with their object, without a call.</summary>
public sealed class Tween : IWaitable
{
    private readonly TweenTime time;
    private readonly Action<float> step;
    private readonly Action? end;
    private double elapsed;

    private Tween(GameObject owner, TweenTime time, Action<float> step, Action? end) =>
        (Owner, this.time, this.step, this.end) = (owner, time, step, end);

    /// <summary>Arrived, stopped or failed.</summary>
    public bool IsDone { get; private set; }

    internal GameObject Owner { get; }

    /// <summary>Without time and delay, the last value and the end come inside this call.</summary>
    public static Tween Value(GameObject owner, float from, float to, TweenTime time, Action<float> step, Action? end = null) =>
        Start(owner, time, share => step(float.Lerp(from, to, share)), end);

    /// <inheritdoc cref="Value(GameObject, float, float, TweenTime, Action{float}, Action)"/>
    public static Tween Value(GameObject owner, Vector3 from, Vector3 to, TweenTime time, Action<Vector3> step, Action? end = null) =>
        Start(owner, time, share => step(Vector3.Lerp(from, to, share)), end);

    /// <inheritdoc cref="Value(GameObject, float, float, TweenTime, Action{float}, Action)"/>
    public static Tween Value(GameObject owner, Color from, Color to, TweenTime time, Action<Color> step, Action? end = null) =>
        Start(owner, time, share => step(Color.Lerp(from, to, share)), end);

    /// <summary>Moves an object from where it is to a place in the world.</summary>
    public static Tween Move(GameObject moved, Vector3 to, TweenTime time, Action? end = null) =>
        Value(moved, moved.Position, to, time, position => moved.Position = position, end);

    /// <summary>Turns an object to Euler angles in the world, each of them the shorter way round.</summary>
    public static Tween Turn(GameObject turned, Vector3 degrees, TweenTime time, Action? end = null)
    {
        var (from, half) = (turned.Angles, new Vector3(180));
        return Value(turned, from, from + Angles.Wrap(degrees - from + half) - half, time, angles => turned.Angles = angles, end);
    }

    /// <summary>Knocks an object out of its local position, about which it swings until it rests there again.</summary>
    public static Tween Punch(GameObject punched, Vector3 amount, float seconds)
    {
        var rest = punched.LocalPosition;
        return Value(punched, rest, rest + amount, new TweenTime(seconds, Ease.Punch), position => punched.LocalPosition = position);
    }

    /// <summary>Stops every tween of one object.</summary>
    public static void StopAll(GameObject owner)
    {
        foreach (var tween in Host.Current.Tweens)
        {
            if (ReferenceEquals(tween.Owner, owner)) tween.Stop();
        }
    }

    /// <summary>Leaves the value where it is, and calls no end.</summary>
    public void Stop() => IsDone = true;

    /// <summary>What the callbacks start now first moves in the next frame.</summary>
    internal static void StepAll(List<Tween> tweens, float seconds)
    {
        for (int i = 0, count = tweens.Count; i < count; i++) tweens[i].Advance(seconds);
        tweens.RemoveAll(static tween => tween.IsDone);
    }

    private static Tween Start(GameObject owner, TweenTime time, Action<float> step, Action? end)
    {
        var tween = new Tween(owner, time, step, end);
        if (time is { Seconds: <= 0, Delay: <= 0 }) tween.Advance(0);
        else Host.Current.Tweens.Add(tween);
        return tween;
    }

    private void Advance(float seconds)
    {
        IsDone |= Owner.IsDestroyed;
        elapsed += seconds;
        var moved = elapsed - time.Delay;
        if (IsDone || moved < -FrameTask.Rounding) return;

        var arrives = moved >= time.Seconds - FrameTask.Rounding;
        try
        {
            step(time.Ease.At(arrives ? 1 : (float)(moved / time.Seconds)));
            if (IsDone || !arrives) return;
            IsDone = true;
            end?.Invoke();
        }
        catch (Exception error)
        {
            Log.Exception(error);
            IsDone = true;
        }
    }
}
