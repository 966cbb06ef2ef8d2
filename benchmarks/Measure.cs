using System.Diagnostics;

namespace Benchmarks;

/// <summary>The few ways in which all figures are taken.</summary>
internal static class Measure
{
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(1);

    public static double Seconds(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>Median time of ours over median time of the bare way. They alternate, so a busy machine slows both alike.</summary>
    public static double Ratio(Action ours, Action bare, int rounds = 200)
    {
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < WarmUp;)
        {
            ours();
            bare();
        }

        return Ratio([.. Enumerable.Range(0, rounds).Select(_ => (Seconds(ours), Seconds(bare)))]);
    }

    /// <summary>For times that the caller took, because each round has work that must not count.</summary>
    public static double Ratio(List<(double Ours, double Bare)> times) =>
        Median(times.Select(time => time.Ours)) / Median(times.Select(time => time.Bare));

    /// <summary>Bytes that one run allocates on this thread, once lists have grown to their size.</summary>
    public static double Bytes(Action work, int rounds = 100)
    {
        for (var i = 0; i < rounds; i++) work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < rounds; i++) work();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)rounds;
    }

    public static double Median(IEnumerable<double> values) => Percentile(values, 50);

    public static double Percentile(IEnumerable<double> values, double percent)
    {
        var sorted = values.Order().ToList();
        return sorted[(int)Math.Round((sorted.Count - 1) * percent / 100)];
    }
}
