using System.Diagnostics;

namespace Desktop;

/// <summary>Holds the game to its 30 steps a second. Late frames are not made up for, since some movement is per frame.</summary>
/// <param name="haste">How many times faster than real time passes.</param>
public sealed class Pace(double haste = 1)
{
    /// <summary>After a stall, such as a closed lid, the game goes on from where it was.</summary>
    private const double LongestStep = 0.25;

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private double last = -Host.StepSeconds;

    /// <summary>The next step is due, or would be overdue when a caller that comes by every 10 to 16 ms looks again.</summary>
    public bool IsNearlyDue => Now >= last + Host.StepSeconds - 0.01;

    private double Now => watch.Elapsed.TotalSeconds * haste;

    /// <summary>Sleeps until the next step is due.</summary>
    /// <returns>The seconds that it stands for.</returns>
    public float Wait()
    {
        var (due, now) = (last + Host.StepSeconds, Now);
        if (now < due) Thread.Sleep((int)Math.Ceiling((due - now) / haste * 1000));
        var seconds = Math.Max(due, now) - last;
        last += seconds;
        return (float)Math.Min(seconds, LongestStep);
    }
}
