namespace Engine;

/// <summary>Values at rising times in seconds. Before the first and after the last they stay.</summary>
public readonly record struct Keys<T>(float[] Times, T[] Values)
{
    /// <summary>The two keys around a time, and how far it is from the first to the second.</summary>
    public (T From, T To, float Share) Around(float time)
    {
        var found = Times.AsSpan().BinarySearch(time);
        var next = found < 0 ? ~found : found + 1;
        if (next == 0) return (Values[0], Values[0], 0);
        if (next == Times.Length) return (Values[^1], Values[^1], 0);
        return (Values[next - 1], Values[next], (time - Times[next - 1]) / (Times[next] - Times[next - 1]));
    }
}

/// <summary>How one bone moves: its local rotation, and its local position counted from where it rests.</summary>
public readonly record struct BoneTrack(string Bone, Keys<Quaternion> Rotations, Keys<Vector3> Shifts)
{
    public Quaternion RotationAt(float time)
    {
        var (from, to, share) = Rotations.Around(time);
        return Quaternion.Lerp(from, to, share);
    }

    public Vector3 ShiftAt(float time)
    {
        var (from, to, share) = Shifts.Around(time);
        return Vector3.Lerp(from, to, share);
    }
}

/// <summary>A moment of a clip, and the number that the listeners of its animator hear then.</summary>
public readonly record struct AnimationEvent(float Seconds, int Value);

/// <summary>A component that hears the events of the clips which the <see cref="Animator"/> on its object plays.</summary>
public interface IAnimationListener
{
    void OnAnimationEvent(int value);
}

/// <summary>A movement of bones that are found by name.</summary>
public sealed class AnimationClip : Asset
{
    /// <summary>In seconds: one round of a loop, or a gesture up to its last pose.</summary>
    public required float Length { get; init; }

    /// <summary>How long the keys go on after <see cref="Length"/>. That part repeats, so whoever holds a pose still breathes.</summary>
    public float Hold { get; init; }

    public required BoneTrack[] Tracks { get; init; }

    /// <summary>Each comes once after the clip was started, also in a loop.</summary>
    public AnimationEvent[] Events { get; init; } = [];

    /// <summary>The time to read the tracks at, after playing for so many seconds. A clip without a hold repeats as a whole.</summary>
    public float TimeAfter(double seconds) =>
        (float)(Hold == 0 ? seconds % Length : seconds < Length ? seconds : Length + (seconds - Length) % Hold);
}
