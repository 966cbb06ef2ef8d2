using ContentBuilder;
using ContentBuilder.Figures;

namespace Tools.Tests.Figures;

/// <summary>Every movement on every body, frame by frame.</summary>
public class MovementTests
{
    private const float Frame = 1f / 30;
    private const float ForearmRadius = 15;

    private static readonly Cast Cast = new(new Sources(Sources.FindRoot()));

    [Test]
    public void Arms_stay_out_of_the_trunk_and_out_of_each_other() => AssertNone(Collisions);

    [Test]
    public void No_bone_snaps_round_from_one_frame_to_the_next() => AssertNone(Snaps);

    private static void AssertNone(Func<Character, Movement, IEnumerable<string>> faultsOf)
    {
        var faults =
            from who in Cast.Characters.AsParallel()
            from name in Cast.BodyMovements
            from fault in faultsOf(who, Cast.MovementOf(name, who)).Take(1)
            select $"{who.Id} {name} {fault}";
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    private static IEnumerable<string> Collisions(Character who, Movement movement)
    {
        var skeleton = new Skeleton(who);
        var poser = new Poser(who, skeleton);
        for (var time = 0f; time < movement.Seconds; time += Frame)
        {
            poser.Take(movement.At(time));
            var (right, left) = (AlongForearm(skeleton.Arm(Side.Right)), AlongForearm(skeleton.Arm(Side.Left)));
            if (right.Concat(left).Any(point => poser.InTrunk(point, ForearmRadius).Depth > 0)) yield return $"in the trunk at {time:0.00}";
            if (right.Any(a => left.Any(b => Vector3.Distance(a, b) < 2 * ForearmRadius))) yield return $"crossed at {time:0.00}";
        }

        Vector3[] AlongForearm(Limb arm) =>
            [.. Enumerable.Range(0, 6).Select(i => Vector3.Lerp(poser.PlaceOf(arm.Lower), poser.PlaceOf(arm.End), i / 5f))];
    }

    private static IEnumerable<string> Snaps(Character who, Movement movement)
    {
        var clip = Baker.Bake(movement, who);
        var limit = MathF.Cos(float.DegreesToRadians(50) / 2);
        return from frame in Enumerable.Range(0, (int)((clip.Length + clip.Hold) / Frame) + 1)
               from track in clip.Tracks
               let before = track.RotationAt(clip.TimeAfter(frame * Frame))
               where MathF.Abs(Quaternion.Dot(before, track.RotationAt(clip.TimeAfter((frame + 1) * Frame)))) < limit
               select $"{track.Bone} at {frame * Frame:0.00}";
    }
}
