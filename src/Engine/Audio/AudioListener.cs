namespace Engine;

/// <summary>The ears that positioned sounds are mixed for; of several, the oldest counts. Without one they come from the middle.</summary>
public sealed class AudioListener : Component
{
    /// <summary>What the far ear loses of a sound that comes straight from the side.</summary>
    private const float HeadShadow = 0.8f;

    /// <summary>How strong a source is on the left and on the right, from 0 to 1.</summary>
    internal static Vector2 EarsFor(AudioSource? source)
    {
        if (source is null || Host.Current.World.Listeners is not [var listener, ..]) return Vector2.One;
        var way = listener.GameObject.ToLocal(source.GameObject.Position);
        var side = way.X / Math.Max(float.Hypot(way.X, way.Z), 0.01f);
        var strength = source.MinDistance / Math.Max(way.Length(), source.MinDistance);
        return strength * Vector2.Min(Vector2.One + new Vector2(-side, side) * HeadShadow, Vector2.One);
    }

    protected override void OnEnabled() => Host.Current.World.Listeners.Add(this);

    protected override void OnDisabled() => Host.Current.World.Listeners.Remove(this);
}
