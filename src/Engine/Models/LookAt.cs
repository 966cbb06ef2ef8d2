namespace Engine;

/// <summary>Turns chest, neck and head of an animated body towards a point. The turn adds to the motion, so a nod stays a nod.</summary>
public sealed class LookAt : Component
{
    /// <summary>How much of the remaining turn is made in a second, as a rate of decay.</summary>
    private const float Eagerness = 9;

    /// <summary>In degrees, up or down and to either side.</summary>
    private static readonly Vector2 Limit = new(35, 70);

    private GameObject? chest;
    private GameObject? neck;
    private GameObject? head;
    private Vector2 bodyTurn;
    private Vector2 headTurn;

    /// <summary>In the world.</summary>
    public Vector3 Target { get; set; }

    public float HeadWeight { get; set; }

    public float BodyWeight { get; set; }

    protected internal override int LateUpdateOrder => LateOrder.LookAt;

    protected override void OnCreated() =>
        (chest, neck, head) = (GameObject.FindBelow("Spine1"), GameObject.FindBelow("Neck"), GameObject.FindBelow("Head"));

    protected internal override void LateUpdate()
    {
        // Without an animator that poses the bones anew in each frame, the turns would pile up.
        if (head == null || GetComponent<Animator>() is not { IsActive: true, Controller: not null }) return;

        var facing = GameObject.Rotation;
        var way = Vector3.Transform(Target - head.Position, Quaternion.Conjugate(facing));
        var whole = Vector2.Clamp(Angles.Facing(way).AsVector2(), -Limit, Limit);

        var share = 1 - MathF.Exp(-Eagerness * Time.Delta);
        var byBody = whole * Math.Clamp(BodyWeight, 0, 1) / 2;
        bodyTurn = Vector2.Lerp(bodyTurn, byBody, share);
        headTurn = Vector2.Lerp(headTurn, (whole - byBody) * Math.Clamp(HeadWeight, 0, 1), share);
        Turn(chest, bodyTurn, facing);
        Turn(neck, headTurn * 0.4f, facing);
        Turn(head, headTurn * 0.6f, facing);
    }

    private static void Turn(GameObject? bone, Vector2 degrees, Quaternion facing)
    {
        if (bone == null || degrees == Vector2.Zero) return;
        bone.Rotation = facing * Angles.ToRotation(new Vector3(degrees, 0)) * Quaternion.Conjugate(facing) * bone.Rotation;
    }
}
