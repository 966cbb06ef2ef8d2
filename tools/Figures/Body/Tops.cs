using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The upper clothes: jacket and sleeves, with a collar and a tie or bow.</summary>
internal sealed class Tops
{
    private const float FullSleeve = 376;

    /// <summary>A sleeve's radius by the distance from the shoulder.</summary>
    public static readonly Curve Tailored =
        new((-34, 4), (-22, 15), (-8, 26), (14, 33.5f), (50, 34.5f), (130, 31.5f), (200, 30), (300, 27.5f), (350, 26), (400, 26.5f));

    private static readonly Curve Knitted =
        new((-34, 4), (-22, 15), (-8, 26), (14, 33), (50, 34.5f), (130, 33), (200, 32), (300, 33.5f), (336, 31), (348, 23.5f), (400, 24));

    // Rings crowd where the sleeve bends: at shoulder and elbow.
    private static readonly Curve SleeveRings = new((0, -34), (0.15f, 14), (0.36f, 145), (0.72f, 252), (1, FullSleeve));

    private readonly Character who;
    private readonly Skeleton skeleton;
    private readonly TopCloth cloth;

    public Tops(Character who, Skeleton skeleton)
    {
        this.who = who;
        this.skeleton = skeleton;
        cloth = new(who);
        AddJacket();
        foreach (var side in Side.Both) AddSleeve(side);
        new Collars(who, skeleton, Shape, cloth).Add();
    }

    public Sculpture Shape { get; } = new();
    public Cloth Cloth => cloth.Cloth;

    /// <summary>From the shoulder to the sleeve's end.</summary>
    public static float SleeveLength(Character who) => who.Sleeves switch
    {
        Sleeves.Short => 128,
        Sleeves.Rolled => 268,
        _ => FullSleeve,
    };

    /// <summary>The distances from the shoulder at which a sleeve has rings, the last at its end.</summary>
    public static float[] SleevePlaces(float length) =>
        [.. Enumerable.Range(0, 30).Select(i => SleeveRings[i / 29f]).Where(at => at < length - 3), length];

    /// <summary>The armhole stands nearly upright; from there a sleeve turns into the arm's own way.</summary>
    public static Ring SleeveRing(Skeleton skeleton, Side side, float at, float radius)
    {
        var upper = skeleton.Arm(side).Upper;
        var front = Unit(-skeleton.Hand(side).Palm - upper.Way * 0.5f * Soft(50, -20, at));
        return new(upper.Root + upper.Way * at, Vector3.UnitZ, front, radius * 1.08f, radius, radius * (1 + 0.16f * Soft(50, 0, at)));
    }

    private void AddJacket()
    {
        const int rings = 26;
        var (torso, hem) = (who.Torso, TopCloth.Hem(who));
        var above = Skinning.Near(skeleton.Hips, skeleton.Spine, skeleton.Ribs, skeleton.Chest);
        var below = Skinning.Skirt(skeleton);
        Shape.Follow = point => point.Y > Skeleton.SkirtHinge + 10 ? above(point) : below(point);

        // The first ring turns the hem inwards, so that it has an edge to draw.
        Shape.Tube(rings, 32, t => t == 0 ? torso.At(hem + 4, lift: -20) : torso.At(Height(t)), cloth.BodyUv, Folds);

        float Height(float t) => Mix(hem, 1302, 1 - Power(1 - t + 1f / (rings - 1), 1.4f));

        Vector3 Folds(Spot spot)
        {
            var (x, y) = (spot.Position.X, spot.Position.Y);
            var around = MathF.Atan2(x, spot.Position.Z);
            var wave = 3.5f * MathF.Cos(7 * around) * Soft(hem + 75, hem, y);
            var isCutAway = spot.IsFront && who.WearsBlazer;
            var relief = torso.Relief(x, y, !spot.IsFront) * MathF.Min(1, 12 * spot.Across * (1 - spot.Across));
            return new(wave * MathF.Sin(around), isCutAway ? 16 * Bell(x, 13) * Bell(y - hem, 20) : 0, wave * MathF.Cos(around) + relief);
        }
    }

    private void AddSleeve(Side side)
    {
        var arm = skeleton.Arm(side);
        var (root, way, outer) = (arm.Upper.Root, arm.Upper.Way, -skeleton.Hand(side).Palm);
        var length = SleeveLength(who);

        // The last ring turns inwards.
        Shape.Follow = Skinning.Arm(arm);
        var sleeve = Shape.Tube(
            [.. SleevePlaces(length), length + 1], 14,
            at => at > length ? SleeveRing(skeleton, side, length, 14) : SleeveRing(skeleton, side, at, SleeveRadius(at)),
            spot => cloth.SleeveUv(Math.Clamp(FromShoulder(spot.Position), -30, length - 3), spot.Across), Folds);

        // A thin line at the shoulder: sleeve and jacket are one piece, not two.
        sleeve.Line(point => Mix(0.25f, 1, Soft(-10, 50, FromShoulder(point))));
        if (who.Sleeves == Sleeves.Long && who.WearsBlazer) AddShirtCuff(root, way, outer);

        float FromShoulder(Vector3 point) => Vector3.Dot(point - root, way);

        // Two in the crook of the elbow, one where the cloth rests on the wrist.
        Vector3 Folds(Spot spot)
        {
            var at = FromShoulder(spot.Position);
            var inCrook = 4 * Bell(at - 176, 11) + 4 * Bell(at - 226, 11) - 3 * Bell(at - 201, 9) + 2.6f * Bell(at - 296, 10);
            return Across(spot.Position - root, way) * Mix(inCrook, 3 * Bell(at - 198, 22), spot.Across);
        }
    }

    private float SleeveRadius(float at)
    {
        var radius = (who.Uniform == Uniform.Cardigan ? Knitted : Tailored)[at] * (who.IsBoy ? 1.14f : 1);
        var fromEnd = SleeveLength(who) - at;
        return radius + who.Sleeves switch
        {
            Sleeves.Short => 5 * Soft(110, 0, fromEnd),
            Sleeves.Rolled => 4.5f * Soft(44, 32, fromEnd),

            // A waistcoat lies over it. Were both equally wide at the shoulder, they would cut through each other in a ragged line.
            Sleeves.Shirt => -MathF.Min(12, radius) * Soft(40, -20, at),
            _ => 0,
        };
    }

    private void AddShirtCuff(Vector3 shoulder, Vector3 way, Vector3 outer)
    {
        var radius = who.IsBoy ? 24.5f : 21.5f;
        Shape.Tube(4, 12, t => t < 1 ? RingAt(-10 + 30 * t, radius) : RingAt(8, radius: 14), _ => cloth.ShirtUv(0.3f, 0.4f));

        Ring RingAt(float beyondSleeve, float radius) =>
            Ring.Round(shoulder + way * (FullSleeve + beyondSleeve), Vector3.UnitZ, outer, radius);
    }
}
