namespace Engine;

// Space is left-handed: x right, y up, z into the screen. Scales of 0 are normal, so nothing here inverts a matrix.
public sealed partial class GameObject
{
    /// <summary>For a rectangle x and y count from its anchor point; for any other object this is the local position.</summary>
    private Vector3 offset;
    private Quaternion rotation = Quaternion.Identity;
    private Vector3 scale = Vector3.One;

    /// <summary>The angles as they were set. Rebuilt from the rotation, (0, 180, 0) could come back as (180, 0, 180).</summary>
    private Vector3? angles = Vector3.Zero;

    private Matrix4x4 toWorld;
    private bool poseIsStale = true;

    /// <summary>Counted from the parent's pivot.</summary>
    public Vector3 LocalPosition
    {
        get => offset + new Vector3(AnchorPoint, 0);
        set => MoveTo(value - new Vector3(AnchorPoint, 0));
    }

    public Quaternion LocalRotation
    {
        get => rotation;
        set
        {
            if (rotation == value) return;
            (rotation, angles) = (value, null);
            PoseChanged();
        }
    }

    /// <summary>Euler angles in degrees. They read back as they were set, each brought into [0, 360).</summary>
    public Vector3 LocalAngles
    {
        get => angles ??= Engine.Angles.Of(rotation);
        set
        {
            if (angles == value) return;
            (rotation, angles) = (Engine.Angles.ToRotation(value), Engine.Angles.Wrap(value));
            PoseChanged();
        }
    }

    public Vector3 LocalScale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            PoseChanged();
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => ParentRotation * rotation;
        set => LocalRotation = Quaternion.Conjugate(ParentRotation) * value;
    }

    /// <summary>Euler angles in the world. Below unturned parents they are the local ones.</summary>
    public Vector3 Angles
    {
        get => ParentRotation.IsIdentity ? LocalAngles : Engine.Angles.Of(Rotation);
        set
        {
            if (ParentRotation.IsIdentity) LocalAngles = value;
            else Rotation = Engine.Angles.ToRotation(value);
        }
    }

    /// <summary>The product of all scales down to here; exact unless a turned child hangs below an uneven scale.</summary>
    public Vector3 WorldScale
    {
        get => scale * (Parent?.WorldScale ?? Vector3.One);
        set => LocalScale = Divide(value, Parent?.WorldScale ?? Vector3.One, whereFlat: scale);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public ref readonly Matrix4x4 LocalToWorld
    {
        get
        {
            if (poseIsStale) RefreshPose();
            return ref toWorld;
        }
    }

    private Quaternion ParentRotation => Parent?.Rotation ?? Quaternion.Identity;

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, LocalToWorld);

    /// <summary>A point of the world in this object's space. Along an axis of scale 0 it is 0.</summary>
    public Vector3 ToLocal(Vector3 worldPoint)
    {
        var inParent = Parent?.ToLocal(worldPoint) ?? worldPoint;
        return Divide(Vector3.Transform(inParent - LocalPosition, Quaternion.Conjugate(rotation)), scale, whereFlat: Vector3.Zero);
    }

    private static Vector3 Divide(Vector3 value, Vector3 by, Vector3 whereFlat) =>
        Vector3.ConditionalSelect(Vector3.Equals(by, Vector3.Zero), whereFlat, value / by);

    private void MoveTo(Vector3 newOffset)
    {
        if (offset == newOffset) return;
        offset = newOffset;
        PoseChanged();
    }

    private void RefreshPose()
    {
        var local = Matrix4x4.CreateScale(scale);
        if (!rotation.IsIdentity) local *= Matrix4x4.CreateFromQuaternion(rotation);
        local.Translation = LocalPosition;
        toWorld = Parent is null ? local : local * Parent.LocalToWorld;
        poseIsStale = false;
    }

    private void PoseChanged()
    {
        if (poseIsStale) return;    // then so is everything below
        poseIsStale = true;
        foreach (var child in ChildList) child.PoseChanged();
    }
}
