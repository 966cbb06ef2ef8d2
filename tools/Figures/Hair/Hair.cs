using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>A head of hair as it grows: a cap on the skull, tapered locks over it, and chains of bones for what hangs.</summary>
internal sealed class Hair
{
    private const int ChainLength = 3;

    // Three faces outside, one inside: nobody sees a lock's back, so its triangles go into a smooth outline.
    private static readonly (float Degrees, float Across)[] Section = [(0, 0), (60, 0.25f), (120, 0.75f), (180, 1), (180, 1), (0, 0)];
    private static readonly Curve LineAtHeight = new((125, 1), (185, 0.2f), (205, 0.2f), (235, 0.85f));
    private static readonly Vector3 Sun = Unit(new(0.62f, 0.45f, 0.64f));

    private readonly List<(Patch Patch, Ring[] Rings)> locks = [];

    public Hair(Character who)
    {
        Paint = new(who);
        Bones.Add(new(0, "Hair_root", null, Scalp.Centre, Scalp.Centre + Vector3.UnitY));
    }

    public Sculpture Shape { get; } = new();
    public HairPaint Paint { get; }

    /// <summary>The root, then the chains. Each chain ends in a bone that nothing follows: a spring needs a tip.</summary>
    public List<Bone> Bones { get; } = [];

    /// <summary>What is added from now on swings on a new chain; above <paramref name="from"/> it stays fixed to the head.</summary>
    public void Hang(string name, Vector3 from, Vector3 to)
    {
        var (first, chain) = (Bones.Count, Bones.Count / (ChainLength + 1) + 1);
        for (var i = 0; i <= ChainLength; i++)
        {
            var (root, tip) = (Vector3.Lerp(from, to, (float)i / ChainLength), Vector3.Lerp(from, to, (i + 1f) / ChainLength));
            Bones.Add(new(Bones.Count, $"Hair_{name}{chain}_{i + 1}", i == 0 ? Bones[0] : Bones[^1], root, tip));
        }

        Shape.Follow = point =>
        {
            var at = Math.Clamp((point.Y - from.Y) / (to.Y - from.Y) * ChainLength, 0, ChainLength - 0.001f);
            var bone = first + (int)at;
            return Binding.Between(at < 1 ? 0 : bone - 1, bone, at - MathF.Floor(at));
        };
    }

    public void FixToHead() => Shape.Follow = Skinning.Fixed(Bones[0]);

    /// <summary>Hair close to the skull, combed towards one place. With a side, it ends at the parting.</summary>
    public Patch AddCap(Vector3 pole, int side = 0)
    {
        const int rays = 72;
        const int steps = 9;
        var across = Unit(Vector3.Cross(pole, new(0.1f, 0, 1)));
        var reach = 0;
        return Shape.Grid(rays + 1, steps + 1, (ray, step) =>
        {
            var axis = across.Turned(About(pole, 360f * ray / rays));
            if (step == 0) reach = Enumerable.Range(4, 171).FirstOrDefault(degrees => !Covers(pole.Turned(About(axis, degrees))), 175);
            var direction = pole.Turned(About(axis, (float)reach * step / steps));
            var point = Scalp.At(direction, lift: -3);

            // Below the ears it closes in on the skull, or its dark inside would show beside the jaw.
            point = Vector3.Lerp(point, Scalp.Centre with { Y = point.Y }, 0.13f * Soft(112, 55, point.Y));

            // Where hair is combed level, it has no light across it.
            var isLevel = Soft(0.72f, 0.5f, MathF.Abs(Vector3.Cross(axis, direction).Y));
            var height = HeightOf(point) - 6 * MathF.Sin(ray * 1.05f);
            height = Mix(height, MathF.Max(height, HairPaint.AboveBand), isLevel);
            return (point, Paint.Uv(ray / 8 % 2, MathF.Abs(ray % 8 - 4) / 4f, height));
        }, pole).Calm(1, point => point - Scalp.Centre);

        bool Covers(Vector3 direction) => Scalp.HasHair(direction) && direction.X * side > -0.01f;
    }

