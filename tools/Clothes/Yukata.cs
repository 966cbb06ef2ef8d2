using ContentBuilder.Figures;
using SkiaSharp;
using static ContentBuilder.Figures.Flaps;
using static ContentBuilder.Figures.Geometry;
using static ContentBuilder.Figures.Painting;

namespace ContentBuilder.Clothes;

/// <summary>A summer robe. Its parts are the robe itself, the collar, the sash and the band along the hem.</summary>
/// <param name="print">The row of the motif that is printed on it.</param>
internal sealed class Yukata(Mannequin wearer, TableRow look, TableRow print) : Garment(wearer, look)
{
    private const float Hem = 112;
    private const float BandTop = 250;
    private const float Cuff = 352;

    // Where the pieces lie on the cloth.
    private const float SleeveFront = Offcuts + 70;
    private const float Shoulder = 1290;
    private const float Collar = 620;
    private const float Sash = 380;

    private static readonly Surface Skirt = new(
        Width: new((Hem, 116), (480, 116), (800, 127), (880, 123), (945, 110), (1000, 100)),
        Middle: new((0, -4)),
        Front: new((Hem, 80), (480, 80), (850, 88), (1000, 78)),
        Back: new((Hem, -92), (480, -88), (850, -104), (1000, -80)),
        Squareness: 2.4f);

    private static readonly Curve SleeveRadius = new((-34, 4), (-22, 15), (-8, 26), (14, 34), (60, 39), (200, 46), (Cuff, 51));

    // The far edge of the sleeve's pouch, by the place on the arm that it hangs from: how far down the arm, how far behind it.
    private static readonly Curve PouchAlong = new((40, 40), (110, 150), (170, 340), (210, 470), (250, 505), (320, 510), (Cuff, 490));
    private static readonly Curve PouchBehind = new((40, 39), (110, 54), (170, 80), (210, 98), (250, 82), (320, 20), (Cuff, 0));

    private readonly string tie = look["knot"];
    private readonly SKColor ink = SKColor.Parse(look["print_colour"]);

    // Girls wear a wide sash at the waist, boys a narrow one on the hips.
    private (float Low, float High) SashAt => Who.IsBoy ? (940, 1010) : (1000, 1104);

    protected override Bare Sew()
    {
        PaintRobe();
        PaintOffcuts();
        PaintHemAndSandals();

        Upper.Follow = Lower.Follow = FollowTrunk(above: 940, below: FollowLegs);
        AddRings(Upper, [.. Steps(BandTop, 940, 20), .. UpToNeck(965)], RobeAt, Relief);
        AddRings(Lower, Steps(Hem, BandTop, 4), RobeAt, Relief);
        AddLining();
        AddSash();
        AddCollar();
        foreach (var side in Side.Both)
        {
            AddSleeve(side);
            AddSandal(side);
        }

        return new(Throat: true, Cuff: Cuff - 8, Legs: (50, Hem, Hem + 20), Feet: true);
    }

    private Ring RobeAt(float y)
    {
        var (trunk, skirt, share) = (Who.Torso.At(y), Skirt.At(y), Soft(1010, 930, y));
        return Ring.Level(
            Vector3.Lerp(trunk.Centre, skirt.Centre, share), Mix(trunk.Width, skirt.Width, share),
            Mix(trunk.FrontDepth, skirt.FrontDepth, share), Mix(trunk.BackDepth, skirt.BackDepth, share), trunk.Squareness);
    }

    // It is too narrow to swing: each half goes with its leg, and the cloth between them stretches.
    private Binding FollowLegs(Vector3 point)
    {
        var (right, left) = (Skeleton.Leg(Side.Right), Skeleton.Leg(Side.Left));
        var reach = Mix(48, 100, Soft(300, 800, point.Y));
        var (ofRight, ofShin) = (Soft(-reach, reach, point.X), Soft(570, 380, point.Y));
        var legs = new Binding(
            new(right.Upper.Index, left.Upper.Index, right.Lower.Index, left.Lower.Index),
            new(ofRight * (1 - ofShin), (1 - ofRight) * (1 - ofShin), ofRight * ofShin, (1 - ofRight) * ofShin));
        return legs.With(Skeleton.Hips.Index, Soft(740, 940, point.Y));
    }

