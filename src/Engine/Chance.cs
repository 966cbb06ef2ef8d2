namespace Engine;

/// <summary>The one generator of random numbers, which a test can seed.</summary>
public static class Chance
{
    public static void Seed(int seed) => Host.Current.Random = new Random(seed);

    /// <summary>From <paramref name="min"/> up to, but never, <paramref name="limit"/>. An empty range gives its start.</summary>
    public static int Below(int min, int limit) => limit <= min ? min : Host.Current.Random.Next(min, limit);

    /// <summary>From <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public static int UpTo(int min, int max) => max <= min ? min : (int)Host.Current.Random.NextInt64(min, max + 1L);

    /// <summary>A real number; both ends are included.</summary>
    public static float Between(float min, float max) => float.Lerp(min, max, UpTo(0, 1 << 24) / (float)(1 << 24));
}
