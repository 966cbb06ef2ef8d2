/// <summary>Lets the clouds drift, by turning the whole sky.</summary>
public sealed class VRSkyRotation : Component
{
    /// <summary>Degrees a second.</summary>
    public float m_fRotationSpeed = 0.2f;

    protected override void Update() => GameObject.LocalAngles += new Vector3(0, Time.Delta * m_fRotationSpeed, 0);
}
