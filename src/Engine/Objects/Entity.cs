using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>An object or a component. Once destroyed it compares equal to null, and using it does nothing.</summary>
/// <remarks>Test with <c>== null</c>: <c>is null</c>, <c>?.</c> and <c>??</c> only see the reference.</remarks>
public abstract class Entity
{
    public bool IsDestroyed { get; private protected set; }

    /// <summary>Its counterpart, while a tree that holds it is being copied.</summary>
    internal Entity? Twin { get; set; }

    public static bool operator ==(Entity? a, Entity? b) => ReferenceEquals(Living(a), Living(b));

    public static bool operator !=(Entity? a, Entity? b) => !(a == b);

    /// <summary>
    /// Destroys it at the end of this frame, or of the frame in which the delay ends. Until then it is counted and found.
    /// </summary>
    public void Destroy(float afterSeconds = 0) => Host.Current.World.Mark(this, afterSeconds);

    public abstract void DestroyNow();

    public sealed override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public sealed override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    private static Entity? Living(Entity? entity) => entity is { IsDestroyed: false } ? entity : null;
}
