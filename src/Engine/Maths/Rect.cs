namespace Engine;

/// <summary>A rectangle given by its lower left corner; y is up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 min, Vector2 size) : this(min.X, min.Y, size.X, size.Y)
    {
    }

    public static Rect Unit => new(0, 0, 1, 1);

    public Vector2 Min => new(X, Y);

    public Vector2 Max => new(X + Width, Y + Height);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => Min + Size / 2;

    public bool Contains(Vector2 point) => point.X >= X && point.X < X + Width && point.Y >= Y && point.Y < Y + Height;

    /// <summary>The nearest point inside or on the edge.</summary>
    public Vector2 Clamp(Vector2 point) => Vector2.Clamp(point, Min, Max);
}

/// <summary>Widths along the four sides of a rectangle.</summary>
public readonly record struct Borders(float Left, float Top, float Right, float Bottom);

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}
