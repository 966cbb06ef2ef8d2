using VeskNetwork.Manager;

namespace VeskJ.UI;

/// <summary>Dates, countdowns and remaining times, as all screens write them.</summary>
public static class Define
{
    public static readonly DateTime unixDateTime = DateTime.UnixEpoch;

    private static readonly long LastSecond = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    /// <summary>In local time. A negative time gives the epoch in UTC, and one past the calendar's end its last day.</summary>
    public static DateTime GetTime(long unixSeconds)
    {
        if (unixSeconds < 0) return unixDateTime;
        Log.Info($"{unixSeconds}");
        return TimeZoneInfo.ConvertTimeFromUtc(unixDateTime.AddSeconds(Math.Min(unixSeconds, LastSecond)), Time.Zone);
    }

    /// <summary>From now, by the server's clock.</summary>
    public static TimeSpan GetTimeSpan(DateTime until) => until - GetTime(ApiCaller.Instance.GetCurrentServerUT());

    /// <inheritdoc cref="GetTimeSpan(DateTime)"/>
    public static TimeSpan GetTimeSpan(long unixSeconds) => GetTimeSpan(GetTime(unixSeconds));

    /// <summary>Days and hours; empty for less than an hour.</summary>
    public static string GetTimeSpanString(TimeSpan span) =>
        (span.Days > 0 ? $"{span.Days}日" : "") + (span.Hours > 0 ? $"{span.Hours:00}時間" : "");

    public static string GetTimeText(DateTime time) =>
        $"{time.Year:D4}年{time.Month:D2}月{time.Day:D2}日{time.Hour:D2}時{time.Minute:D2}分{time.Second:D2}秒";

    /// <summary>A countdown for picture digits, in which "|" is the colon. Days count as hours; empty once the time is up.</summary>
    public static string GetSpanTime(TimeSpan span) =>
        span > TimeSpan.Zero ? $"あと{(long)span.TotalHours:00}|{span.Minutes:00}|{span.Seconds:00}" : "";
}
