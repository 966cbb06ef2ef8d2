namespace Engine;

/// <summary>A shape around its object that rays can hit. It moves, turns and scales with the object; there is no physics.</summary>
public abstract class Collider : Component
{
    [Stored] public Vector3 Centre { get; set; }

    /// <summary>The first active collider that a ray enters, however far away.</summary>
    public static Collider? Raycast(Ray ray)
    {
        Collider? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var collider in Host.Current.World.Colliders)
        {
            if (collider.DistanceAlong(ray) is not { } distance || distance < 0 || distance >= least) continue;
            (nearest, least) = (collider, distance);
        }

        return nearest;
    }

    /// <summary>Where a line enters the shape, in lengths of its direction. It counts from the centre, in the object's space.</summary>
    private protected abstract float? Entry(Vector3 origin, Vector3 direction);

    protected override void OnEnabled() => Host.Current.World.Colliders.Add(this);

    protected override void OnDisabled() => Host.Current.World.Colliders.Remove(this);

    private float? DistanceAlong(Ray ray)
    {
        if (!Matrix4x4.Invert(GameObject.LocalToWorld, out var toLocal)) return null;

        // A camera's ray begins hundreds of units away, where the numbers are too coarse for a small shape.
        var near = Vector3.Dot(GameObject.Position - ray.Origin, ray.Direction) / ray.Direction.LengthSquared();
        return near + Entry(Vector3.Transform(ray.At(near), toLocal) - Centre, Vector3.TransformNormal(ray.Direction, toLocal));
    }
}

/// <summary>A box that rays can hit.</summary>
public sealed class BoxCollider : Collider
{
    [Stored] public Vector3 Size { get; set; } = Vector3.One;

    private protected override float? Entry(Vector3 origin, Vector3 direction)
    {
        var (low, high) = ((-Size / 2 - origin) / direction, (Size / 2 - origin) / direction);
        var (entries, exits) = (Vector3.Min(low, high), Vector3.Max(low, high));
        var entry = Math.Max(entries.X, Math.Max(entries.Y, entries.Z));
        return entry <= Math.Min(exits.X, Math.Min(exits.Y, exits.Z)) ? entry : null;
    }
}

/// <summary>A ball that rays can hit.</summary>
public sealed class SphereCollider : Collider
{
    [Stored] public float Radius { get; set; } = 0.5f;

    private protected override float? Entry(Vector3 origin, Vector3 direction)
    {
        var closest = -Vector3.Dot(origin, direction) / direction.LengthSquared();
        var inside = Radius * Radius - (origin + direction * closest).LengthSquared();
        return inside < 0 ? null : closest - MathF.Sqrt(inside / direction.LengthSquared());
    }
}
