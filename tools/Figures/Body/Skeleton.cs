using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>A bone at rest. No bone is turned at rest, so whatever hangs on one is modelled upright.</summary>
internal sealed record Bone(int Index, string Name, Bone? Parent, Vector3 Root, Vector3 Tip)
{
    public Vector3 Way { get; } = Unit(Tip - Root);
    public float Length { get; } = Vector3.Distance(Root, Tip);

    public float DistanceTo(Vector3 point) => Vector3.Distance(point, Root + Way * Math.Clamp(Vector3.Dot(point - Root, Way), 0, Length));
}

/// <summary>Two long bones and their end. The two joints turn half as far as the bone below them, so a bend keeps its volume.</summary>
internal sealed record Limb(Bone Upper, Bone Lower, Bone End, Bone UpperJoint, Bone LowerJoint);

/// <summary>The bones of a hand, each finger from knuckle to tip. The little finger goes with the ring finger.</summary>
internal sealed record HandBones(Vector3 Palm, Bone[] Thumb, Bone[][] Fingers);

/// <summary>The bones of a body of medium height. Smaller and larger ones are scaled when all is modelled.</summary>
internal sealed class Skeleton
{
    public const int SkirtPanels = 8;
    public const float SkirtHinge = 930;

    private static readonly Vector3 HeadRoot = new(0, 1352, -5);

    // Half way between hanging and waving, so that neither pose tears the sleeve.
    private static readonly Vector3 ArmWay = Unit(new(0.5f, -0.866f, 0));

    private readonly List<Bone> bones = [];
    private readonly Dictionary<Side, (Limb Arm, Limb Leg, HandBones Hand)> sides = [];
    private readonly Dictionary<Side, Bone> drapes;

    public Skeleton(Character who)
    {
        Scale = (who.Size.Height - Skull.AboveBone) / HeadRoot.Y;
        HandSize = who.IsBoy ? 1.22f : 1.13f;
        Hips = Add("Hips", null, new(0, 890, 0), new(0, 965, 0));
        Spine = Add("Spine", Hips, Hips.Tip, new(0, 1045, 0));
        Ribs = Add("Spine1", Spine, Spine.Tip, new(0, 1130, 0));
        Chest = Add("Spine2", Ribs, Ribs.Tip, new(0, 1285, -10));
        Neck = Add("Neck", Chest, new(0, 1285, -12), HeadRoot);
        Head = Add("Head", Neck, HeadRoot, new(0, 1600, 0));
        foreach (var side in Side.Both)
        {
            var arm = AddArm(side, shoulder: new(who.IsBoy ? 109 : 91, 1224, -12));
            sides[side] = (arm, AddLeg(side), AddFingers(side, arm.End));
        }

        Skirt = [.. Enumerable.Range(0, SkirtPanels).Select(panel => AddSkirtPanel(who, panel))];

        drapes = Side.Both.ToDictionary(side => side, AddDrape);

        var hand = Arm(Side.Right).End;
        Thrown = Add("Thrown", hand, hand.Root, hand.Tip);
        Led = Add("Led", null, Vector3.Zero, Vector3.UnitZ);
    }

    public IReadOnlyList<Bone> Bones => bones;

    /// <summary>Of the finished body against these measures.</summary>
    public float Scale { get; }

    public float HandSize { get; }
    public Bone Hips { get; }
    public Bone Spine { get; }
    public Bone Ribs { get; }
    public Bone Chest { get; }
    public Bone Neck { get; }
    public Bone Head { get; }

    /// <summary>From the front round by the right. A jacket's hem hangs on them too.</summary>
    public Bone[] Skirt { get; }

    /// <summary>Takes along the parts of a tool that leave the right hand.</summary>
    public Bone Thrown { get; }

    /// <summary>Takes along what stands on the floor beside its owner.</summary>
    public Bone Led { get; }

    public Limb Arm(Side side) => sides[side].Arm;

    public Limb Leg(Side side) => sides[side].Leg;

    public HandBones Hand(Side side) => sides[side].Hand;

    /// <summary>Hangs from the middle of the forearm, whatever the arm does: it carries a wide sleeve.</summary>
    public Bone Drape(Side side) => drapes[side];

    private Bone Add(string name, Bone? parent, Vector3 root, Vector3 tip)
    {
        bones.Add(new(bones.Count, name, parent, root, tip));
        return bones[^1];
    }

    private Bone AddJoint(string name, Side side, Bone below) => Add($"{name}_{side.Letter}", below, below.Root, below.Tip);

    private Limb AddArm(Side side, Vector3 shoulder)
    {
        var way = ArmWay.OnSide(side.Sign);
        var root = shoulder.OnSide(side.Sign);
        var upper = Add(side.Name + "Arm", Chest, root, root + way * 200);
        var lower = Add(side.Name + "ForeArm", upper, upper.Tip, upper.Tip + way * 186);
        var hand = Add(side.Name + "Hand", lower, lower.Tip, lower.Tip + way * 54 * HandSize);
        return new(upper, lower, hand, AddJoint("Shoulder", side, upper), AddJoint("Elbow", side, lower));
    }

    private Bone AddDrape(Side side)
    {
        var forearm = Arm(side).Lower;
        return Add($"Drape_{side.Letter}", forearm, forearm.Root + forearm.Way * 80, forearm.Root + forearm.Way * 280);
    }

    private Limb AddLeg(Side side)
    {
        var upper = Add(side.Name + "UpLeg", Hips, new(side.Sign * 58, 870, 0), new(side.Sign * 49, 475, 4));
        var lower = Add(side.Name + "Leg", upper, upper.Tip, new(side.Sign * 52, 75, -12));
        var foot = Add(side.Name + "Foot", lower, lower.Tip, new(side.Sign * 60, 20, 100));
        return new(upper, lower, foot, AddJoint("Hip", side, upper), AddJoint("Knee", side, lower));
    }

    private HandBones AddFingers(Side side, Bone hand)
    {
        var palm = Vector3.Cross(hand.Way, Vector3.UnitZ) * side.Sign;
        var thumbRoot = hand.Root + (hand.Way * 10 + Vector3.UnitZ * 10 + palm * 4) * HandSize;
        var thumb = Chain("Thumb", thumbRoot, Unit(hand.Way * 0.74f + Vector3.UnitZ * 0.62f + palm * 0.26f), 25, 25);
        Bone[][] fingers =
        [
            Chain("Index", hand.Tip + Vector3.UnitZ * 17 * HandSize, hand.Way, 22, 16, 14),
            Chain("Middle", hand.Tip + Vector3.UnitZ * 5.6f * HandSize, hand.Way, 24, 17, 15),
            Chain("Ring", hand.Tip - Vector3.UnitZ * 5.8f * HandSize, hand.Way, 22, 16, 14),
        ];
        return new(palm, thumb, fingers);

        Bone[] Chain(string name, Vector3 root, Vector3 way, params float[] lengths)
        {
            var chain = new Bone[lengths.Length];
            for (var i = 0; i < chain.Length; i++)
            {
                chain[i] = Add($"{side.Name}{name}{i + 1}", i == 0 ? hand : chain[i - 1], root, root + way * lengths[i] * HandSize);
                root = chain[i].Tip;
            }

            return chain;
        }
    }

    private Bone AddSkirtPanel(Character who, int panel)
    {
        var around = 360f * panel / SkirtPanels;
        return Add($"Skirt_{panel + 1}", Hips, Bottoms.OnSkirt(who, around, SkirtHinge), Bottoms.OnSkirt(who, around, who.SkirtHem));
    }
}
