/*
 * Steps characters through their movements at thirty frames a second and looks for three kinds of
 * fault: forearms in the trunk or in each other, bones that turn too far within a frame, and
 * weapons that hide the face. AssertNone joins the faults into one text, which must be empty.
 * Characters are checked in parallel and share Cast, while the methods that pose a body make a
 * skeleton and a poser for each call.
 */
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

    /// <summary>Seen from where the contests' close-ups are taken. A blade may pass in its swing.</summary>
    [TestCase("ready", 2, 1500, 1500)]
    [TestCase("draw", 1, 1500, 1500)]
    [TestCase("attack", 1, 1500, 1500)]
    [TestCase("win", 2, 600, 2150)]
    [TestCase("lose", 2, 950, 1400)]
    public void No_tool_stands_before_its_owners_face(string name, int seconds, int aside, int ahead)
    {
        // Seven frames in a row last 0.23 s and pass; eight last 0.27 s and fail.
        const float longestPass = 0.25f;
        var camera = new Vector3(aside, 900, ahead);
        var faults =
            from who in Cast.Characters.AsParallel()
            let hidden = FramesWithHiddenFace(who, Cast.MovementOf(name, who), seconds, camera)
            where hidden * Frame > longestPass
            select $"{who.Id} for {hidden * Frame:0.00} s";
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    private static void AssertNone(Func<Character, Movement, IEnumerable<string>> faultsOf)
    {
        // The finders yield lazily, so Take(1) ends the search at the first fault of each movement
        // and keeps the report short.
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
            // The pose must be taken before any place is read, since PlaceOf and InTrunk answer
            // for the current pose.
            poser.Take(movement.At(time));
            var (right, left) = (AlongForearm(skeleton.Arm(Side.Right)), AlongForearm(skeleton.Arm(Side.Left)));
            if (right.Concat(left).Any(point => poser.InTrunk(point, ForearmRadius).Depth > 0)) yield return $"in the trunk at {time:0.00}";
            // Six points on each forearm, both ends included, stand for its whole length. Two
            // points closer than two radii, 30 in all, mean that the arms overlap.
            if (right.Any(a => left.Any(b => Vector3.Distance(a, b) < 2 * ForearmRadius))) yield return $"crossed at {time:0.00}";
        }

        Vector3[] AlongForearm(Limb arm) =>
            [.. Enumerable.Range(0, 6).Select(i => Vector3.Lerp(poser.PlaceOf(arm.Lower), poser.PlaceOf(arm.End), i / 5f))];
    }

    /// <returns>How many in a row, at most.</returns>
    private static int FramesWithHiddenFace(Character who, Movement movement, float seconds, Vector3 camera)
    {
        var owner = new Mannequin(who, Cast);
        var (skeleton, poser, weapons) = (owner.Skeleton, new Poser(who, owner.Skeleton), owner.Weapons().ToList());
        var (most, now) = (0, 0);
        for (var time = 0f; time < seconds; time += Frame)
        {
            poser.Take(movement.At(time));
            // The face moves with the head, so its place and the line of sight are worked out anew
            // in each frame.
            var face = Seen(skeleton.Head, new(0, 40, 85));
            var way = Vector3.Normalize(face - camera);
            // One clear frame sets the count back to 0, so only an unbroken stretch adds up.
            now = weapons.Exists(IsBeforeFace) ? now + 1 : 0;
            most = Math.Max(most, now);

            bool IsBeforeFace(Prop weapon) => weapon.Model.Mesh.Vertices.Any(vertex =>
            {
                // Each vertex follows a single bone here: the second of the skin if that has the
                // greater weight, otherwise the weapon's own.
                var bone = weapon.Skin is { } skin && vertex.Weights[1] > 127 ? skin[1] : weapon.Bone;
                // The division brings mesh vertices to the units in which the poser gives places.
                var toFace = face - Seen(bone, vertex.Position / Geometry.Millimetre / skeleton.Scale);
                // The direction has length 1, so the dot product tells how far the vertex lies
                // before the face, and the cross product how far it lies from the line of sight. A
                // vertex 300 before the face and 40 off the line hides it; one 60 off does not.
                return Vector3.Dot(toFace, way) > 0 && Vector3.Cross(toFace, way).Length() < 50;
            });
        }

        return most;

        Vector3 Seen(Bone bone, Vector3 point)
        {
            // Only these two bones are shifted from their place. The shift is given in the
            // parent's frame and must be turned with it, while the point turns with the bone
            // itself.
            var shift = bone == skeleton.Thrown || bone == skeleton.Led ? poser.ShiftOf(bone) : default;
            var holder = bone.Parent is { } parent ? poser.TurnOf(parent) : Quaternion.Identity;
            return poser.PlaceOf(bone) + shift.Turned(holder) + point.Turned(poser.TurnOf(bone));
        }
    }

    private static IEnumerable<string> Snaps(Character who, Movement movement)
    {
        var clip = Baker.Bake(movement, who);
        // The dot product of two unit quaternions is the cosine of half the angle between them, so
        // a turn of 50 degrees gives cos 25°, about 0.91, and anything below is a larger turn. Abs
        // is needed because q and -q are the same rotation.
        var limit = MathF.Cos(float.DegreesToRadians(50) / 2);
        // The frames run through the hold as well, and the last comparison reaches past the end,
        // to wherever TimeAfter leads from there.
        return from frame in Enumerable.Range(0, (int)((clip.Length + clip.Hold) / Frame) + 1)
               from track in clip.Tracks
               let before = track.RotationAt(clip.TimeAfter(frame * Frame))
               where MathF.Abs(Quaternion.Dot(before, track.RotationAt(clip.TimeAfter((frame + 1) * Frame)))) < limit
               select $"{track.Bone} at {frame * Frame:0.00}";
    }
}
