using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>Cuts a style of hair.txt, line by line. A few large locks that read from afar are prettier than fifty small ones.</summary>
internal sealed class Hairdresser
{
    private const float LongerThanChin = -100;

    // Wide and narrow locks take turns.
    private static readonly float[] Rhythm = [1.22f, 0.8f, 1.08f, 0.9f];

    private readonly Hair hair;
    private readonly Script styles;

    // Hair below a cap or a kerchief lies flat.
    private readonly float puff;

    private Hairdresser(Character who, Script styles)
    {
        hair = new(who);
        this.styles = styles;
        puff = who.Has(Trait.FlatHair) ? 0.25f : 1;
    }

    public static Hair Cut(Character who, Script styles)
    {
        var dresser = new Hairdresser(who, styles);
        foreach (var step in styles.Find("style", who.HairStyle).Children)
        {
            dresser.hair.FixToHead();
            dresser.Follow(step);
        }

        dresser.hair.CastShadows();
        return dresser.hair;
    }

    private static Vector3 Direction(TreeLine step) => Unit(step.Vector("at"));

    private void Follow(TreeLine step)
    {
        switch (step.Word)
        {
            case "cap": AddCap(step); break;
            case "fringe": AddFringe(step); break;
            case "sides": AddSideLocks(step); break;
            case "back": AddBack(step); break;
            case "layer": AddLayer(step); break;
            case "curls": AddCurls(step); break;
            case "loose": AddLooseStrands((int)step.Number("count")); break;
            case "lock": hair.AddLock(step.Number("width"), step.Number("thick"), step.Points(), step.Number("blunt", 2), rings: 12); break;
            case "tail": AddTail(step); break;
            case "braids": Array.ForEach(Side.Both, side => AddBraid(side.Sign)); break;
            case "bun": AddBun(Direction(step), step.Number("size")); break;
            default: throw step.Mistake($"no hairdresser knows \"{step.Word}\"");
        }
    }

    private void AddCap(TreeLine step)
    {
        var cap = hair.AddCap(Vector3.UnitY);
        if (step.Has("shaved")) cap.Shade(point => point.Y < 160 && point.Z < 30 ? -0.9f : 0);
    }

    private void AddFringe(TreeLine step)
    {
        var (bluntness, crown) = (step.Number("blunt", 2), step.Number("crown", 6));
        foreach (var line in styles.Find("fringe", step.Name).Children) AddStrand(line, bluntness, crown);
    }

    // Straight strands look like a saw, so each tip bends aside.
    private void AddStrand(TreeLine strand, float bluntness, float crown)
    {
        var (root, tip, low) = (strand.Number("root"), strand.Number("tip"), strand.Number("low"));
        var (width, bend, lift) = (strand.Number("width"), strand.Number("bend"), strand.Number("lift", 0) * puff);
        Vector3[] way =
        [
            new(root * 0.3f, 284 + crown, -52),
            Scalp.InFront(root * 0.7f, 291.5f + crown, 1 + crown + lift),
            Scalp.InFront(Mix(root, tip, 0.3f) - 0.15f * bend, 268, 3 + lift),
            Scalp.InFront(Mix(root, tip, 0.7f) - 0.35f * bend, 226, 5 + lift),
            Scalp.InFront(Mix(root, tip, 0.97f) - 0.1f * bend, Mix(low, 225, 0.42f), 3 + lift),
            Scalp.InFront(tip + bend, low, Mix(-7, 4, Soft(55, 85, MathF.Abs(tip + bend))) + 1.2f * lift),
        ];
        hair.AddLock(width, 12, way, bluntness, rings: 18);
    }

    /// <summary>The two locks in front of each ear. They are thick inwards, so that no sky shines between them and the cheek.</summary>
    private void AddSideLocks(TreeLine step)
    {
        var (low, width, apart) = (step.Number("low"), step.Number("width"), step.Number("apart", 100));
        var (forward, curl, wave) = (step.Number("forward", 0), step.Number("curl", -16), step.Number("wave", 0));
        Vector3[] front =
        [
            Scalp.At(40, 80), Scalp.At(55, 57, -3), Scalp.At(65, 33, -4), Scalp.At(71, 9, -4), new(apart + 1, 110, 38),
            new(apart + wave, Mix(115, low, 0.4f), 46 + forward * 0.6f),
            new(apart - 6 - wave, Mix(115, low, 0.72f), 48 + forward),
            new(apart - 6 + curl + wave, low, 50 + forward),
        ];
        Vector3[] behind =
        [
            Scalp.At(65, 80), Scalp.At(75, 57, -3), Scalp.At(83, 33, -3), Scalp.At(86, 9, -2), new(apart + 9, 110, 8),
            new(apart + 10, Mix(115, low, 0.5f), 15 + forward * 0.8f),
            new(apart + curl * 0.6f, low - 8, 20 + forward),
        ];

        foreach (var (_, side) in Side.Both)
        {
            hair.Hang("side", new(side * apart, 90, 40), new(side * apart, MathF.Min(low, 40), 50 + forward));
            foreach (var way in (Vector3[][])[front, behind])
                hair.AddLock(width, 19, [.. way.Select(point => point.OnSide(side))], step.Number("blunt", 2.2f), low < 0 ? 26 : 23);
        }
    }