    /// <summary>A leaf-shaped lock through the given points, flat side to the head. Above 10, bluntness cuts it straight.</summary>
    /// <param name="outwards">For a lock that lies round something else than the head: the way that its face looks at a point.</param>
    public void AddLock(
        float width, float thickness, Vector3[] way, float bluntness = 2, int rings = 16, Func<Vector3, Vector3>? outwards = null)
    {
        outwards ??= AwayFromHead;
        var places = Enumerable.Range(0, rings).Select(ring => PlaceOfRing(ring, rings, bluntness)).ToArray();
        var sections = places.Select(t => SectionAt(way, t, width, thickness, bluntness, outwards)).ToArray();

        // Light lies a little higher on one lock than on the next; at one height it would be a ribbon tied round the head.
        var rise = 26 * Jitter(4 * locks.Count);
        var lit = places.FirstOrDefault(t => HeightOf(way.Along(t)) - rise < HairPaint.BelowBand, 1);
        var kind = locks.Count % HairPaint.Kinds;
        var patch = Shape.Grid(rings, Section.Length, (ring, column) =>
        {
            var point = sections[ring].PointAt(Section[column].Degrees);
            var height = places[ring] <= lit
                ? HeightOf(point) - rise * Soft(290, 235, point.Y)
                : Mix(HairPaint.BelowBand, HairPaint.Tip, (places[ring] - lit) / (1 - lit));
            return (point, Paint.Uv(kind, Section[column].Across, height));
        });

        // Hair seen from within, behind the neck, is dark. On the dome locks share one light. Their outlines thin out towards the band,
        // as a pen's strokes do, and above it the shader keeps them behind the hair.
        patch.Calm(0.6f, outwards).Change((corner, _, column) =>
        {
            var height = HeightOf(corner.Position);
            var normal = Unit(Vector3.Lerp(corner.Normal, Unit(outwards(corner.Position)), 0.4f * Soft(140, 190, height)));
            return corner with { Normal = normal, Shade = column > 3 ? -1 : 0, Line = LineAtHeight[height] };
        });
        locks.Add((patch, sections));
    }

    public void AddRibbon(Vector3 at, Vector3 way, float radius)
    {
        var across = Unit(Vector3.Cross(way, MathF.Abs(way.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY));
        Shape.Tube(
            7, 12,
            t => Ring.Round(at + way * 16 * (t - 0.5f), across, Vector3.Cross(across, way), radius * MathF.Sqrt(Arch(0.02f + 0.96f * t))),
            _ => Paint.RibbonUv);
    }

    /// <summary>Locks throw thin shadows on those below; without them a fringe is a wall. Behind the face they would be stains.</summary>
    public void CastShadows()
    {
        foreach (var (patch, own) in locks)
        {
            Ring[] others = [.. locks.Where(other => other.Rings != own).SelectMany(other => other.Rings)];
            patch.Change(corner =>
            {
                var depth = 0.4f * Soft(190, 140, corner.Position.Y) * Soft(0, 60, corner.Position.Z);
                var isShaded = depth > 0 && corner.Shade == 0 && IsInside(corner.Position + corner.Normal * 2 + Sun * 7.5f, others);
                return isShaded ? corner with { Shade = -depth } : corner;
            });
        }
    }

    /// <summary>One measure for all locks keeps the band of light whole. It rises to the forehead and behind, like a tilted halo.</summary>
    private static float HeightOf(Vector3 point) =>
        point.Y + 14 - 22 * Power(Soft(-20, 125, point.Z), 2) - 18 * Power(Soft(0, -130, point.Z), 2);

    private static Vector3 AwayFromHead(Vector3 point) => point - new Vector3(0, MathF.Min(point.Y, Scalp.Centre.Y), Scalp.Centre.Z);

    private static float PlaceOfRing(int ring, int rings, float bluntness) =>
        bluntness > 10 ? MathF.Min(1, 0.985f * ring / (rings - 2)) : 1 - Power(1 - ring / (rings - 1f), 1.1f);

    private static Ring SectionAt(Vector3[] way, float t, float width, float thickness, float bluntness, Func<Vector3, Vector3> outwards)
    {
        var (centre, heading) = (way.Along(t), way.Heading(t));
        var front = Across(outwards(centre), heading);
        var tip = Power(1 - Power(t, bluntness), 0.85f);
        var root = MathF.Sqrt(Soft(-0.06f, 0.5f, t));
        return new(centre, Vector3.Cross(heading, front), front, width * Mix(0.35f, 1, root) * tip, thickness * root * tip, 0);
    }

    private static bool IsInside(Vector3 point, Ring[] rings)
    {
        const float reach = 30;
        foreach (ref readonly var ring in rings.AsSpan())
        {
            var way = point - ring.Centre;
            if (way.LengthSquared() > reach * reach || MathF.Abs(Vector3.Dot(way, ring.Aside)) > ring.Width) continue;
            if (MathF.Abs(Vector3.Dot(way, ring.Front)) < ring.FrontDepth + 2) return true;
        }

        return false;
    }
}
