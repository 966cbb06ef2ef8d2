using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>
/// Turns a pose into the turn of every bone. Hands and feet are given as places that arms and legs reach for, so feet stand still
/// while hips sway. Arms and skirt give way to what they would cut through.
/// </summary>
internal sealed class Poser(Character who, Skeleton skeleton)
{
    private const float ArmRadius = 24;
    private const float HandRadius = 12;

    // The angles of a finger's three joints in a fist, and how far each finger spreads in an open hand.
    private static readonly float[] FistAngles = [82, 96, 58];
    private static readonly float[] SpreadAngles = [9, 0, -9];

    private readonly Quaternion[] turns = new Quaternion[skeleton.Bones.Count];
    private Vector3 hipsShift;
    private Vector3 toolShift;

    /// <summary>How far the hips, or one of the two bones of tools, are from where they rest, seen from the bone's parent.</summary>
    public Vector3 ShiftOf(Bone bone) =>
        bone == skeleton.Hips ? hipsShift : bone.Parent is { } hand ? toolShift.Turned(Quaternion.Conjugate(TurnOf(hand))) : toolShift;

    public Quaternion TurnOf(Bone bone) => turns[bone.Index];

    public Quaternion LocalTurn(Bone bone) =>
        bone.Parent is { } parent ? Quaternion.Conjugate(TurnOf(parent)) * TurnOf(bone) : TurnOf(bone);

    public Vector3 PlaceOf(Bone bone) => bone.Parent is { } parent ? Carried(bone.Root, parent) : bone.Root + hipsShift;

    public void Take(Pose pose)
    {
        (hipsShift, toolShift) = ((pose[Part.BodyAt] + pose[Part.HipsAt]).AsVector3(), pose[Part.ToolAt].AsVector3());
        var turn = Quaternion.Identity;
        var part = Part.Hips;
        ReadOnlySpan<Bone> backbone = [skeleton.Hips, skeleton.Spine, skeleton.Ribs, skeleton.Chest, skeleton.Neck, skeleton.Head];
        foreach (var bone in backbone) turns[bone.Index] = turn *= Angles(pose[part++]);

        // The left arm comes first: where they meet, the right one lies over it.
        foreach (var side in (ReadOnlySpan<Side>)[Side.Left, Side.Right])
        {
            PlaceLeg(pose, side);
            PlaceArm(pose, side);
            CurlFingers(pose[Part.Fingers, side] / 100, side);
            LetHang(skeleton.Drape(side));
        }

        foreach (var panel in skeleton.Skirt) SwingClearOfThighs(panel);
        (turns[skeleton.Thrown.Index], turns[skeleton.Led.Index]) = (TurnOf(skeleton.Thrown.Parent!), Quaternion.Identity);
    }

    /// <summary>How deep a ball lies in the dressed trunk, and the way out.</summary>
    public (float Depth, Vector3 Out) InTrunk(Vector3 point, float radius)
    {
        var (atHips, atChest) = (AtRest(point, skeleton.Hips), AtRest(point, skeleton.Chest));
        var rest = Vector3.Lerp(atHips, atChest, ShareOfChest(atChest.Y));
        var outward = Unit(rest with { Y = 0 });
        var ring = who.Torso.At(rest.Y);
        var (width, depth) = (ring.Width, outward.Z > 0 ? ring.FrontDepth : ring.BackDepth);
        if (!who.IsBoy && rest.Y < Bottoms.Waist)
        {
            var below = Soft(TopCloth.Hem(who), TopCloth.Hem(who) - 60, rest.Y);
            width = Mix(width, Bottoms.OnSkirt(who, 90, rest.Y).X + 6, below);
            depth = Mix(depth, Bottoms.OnSkirt(who, 0, rest.Y).Z + 6, below);
        }

        var (aside, ahead) = (MathF.Abs(outward.X) / width, MathF.Abs(outward.Z) / depth);
        var reach = Power(Power(aside, ring.Squareness) + Power(ahead, ring.Squareness), -1 / ring.Squareness);
        return (MathF.Max(0, reach + radius - float.Hypot(rest.X, rest.Z)), outward.Turned(TurnOf(skeleton.Spine)));
    }

