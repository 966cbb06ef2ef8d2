using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The lower clothes: trousers, or a skirt and socks, and shoes.</summary>
internal sealed class Bottoms
{
    public const float Waist = 1015;

    // Pupils wear pleats, teachers a narrow skirt.
    private static readonly Curve PleatedWidth = new((540, 186), (670, 165), (780, 144), (870, 122), (945, 100), (1020, 78));
    private static readonly Curve PleatedDepth = new((540, 168), (670, 147), (780, 127), (870, 104), (945, 81), (1020, 52));
    private static readonly Curve NarrowWidth = new((460, 112), (670, 121), (870, 121), (945, 101), (1020, 78));
    private static readonly Curve NarrowDepth = new((460, 96), (670, 104), (870, 103), (945, 81), (1020, 52));

    private static readonly Curve TrouserRadius =
        new((20, 46), (80, 43), (200, 43), (460, 48), (660, 56), (780, 62), (860, 55), (900, 44), (940, 30));
    private static readonly Curve ShoeWidth = new((0, 4), (6, 20), (30, 27.5f), (80, 27.5f), (130, 34.5f), (160, 30), (178, 16), (183, 0));
    private static readonly Curve ShoeHeight = new((0, 20), (7, 50), (50, 54), (80, 46), (120, 30), (160, 20), (183, 2));

    private readonly Character who;
    private readonly Skeleton skeleton;
    private readonly BottomCloth cloth;

    public Bottoms(Character who, Skeleton skeleton)
    {
        this.who = who;
        this.skeleton = skeleton;
        cloth = new(who);
        if (who.IsBoy) AddSeat(Shape, skeleton, spot => cloth.TrousersUv(spot with { Across = 0.15f }));
        else AddSkirt();
        foreach (var side in Side.Both)
        {
            Shape.Follow = Skinning.Leg(skeleton.Leg(side));
            if (who.IsBoy) AddTrouserLeg(side);
            else AddSock(side);
            AddShoe(Shape, skeleton, side, cloth.ShoeUv);
        }
    }

    public Sculpture Shape { get; } = new();
    public Cloth Cloth => cloth.Cloth;

    /// <summary>A place on the skirt's plain shape; 0 degrees round is the front, 90 the wearer's right.</summary>
    public static Vector3 OnSkirt(Character who, float around, float y, float share = 1)
    {
        var (sin, cos) = SinCos(around);
        var (width, depth) = who.IsAdult || who.IsBoy ? (NarrowWidth, NarrowDepth) : (PleatedWidth, PleatedDepth);
        return new(sin * width[y] * share, y, cos * depth[y] * share - 3);
    }

    /// <summary>It closes the gap between the legs of trousers.</summary>
    public static void AddSeat(Sculpture shape, Skeleton skeleton, Func<Spot, Vector2> uv)
    {
        shape.Follow = Skinning.Fixed(skeleton.Hips);
        shape.Tube(6, 12, t =>
        {
            var round = Power(t, 0.3f);
            return Ring.Level(new(0, 772 + 128 * t * t, -4), 74 * round, 58 * round, 66 * round, squareness: 2.6f);
        }, uv).Line(_ => 0.4f);
    }

    /// <param name="uv">The texture point by the distance from the heel and the height.</param>
    public static Patch AddShoe(Sculpture shape, Skeleton skeleton, Side side, Func<float, float, Vector2> uv)
    {
        var way = Unit(new(side.Sign * 0.1f, 0, 1));
        var heel = new Vector3(side.Sign * 53, 10, -10) - way * 60;
        shape.Follow = Skinning.Fixed(skeleton.Leg(side).End);
        return shape.Tube(14, 12, t =>
        {
            var at = 183 * DenseAtEnds(t);
            return new(heel + way * at, Vector3.Cross(Vector3.UnitY, way), Vector3.UnitY, ShoeWidth[at], ShoeHeight[at], 10, 2.6f);
        }, spot => uv(Vector3.Dot(spot.Position - heel, way), spot.Position.Y));
    }

    private void AddSkirt()
    {
        const int liningRows = 3;
        const int clothRows = 8;

        // Each pleat is flat outside and disappears below the next one: where its points lie, and how far out.
        (float At, float Rise)[] pleat = [(0, 1), (0.7f, 0), (1.05f, -1)];
        var depth = who.IsAdult ? 0 : 8.5f;
        var columns = BottomCloth.Pleats * pleat.Length;

        Shape.Follow = Skinning.Skirt(skeleton);
        var skirt = Shape.Grid(liningRows + clothRows, columns + 1, (row, column) =>
        {
            var (at, rise) = pleat[column % pleat.Length];
            var share = (column / pleat.Length + (who.IsAdult ? column % pleat.Length / 3f : at)) / BottomCloth.Pleats;
            if (row < liningRows) return (Lining(row, 360 * share), cloth.LiningUv);

            var up = (row - liningRows) / (clothRows - 1f);
            var point = OnSkirt(who, 360 * share, Mix(who.SkirtHem, Waist, up));
            point += Unit(point with { Y = 0 }) * rise * depth * (1 - 0.85f * Soft(0, 0.8f, up));
            return (point, cloth.SkirtUv(share - (rise < 0 ? 0.1f / BottomCloth.Pleats : 0), up));
        });

        skirt.Change((corner, row, column) => row < liningRows
            ? corner with { Shade = -1, Line = 0 }
            : corner with { Shade = !who.IsAdult && pleat[column % pleat.Length].Rise < 0 ? -0.5f : 0 });
    }

    // It closes the skirt from below.
    private Vector3 Lining(int row, float around) => row switch
    {
        0 => OnSkirt(who, around, 850, share: 0.01f),
        1 => OnSkirt(who, around, who.SkirtHem + 100, share: 0.86f),
        _ => OnSkirt(who, around, who.SkirtHem + 1, share: 0.93f),
    };

    // The last ring turns inwards: an edge of knitted cloth, not paint on skin.
    private void AddSock(Side side) => Shape.Tube(
        15, 14, t => t == 1 ? Skin.LegAt(side, who.SockTop, -1) : Skin.LegAt(side, Mix(55, who.SockTop, t * 14 / 13), 2.8f), cloth.SockUv);

    private void AddTrouserLeg(Side side)
    {
        const int rings = 34;
        Shape.Tube(rings, 16, t =>
        {
            var y = t == 0 ? 34 : Mix(24, 940, Power((t * (rings - 1) - 1) / (rings - 2), 1.25f));
            var radius = TrouserRadius[y] - (t == 0 ? 12 : 0);
            var overHeel = 16 * Soft(130, 40, y);
            return Skin.LegAt(side, y, 0) with { Width = radius, FrontDepth = radius * 1.08f, BackDepth = radius * 1.12f + overHeel };
        }, cloth.TrousersUv, Folds);

        // A pressed crease, folds round the knee, and the break where the cloth rests on the shoe.
        Vector3 Folds(Spot spot)
        {
            var (y, slant) = (spot.Position.Y, (spot.Across - 0.5f) * side.Sign);
            var middle = Power(4 * spot.Across * (1 - spot.Across), 2);
            var folds = spot.IsFront
                ? 4 * Bell(y - 480, 30) + 9 * Bell(y - 112 - 20 * slant, 16) + 5 * Bell(y - 155 + 30 * slant, 14)
                : 5 * Bell(y - 455 - 50 * slant, 16) + 5 * Bell(y - 505 + 50 * slant, 16);
            return new Vector3(0, 20 * Soft(120, 30, y) * middle, 6 * Power(middle, 6) + middle * folds) * (spot.IsFront ? 1 : -1);
        }
    }
}
