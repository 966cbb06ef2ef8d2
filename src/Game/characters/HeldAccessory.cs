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

    protected override int LateUpdateOrder => LateOrder.Springs;

    protected override void LateUpdate()
    {
        if (bones is []) TakeHold();
        for (var i = 0; i < bones.Length; i++) bones[i]?.LocalAngles = curls[i];
        if (!hangs || body == null) return;

        var inHand = GameObject.ToWorld(grip);
        GameObject.Rotation = body.Rotation * Angles.ToRotation(hangingAngles);
        GameObject.Position += inHand - GameObject.ToWorld(grip);
    }

    private void TakeHold()
    {
        var hand = GameObject.Parent!.Tree();
        bones = Array.ConvertAll(fingers, finger => hand.Find(bone => bone.Name == finger));
        body = GameObject.GetComponentAbove<Animator>()?.GameObject;
    }
}
