using System.Collections;

namespace Engine;

/// <summary>A routine that runs a piece at a time, at most once a frame. An error ends only this task, and is logged.</summary>
public sealed class FrameTask : IWaitable
{
    /// <summary>Fifteen steps of 1/30 s must count as half a second, whatever rounding makes of their sum.</summary>
    internal const float Rounding = 1e-4f;

    private readonly Stack<IEnumerator> routines = new();
    private object? awaited;
    private float secondsLeft;
    private long lastFrame;
    private bool inStep;

    internal FrameTask(Component owner, IEnumerator routine)
    {
        Owner = owner;
        routines.Push(routine);
    }

    /// <summary>Finished, stopped or failed. Whoever waits for it goes on in each case.</summary>
    public bool IsDone { get; private set; }

    internal Component Owner { get; }

    internal bool WaitsForEndOfFrame => ReferenceEquals(awaited, Wait.EndOfFrame);

    /// <summary>It is not resumed again, and its <c>finally</c> blocks run. A task that stops itself still finishes its step.</summary>
    public void Stop()
    {
        IsDone = true;
        awaited = null;
        if (inStep) return;
        while (routines.TryPop(out var routine))
        {
            try
            {
                (routine as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }

    internal void ResumeIfDue()
    {
        if (lastFrame != Time.Frame && !WaitsForEndOfFrame) Resume();
    }

    internal void Resume()
    {
        if (IsDone) return;
        (inStep, lastFrame) = (true, Time.Frame);
        try
        {
            if (WaitIsOver()) RunToNextWait();
        }
        catch (Exception error)
        {
            Log.Exception(error);
            IsDone = true;
        }

        inStep = false;
        if (IsDone) Stop();
    }

    private bool WaitIsOver() => awaited switch
    {
        Wait.Duration => (secondsLeft -= Time.Delta) <= Rounding,
        IWaitable other => other.IsDone,
        _ => true,
    };

    private void RunToNextWait()
    {
        var overrun = awaited is Wait.Duration ? Math.Clamp(-secondsLeft, 0, Time.Delta) : 0;
        while (!IsDone)
        {
            var routine = routines.Peek();
            if (!routine.MoveNext())
            {
                routines.Pop();
                IsDone |= routines.Count == 0;
            }
            else if (routine.Current is IEnumerator inner)
            {
                routines.Push(inner);
            }
            else
            {
                awaited = routine.Current;
                if (awaited is Wait.Duration duration) secondsLeft = duration.Seconds - overrun;
                else if (awaited is not (null or IWaitable) && !WaitsForEndOfFrame)
                    throw new InvalidOperationException($"A frame task cannot wait for a {awaited.GetType().Name}.");
                return;
            }
        }
    }
}
