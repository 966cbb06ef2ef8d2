namespace Engine;

/// <summary>Lets chains of bones, such as hair, swing after the body that carries them.</summary>
public sealed class SpringManager : Component
{
    /// <summary>Parents before their children.</summary>
    public IReadOnlyList<SpringBone> Bones { get; set; } = [];

    public IReadOnlyList<SpringCollider> Colliders { get; set; } = [];

    /// <summary>The share of the swing that is shown; at 0 the bones only hang.</summary>
    public float DynamicRatio { get; set; } = 1;

    protected internal override int LateUpdateOrder => LateOrder.Springs;

    protected internal override void LateUpdate()
    {
        var scale = GameObject.WorldScale.Y;
        Span<Vector4> balls = stackalloc Vector4[Colliders.Count];
        for (var i = 0; i < balls.Length; i++)
            balls[i] = new Vector4(Colliders[i].Bone.ToWorld(Colliders[i].Offset), Colliders[i].Radius * scale);
        for (var i = 0; i < Bones.Count; i++) Bones[i].Step(DynamicRatio, scale, balls);
    }
}

/// <summary>A ball on a bone, which the tips of spring bones stay out of.</summary>
public readonly record struct SpringCollider(GameObject Bone, float Radius, Vector3 Offset = default);

/// <summary>A bone whose tip has weight. Its forces are in units a frame.</summary>
public sealed class SpringBone(GameObject bone, GameObject tip)
{
    /// <summary>A bone that moves further than this in one frame was put there, and must not whip.</summary>
    private const float Leap = 0.25f;

    private const float HangingShare = 0.8f;

    private readonly Quaternion restRotation = bone.LocalRotation;
    private Vector3? lastRest;
    private Vector3 place;
    private Vector3 velocity;

    public float Radius { get; init; }

    /// <summary>The pull back to where it rests.</summary>
    public float Stiffness { get; init; }

    /// <summary>The share of its speed that the tip loses in a frame.</summary>
    public float Drag { get; init; }

    public Vector3 Force { get; init; }

    /// <summary>Up to this dynamic ratio it does not swing at all.</summary>
    public float Threshold { get; init; }

    /// <summary>At rest it turns mostly with this object, not its parent: long hair lies along the back, however the head leans.</summary>
    public GameObject? HangsAlong { get; set; }

    /// <param name="balls">Centre and radius of each collider, in the world.</param>
    internal void Step(float ratio, float scale, ReadOnlySpan<Vector4> balls)
    {
        bone.LocalRotation = restRotation;
        if (HangsAlong != null) bone.Rotation = Quaternion.Lerp(bone.Rotation, HangsAlong.Rotation * restRotation, HangingShare);

        var (root, rest) = (bone.Position, tip.Position);
        var length = Vector3.Distance(root, rest);
        var swings = ratio > Threshold && length > 0;
        if (lastRest is not { } last || Vector3.Distance(last, rest) > Leap * scale) (place, velocity) = (rest, Vector3.Zero);
        lastRest = swings ? rest : null;
        if (!swings) return;

        var restWay = (rest - root) / length;
        var moved = place + velocity * (1 - Drag) + (restWay * Stiffness + Force) * scale;
        foreach (var ball in balls) moved = OutOf(ball, Radius * scale, moved, rest);
        var way = moved == root ? restWay : Vector3.Normalize(moved - root);
        (place, velocity) = (root + way * length, root + way * length - place);

        var swing = new Quaternion(Vector3.Cross(restWay, way), Math.Max(1 + Vector3.Dot(restWay, way), 0.001f));
        bone.Rotation = Quaternion.Lerp(Quaternion.Identity, Quaternion.Normalize(swing), ratio) * bone.Rotation;
    }

    /// <summary>A tip may come as close as it rests, so hair that was modelled against the head is not lifted off it.</summary>
    private static Vector3 OutOf(Vector4 ball, float radius, Vector3 point, Vector3 rest)
    {
        var centre = ball.AsVector3();
        var (distance, least) = (Vector3.Distance(point, centre), Math.Min(ball.W + radius, Vector3.Distance(rest, centre)));
        return distance >= least || distance == 0 ? point : centre + (point - centre) * (least / distance);
    }
}
