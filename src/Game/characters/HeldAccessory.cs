/// <summary>Keeps a hand closed round what it holds, whatever the movement. Shown alone, an accessory has no hand and this rests.</summary>
public sealed class HeldAccessory : Component
{
    /// <summary>The names of the hand's bones, and the angles of each.</summary>
    public string[] fingers = [];
    public Vector3[] curls = [];

    /// <summary>It does not turn with the hand, but keeps its angles as seen from the body.</summary>
    public bool hangs;
    public Vector3 hangingAngles;

    /// <summary>Where the hand holds it.</summary>
    public Vector3 grip;

    private GameObject?[] bones = [];
    private GameObject? body;

    /// <summary>1 leans away from the owner's face. In a hand held out it goes to 0, upright, or it would reach into a neighbour's.</summary>
    private float lean = 1;

    protected override int LateUpdateOrder => LateOrder.Springs;

    protected override void LateUpdate()
    {
        if (bones is []) TakeHold();
        for (var i = 0; i < bones.Length; i++) bones[i]?.LocalAngles = curls[i];
        if (!hangs || body == null) return;

        var inHand = GameObject.ToWorld(grip);

        // A wave reaches 0.34 metres, and the shortest arm that points 0.38. A slower turn would pass over the neighbour's eye.
        var isHeldOut = MathF.Abs(body.ToLocal(inHand).X) > 0.36f;
        lean = Math.Clamp(lean + (isHeldOut ? -8 : 8) * Time.Delta, 0, 1);
        GameObject.Rotation = body.Rotation * Angles.ToRotation(hangingAngles with { Z = hangingAngles.Z * lean });
        GameObject.Position += inHand - GameObject.ToWorld(grip);
    }

    private void TakeHold()
    {
        var hand = GameObject.Parent!.Tree();
        bones = Array.ConvertAll(fingers, finger => hand.Find(bone => bone.Name == finger));
        body = GameObject.GetComponentAbove<Animator>()?.GameObject;
    }
}
