using ContentBuilder.Figures;
using static ContentBuilder.Figures.Geometry;
using static ContentBuilder.Figures.Painting;

namespace ContentBuilder.Clothes;

/// <summary>A long coat. Its parts are the coat, collar and cuffs, the braid, the trousers and the border of the hem.</summary>
internal sealed class StageCoat(Mannequin wearer, TableRow look) : Garment(wearer, look)
{
    private const float Hem = 430;
    private const float BorderTop = 478;
    private const float Waist = 960;
    private const float SleeveEnd = 376;
    private const float CuffStart = 300;
    private const float BootTop = 330;

    // Where the pieces lie on the cloth.
    private const float Middle = (Offcuts + Right) / 2;
    private const float Shoulder = 1290;
    private const float Collar = 760;
    private const float Braid = 600;
    private const float Trousers = 600;
    private const float TailsBelow = 40;

    private static readonly Curve Flare = new((Hem, 58), (620, 34), (800, 2), (Waist, 0));

    // How many degrees the tails stand open on either side of the front.
    private static readonly Curve Opening = new((Hem, 36), (700, 24), (830, 10), (900, 0), (Waist, 0));

    private static readonly Curve TrouserEase = new((BootTop - 20, 0), (BootTop + 30, 11), (480, 10), (700, 7), (820, 2), (930, -18));

    protected override Bare Sew()
    {
        PaintCoat();
        PaintTrousersAndBoots();

        Upper.Follow = Lower.Follow = FollowTrunk(above: Skeleton.SkirtHinge + 10, below: Skinning.Skirt(Skeleton));
        AddRings(Upper, UpToNeck(Waist), y => Who.Torso.At(y), Relief);
        AddTails(Upper, [.. Steps(BorderTop, 880, 8), 900, 920, 940, Waist]);
        AddTails(Lower, [Hem, BorderTop]);
        AddBraid();
        AddCollar();
        Bottoms.AddSeat(Lower, Skeleton, spot => LowerCloth.Uv(spot.Position.X, Trousers + spot.Position.Y - BootTop));
        foreach (var side in Side.Both)
        {
            AddSleeve(side);
            AddEpaulette(side);
            AddLeg(side);
        }

        return new();
    }

    // They stand open at the front, and hang on the panels of a skirt.
    private void AddTails(Sculpture shape, float[] heights)
    {
        const int columns = 41;
        shape.Grid(heights.Length, columns, (row, column) =>
        {
            var (y, share) = (heights[row], column / (columns - 1f));
            var (degrees, ring) = (Mix(Opening[y], 360 - Opening[y], share), Who.Torso.At(y, Flare[y]));
            var wave = 7 * SinCos(degrees * 8).Cos * Soft(860, Hem, y);
            var alongCloth = (share - 0.5f) * float.DegreesToRadians(360 - 2 * Opening[y]) * 128;
            return (ring.Lifted(wave).PointAt(90 - degrees), UpperCloth.Uv(BackShift / 2 + alongCloth, y - TailsBelow));
        });
    }

    private void AddCollar()
    {
        var wider = Who.IsBoy ? 4 : 0;
        Upper.Follow = Skinning.Near(Skeleton.Chest, Skeleton.Neck);
        Upper.Grid(5, 25, (row, column) =>
        {
            // It rises from the coat to a ring round the neck, lower under the chin and open there. The last row turns inwards.
            var up = MathF.Min(row, 3) / 3f;
            var degrees = Mix(2 + 10 * up, 358 - 10 * up, column / 24f);
            var (sin, cos) = SinCos(degrees);
            var (y, radius) = (Mix(1284, 1328, up) - 14 * MathF.Max(0, cos), Mix(57, 44, up) + wider - (row == 4 ? 9 : 0));
            var foot = Who.Torso.At(y, 4).PointAt(90 - degrees);
            var point = Vector3.Lerp(foot, new(sin * radius, y, cos * (radius - 1) - 11), Soft(0, 0.4f, up));
            return (point, UpperCloth.Uv(Middle + 11 * (column - 12), Collar + 40 * up));
        });
    }

