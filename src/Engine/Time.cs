namespace Engine;

internal readonly record struct FrameTime(long Frame, float Delta, double Total);

/// <summary>The time of the running host: frames for movement, the clock for dates.</summary>
public static class Time
{
    public static long Frame => Host.Current.Time.Frame;

    /// <summary>Seconds that this frame stands for.</summary>
    public static float Delta => Host.Current.Time.Delta;

    public static double SinceStart => Host.Current.Time.Total;

    public static DateTimeOffset UtcNow => Host.Current.Options.Clock.GetUtcNow();

    public static DateTime LocalNow => Host.Current.Options.Clock.GetLocalNow().DateTime;

    public static TimeZoneInfo Zone => Host.Current.Options.Clock.LocalTimeZone;
}
