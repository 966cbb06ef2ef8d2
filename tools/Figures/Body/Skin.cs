using static ContentBuilder.Figures.Geometry;
using static ContentBuilder.Figures.Painting;

namespace ContentBuilder.Figures;

/// <summary>What clothes leave free besides neck and hands.</summary>
/// <param name="Cuff">Where the forearms come out, from the shoulder.</param>
/// <param name="Legs">The heights between which they exist, and that of the hem which shades them.</param>
internal sealed record Bare(bool Throat = false, float? Cuff = null, (float Low, float Hem, float High)? Legs = null, bool Feet = false);

/// <summary>The skin that clothes leave free: neck, arms, hands and legs.</summary>
internal sealed class Skin
{
    private const float FingerRadius = 6.1f;

    // Calves swing back, knees stand out, ankles are thin.
    private static readonly Curve LegWidth =
        new((50, 23.5f), (95, 22), (180, 29), (300, 39), (400, 36), (455, 35), (490, 37), (600, 46), (800, 59));
    private static readonly Curve LegMiddle = new((50, 52), (200, 53), (310, 55), (460, 49), (800, 60));
    private static readonly Curve LegFront = new((50, 14), (100, 11), (300, 24), (430, 33), (475, 39), (520, 36), (640, 49), (800, 60));
    private static readonly Curve LegBack =
        new((50, -40), (100, -34), (200, -43), (320, -56), (420, -40), (470, -33), (540, -39), (660, -56), (800, -68));

    private static readonly Curve NeckWidth = new((1225, 75), (1262, 52), (1285, 36), (1315, 29.5f), (1345, 29), (1390, 34));
    private static readonly Curve ArmRadius =
        new((60, 27), (130, 25.5f), (200, 21), (245, 24.5f), (320, 19.5f), (372, 15.6f), (386, 13.5f), (396, 6));
    private static readonly float[] ArmRings = [168, 184, 192, 200, 208, 216, 232, 255, 285, 320, 350, 372, 386, 396];
    private static readonly Curve PalmWidth =
        new((0, 7), (0.14f, 13), (0.3f, 14.4f), (0.55f, 21), (0.85f, 23.8f), (0.95f, 23), (0.99f, 17), (1, 0));
    private static readonly Curve PalmDepth = new((0, 6), (0.14f, 11), (0.35f, 10.8f), (0.8f, 8.6f), (0.95f, 7.2f), (0.99f, 4.5f), (1, 0));

    private readonly Character who;
    private readonly Skeleton skeleton;

    public Skin(Character who, Skeleton skeleton, Bare bare)
    {
        this.who = who;
        this.skeleton = skeleton;
        PaintSkin();
        AddNeck();
        if (bare.Throat) AddThroat();
        foreach (var side in Side.Both)
        {
            if (bare.Cuff is { } cuff) AddArm(side, cuff);
            AddHand(side);
            if (bare.Legs is var (low, hem, high)) AddLeg(side, low, hem, high);
            if (bare.Feet) AddFoot(side);
        }
    }

    public Sculpture Shape { get; } = new();
    public Painting Paint { get; } = new(128, 512, left: -175, top: 1400, width: 350);

    /// <summary>A leg's cross-section; socks and trousers use it too.</summary>
    public static Ring LegAt(Side side, float y, float lift)
    {
        var depth = (LegFront[y] - LegBack[y]) / 2 + lift;
        return Ring.Level(new(side.Sign * LegMiddle[y], y, (LegFront[y] + LegBack[y]) / 2), LegWidth[y] + lift, depth, depth);
    }

    // The lower edge of this shadow is what makes the chin stand out.
    private static float ShadowOfChin(Vector3 point) => -1.3f * Soft(1276, 1290, point.Y - 0.009f * point.X * point.X);

    // Warm knees and a hint of collarbones: skin without them looks like plastic.
    private void PaintSkin()
    {
        Paint.Clear(who.Skin);
        Paint.Fill(Mirrored(Oval(50, 480, 17, 19)), who.Skin.Times(0.97f, 0.78f, 0.74f).WithAlpha(0x70), soft: 8);
        Paint.Line(Mirrored("M9,1250 Q30,1253 62,1268"), who.Skin.Times(0.88f, 0.68f, 0.64f), 2.4f, soft: 0.7f);
    }

    private Vector2 Painted(Spot spot) => Paint.Uv(spot.Position.X, spot.Position.Y);

    private Vector2 Plain(Spot spot) => Paint.Uv(160, 900);

    private void AddNeck()
    {
        var thicker = who.IsBoy ? 3.5f : 0;
        Shape.Follow = Skinning.Near(skeleton.Chest, skeleton.Neck, skeleton.Head);
        Shape.Tube(12, 14, t =>
        {
            var y = Mix(1225, 1385, t);
            return Ring.Level(new(0, y, -14 + 6 * t), NeckWidth[y] + thicker, 30 + 20 * Soft(1280, 1220, y), 34);
        }, Painted).Shade(ShadowOfChin);
    }

    // Skin painted on the blouse would take the shade of cloth.
    private void AddThroat()
    {
        Shape.Follow = Skinning.Fixed(skeleton.Chest);
        Shape.Grid(12, 9, (row, column) =>
        {
            var y = Mix(1226, 1300, row / 11f);
            var x = (column / 4f - 1) * Mix(26, 40, row / 11f);
            return (who.Torso.On(x, y, 2.2f), Paint.Uv(x, y));
        }, Vector3.UnitZ).Shade(ShadowOfChin);
    }