    /// <summary>Locks that fall from the crown round the back of the head, on three chains.</summary>
    private void AddBack(TreeLine step)
    {
        const int count = 13;
        var (low, flare, curl, wave) = (step.Number("low"), step.Number("flare"), step.Number("curl"), step.Number("wave", 0));
        var isLong = low < LongerThanChin;
        var falls = isLong ? 8 : 3;
        for (var i = 0; i < count; i++)
        {
            var azimuth = 96 + 14 * i;
            var hinge = Scalp.At(azimuth + 28, -10) with { Z = -115 };
            if (i is 0 or 4 or 8) hair.Hang("back", hinge, hinge with { Y = low });

            var lift = 5 + i % 2 * 4.5f;
            var start = Scalp.At(azimuth, -4, lift + 1);
            var end = low + (isLong ? 45 : 10) * Jitter(i);
            Vector3[] way =
            [
                Scalp.At(azimuth, 97, 3), Scalp.At(azimuth, 64, lift), Scalp.At(azimuth, 42, lift), Scalp.At(azimuth, 20, lift + 1), start,
                .. Enumerable.Range(1, falls).Select(fall => Fall(start, end, (float)fall / falls, phase: i * 0.9f)),
            ];
            hair.AddLock(33 * Rhythm[i % 4], 15, way, step.Number("blunt", 2.6f), wave > 0 ? 28 : isLong ? 23 : 21);
        }

        Vector3 Fall(Vector3 start, float end, float share, float phase)
        {
            var outward = Unit(start - Scalp.Centre);
            var y = Mix(start.Y, end, share);
            var behindShoulders = isLong ? Soft(70, -130, y) : 0;
            var point = new Vector3(start.X * (1 - 0.08f * behindShoulders), y, Mix(start.Z, MathF.Min(start.Z, -112), behindShoulders));
            var (sin, cos) = MathF.SinCos(share * 13 + phase);
            var swing = wave * MathF.Sqrt(share) * (outward * 0.6f * cos + Vector3.Cross(outward, Vector3.UnitY) * sin);
            return point + outward * (flare * Soft(0, 0.7f, share) + curl * share * share * share) + swing;
        }
    }

    /// <summary>A row of short locks round the back of the head. Tips that stand off break the outline of a helmet.</summary>
    private void AddLayer(TreeLine step)
    {
        const float rootBelowHair = -10;
        var (count, from, top) = ((int)step.Number("count"), step.Number("from"), step.Number("top"));
        var atCrown = top > 75;
        var lift = step.Number("lift") * puff;
        var flick = step.Number("flick") * (atCrown ? puff : 1);
        for (var i = 0; i < count; i++)
        {
            var azimuth = Mix(from, 360 - from, i / (count - 1f)) + 4 * Jitter(i + count);
            var turn = step.Number("turn", 0) + 9 * Jitter(3 * i + count);
            var fall = step.Number("fall") * (1 + 0.1f * Jitter(5 * i + count));
            Vector3[] way =
            [
                Scalp.At(azimuth, top, atCrown ? 4 * puff + lift * 0.2f : rootBelowHair),
                Scalp.At(azimuth + turn * 0.2f, top - fall * 0.3f, lift * (atCrown ? 0.6f : 0.8f)),
                Scalp.At(azimuth + turn * 0.5f, top - fall * 0.65f, lift),
                Scalp.At(azimuth + turn, top - fall, lift * 0.6f + flick * (0.8f + 0.5f * Jitter(i + 7))),
            ];
            hair.AddLock(step.Number("width") * Rhythm[i % 4], 14, way, step.Number("blunt", 2), rings: 13);
        }
    }

    /// <summary>A row of short locks that roll up.</summary>
    private void AddCurls(TreeLine step)
    {
        var (count, from) = ((int)step.Number("count"), step.Number("from"));
        (float Aside, float Up, float Lift)[] curl = [(-2, 18, -4), (7, 7, 1), (11, -6, 3), (3, -18, 4), (-10, -24, 16)];
        for (var i = 0; i < count; i++)
        {
            var azimuth = Mix(from, 360 - from, i / (count - 1f)) + 5 * Jitter(i + count);
            var elevation = step.Number("height") + 4 * Jitter(3 * i + count);
            var sense = i % 2 * 2 - 1;
            hair.AddLock(23, 18, [.. curl.Select(at => Scalp.At(azimuth + at.Aside * sense, elevation + at.Up, at.Lift))], 2.4f, rings: 13);
        }
    }