    // It closes the robe from below.
    private void AddLining() => Lower.Tube([0, 1], 32, t => Skirt.At(Hem + 90 * t, lift: -50 * t), _ => LowerCloth.Uv(0, Hem + 30))
        .Change(corner => corner with { Normal = -Vector3.UnitY, Shade = -1, Line = 0 });

    private void AddSash()
    {
        var (low, high) = SashAt;
        Upper.Tube([low - 1, .. Steps(low, high, 5), high + 1], 32, SashRing, spot =>
            SashUv(Unrolled(spot, RobeAt(low)) * 0.9f, spot.Position.Y - low), Relief);
        AddKnot(SashRing((low + high) / 2));

        // It stands straighter than the waist, and its edges turn in.
        Ring SashRing(float y) => RobeAt(y).Lifted(y < low || y > high ? 0 : 5 + 3 * Arch((y - low) / (high - low)));
    }

    private void AddKnot(Ring sash)
    {
        var (way, size) = (tie == "front" ? 1 : -1, Who.IsBoy ? 0.62f : 1);
        var knot = sash.PointAt(90 * way) + Vector3.UnitZ * way * 14 * size;
        if (tie == "drum")
        {
            AddLoop(knot + new Vector3(0, 66, 0), new(0, -122, 0), new((0, 62), (1, 66)), depth: 24);
            AddLoop(knot, new(0, -84, 0), new((0, 52), (1, 52)), depth: 12);
            return;
        }

        foreach (var (_, side) in Side.Both)
        {
            AddLoop(knot, new(side * 118, 26, way * 8), new((0, 16), (0.5f, 42), (0.88f, 48), (1, 34)), depth: 17);
            AddLoop(knot, new(side * 52, -128, way * 26), new((0, 12), (0.9f, 30), (1, 28)), depth: 6);
        }

        AddLoop(knot - Vector3.UnitY * 28 * size, new(0, 56, 0), new((0, 14), (0.5f, 20), (1, 14)), depth: 24);

        void AddLoop(Vector3 from, Vector3 reach, Curve width, float depth) => Upper.Tube(9, 10, t =>
        {
            var (at, round) = (DenseAtEnds(t), size * Power(Arch(t), 0.35f));
            var aside = Unit(Vector3.Cross(reach, Vector3.UnitZ));
            return new(from + reach * at * size, aside, Vector3.UnitZ, width[at] * round, depth * round, depth * round, 2.8f);
        }, spot => SashUv(reach.Length() * DenseAtEnds(spot.Along), (SashAt.High - SashAt.Low) * Mix(0.1f, 0.9f, spot.Across)));
    }

    private Vector2 SashUv(float along, float up) => UpperCloth.Uv((Offcuts + Right) / 2 + along, Sash + up);

    // The wearer's left side lies on top.
    private void AddCollar()
    {
        var flaps = new Flaps(Who.Torso, Upper, (along, across) => UpperCloth.Uv(Offcuts + 30 + 260 * along, Collar + 30 * across));
        var end = SashAt.High - 6;
        Upper.Follow = Skinning.Near(Skeleton.Spine, Skeleton.Ribs, Skeleton.Chest);
        var (inner, outer) = (flaps.Ridge(1300), flaps.Ridge(1280));
        flaps.AddFlap([At(-14, 1208), At(22, 1252), inner], [At(-4, 1180), At(44, 1238), outer], 2.5f, back: false);
        flaps.AddFlap(
            [At(74, end), At(26, Mix(end, 1252, 0.58f)), At(-22, 1252), inner.OnSide(-1)],
            [At(46, end), At(3, Mix(end, 1238, 0.55f)), At(-44, 1238), outer.OnSide(-1)], 5.5f, back: false);
        flaps.AddFlap([inner.OnSide(-1), At(0, 1301), inner], [outer.OnSide(-1), At(0, 1272), outer], 5, back: true);
    }

