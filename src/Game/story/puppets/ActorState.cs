namespace CutSceneMaker;

/// <summary>One puppet on the stage: where it stands, and how it is turned.</summary>
public sealed class ActorState(GameObject root)
{
    public Vector3 localPos = root.LocalPosition;

    /// <summary>What a shake adds.</summary>
    public Vector3 offsetPos;

    public Vector3 localRotate = root.LocalAngles;
    public Vector3 offsetRotate;
    public int draw_primary;
    public int scenarioPuppetID;

    public GameObject root { get; } = root;

    /// <summary>Null for a puppet whose model could not be built.</summary>
    public VeskCharacterController? Controller { get; } = root.GetComponent<VeskCharacterController>();

    public void UpdateState()
    {
        if (root != null) (root.LocalPosition, root.LocalAngles) = (localPos + offsetPos, localRotate + offsetRotate);
    }
}

/// <summary>Something that happens to one puppet over a time.</summary>
public abstract class PuppetTween(ActorState target, float seconds)
{
    public ActorState target { get; } = target;

    public int targetIDName => target.scenarioPuppetID;

    public float endTime { get; } = seconds;

    /// <summary>The seconds that are left.</summary>
    public float time { get; private set; } = seconds;

    /// <summary>Otherwise it starts fast and slows down, and is over after two fifths of its time.</summary>
    public bool constant { get; init; } = true;

    /// <summary>Leaves the puppet as it is to be in the end.</summary>
    public abstract void End();

    /// <returns>Whether it has ended.</returns>
    public bool Step()
    {
        if (time > 0) time -= Time.Delta * (constant ? 1 : 1 + 4 * time / endTime);
        if (time > 0) Show(1 - time / endTime);
        else End();
        return time <= 0;
    }

    protected abstract void Show(float progress);
}

/// <summary>A puppet's way from where it stands to another place.</summary>
public sealed class MoveState(ActorState target, Vector3 toPos, float seconds) : PuppetTween(target, seconds)
{
    private readonly Vector3 fromPos = target.localPos;

    public override void End() => PuppetManager.SetPosition(target, toPos);

    protected override void Show(float progress) => PuppetManager.SetPosition(target, Vector3.Lerp(fromPos, toPos, progress));
}

/// <summary>A puppet's turn, the shorter way round.</summary>
public sealed class RotateState(ActorState target, Vector3 toEuler, float seconds) : PuppetTween(target, seconds)
{
    private readonly Vector3 fromEuler = target.localRotate;

    public override void End() => target.localRotate = toEuler;

    protected override void Show(float progress) =>
        target.localRotate = Angles.Of(Quaternion.Lerp(Angles.ToRotation(fromEuler), Angles.ToRotation(toEuler), progress));
}

/// <summary>A puppet's trembling, which dies away.</summary>
public sealed class ShakeState(ActorState target, float power, float seconds) : PuppetTween(target, seconds)
{
    public override void End() => target.offsetPos = Vector3.Zero;

    protected override void Show(float progress) => target.offsetPos = Jitter(power * (1 - progress));

    internal static Vector3 Jitter(float reach) => new(Chance.Between(-reach, reach), Chance.Between(-reach, reach), 0);
}

/// <summary>Whether an accessory is to be seen.</summary>
public readonly record struct AccessoryState(string name, bool visible);