    private void AddSleeve(Side side)
    {
        var size = Who.IsBoy ? 1.14f : 1;
        Upper.Follow = Skinning.Arm(Skeleton.Arm(side));
        Inset(Upper.Tube(Tops.SleevePlaces(CuffStart + 20), 14, at => Ring(at, Tops.Tailored[at]), spot => Uv(spot, Shoulder)), side);

        // Turned back, and wider towards the elbow. Both edges turn in.
        Upper.Tube([CuffStart - 1, CuffStart, CuffStart + 4, SleeveEnd - 4, SleeveEnd, SleeveEnd + 1], 14, at =>
            Ring(at, at is < CuffStart or > SleeveEnd ? 13 : Mix(37, 28, (at - CuffStart) / (SleeveEnd - CuffStart))),
            spot => Uv(spot, Collar + 40 + CuffStart));

        Ring Ring(float at, float radius) => Tops.SleeveRing(Skeleton, side, at, radius * size);

        Vector2 Uv(Spot spot, float top) =>
            UpperCloth.Uv(Middle + 32 * MathF.Asin(1 - 2 * spot.Across), top - FromShoulder(side, spot.Position));
    }

    // Cords across the chest, each with a button at both ends and in the middle.
    private void AddBraid()
    {
        const int cords = 4;
        for (var i = 0; i < cords; i++)
        {
            var (y, reach) = (1206 - 54 * i, (Who.IsBoy ? 70 : 60) - 7f * i);
            Upper.Tube(13, 6, t =>
            {
                var x = reach * (2 * t - 1);
                return Ring.Round(Who.Torso.On(x, y - 7 * MathF.Abs(Arch(2 * t)), 1.5f), Vector3.UnitY, Vector3.UnitZ, 4.2f);
            }, BraidUv).Line(_ => 0.5f);
            foreach (var x in (float[])[-reach, 0, reach]) AddButton(Who.Torso.On(x, y, 2));
        }

        foreach (var (_, side) in Side.Both) AddButton(Who.Torso.On(side * 34, 985, 2, back: true));
    }

    private void AddButton(Vector3 at) => Upper.Tube(5, 8, t =>
    {
        var (sin, cos) = SinCos(180 * t);
        return Ring.Round(at + Vector3.UnitZ * 6 * cos, Vector3.UnitX, Vector3.UnitY, 8 * sin);
    }, BraidUv).Line(_ => 0.5f);

    // A pad on the shoulder, with a fringe round its outer edge.
    private void AddEpaulette(Side side)
    {
        var arm = Skeleton.Arm(side);
        var centre = arm.Upper.Root + new Vector3(side.Sign * 2, 36, 0);
        (float Out, float Up)[] profile = [(0, 5), (0.7f, 3), (1, -3), (1.04f, -9), (1.1f, -32), (0.8f, -30)];
        Upper.Follow = _ => Binding.Between(Skeleton.Chest.Index, arm.UpperJoint.Index, 0.5f);
        Upper.Grid(profile.Length, 21, (row, column) =>
        {
            var (sin, cos) = SinCos(18 * column);
            var (x, z) = (sin * 35 * profile[row].Out, cos * 36 * profile[row].Out);
            var y = (row < 4 ? profile[row].Up : Mix(-9, profile[row].Up, Soft(-0.5f, 0.1f, sin))) - 0.3f * x - z * z / 170;
            return (centre + new Vector3(side.Sign * x, y, z), UpperCloth.Uv(Middle + 10 * (column - 10), Braid - 70 + profile[row].Up));
        });
    }

    private Vector2 BraidUv(Spot spot) => UpperCloth.Uv(Middle + spot.Position.X, Braid + 8 * spot.Across);

