namespace Engine;

/// <summary>A line through points of the world, seen by the cameras that draw its object's layer.</summary>
public sealed class LineRenderer : Component
{
    private readonly List<GameObject> strips = [];

    public Vector3[] Points { get; init; } = [];

    /// <summary>In world units.</summary>
    public float Width { get; init; } = 0.01f;

    public Color Color { get; init; } = Color.White;

    protected override void OnCreated()
    {
        // Two strips that cross along each stretch show it from every side.
        for (var i = 0; i < 2 * (Points.Length - 1); i++)
        {
            var strip = new GameObject("Strip", GameObject) { Layer = GameObject.Layer };
            strip.AddComponent(new Canvas { Mode = CanvasMode.World });
            strip.AddComponent(new RawImage { Color = Color, TakesHits = false });
            strips.Add(strip);
        }
    }

    protected internal override void LateUpdate()
    {
        for (var i = 0; i < strips.Count; i++)
        {
            var (strip, from, to) = (strips[i], Points[i / 2], Points[i / 2 + 1]);
            var way = to - from;
            var (yaw, climb) = (MathF.Atan2(-way.Z, way.X), MathF.Atan2(way.Y, float.Hypot(way.X, way.Z)));
            strip.Size = new Vector2(way.Length(), Width);
            strip.Position = (from + to) / 2;
            strip.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw)
                * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, climb)
                * Quaternion.CreateFromAxisAngle(Vector3.UnitX, i % 2 * MathF.PI / 2);
        }
    }
}
