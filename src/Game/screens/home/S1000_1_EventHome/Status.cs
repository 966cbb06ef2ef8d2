namespace GameEvent;

/// <summary>The player's level, experience and AP on the event's page.</summary>
public sealed class Status : Component
{
    public ImageText lv = null!;
    public ImageText exp = null!;
    public ImageText maxExp = null!;
    public Slider expSlider = null!;
    public ImageText ap = null!;
    public ImageText maxAp = null!;
    public Slider apTimeSlider = null!;
    public ImageText apTime = null!;

    /// <summary>Without a player it shows zeros.</summary>
    public void Set(Packdata.Player? player)
    {
        SetLvEXP(player?.db_player.level ?? 0, player?.ViewExpProgress ?? 0, player?.ViewExpRequired ?? 0);
        SetAP(player?.ShownAp ?? 0, player?.db_player.max_ap ?? 0);
    }

    public void SetLvEXP(int level, int experience, int required)
    {
        (lv.Text, exp.Text, maxExp.Text) = ($"{level}", $"{experience}", $"{required}");
        (expSlider.Min, expSlider.Max, expSlider.Value) = (0, required, experience);
    }

    /// <summary>The page does not count down.</summary>
    public void SetAP(int now, int max)
    {
        (ap.Text, maxAp.Text) = ($"{now}", $"{max}");
        (apTimeSlider.Min, apTimeSlider.Max, apTimeSlider.Value) = (0, max, now);
        SetTimer(TimeSpan.Zero);
    }

    /// <summary>Whole days are not shown.</summary>
    public void SetTimer(TimeSpan span) =>
        apTime.Text = span > TimeSpan.Zero ? $"あと{span.Hours:00}:{span.Minutes:00}:{span.Seconds:00}" : "";
}
