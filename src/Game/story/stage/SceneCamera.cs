namespace CutSceneMaker;

/// <summary>Circles its object around a target. Without one it does nothing.</summary>
public sealed class SceneCamera : Component
{
    public GameObject? target;
    public float distance;
    public Vector3 offset;

    private Vector3 Away => GameObject.Position - GetTargetPosition();

    public Camera? GetCamera() => GetComponent<Camera>();

    public Vector3 GetTargetPosition() => target == null ? Vector3.Zero : target.Position + offset;

    public void Focus() => Focus(distance);

    public void Focus(float from)
    {
        if (target != null) Stand((Away == Vector3.Zero ? Vector3.UnitZ : Vector3.Normalize(Away)) * from, GetTargetPosition());
    }

    /// <summary>To this bearing in degrees, at the same distance and height.</summary>
    public void TurnXZ(float angle)
    {
        if (target == null) return;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        var level = (Away with { Y = 0 }).Length();
        Stand(new Vector3(level * sin, Away.Y, level * cos), target.Position);
    }

    /// <summary>To this elevation in degrees, at the same distance and bearing.</summary>
    public void TurnY(float angle)
    {
        if (target == null) return;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        var (x, z) = MathF.SinCos(MathF.Atan2(Away.X, Away.Z));
        Stand(new Vector3(x * cos, sin, z * cos) * Away.Length(), target.Position);
    }

    private void Stand(Vector3 away, Vector3 lookAt)
    {
        GameObject.Position = GetTargetPosition() + away;
        var way = lookAt - GameObject.Position;
        var pitch = MathF.Atan2(-way.Y, (way with { Y = 0 }).Length());
        GameObject.Rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), pitch, 0);
    }
}
