using ContentBuilder;
using ContentBuilder.Figures;

namespace Tools.Tests.Figures;

public class MovementTests
{
    private static readonly Cast Cast = new(new Sources(Sources.FindRoot()));

    [Test]
    public void Arms_stay_out_of_the_trunk_and_out_of_each_other()
    {
        const float forearmRadius = 15;
        Assert.That(Faults((poser, skeleton) =>
        {
            var (right, left) = (Forearm(Side.Right), Forearm(Side.Left));
            return right.Concat(left).Any(point => poser.InTrunk(point, forearmRadius).Depth > 0)
                || right.Any(point => left.Any(other => Vector3.Distance(point, other) < 2 * forearmRadius));

            Vector3[] Forearm(Side side) =>
                [.. new[] { 0, 0.3f, 0.6f, 0.8f, 1 }.Select(share => Vector3.Lerp(poser.PlaceOf(skeleton.Arm(side).Lower), poser.PlaceOf(skeleton.Arm(side).End), share))];
        }), Is.Empty);
    }

    [Test]
    public void No_bone_snaps_round_from_one_frame_to_the_next()
    {
        var limit = MathF.Cos(float.DegreesToRadians(50) / 2);
        var snaps =
            from who in Cast.Characters.AsParallel()
            from line in Cast.Movements.All("movement")
            let clip = Baker.Bake(Cast.MovementOf(line.Name, who.Posture), who)
            from track in clip.Tracks
            from frame in Enumerable.Range(0, (int)((clip.Length + clip.Hold) * 30))
            where MathF.Abs(Quaternion.Dot(track.RotationAt(clip.TimeAfter(frame / 30f)), track.RotationAt(clip.TimeAfter((frame + 1) / 30f)))) < limit
            select $"{who.Id} {line.Name} {track.Bone} {frame}";
        Assert.That(string.Join('\n', snaps), Is.Empty);
    }

    private static string Faults(Func<Poser, Skeleton, bool> isWrong) => string.Join('\n',
        from who in Cast.Characters.AsParallel()
        let skeleton = new Skeleton(who)
        let poser = new Poser(who, skeleton)
        from line in Cast.Movements.All("movement")
        let movement = new Movement(line, Cast.Movements, who.Posture)
        let frames = Enumerable.Range(0, (int)movement.Seconds * 30).Where(frame => { poser.Take(movement.At(frame / 30f)); return isWrong(poser, skeleton); }).ToList()
        where frames.Count > 0
        select $"{who.Id} {line.Name} {frames[0]}-{frames[^1]}");
}
