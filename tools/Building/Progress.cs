using System.Diagnostics;

namespace ContentBuilder;

/// <summary>Tells whoever waits what is being built: a terminal sees each piece go by, a log only the beginning and the end.</summary>
internal sealed class Progress
{
    private const string WipeLine = "\r\e[K";

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private int count;
    private int begun;

    public void Begin(int pieces)
    {
        count = pieces;
        if (count > 0) Console.Error.WriteLine($"Building {count} pieces of content…");
    }

    /// <summary>For any thread.</summary>
    public void Show(string piece) => Overwrite($"  {Interlocked.Increment(ref begun)}/{count} {Path.GetFileName(piece)}");

    public void End()
    {
        Overwrite("");
        Console.Error.WriteLine($"That took {watch.Elapsed.TotalSeconds:0.0} s.");
    }

    private static void Overwrite(string line)
    {
        if (!Console.IsErrorRedirected) Console.Error.Write(WipeLine + line);
    }
}
