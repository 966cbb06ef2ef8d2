namespace Engine;

/// <summary>Runs reading, decoding and downloading off the main thread, and hands the results over between frames.</summary>
public sealed class Workers : IDisposable
{
    private readonly CancellationTokenSource closing = new();
    private readonly List<(Task Work, Action HandOver)> running = [];

    public bool IsBusy => running.Count > 0;

    /// <summary>The work must touch nothing that belongs to the main thread.</summary>
    public Pending<T> Run<T>(Func<T> work) => Run(_ => Task.FromResult(work()));

    /// <summary>For work that waits. Its token is cancelled when the host ends.</summary>
    public Pending<T> Run<T>(Func<CancellationToken, Task<T>> work)
    {
        var result = new Pending<T>();
        var task = Task.Run(async () =>
        {
            try
            {
                return (Value: await work(closing.Token), Error: null);
            }
            catch (Exception error)
            {
                return (Value: default(T), Error: (Exception?)error);
            }
        });
        running.Add((task, () => result.Finish(task.Result.Value, task.Result.Error)));
        return result;
    }

    /// <summary>
    /// Blocks until all results are ready for the next frame. Stepped time stands still this way while a load is in flight.
    /// </summary>
    /// <returns>False if the time was not enough.</returns>
    public bool WaitUntilIdle(TimeSpan atMost) => !IsBusy || Task.WaitAll([.. running.Select(job => job.Work)], atMost);

    /// <summary>Cancels what waits, and lets what writes a file finish.</summary>
    public void Dispose()
    {
        closing.Cancel();
        WaitUntilIdle(TimeSpan.FromSeconds(5));
        running.Clear();
    }

    /// <summary>In the order in which the work was asked for, so that a stepped run is the same every time.</summary>
    internal void HandOver()
    {
        var kept = 0;
        var count = running.Count;      // what the callbacks start now waits for the next frame
        for (var i = 0; i < count; i++)
        {
            if (running[i].Work.IsCompleted) Call(running[i].HandOver);
            else running[kept++] = running[i];
        }

        running.RemoveRange(kept, count - kept);
    }

    private static void Call(Action handOver)
    {
        try
        {
            handOver();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
