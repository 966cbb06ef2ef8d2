/// <summary>Turns a camera's rig with one finger, and raises it unless it is kept at a face.</summary>
public sealed class CameraAxis : Component
{
    public float RotateSpeed = 1;
    public float UpDownSpeed = 0.006f;
    public bool isFaceMode;

    protected override void Update()
    {
        var input = Host.Current.Input;
        if (input.TouchCount != 1 || input.GetTouch(0) is not { Phase: TouchPhase.Moved, Delta: var moved }) return;
        GameObject.Angles += new Vector3(0, moved.X * RotateSpeed, 0);
        if (!isFaceMode) GameObject.Position -= new Vector3(0, moved.Y * UpDownSpeed, 0);
    }
}

/// <summary>While the right button is held the mouse looks round and WASD, R and F fly. Shift gathers speed, V keeps the height.</summary>
public sealed class FlyThroughCamera : Component
{
    public float mainSpeed = 1;
    public float shiftAdd = 3;
    public float maxShift = 10;
    public float camSens = 0.3f;

    private Vector2 lastMouse;
    private float totalRun = 1;

    public void resetRotation(Vector3 point) => GameObject.Angles = Angles.Facing(point - GameObject.Position);

    protected override void Update()
    {
        var input = Host.Current.Input;
        var mouse = Canvas.ToUnits(input.PointerPosition);
        if (input.RightPressed) lastMouse = mouse;
        if (!input.RightHeld) return;

        var (turn, angles) = ((mouse - lastMouse) * camSens, GameObject.Angles);
        (GameObject.Angles, lastMouse) = (new Vector3(angles.X - turn.Y, angles.Y + turn.X, 0), mouse);

        var direction = new Vector3(Axis('D', 'A'), Axis('R', 'F'), Axis('W', 'S'));
        totalRun = input.ShiftHeld ? totalRun + Time.Delta : Math.Clamp(totalRun * 0.5f, 1, 1000);
        var speed = input.ShiftHeld
            ? Vector3.Clamp(direction * totalRun * shiftAdd, new Vector3(-maxShift), new Vector3(maxShift))
            : direction * mainSpeed;
        var step = Vector3.Transform(speed * Time.Delta, GameObject.Rotation);
        GameObject.Position += input.IsHeld('V') ? step with { Y = 0 } : step;
    }

    private static int Axis(char more, char less) => (Host.Current.Input.IsHeld(more) ? 1 : 0) - (Host.Current.Input.IsHeld(less) ? 1 : 0);
}

/// <summary>Draws a frame just outside what the camera on its object sees, for other cameras to look at.</summary>
public sealed class DispCameraRange : Component
{
    private static readonly Vector2[] Corners = [new(1.01f, -0.01f), new(-0.01f, -0.01f), new(-0.01f, 1.01f), new(1.01f, 1.01f)];

    private LineRenderer line = null!;

    protected override void Start() =>
        line = GameObject.AddComponent(new LineRenderer { Points = new Vector3[5], Width = 0.005f, Color = new Color(1, 0, 1) });

    protected override void Update()
    {
        if (GetComponent<Camera>() is not { } camera) return;
        for (var i = 0; i < line.Points.Length; i++)
            line.Points[i] = camera.ViewportToWorld(Corners[i % Corners.Length], GameObject.Forward.Z);
    }
}

/// <summary>On a scene's own camera that draws the figures: the resident one rests meanwhile, or they would be seen twice.</summary>
public sealed class FigureCamera : Component
{
    protected override void OnEnabled() => SwitchResident(on: false);

    protected override void OnDisabled() => SwitchResident(on: true);

    private static void SwitchResident(bool on) => LayerManager.Existing?.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D).Enabled = on;
}
