/*
 * Samples a movement at fixed moments, lets a Poser turn each sampled pose into bone turns and
 * shifts, and thins every bone's samples to the keys that linear interpolation needs to stay
 * within a tolerance. A single pose skips the sampling and becomes tracks of one key. The one
 * Poser is overwritten by each Take, so its turns and shifts must be read before the next.
 */
using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>Plays a movement on a body and writes down what its bones do, with as few keys as it takes.</summary>
internal static class Baker
{
    private const int FramesPerSecond = 30;
    private const int HoldFramesPerSecond = 4;

    // A tenth of a degree; a third of a millimetre.
    private const float TurnTolerance = 0.0009f;
    private const float ShiftTolerance = 0.0003f;

    private static readonly Keys<Vector3> Unmoved = new([0], [Vector3.Zero]);

    public static AnimationClip Bake(Movement movement, Character who)
    {
        // The hold starts counting at 1 because its frame 0 would repeat the movement's last
        // moment, and Thinned divides by time differences. Two seconds with a hold of four give 61
        // samples from 0 to 2, then 16 from 2.25 to 6.
        float[] times =
        [
            .. Enumerable.Range(0, (int)movement.Seconds * FramesPerSecond + 1).Select(frame => (float)frame / FramesPerSecond),
            .. Enumerable.Range(1, (int)movement.Hold * HoldFramesPerSecond)
                .Select(frame => movement.Seconds + (float)frame / HoldFramesPerSecond),
        ];

        var skeleton = new Skeleton(who);
        var poser = new Poser(who, skeleton);
        var turns = skeleton.Bones.Select(_ => new Vector4[times.Length]).ToArray();
        Bone[] shifted = [skeleton.Hips, skeleton.Thrown, skeleton.Led];
        var shifts = shifted.ToDictionary(bone => bone, _ => new Vector4[times.Length]);
        for (var frame = 0; frame < times.Length; frame++)
        {
            poser.Take(movement.At(times[frame]));
            foreach (var bone in shifted) shifts[bone][frame] = (poser.ShiftOf(bone) * skeleton.Scale * Millimetre).AsVector4();
            foreach (var bone in skeleton.Bones)
            {
                // A turn and its negative are the same; neighbours must agree on one.
                var turn = poser.LocalTurn(bone).AsVector4();
                // The first frame has no neighbour, so it is compared with the identity. A flipped
                // sign would send the interpolation in Thinned through zero and cost needless
                // keys.
                turns[bone.Index][frame] = Vector4.Dot(turn, frame == 0 ? Vector4.UnitW : turns[bone.Index][frame - 1]) < 0 ? -turn : turn;
            }
        }

        // The turn tolerance is a distance between quaternions, about half the angle in radians:
        // 0.1 degrees is 0.00175, half of which is 0.0009.
        var tracks = skeleton.Bones.Select(bone => new BoneTrack(
            bone.Name,
            Thinned(times, turns[bone.Index], TurnTolerance, turn => turn.AsQuaternion()),
            shifts.TryGetValue(bone, out var way) ? Thinned(times, way, ShiftTolerance, shift => shift.AsVector3()) : Unmoved));
        // Length leaves out the hold, although the keys run on to its end.
        return new AnimationClip { Length = movement.Seconds, Hold = movement.Hold, Events = movement.Events, Tracks = [.. tracks] };
    }

    /// <summary>A clip that holds one pose.</summary>
    public static AnimationClip Still(Pose pose, Character who)
    {
        var skeleton = new Skeleton(who);
        var poser = new Poser(who, skeleton);
        poser.Take(pose);
        var shift = new Keys<Vector3>([0], [poser.ShiftOf(skeleton.Hips) * skeleton.Scale * Millimetre]);
        var tracks = skeleton.Bones.Select(bone =>
            new BoneTrack(bone.Name, new([0], [poser.LocalTurn(bone)]), bone == skeleton.Hips ? shift : Unmoved));
        return new AnimationClip { Length = 1, Tracks = [.. tracks] };
    }

    private static Keys<T> Thinned<T>(float[] times, Vector4[] values, float tolerance, Func<Vector4, T> convert)
    {
        // Indices stay in rising order because the earlier half of a span is finished before the
        // later one. It takes at least two samples, or index 0 would be kept twice.
        List<int> kept = [0];
        KeepUpTo(0, times.Length - 1);
        return new([.. kept.Select(i => times[i])], [.. kept.Select(i => convert(values[i]))]);

        void KeepUpTo(int from, int to)
        {
            var (worst, error) = (0, tolerance);
            for (var i = from + 1; i < to; i++)
            {
                var between = Vector4.Lerp(values[from], values[to], (times[i] - times[from]) / (times[to] - times[from]));
                if (Vector4.Distance(between, values[i]) is var distance && distance > error) (worst, error) = (i, distance);
            }

            // Zero can mean "none" because i starts above from. The span's start was kept before,
            // so only its end is added; a bone that never moves ends up with two keys.
            if (worst == 0)
            {
                kept.Add(to);
                return;
            }

            KeepUpTo(from, worst);
            KeepUpTo(worst, to);
        }
    }
}