    private static Quaternion Angles(Vector4 degrees)
    {
        var radians = Vector4.DegreesToRadians(degrees);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    /// <summary>The turn that brings one way, and a direction beside it, to another such pair.</summary>
    private static Quaternion Align(Vector3 way, Vector3 beside, Vector3 newWay, Vector3 newBeside)
    {
        return Basis(newWay, newBeside) * Quaternion.Conjugate(Basis(way, beside));

        static Quaternion Basis(Vector3 way, Vector3 beside) =>
            Quaternion.CreateFromRotationMatrix(Matrix4x4.CreateWorld(default, way, Across(beside, way)));
    }

    /// <summary>A wanted direction at right angles to an axis. Near the axis it would whirl round, so there another takes over.</summary>
    private static Vector3 Steady(Vector3 wanted, Vector3 axis, Vector3 fallBack) =>
        Across(Unit(wanted) + fallBack * Soft(0.6f, 1, MathF.Abs(Vector3.Dot(Unit(wanted), axis))), axis);

    // Low hands go with the hips, raised ones with the chest.
    private static float ShareOfChest(float y) => Soft(980, 1130, y);

    private Vector3 Carried(Vector3 atRest, Bone bone) => PlaceOf(bone) + (atRest - bone.Root).Turned(TurnOf(bone));

    private Vector3 AtRest(Vector3 point, Bone bone) => bone.Root + (point - PlaceOf(bone)).Turned(Quaternion.Conjugate(TurnOf(bone)));

    private void PlaceLeg(Pose pose, Side side)
    {
        var leg = skeleton.Leg(side);

        // A foot keeps to the floor, not to the shin.
        var foot = turns[leg.End.Index] = Angles(pose[Part.Foot, side] * new Vector4(1, side.Sign, side.Sign, 0));
        var toes = Vector3.UnitZ.Turned(foot);
        var ankle = leg.End.Root + pose[Part.BodyAt].AsVector3() + pose[Part.FootAt, side].AsVector3().OnSide(side.Sign);
        Reach(leg, ankle, joint: new(toes.X, 0, MathF.Max(toes.Z, 0.3f)), jointAtRest: Vector3.UnitZ);
    }

    private void PlaceArm(Pose pose, Side side)
    {
        const int corrections = 8;
        var arm = skeleton.Arm(side);
        var place = pose.HandAt(side) * new Vector3(who.IsBoy ? 1.06f : 1, 1, 1);
        var wrist = Vector3.Lerp(Carried(place, skeleton.Hips), Carried(place, skeleton.Chest), ShareOfChest(place.Y));
        var elbow = Unit(pose[Part.Elbow, side].AsVector3()).OnSide(side.Sign).Turned(TurnOf(skeleton.Ribs));
        var fingers = arm.End.Length * Mix(1.8f, 1.1f, pose[Part.Fingers, side].Z / 100);

        for (var i = 0; i <= corrections; i++)
        {
            Reach(arm, wrist, elbow, jointAtRest: -Vector3.UnitZ);
            TurnHand(pose, side);
            var atWrist = WayOut(arm.End, 0, ArmRadius);
            var atFingers = WayOut(arm.End, fingers, HandRadius);
            var atForearm = WayOut(arm.Lower, 65, ArmRadius) + WayOut(arm.Lower, 130, ArmRadius);
            var atElbow = WayOut(arm.Lower, 0, ArmRadius);
            if (atWrist + atFingers + atForearm + atElbow == Vector3.Zero) break;
            wrist += 0.5f * (atWrist + atFingers) + 0.3f * atForearm;
            elbow += (atForearm + atElbow) / 160;
        }

        Vector3 WayOut(Bone bone, float along, float radius)
        {
            var point = Carried(bone.Root + bone.Way * along, bone);
            var (depth, outward) = InTrunk(point, radius);
            return outward * (side == Side.Right ? MathF.Max(depth, InLeftArm(point, radius)) : depth);
        }
    }

    private float InLeftArm(Vector3 point, float radius)
    {
        const float halfWrist = 14;
        var forearm = skeleton.Arm(Side.Left).Lower;
        return radius + halfWrist - forearm.DistanceTo(AtRest(point, forearm));
    }

    private void Reach(Limb limb, Vector3 target, Vector3 joint, Vector3 jointAtRest)
    {
        var root = PlaceOf(limb.Upper);
        var way = Unit(target - root);
        var (upper, lower) = (limb.Upper.Length, limb.Lower.Length);
        var distance = MathF.Min(Vector3.Distance(target, root), (upper + lower) * 0.999f);
        var along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        var aside = Steady(joint, way, fallBack: -Vector3.UnitY);
        var middle = way * along + aside * Power(upper * upper - along * along, 0.5f);

        // Both bones keep the hinge between them, so a bend never twists the sleeve.
        var hinge = Vector3.Cross(way, aside);
        turns[limb.Upper.Index] = Align(limb.Upper.Way, Vector3.Cross(limb.Upper.Way, jointAtRest), Unit(middle), hinge);
        turns[limb.Lower.Index] = Align(limb.Lower.Way, Vector3.Cross(limb.Lower.Way, jointAtRest), Unit(way * distance - middle), hinge);

        // The upper joint only swings; the twist of a raised limb would wring it.
        var trunk = TurnOf(limb.Upper.Parent!);
        var swung = Swing(limb.Upper.Way.Turned(trunk), Unit(middle)) * trunk;
        turns[limb.UpperJoint.Index] = Quaternion.Slerp(trunk, Quaternion.Slerp(swung, TurnOf(limb.Upper), 0.5f), 0.5f);
        turns[limb.LowerJoint.Index] = Quaternion.Slerp(TurnOf(limb.Upper), TurnOf(limb.Lower), 0.5f);
    }

    // The forearm twists until the palm faces as wanted; then the wrist bends, so it can never break.
    private void TurnHand(Pose pose, Side side)
    {
        var (arm, palm, wrist) = (skeleton.Arm(side), skeleton.Hand(side).Palm, pose[Part.Wrist, side]);
        var facing = pose.Palm(side).Turned(TurnOf(skeleton.Ribs));
        var forearm = arm.Lower.Way.Turned(TurnOf(arm.Lower));
        var twisted = Align(arm.End.Way, palm, forearm, Steady(facing, forearm, fallBack: palm.Turned(TurnOf(arm.Lower))));
        var towardsPalm = About(Vector3.Cross(arm.End.Way, palm), wrist.X);
        turns[arm.End.Index] = twisted * towardsPalm * About(Vector3.Cross(arm.End.Way, Vector3.UnitZ), wrist.Y);
    }

    private void CurlFingers(Vector4 curls, Side side)
    {
        var (hand, bones) = (skeleton.Arm(side).End, skeleton.Hand(side));
        var (knuckles, spread) = (Vector3.Cross(hand.Way, bones.Palm), Vector3.Cross(hand.Way, Vector3.UnitZ));
        for (var finger = 0; finger < bones.Fingers.Length; finger++)
        {
            var curl = curls[finger + 1];
            var turn = TurnOf(hand) * About(spread, SpreadAngles[finger] * Mix(0.25f, 1, Soft(0.1f, -0.03f, curl)) * (1 - curl));
            for (var joint = 0; joint < FistAngles.Length; joint++)
                turns[bones.Fingers[finger][joint].Index] = turn *= About(knuckles, FistAngles[joint] * curl);
        }

        // In a fist the thumb lies across the fingers.
        var thumb = bones.Thumb[0].Way;
        var root = Unit(hand.Way * 0.72f + Vector3.UnitZ * 0.16f + bones.Palm * 0.66f);
        var tip = Unit(hand.Way * 0.55f - Vector3.UnitZ * 0.6f + bones.Palm * 0.58f);
        turns[bones.Thumb[0].Index] = TurnOf(hand) * Quaternion.Slerp(Quaternion.Identity, Swing(thumb, root), curls.X);
        turns[bones.Thumb[1].Index] = TurnOf(hand) * Quaternion.Slerp(Quaternion.Identity, Swing(thumb, tip), curls.X);
    }

    private void LetHang(Bone drape)
    {
        const float halfThickness = 36;

        // Below a level forearm it reaches towards the wrist, and it slides off the trunk.
        var down = Unit(0.3f * (drape.Way.Turned(TurnOf(drape.Parent!)) with { Y = 0 }) - Vector3.UnitY) * drape.Length;
        var (depth, outward) = InTrunk(PlaceOf(drape) + down, halfThickness);
        down = Unit(down + outward * depth);

        // It lies in the plane in which the elbow bends. Above the shoulder that has no direction, so there it keeps to the chest.
        var upper = TurnOf(drape.Parent!.Parent!);
        var raised = Soft(-0.5f, 0.8f, drape.Way.Turned(upper).Y);
        var guide = Quaternion.Slerp(upper, TurnOf(skeleton.Chest), raised);
        turns[drape.Index] = Swing(drape.Way.Turned(guide), down) * guide;
    }

    private void SwingClearOfThighs(Bone panel)
    {
        const float halfWidth = 120;

        // Legs swing forwards and back, so the panels between front and side go mostly that way too.
        var outward = Unit(panel.Root * new Vector3(0.4f, 0, 1));
        var hinge = Vector3.Cross(outward, Vector3.UnitY);
        var atRest = MathF.Atan2(Vector3.Dot(panel.Way, outward), -panel.Way.Y);
        var angle = atRest;
        foreach (var side in Side.Both)
        {
            var thigh = skeleton.Leg(side).Upper;
            for (var along = 100f; along < thigh.Root.Y - who.SkirtHem + 40; along += 50)
            {
                var ball = AtRest(Carried(thigh.Root + thigh.Way * along, thigh), skeleton.Hips) - panel.Root;
                var radius = Mix(66, 74, along / thigh.Length);
                var away = Vector3.Dot(ball, outward);
                var needed = MathF.Atan2(away, -ball.Y) + MathF.Asin(MathF.Min(1, radius / float.Hypot(away, ball.Y)));
                var inTheWay = Soft(halfWidth + radius, halfWidth * 0.6f, MathF.Abs(Vector3.Dot(ball, hinge)));
                angle = MathF.Max(angle, Mix(atRest, needed, inTheWay));
            }
        }

        turns[panel.Index] = TurnOf(skeleton.Hips) * Quaternion.CreateFromAxisAngle(hinge, angle - atRest);
    }
}
