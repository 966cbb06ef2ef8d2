namespace ContentBuilder.Figures;

/// <summary>
/// The arithmetic of modelling. Figures are made in millimetres and degrees, feet at the origin, looking along +z with the wearer's
/// right at +x.
/// </summary>
internal static class Geometry
{
    public const float Millimetre = 0.001f;

    public static float Mix(float from, float to, float share) => from + (to - from) * share;

    /// <summary>0 at <paramref name="from"/>, 1 at <paramref name="to"/>, without a corner at either.</summary>
    public static float Soft(float from, float to, float x)
    {
        var t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>1 at distance 0, a third at <paramref name="width"/>.</summary>
    public static float Bell(float distance, float width) => MathF.Exp(-distance * distance / (width * width));

    /// <summary>A power that takes what rounding pushed below 0 as 0; one invalid number would turn a whole shape inside out.</summary>
    public static float Power(float value, float exponent) => MathF.Pow(MathF.Max(0, value), exponent);

    /// <summary>Half a sine: 0 at 0 and 1, and 1 between them.</summary>
    public static float Arch(float t) => MathF.Sin(MathF.PI * t);

    /// <summary>From 0 to 1 with small steps at both ends, where round shapes need their rings.</summary>
    public static float DenseAtEnds(float t) => (1 - MathF.Cos(MathF.PI * t)) / 2;

    /// <summary>Nature's small differences, between −1 and 1 and the same in every run.</summary>
    public static float Jitter(int i) => i * 7919 % 101 / 50f - 1;

    public static (float Sin, float Cos) SinCos(float degrees) => MathF.SinCos(float.DegreesToRadians(degrees));

    public static Vector3 Unit(Vector3 way) => Vector3.Normalize(way);

    /// <summary>The direction of what is left of a way at right angles to an axis.</summary>
    public static Vector3 Across(Vector3 way, Vector3 axis) => Unit(way - axis * Vector3.Dot(way, axis));

    public static Vector3 OnSide(this Vector3 point, int side) => point with { X = point.X * side };

    public static Vector3 Turned(this Vector3 way, Quaternion turn) => Vector3.Transform(way, turn);

    public static Quaternion About(Vector3 axis, float degrees) => Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees));

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion Swing(Vector3 from, Vector3 to) =>
        Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));

    /// <summary>A smooth way through all points, from 0 to 1.</summary>
    public static Vector3 Along(this IReadOnlyList<Vector3> points, float t)
    {
        var at = Math.Clamp(t, 0, 1) * (points.Count - 1);
        var i = Math.Min((int)at, points.Count - 2);
        var (a, b, u) = (points[i], points[i + 1], at - i);
        var before = i > 0 ? points[i - 1] : 2 * a - b;
        var after = i + 2 < points.Count ? points[i + 2] : 2 * b - a;
        return a + 0.5f * u * (b - before + u * (2 * before - 5 * a + 4 * b - after + u * (3 * a - before - 3 * b + after)));
    }

    public static Vector3 Heading(this IReadOnlyList<Vector3> points, float t) => Unit(points.Along(t + 0.02f) - points.Along(t - 0.02f));
}

/// <summary>The wearer's right or left.</summary>
internal readonly record struct Side(string Name, int Sign)
{
    public static readonly Side Right = new("Right", 1);
    public static readonly Side Left = new("Left", -1);
    public static readonly Side[] Both = [Right, Left];

    public char Letter => Name[0];
}