    // Thin strands that no comb caught make an outline look drawn by hand.
    private void AddLooseStrands(int count)
    {
        (float Aside, float Down, float Lift)[] strand = [(0, 0, 0), (4, 16, 0.8f), (7, 34, 1.1f), (9, 52, 1.9f)];
        for (var i = 0; i < count; i++)
        {
            var (side, azimuth, top, lift) = (i % 2 * 2 - 1, 70 + 13 * i, 62 - 13 * i, puff * (11 + 3 * (i % 3)));
            hair.AddLock(6, 4, [.. strand.Select(at => Scalp.At(side * (azimuth + at.Aside), top - at.Down, lift * at.Lift))], 1.6f, 10);
        }
    }

    /// <summary>Hair combed to one place, tied there, and falling from it in locks of different length.</summary>
    private void AddTail(TreeLine step)
    {
        const int count = 7;
        hair.AddCap(Direction(step), (int)step.Number("half", 0));
        var (length, wave, away) = (step.Number("length"), step.Number("wave"), Unit(step.Vector("away")));
        var full = step.Number("full", 1);
        var root = Scalp.At(Direction(step), lift: 2);
        var level = Unit(away with { Y = 0 });
        var across = Vector3.Cross(level, Vector3.UnitY);
        hair.AddRibbon(root + away * 10, away, radius: 22);
        hair.Hang("tail", root + away * 50, root + away * 50 - Vector3.UnitY * length);

        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = SinCos(360f * i / count + 30);
            var spread = across * cos + level * sin;
            var (own, phase) = (length * (0.86f + 0.16f * Jitter(i + 4)), i);
            Vector3[] way =
            [
                root - away * 6, root + away * 26 + spread * 11, Drop(47, -6, 15), Drop(65, 20, 20),
                Drop(75, Mix(20, own, 0.15f), 24), Drop(76, Mix(20, own, 0.33f), 25), Drop(69, Mix(20, own, 0.54f), 21),
                Drop(61, Mix(20, own, 0.77f), 16), Drop(60, own, 12 + 16 * Jitter(3 * i + 1)),
            ];
            hair.AddLock((27 + 4 * Jitter(i)) * full, 17, way, 2.4f, rings: 28, Outwards);

            // The locks lie round the tail's own middle. Facing the head, they would show the player their dark backs.
            Vector3 Outwards(Vector3 point) =>
                across * cos + Unit(Vector3.Lerp(Vector3.UnitY, level, Soft(20, 90, Vector3.Distance(point, root)))) * sin;

            Vector3 Drop(float outward, float down, float apart) =>
                root + (level * outward + spread * apart) * full + Vector3.UnitY * (35 * MathF.Max(0, away.Y) - down)
                + across * wave * MathF.Sin(down * 0.034f + phase);
        }
    }

    /// <summary>Two strands that cross again and again, from behind the ear over the shoulder.</summary>
    private void AddBraid(int side)
    {
        const int lobes = 12;
        const float step = 1f / (lobes + 1);
        var at = Unit(new(side * 0.86f, -0.34f, -0.3f));
        Vector3[] overShoulder = [new(108, 35, -10), new(100, -20, 30), new(88, -80, 72), new(82, -150, 100), new(80, -210, 104)];
        Vector3[] way = [Scalp.At(at, lift: 4), .. overShoulder.Select(point => point.OnSide(side))];
        hair.FixToHead();
        hair.AddCap(at, side);
        hair.Hang("braid", way[1], way[^1]);

        (float Ahead, float Aside)[] lobe = [(0, -5), (0.5f, 10), (1.3f, 12.5f), (2.2f, -6)];
        for (var i = 0; i < lobes; i++)
        {
            var (t, aside) = (i * step, Vector3.UnitX * (i % 2 * 2 - 1));
            hair.AddLock(15.5f, 16, [.. lobe.Select(point => way.Along(t + point.Ahead * step) + aside * point.Aside)], 4, rings: 9);
        }

        hair.AddRibbon(way.Along(0.96f), Vector3.UnitY, radius: 14);
        for (var i = -1; i <= 1; i++)
            hair.AddLock(10, 7, [way.Along(0.96f), way[^1] + new Vector3(i * 8, -22, 4), way[^1] + new Vector3(i * 13, -55, 0)], rings: 9);
    }

    /// <summary>A ball whose painted strands run round it like wound hair.</summary>
    private void AddBun(Vector3 at, float size)
    {
        var middle = Scalp.At(at, lift: size * 0.62f);
        var across = Unit(Vector3.Cross(at, Vector3.UnitX));
        hair.AddRibbon(Scalp.At(at, lift: 8), at, radius: size * 0.9f);
        hair.Shape.Tube(13, 16, t =>
        {
            t = DenseAtEnds(t);
            var radius = 2 * size * Power(t * (1 - t), 0.5f);
            return Ring.Round(middle + at * size * (1.7f * t - 0.85f), across, Vector3.Cross(across, at), radius);
        }, spot => hair.Paint.Uv(1, MathF.Abs(spot.Along * 6 % 2 - 1), Mix(165, 115, spot.Along)));
    }
}
