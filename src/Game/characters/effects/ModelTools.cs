/// <summary>Keeps its object turning about its own axes, in degrees a second.</summary>
public sealed class Tool_ModelRotator : Component
{
    public float Speedx;
    public float Speedy;
    public float Speedz;
    public bool AutoRotate = true;

    public void StartRotation() => AutoRotate = true;

    public void StartRotationWithNewAngle(float x, float y, float z) => (Speedx, Speedy, Speedz, AutoRotate) = (x, y, z, true);

    public void StopRotation() => AutoRotate = false;

    protected override void Update()
    {
        if (!AutoRotate) return;
        var turn = Angles.ToRotation(new Vector3(Speedx, Speedy, Speedz) * Time.Delta);
        GameObject.LocalRotation = Quaternion.Normalize(GameObject.LocalRotation * turn);
    }
}

/// <summary>Keeps its object moving along its own axes, in units a second.</summary>
public sealed class Tool_ModelTransport : Component
{
    public Vector3 speed;

    protected override void Update() => GameObject.Position += Vector3.Transform(speed * Time.Delta, GameObject.Rotation);
}

/// <summary>Gives its object a place as it is created.</summary>
public sealed class ResetPositionOnAwake : Component
{
    public Vector3 resetPos;

    protected override void OnCreated() => GameObject.LocalPosition = resetPos;
}
