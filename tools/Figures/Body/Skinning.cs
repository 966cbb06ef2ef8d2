using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The ways in which skin and cloth follow bones.</summary>
internal static class Skinning
{
    /// <summary>From the shoulder.</summary>
    public const float Elbow = 200;

    public static Func<Vector3, Binding> Fixed(Bone bone) => _ => Binding.To(bone.Index);

    /// <summary>Up to four bones; the closer one is, the stronger it pulls.</summary>
    public static Func<Vector3, Binding> Near(params Bone[] bones) => point =>
    {
        var (indices, weights) = (Vector4.Zero, Vector4.Zero);
        for (var i = 0; i < bones.Length; i++)
        {
            indices[i] = bones[i].Index;
            weights[i] = MathF.Pow(100 / (bones[i].DistanceTo(point) + 4), 5);
        }

        return new(indices, weights / Vector4.Sum(weights));
    };

    /// <summary>Bones one after the other along a line; between two stations both pull.</summary>
    public static Func<Vector3, Binding> InTurn(Vector3 from, Vector3 way, params (float At, Bone Bone)[] stations) => point =>
    {
        var at = Vector3.Dot(point - from, way);
        var i = 1;
        while (i < stations.Length - 1 && at > stations[i].At) i++;
        return Binding.Between(stations[i - 1].Bone.Index, stations[i].Bone.Index, Soft(stations[i - 1].At, stations[i].At, at));
    };

    /// <param name="bend">How far above and below the elbow the bend begins: cloth curves, a bare arm has a corner.</param>
    public static Func<Vector3, Binding> Arm(Limb arm, float bend = 50)
    {
        var along = InTurn(
            arm.Upper.Root, arm.Upper.Way, (-34, arm.Upper.Parent!), (4, arm.UpperJoint), (50, arm.Upper),
            (Elbow - bend, arm.Upper), (Elbow, arm.LowerJoint), (Elbow + bend, arm.Lower));
        return SunkInBend(arm, inside: Vector3.UnitZ, along);
    }

    public static Func<Vector3, Binding> Leg(Limb leg)
    {
        var along = InTurn(
            leg.Upper.Root, -Vector3.UnitY, (-80, leg.Upper.Parent!), (0, leg.UpperJoint), (80, leg.Upper),
            (330, leg.Upper), (395, leg.LowerJoint), (460, leg.Lower), (760, leg.Lower), (810, leg.End));
        return SunkInBend(leg, inside: -Vector3.UnitZ, along);
    }

    /// <summary>Below the waist, cloth hangs on the two nearest panels.</summary>
    public static Func<Vector3, Binding> Skirt(Skeleton skeleton) => point =>
    {
        const int panels = Skeleton.SkirtPanels;
        var at = (MathF.Atan2(point.X, point.Z + 3) / MathF.Tau + 1) * panels;
        var (before, after) = (skeleton.Skirt[(int)at % panels], skeleton.Skirt[((int)at + 1) % panels]);
        var share = at - MathF.Floor(at);
        var free = Soft(Skeleton.SkirtHinge + 10, Skeleton.SkirtHinge - 30, point.Y) * Soft(20, 60, (point with { Y = 0 }).Length());
        return new(new(skeleton.Hips.Index, before.Index, after.Index, 0), new(1 - free, free * (1 - share), free * share, 0));
    };

    // Only the outer side of a bend follows the joint; on the inner side its share goes to the two long bones, so it sinks in.
    private static Func<Vector3, Binding> SunkInBend(Limb limb, Vector3 inside, Func<Vector3, Binding> along) => point =>
    {
        var (bones, weights) = along(point);
        var joint = limb.LowerJoint;
        var ofJoint = new Vector4(bones.X == joint.Index ? weights.X : 0, bones.Y == joint.Index ? weights.Y : 0, 0, 0);
        var sunk = ofJoint * 0.9f * Soft(0, 22, Vector3.Dot(point - joint.Root, inside));
        var shared = new Vector4(0, 0, 0.5f, 0.5f) * Vector4.Sum(sunk);
        return new(bones with { Z = limb.Upper.Index, W = limb.Lower.Index }, weights - sunk + shared);
    };
}