    // The front half of each ring lies round the arm; the back half is drawn out into the pouch, which hangs on a bone of its own.
    private void AddSleeve(Side side)
    {
        const int sides = 16;
        var (arm, outer) = (Skeleton.Arm(side), -Skeleton.Hand(side).Palm);
        var (alongArm, drape) = (Skinning.Arm(arm), Skeleton.Drape(side).Index);
        float[] places = [.. Tops.SleevePlaces(Cuff), Cuff + 1, Cuff + 2];
        var sleeve = Upper.Grid(places.Length, sides + 1, (row, column) =>
        {
            var (onArm, drawn) = OnArm(row, column);
            var at = places[row];
            var far = arm.Upper.Way * (PouchAlong[at] - at) - Vector3.UnitZ * (PouchBehind[at] - SleeveRadius[at]);
            var thinner = -outer * Vector3.Dot(onArm - arm.Upper.Root, outer) * 0.5f * Soft(0, 0.6f, drawn);
            var point = onArm + (far * drawn + thinner) * Soft(30, 60, at);
            return (point, UpperCloth.Uv(SleeveFront + arm.Upper.Root.Z - point.Z, Shoulder - FromShoulder(side, point)));
        });
        sleeve.Change((corner, row, column) =>
        {
            var (onArm, drawn) = OnArm(row, column);
            var binding = alongArm(onArm).With(drape, drawn * Soft(90, 200, places[row]));
            return corner with { Binding = binding, Shade = row == places.Length - 1 ? -1 : 0 };
        });
        Inset(sleeve, side);

        // The last two rings close the pouch and turn into the opening, deep enough under the wrist not to come through the cloth.
        (Vector3 Point, float Drawn) OnArm(int row, int column)
        {
            var (at, degrees) = (places[row], 360f * column / sides);
            var under = MathF.Max(0, -SinCos(degrees).Cos);
            var depth = at > Cuff ? 4 + 10 * Soft(0, 0.4f, under) : 0;
            var ring = at > Cuff + 1
                ? Tops.SleeveRing(Skeleton, side, Cuff - 36, radius: 14)
                : Tops.SleeveRing(Skeleton, side, at, SleeveRadius[at] * (Who.IsBoy ? 1.1f : 1) - depth);
            return (ring.PointAt(degrees), at > Cuff ? 0 : under);
        }
    }

    private void AddSandal(Side side)
    {
        var way = Unit(new(side.Sign * 0.1f, 0, 1));
        var (aside, heel) = (Vector3.Cross(Vector3.UnitY, way), new Vector3(side.Sign * 53, 9, -10) - way * 62);
        Lower.Follow = Skinning.Fixed(Skeleton.Leg(side).End);
        Lower.Tube(12, 12, t =>
        {
            var round = Power(Arch(t), 0.45f);
            return new(heel + way * 182 * DenseAtEnds(t), aside, Vector3.UnitY, 36 * round, 9, 9, 6);
        }, _ => LowerCloth.Uv(Offcuts + 50, 150));

        foreach (var (_, sign) in Side.Both)
        {
            Vector3[] thong = [On(0, 33, 140), On(sign * 16, 42, 108), On(sign * 28, 30, 84), On(sign * 30, 6, 70)];
            Lower.Tube(8, 6, t =>
            {
                var across = Across(way + Vector3.UnitY, thong.Heading(t));
                return Ring.Round(thong.Along(t), across, Vector3.Cross(across, thong.Heading(t)), 5.5f);
            }, _ => LowerCloth.Uv(Offcuts + 50, 300)).Line(_ => 0.6f);
        }

        Vector3 On(float x, float y, float fromHeel) => heel + aside * x + Vector3.UnitY * y + way * fromHeel;
    }

