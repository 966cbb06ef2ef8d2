using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>One cross-section of a tube, with a depth of its own to the front and to the back. Squareness 2 is an ellipse.</summary>
internal readonly record struct Ring(
    Vector3 Centre, Vector3 Aside, Vector3 Front, float Width, float FrontDepth, float BackDepth, float Squareness = 2)
{
    public static Ring Round(Vector3 centre, Vector3 aside, Vector3 front, float radius) =>
        new(centre, aside, front, radius, radius, radius);

    public static Ring Level(Vector3 centre, float width, float frontDepth, float backDepth, float squareness = 2) =>
        new(centre, Vector3.UnitX, Vector3.UnitZ, width, frontDepth, backDepth, squareness);

    public Ring Lifted(float by) => this with { Width = Width + by, FrontDepth = FrontDepth + by, BackDepth = BackDepth + by };

    /// <summary>0 degrees is aside, 90 in front.</summary>
    public Vector3 PointAt(float degrees)
    {
        var (sin, cos) = SinCos(degrees);
        return Centre + Aside * Squared(cos) * Width + Front * Squared(sin) * (sin > 0 ? FrontDepth : BackDepth);
    }

    private float Squared(float value) => MathF.CopySign(MathF.Pow(MathF.Abs(value), 2 / Squareness), value);
}

/// <summary>An upright shape, given by four outlines over the height. Other things can be laid on it.</summary>
internal sealed record Surface(Curve Width, Curve Middle, Curve Front, Curve Back, float Squareness)
{
    /// <summary>What stands out from the plain shape at a place of the front or back view.</summary>
    public Func<float, float, bool, float> Relief { get; init; } = (_, _, _) => 0;

    public Ring At(float y, float lift = 0)
    {
        var middle = Middle[y];
        return Ring.Level(new(0, y, middle), Width[y] + lift, Front[y] - middle + lift, middle - Back[y] + lift, Squareness);
    }

    /// <summary>The point in front of (or behind) a place of the front view.</summary>
    public Vector3 On(float x, float y, float lift = 0, bool back = false)
    {
        var ring = At(y, lift);
        var depth = Power(1 - Power(MathF.Abs(x) / ring.Width, Squareness), 1 / Squareness);
        return new(x, y, ring.Centre.Z + (back ? -ring.BackDepth : ring.FrontDepth) * depth + Relief(x, y, back));
    }
}
