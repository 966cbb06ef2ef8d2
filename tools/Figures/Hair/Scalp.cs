using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The dome that hair grows from. Azimuth 0 is the front and 90 the wearer's right; elevation 90 is the crown.</summary>
internal static class Scalp
{
    public static readonly Vector3 Centre = new(0, 145, -12);

    private static readonly Vector3 Radius = new(115, 150, 118);

    // The elevation at which hair ends, by azimuth.
    private static readonly Curve Hairline = new((0, 28), (35, 20), (58, -4), (75, -14), (95, -24), (130, -42), (180, -50));

    public static Vector3 Direction(float azimuth, float elevation)
    {
        var (round, up) = (SinCos(azimuth), SinCos(elevation));
        return new(round.Sin * up.Cos, up.Sin, round.Cos * up.Cos);
    }

    public static Vector3 At(float azimuth, float elevation, float lift = 0) => At(Direction(azimuth, elevation), lift);

    public static Vector3 At(Vector3 direction, float lift = 0) => Centre + direction * Reach(direction.Y, lift);

    /// <summary>The point at a place of the front view.</summary>
    public static Vector3 InFront(float x, float y, float lift)
    {
        var reach = Reach(Math.Clamp((y - Centre.Y) / Radius.Y, 0, 1), lift);
        var rest = 1 - MathF.Pow(x / reach.X, 2) - MathF.Pow((y - Centre.Y) / reach.Y, 2);
        return new(x, y, Centre.Z + reach.Z * MathF.Sqrt(MathF.Max(0.02f, rest)));
    }

    public static bool HasHair(Vector3 direction)
    {
        var azimuth = float.RadiansToDegrees(MathF.Abs(MathF.Atan2(direction.X, direction.Z)));
        return float.RadiansToDegrees(MathF.Asin(Math.Clamp(direction.Y, -1, 1))) > Hairline[azimuth];
    }

    // Hair is fullest half way between ear and crown.
    private static Vector3 Reach(float up, float lift) => Radius * (up <= 0 ? 1 : 1 + 0.14f * up * up * (1 - up * up)) + new Vector3(lift);
}
