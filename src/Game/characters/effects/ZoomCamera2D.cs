/// <summary>Moves and zooms the camera on its object so that two targets stay in view.</summary>
public sealed class ZoomCamera2D : Component
{
    private const float Distance = 10;

    public GameObject? target1;
    public GameObject? target2;

    /// <summary>The margin that is added to the distance between the targets.</summary>
    public Vector2 offset = Vector2.One;

    public float YPosoffset;

    protected override void Update()
    {
        if (target1 == null || target2 == null || GetComponent<Camera>() is not { } _camera) return;
        GameObject.Position = (target1.Position + target2.Position) / 2 + new Vector3(0, YPosoffset, -Distance);
        var framed = Vector3.Abs(target1.Position - target2.Position).AsVector2() + offset;
        var screenAspect = Canvas.Size.Y / Canvas.Size.X;
        _camera.HalfHeight = MathF.Max(framed.Y, framed.X * screenAspect) / 2;
    }
}