    private void AddArm(Side side, float cuff)
    {
        var arm = skeleton.Arm(side);
        var size = who.IsBoy ? 1.14f : 1;
        float[] rings = [cuff - 25, cuff + 8, cuff + 22, .. ArmRings.Where(at => at > cuff + 30)];
        Shape.Follow = Skinning.Arm(arm, bend: 16);
        var skin = Shape.Tube(rings.Length, 12, t =>
        {
            // The bone of the elbow stands out at the back.
            var at = rings[(int)MathF.Round(t * (rings.Length - 1))];
            var (radius, bone) = (ArmRadius[at] * size, 3 * Soft(20, 0, MathF.Abs(at - Skinning.Elbow)));
            var centre = arm.Upper.Root + arm.Upper.Way * at - Vector3.UnitZ * bone;
            return new(centre, Vector3.UnitZ, skeleton.Hand(side).Palm, radius + bone, radius - bone, radius - bone);
        }, Plain);

        // A line round its end would look like the joint of a doll's hand, and so would a shadow that breaks there: it runs out before.
        skin.Change(corner =>
        {
            var at = FromShoulder(corner.Position);
            var shade = 0.5f * Soft(325, 380, at) - 1.2f * Soft(cuff + 22, cuff + 8, at);
            return corner with { Shade = shade, Line = Soft(392, 376, at) };
        });

        float FromShoulder(Vector3 point) => Vector3.Dot(point - arm.Upper.Root, arm.Upper.Way);
    }

    private void AddHand(Side side)
    {
        var (arm, bones, size) = (skeleton.Arm(side), skeleton.Hand(side), skeleton.HandSize);
        var hand = arm.End;
        Shape.Follow = Skinning.Fixed(hand);
        var palm = Shape.Tube(11, 12, t =>
        {
            t = 1 - Power(1 - t, 1.7f);
            var centre = hand.Root + hand.Way * Mix(-12, 62, t) * size;
            return new(centre, Vector3.UnitZ, bones.Palm, PalmWidth[t] * size, PalmDepth[t] * size * 1.15f, PalmDepth[t] * size, 2.3f);
        }, Plain);

        // At the wrist it is lit like the round forearm, however far the two are twisted.
        palm.Change(corner =>
        {
            var (fromWrist, round) = (Vector3.Dot(corner.Position - hand.Root, hand.Way), Across(corner.Position - hand.Root, hand.Way));
            var normal = Unit(Vector3.Lerp(round, corner.Normal, Soft(4, 40, fromWrist)));
            return corner with { Normal = normal, Shade = 0.5f * Soft(34, 4, fromWrist), Line = 0.8f * Soft(-8, 8, fromWrist) };
        });

        foreach (var finger in bones.Fingers) AddFinger(finger, Vector3.UnitZ, FingerRadius * size);
        var besideRingFinger = (-Vector3.UnitZ * 10.8f - hand.Way * 2) * size;
        AddFinger(bones.Fingers[^1], Vector3.UnitZ, FingerRadius * size * 0.92f, besideRingFinger, length: 0.86f);
        AddFinger(bones.Thumb, Across(bones.Palm, bones.Thumb[0].Way), 8.2f * size);
    }

    private void AddFinger(Bone[] chain, Vector3 aside, float radius, Vector3 shift = default, float length = 1)
    {
        const float joint = 5;
        var (root, way) = (chain[0].Root, chain[0].Way);
        var stations = chain.SelectMany(bone =>
        {
            var at = Vector3.Dot(bone.Root - root, way);
            return new[] { (at - joint, bone.Parent!), (at + joint, bone) };
        });

        var reach = Vector3.Distance(root, chain[^1].Tip) * length;
        Shape.Follow = Skinning.InTurn(root, way, [.. stations]);
        var finger = Shape.Tube(12, 6, t =>
        {
            // Most rings lie at the tip, or fingers turn into claws.
            t = 1 - Power(1 - t, 1.45f);
            var round = radius * Power(1 - Power(t, 14), 0.5f) * (1.06f - 0.26f * t);
            return Ring.Round(root + shift + way * Mix(-9, reach, t), aside, Vector3.Cross(way, aside), round);
        }, Plain);

        // Lines begin beyond the knuckles, and the gaps are dark, so that fingers can be counted from afar.
        finger.Line(point => 0.7f * Soft(-6, 8, Vector3.Dot(point - root, way)));
        finger.Change(corner => corner with { Shade = 0.15f - 0.7f * Soft(0.6f, 0.95f, MathF.Abs(Vector3.Dot(corner.Normal, aside))) });
    }

    private void AddLeg(Side side, float low, float hem, float high)
    {
        Shape.Follow = Skinning.Leg(skeleton.Leg(side));
        Shape.Tube(16, 14, t => LegAt(side, Mix(low, high, t), lift: 0), Painted)
            .Shade(point => -1.2f * Soft(hem - 60, hem - 25, point.Y));
    }

    // A shoe's shape, narrower and lifted onto a sole.
    private void AddFoot(Side side) => Bottoms.AddShoe(Shape, skeleton, side, (_, _) => Plain(default)).Change(corner => corner with
    {
        Position = Vector3.Lerp(corner.Position, new(side.Sign * 53, 140, -10), 0.12f),
    });
}
