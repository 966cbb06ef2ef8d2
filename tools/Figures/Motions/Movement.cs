using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>Smooth curves through the keys of a movement. A key moves only the parts that it names.</summary>
internal sealed class Movement
{
    /// <summary>The setting of a key that is no part of the body.</summary>
    public const string EventKey = "event";

    private const float BreathSeconds = 4;

    private readonly Pose own;
    private readonly Curve[]?[] curves;
    private readonly bool loops;

    /// <param name="posture">The pose that "own" means.</param>
    /// <param name="over">A pose that is laid over the posture.</param>
    public Movement(TreeLine line, Script script, string posture, string? over = null)
    {
        Seconds = line.Number("seconds");

        // Stories take a clip's length for a share of it, and a whole number then means its end.
        if (Seconds is not (1 or 2 or 4)) throw line.Mistake("a movement lasts 1, 2 or 4 seconds");
        own = Pose.Whole(script, posture);
        if (over != null) own.Read(script.Find("pose", over), script, own);
        Events = [.. from key in line.Children
                     where key[EventKey] != null
                     select new AnimationEvent(TimeOf(key), (int)key.Number(EventKey))];

        var keys = line.Children.ConvertAll(key => (At: TimeOf(key), Pose: new Pose().Read(key, script, own)));
        var steps = (int)line.Number("steps", 0);
        loops = steps > 0 || line.Has("loops");
        if (steps > 0) keys = [.. Enumerable.Range(0, steps).SelectMany(step => keys.Select(key => InStep(step, key.At, key.Pose)))];
        if (loops) keys = [.. new[] { -Seconds, 0, Seconds }.SelectMany(round => keys.Select(key => (key.At + round, key.Pose)))];
        curves = [.. own.Values.Select((_, slot) => CurvesOf(keys, slot))];

        (float, Pose) InStep(int step, float share, Pose pose) =>
            ((step + share) * Seconds / steps, step % 2 == 0 ? pose : pose.Mirrored());
    }

    public float Seconds { get; }

    public AnimationEvent[] Events { get; }

    /// <summary>After a gesture, one breath in its last pose.</summary>
    public float Hold => loops ? 0 : BreathSeconds;

    public Pose At(float time)
    {
        var pose = new Pose();
        var breath = loops && Seconds != BreathSeconds ? 0 : MathF.Sin((time - Seconds) * MathF.Tau / BreathSeconds);
        for (var slot = 0; slot < curves.Length; slot++)
        {
            var part = Pose.PartAt(slot);

            // Whatever lags has caught up by the end of a gesture.
            var at = time - Lag(part) * (loops ? 1 : Soft(Seconds, Seconds - 0.4f, time));
            var value = curves[slot] is [var x, var y, var z, var w] ? new Vector4(x[at], y[at], z[at], w[at]) : own.Values[slot];
            pose.Values[slot] = value + Breath(part) * breath;
        }

        return pose;
    }

    private static float TimeOf(TreeLine key) => key.Parse(key.Name)[0];

    private static Curve[]? CurvesOf(List<(float At, Pose Pose)> keys, int slot)
    {
        var named = keys.FindAll(key => key.Pose.Values[slot] != null);
        if (named is []) return null;

        // A key before the first and after the last makes the curve start and end gently.
        named = [named[0] with { At = named[0].At - 1 }, .. named, named[^1] with { At = named[^1].At + 1 }];
        return [.. Enumerable.Range(0, 4).Select(i => new Curve([.. named.Select(key => (key.At, key.Pose.Values[slot]!.Value[i]))]))];
    }

    // Loose parts follow a moment later, which is what makes a movement soft.
    private static float Lag(Part part) => part switch
    {
        Part.Spine2 => 0.03f,
        Part.Neck => 0.05f,
        Part.Head or Part.Wrist => 0.07f,
        Part.Fingers => 0.09f,
        _ => 0,
    };

    private static Vector4 Breath(Part part) => part switch
    {
        Part.Spine1 => new(0.5f, 0, 0, 0),
        Part.Spine2 => new(-1.3f, 0, 0, 0),
        Part.Head => new(0.9f, 0, 0, 0),
        Part.HipsAt => new(0, 1.2f, 0, 0),
        Part.HandAt => new(0, 2.5f, 1, 0),
        Part.Fingers => new(0, -2, -2, -2),
        _ => default,
    };
}
