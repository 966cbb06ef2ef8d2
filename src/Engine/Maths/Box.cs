namespace Engine;

/// <summary>A box whose edges run along the axes.</summary>
internal readonly record struct Box(Vector3 Min, Vector3 Max)
{
    public static Box Empty => new(Vector3.PositiveInfinity, Vector3.NegativeInfinity);

    public bool IsEmpty => Min.X > Max.X;

    public Box With(Box other) => new(Vector3.MinNative(Min, other.Min), Vector3.MaxNative(Max, other.Max));

    public Box Grown(float margin) => new(Min - new Vector3(margin), Max + new Vector3(margin));

    /// <summary>The box around this one, once that has been moved, turned and scaled.</summary>
    public Box Through(in Matrix4x4 matrix)
    {
        if (IsEmpty) return this;
        var (centre, half) = (Vector3.Transform((Min + Max) / 2, matrix), (Max - Min) / 2);
        var reach = (Vector4.Abs(matrix.X) * half.X + Vector4.Abs(matrix.Y) * half.Y + Vector4.Abs(matrix.Z) * half.Z).AsVector3();
        return new Box(centre - reach, centre + reach);
    }
}
