using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The skin of a head. Heads, hair and what is worn on them are modelled with the chin at y = 0.</summary>
internal sealed class Skull
{
    private const float HairTop = 300;

    // Heads keep their size on every body, which is what makes a short figure look younger.
    private static readonly Vector3 Size = new(1.08f, 1.08f, 1.07f);
    private static readonly Vector3 ChinFromBone = new(0, -37, 5);

    // Most rings lie between chin and nose, where a profile turns often.
    private static readonly Curve RingHeights = new((0, 0), (0.05f, 1.5f), (0.15f, 10), (0.58f, 66), (0.88f, 200), (1, 260));

    private readonly FaceForm form;
    private readonly Surface surface;

    public Skull(FaceForm form)
    {
        this.form = form;

        // The outline from the front decides whether a face is pretty: a small round chin, soft cheeks, and the widest place above
        // the eyes.
        (float Y, float Value)[] width =
        [
            (0, 0.1f), (1.5f, 12), (5, 23), (12, 38), (25, 58), (45, 79), (70, 92), (100, 97),
            (140, 99.5f), (180, 98), (215, 86), (240, 64), (255, 36), (260, 4),
        ];
        surface = new(
            Outline([.. width.Select(point => (point.Y, point.Value * Fullness(point.Y)))]),
            Middle: Outline((0, 62), (20, 36), (50, 6), (90, 0), (260, -8)),
            Front: Outline((0, 66), (5, 76.5f), (15, 81), (40, 83.5f), (70, 87), (100, 86.5f), (150, 91), (190, 86), (225, 66), (260, -4)),
            Back: Outline((0, 56), (10, 26), (30, -24), (60, -72), (90, -94), (150, -105), (200, -93), (240, -55), (260, -12)),
            Squareness: 2.25f);

        float Fullness(float y) => Mix(Mix(form.Chin, form.Cheek, Soft(4, 50, y)), 1, Soft(90, 140, y));

        Curve Outline(params (float Y, float Value)[] points) => new([.. points.Select(point => (form.Height(point.Y), point.Value))]);
    }

    /// <summary>How far the top of the hair lies above the head's bone.</summary>
    public static float AboveBone => FromBone(new(0, HairTop, 0)).Y;

    /// <summary>A modelled point as seen from the head's bone. The brow is pressed lower: a high one makes a face look small.</summary>
    public static Vector3 FromBone(Vector3 point)
    {
        const float brow = 135;
        var y = point.Y - 0.2f * (point.Y - brow) * Soft(brow, brow + 70, point.Y);
        y += 9 * Soft(240, 290, point.Y) * Bell(float.Hypot(point.X, point.Z - Scalp.Centre.Z), 62);
        return (point with { Y = y }) * Size + ChinFromBone;
    }

    /// <summary>The normals of a ball, by which a face is lit as one calm area.</summary>
    public static Vector3 Ball(Vector3 point) => new(point.X * 1.1f, (point.Y - 120) * 0.35f, point.Z + 30);

    /// <summary>The point on the face at a place of the front view.</summary>
    public Vector3 On(float x, float y, float lift) => surface.On(x, y, lift + Profile(x, y));

    public void AddTo(Sculpture shape, Painting paint)
    {
        shape.Tube(
            32, 36, t => surface.At(form.Height(RingHeights[t])), spot => paint.Uv(spot.Position.X, spot.Position.Y),
            spot => spot.IsFront ? Vector3.UnitZ * Profile(spot.Position.X, spot.Position.Y) : default)
            .Change(corner => corner with { Normal = CalmAboveJaw(corner) });

        foreach (var side in Side.Both) AddEar(shape, side.Sign, paint.Uv(0, 50));
    }

    // The outline follows the normals, so along the jaw they must stay true.
    private static Vector3 CalmAboveJaw(Corner corner) =>
        Unit(Vector3.Lerp(corner.Normal, Unit(Ball(corner.Position)), 0.85f * Soft(-0.1f, 0.45f, corner.Normal.Z)));

    private static void AddEar(Sculpture shape, int side, Vector2 uv) => shape.Tube(9, 8, t =>
    {
        t = DenseAtEnds(t);
        var round = 2 * Power(t * (1 - t), 0.5f);
        var centre = new Vector3(side * (92 + 10 * t), 58 + 44 * t, -6 - 12 * t);
        return new(centre, Unit(new(side * 0.6f, 0, -1)), Unit(new(side, 0, 0.6f)), (10 + 5 * t) * round, 6 * round, 6 * round);
    }, _ => uv);

    private float Profile(float x, float y)
    {
        var aboveNose = y - form.NoseY - 2;
        var nose = 10 * Bell(x, 8) * Bell(aboveNose, aboveNose > 0 ? 20 : 5.5f);
        return nose + 2 * Bell(x, 14) * Bell(y - form.MouthY, 8);
    }
}