    private void AddLeg(Side side)
    {
        Lower.Follow = Skinning.Leg(Skeleton.Leg(side));
        Lower.Tube(Steps(BootTop - 20, 930, 22), 14, y => Skin.LegAt(side, y, TrouserEase[y]), spot =>
            LowerCloth.Uv(side.Sign * 80 + 50 * MathF.Asin(1 - 2 * spot.Across), Trousers + spot.Position.Y - BootTop));
        Lower.Tube(
            [.. Steps(45, BootTop - 46, 8), BootTop - 44, BootTop, BootTop + 1], 14,
            y => Skin.LegAt(side, y, y > BootTop ? 0 : y > BootTop - 45 ? 9 : 5), spot => BootUv(0, spot.Position.Y));
        Bottoms.AddShoe(Lower, Skeleton, side, BootUv);
    }

    private Vector2 BootUv(float fromHeel, float y) => LowerCloth.Uv(Offcuts + 60 + fromHeel, 100 + y);

    private void PaintCoat()
    {
        UpperCloth.Ink($"M0,1290 V{Waist} M{BackShift},1280 V{Waist}", 2.2f, 0.5f);
        UpperCloth.Fold(FrontAndBack(Mirrored("M130,1068 Q90,1060 60,1038 Q96,1050 130,1052 Z")), 0.32f);
        UpperCloth.Line(Round(Waist + 6), Colour(3), Dye.Detail, 9);
        UpperCloth.Ink(Round(Waist + 12), 2, 0.5f);

        // The tails lie below the trunk, with the middle of the back in the middle.
        foreach (var (_, side) in Side.Both)
        {
            var edge = string.Join(" L", Steps(Waist, Hem, 12).Select(y =>
                $"{BackShift / 2 + side * float.DegreesToRadians(180 - Opening[y]) * 128},{y - TailsBelow}"));
            UpperCloth.Line($"M{edge}", Colour(3), Dye.Detail, 18);
            foreach (var x in (float[])[50, 150, 250])
                UpperCloth.Fold($"M{BackShift / 2 + side * x},{Hem - TailsBelow} h{side * 22} L{BackShift / 2 + side * x},800 Z", 0.3f);
        }

        UpperCloth.Fold($"M{Middle - 50},1110 q40,-14 70,-4 q-34,-16 -70,-14 Z", 0.3f);
        UpperCloth.Fill(Box(Offcuts, Collar - 70, Right, Collar + 70), Colour(2), Dye.Trim);
        UpperCloth.Line($"M{Offcuts + 8},{Collar + 36} H{Right}", Colour(3), Dye.Detail, 8);
        UpperCloth.Fill(Box(Offcuts, Braid - 130, Right, Braid + 50), Colour(3), Dye.Detail);
        for (var x = Offcuts + 10; x < Right; x += 7) UpperCloth.Ink($"M{x},{Braid - 80} v-30", 1.8f, 0.45f);
    }

    private void PaintTrousersAndBoots()
    {
        LowerCloth.Fill(Band(Hem - TailsBelow - 30, BorderTop - TailsBelow + 30), Colour(5), Dye.Trim);
        LowerCloth.Ink($"{Round(Hem - TailsBelow)} {Round(BorderTop - TailsBelow)}", 5, 0.55f);
        LowerCloth.Ink(Mirrored($"M80,{Trousers} v600"), 3, 0.25f);
        LowerCloth.Fold(Mirrored($"M150,{Trousers + 150} q-50,-22 -100,-12 q50,-16 100,-6 Z"), 0.36f);

        var leather = Paints.Rgb(0x45323A);
        LowerCloth.Fill(Box(Offcuts, 60, Right, 500), leather, Dye.None);
        LowerCloth.Fill(Box(Offcuts, 55 + BootTop, Right, 500), Paints.Rgb(0x8A5A44), Dye.None);
        LowerCloth.Fill(Box(Offcuts, 60, Right, 111), leather.Times(0.6f, 0.6f, 0.6f), Dye.None);
    }
}
