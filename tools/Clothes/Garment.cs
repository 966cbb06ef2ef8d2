using ContentBuilder.Figures;
using SkiaSharp;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Clothes;

/// <summary>
/// What all cuts share. Their cloth is painted as it lies on the table, all pieces at one scale, so a dyed pattern has one size on
/// sleeve, sash and hem. The front of the trunk stands at its own height with the back beside it.
/// </summary>
internal abstract class Garment(Mannequin wearer, TableRow look)
{
    /// <summary>How often a dyed pattern repeats across the cloth: every 8 centimetres.</summary>
    public const int Tiling = 16;

    protected const float BackShift = 460;

    /// <summary>Where the pieces begin that lie beside front and back.</summary>
    protected const float Offcuts = 700;

    protected const float Right = Left + Width;
    protected const float Top = 1340;

    private const float Left = -230;
    private const float Width = 1280;

    protected Character Who => wearer.Who;
    protected Skeleton Skeleton => wearer.Skeleton;
    protected Sculpture Upper { get; } = new();
    protected Sculpture Lower { get; } = new();
    protected Cloth UpperCloth => field ??= Bolt(Colour(1), pixels: 1024);
    protected Cloth LowerCloth => field ??= Bolt(Colour(4), pixels: 512);

    public Model Make()
    {
        var bare = Sew();
        return wearer.Wear(new(Upper, UpperCloth, Lower, LowerCloth, bare));
    }

    /// <summary>A strip right across front and back.</summary>
    protected static string Band(float low, float high) => Painting.Box(Left, low, Offcuts - 10, high);

    protected static string Round(float y) => $"M{Left},{y} H{Offcuts - 14}";

    protected static string FrontAndBack(string path) => $"{path} {Painting.Moved(path, BackShift)}";

    /// <summary>How far a spot of a ring lies from the middle of its half, along the cloth.</summary>
    protected static float Unrolled(Spot spot, Ring ring)
    {
        var (degrees, half) = (float.RadiansToDegrees(MathF.Acos(1 - 2 * spot.Across)), spot.IsFront ? 1 : -1);
        var way = Array.ConvertAll(Steps(90, degrees, 5), step => ring.PointAt(half * step));
        return MathF.CopySign(way.Zip(way.Skip(1), Vector3.Distance).Sum(), 90 - degrees);
    }

    protected static float[] Steps(float from, float to, int count) =>
        [.. Enumerable.Range(0, count).Select(i => Mix(from, to, i / (count - 1f)))];

    /// <summary>Adds shapes and paints them.</summary>
    protected abstract Bare Sew();

    /// <summary>The undyed colour of a part, by its dye target.</summary>
    protected SKColor Colour(int part) =>
        SKColor.TryParse(look[$"part{part}"], out var colour) ? colour : throw look.Mistake($"part{part} is no colour");

    /// <summary>Cloth round the body, painted at its own height.</summary>
    protected Patch AddRings(Sculpture shape, float[] heights, Func<float, Ring> ringAt, Func<Spot, Vector3>? folds = null) =>
        shape.Tube(heights, 32, ringAt, spot =>
            UpperCloth.Uv(Unrolled(spot, ringAt(spot.Position.Y)) + (spot.IsFront ? 0 : BackShift), spot.Position.Y), folds);

    /// <summary>The heights of the trunk's rings from one up to the neck; they crowd on the shoulders.</summary>
    protected static float[] UpToNeck(float from) => [.. Steps(0, 1, 18).Select(t => Mix(from, 1302, 1 - Power(1 - t, 1.5f)))];

    protected Vector3 Relief(Spot spot) => Vector3.UnitZ
        * Who.Torso.Relief(spot.Position.X, spot.Position.Y, !spot.IsFront) * MathF.Min(1, 12 * spot.Across * (1 - spot.Across));

    protected Func<Vector3, Binding> FollowTrunk(float above, Func<Vector3, Binding> below)
    {
        var trunk = Skinning.Near(Skeleton.Hips, Skeleton.Spine, Skeleton.Ribs, Skeleton.Chest);
        return point => point.Y > above ? trunk(point) : below(point);
    }

    protected float FromShoulder(Side side, Vector3 point) =>
        Vector3.Dot(point - Skeleton.Arm(side).Upper.Root, Skeleton.Arm(side).Upper.Way);

    /// <summary>A thin line at the shoulder: sleeve and trunk are one piece, not two.</summary>
    protected void Inset(Patch sleeve, Side side) => sleeve.Line(point => Mix(0.25f, 1, Soft(-10, 50, FromShoulder(side, point))));

    private static Cloth Bolt(SKColor colour, int pixels)
    {
        var cloth = new Cloth(Left, Top, Width, colour, pixels);
        cloth.Fill(Painting.Box(Left, Top - Width, Right, Top), colour, Dye.Main);
        return cloth;
    }
}
