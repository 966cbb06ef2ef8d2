using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>Lays collars and lapels on a trunk.</summary>
/// <param name="uv">The texture point by the shares along a flap and across it.</param>
internal class Flaps(Surface torso, Sculpture shape, Func<float, float, Vector2> uv)
{
    protected Surface Torso => torso;
    protected Sculpture Shape => shape;

    public static Vector3 At(float x, float y) => new(x, y, 0);

    // Front and back pieces meet on the ridge of the shoulder.
    public Vector3 Ridge(float y, int side = 1, float lift = 5) => At(side * (Torso.Width[y] + lift + 1.5f), y);

    public void AddNape(float low, float lift) =>
        AddFlap([Ridge(1290, -1), At(0, 1296), Ridge(1290)], [Ridge(low, -1), At(0, low - 6), Ridge(low)], lift, back: true);

    /// <summary>Cloth laid on chest or back between two lines of the front view. Its edges turn down, so it has real thickness.</summary>
    public void AddFlap(Vector3[] inner, Vector3[] outer, float lift, bool back, int columns = 17)
    {
        const int rows = 7;
        Shape.Grid(rows, columns, (row, column) =>
        {
            var along = column / (columns - 1f);
            var across = Math.Clamp((row - 1) / (rows - 3f), 0, 1);
            var place = Vector3.Lerp(inner.Along(along), outer.Along(along), across);
            var rise = lift + 3 * across;
            if (row is not (0 or rows - 1)) return (Torso.On(place.X, place.Y, rise, back), uv(along, across));

            // On the ridge of the shoulder thickness goes aside, elsewhere forward.
            var onRidge = Power(MathF.Min(1, MathF.Abs(place.X) / Torso.Width[place.Y]), 8);
            return (Torso.On(place.X - MathF.CopySign(rise * onRidge, place.X), place.Y, 0.4f, back), uv(along, across));
        }, back ? -Vector3.UnitZ : Vector3.UnitZ);
    }
}