    private void PaintRobe()
    {
        PaintPrint();
        var low = SashAt.Low;

        // The throat covers this, but at its upper edge the robe would peep out.
        UpperCloth.Fill(Box(-46, 1270, 46, Top), Who.Skin.Times(0.97f, 0.83f, 0.81f), Dye.None);
        UpperCloth.Fold(Band(low - 14, low + 4), 0.45f, soft: 3);
        UpperCloth.Fold(FrontAndBack(Mirrored($"M70,{SashAt.High} q4,34 22,62 q-6,-34 -4,-62 Z")), 0.34f);
        UpperCloth.Fold(FrontAndBack("M-150,860 Q-70,800 -10,690 Q-80,780 -150,826 Z"), 0.26f);
        UpperCloth.Fold(FrontAndBack("M-150,560 Q-90,500 -56,400 Q-100,480 -150,520 Z"), 0.26f);
        UpperCloth.Ink($"M{BackShift},1275 V{BandTop}", 2, 0.3f);
        PaintOverlap(UpperCloth, BandTop, low);
        if (Who.IsBoy) return;

        // A girl's robe is tucked up under the sash.
        UpperCloth.Fold(Band(low - 62, low - 50), 0.4f, soft: 2);
        UpperCloth.Ink(Round(low - 50), 2.4f, 0.55f);
    }

    private void PaintPrint()
    {
        var (pitch, tumble) = (float.Parse(print["pitch"]), float.Parse(print["tumble"]));
        var (columns, rows) = ((int)(1300 / pitch) + 2, (int)(1200 / pitch) + 2);
        for (var i = 0; i < columns * rows; i++)
        {
            var (column, row) = (i % columns, i / columns);
            var (x, y, turn) = ((column + row % 2 / 2f) * pitch - 260, Top - row * pitch, tumble * Jitter(i * 3));
            if (print["fill"] != "") UpperCloth.Fill(Placed(print["fill"], x, y, turn), ink, Dye.Main);
            if (print["line"] != "") UpperCloth.Line(Placed(print["line"], x, y, turn), ink, Dye.Main, 4);
            if (print["spot"] != "") UpperCloth.Fill(Placed(print["spot"], x, y, turn), Colour(3), Dye.Main);
        }
    }

    private static void PaintOverlap(Cloth cloth, float low, float high)
    {
        cloth.Fold(Box(70, low, 84, high), 0.4f, soft: 2);
        cloth.Ink($"M70,{low} V{high}", 2.6f, 0.65f);
    }

    private void PaintOffcuts()
    {
        UpperCloth.Fold($"M{SleeveFront + 40},1150 q30,-150 16,-300 q30,150 -16,300 Z", 0.3f);
        UpperCloth.Fill(Box(Offcuts, Collar - 30, Right, Collar + 60), Colour(2), Dye.Trim);
        UpperCloth.Ink($"M{Offcuts},{Collar} H{Right} M{Offcuts},{Collar + 30} H{Right}", 3, 0.55f);

        var height = SashAt.High - SashAt.Low;
        UpperCloth.Fill(Box(Offcuts, Sash - 30, Right, Sash + 150), Colour(3), Dye.Detail);
        UpperCloth.Line($"M{Offcuts + 8},{Sash + height * 0.5f} H{Right}", Colour(2), Dye.Detail, height * 0.09f);
        UpperCloth.Ink($"M{Offcuts},{Sash} H{Right} M{Offcuts},{Sash + height} H{Right}", 4, 0.6f);
    }

    private void PaintHemAndSandals()
    {
        LowerCloth.Line(Round(BandTop - 22), Colour(2), Dye.Main, 7);
        LowerCloth.Ink(Round(Hem), 6, 0.6f);
        PaintOverlap(LowerCloth, Hem, BandTop + 10);
        LowerCloth.Fill(Box(Offcuts, 100, Right, 200), Paints.Rgb(Who.IsBoy ? 0xC99A62u : 0x4A3034), Dye.None);
        LowerCloth.Fill(Box(Offcuts, 250, Right, 350), Colour(3), Dye.None);
    }
}
