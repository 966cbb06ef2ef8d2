using System.Collections;

namespace Engine;

/// <summary>Something that ends between two frames, well or with an error. It belongs to the main thread.</summary>
public abstract class Pending : IWaitable
{
    private Action? callbacks;

    public bool IsDone { get; private set; }

    public Exception? Error { get; private set; }

    /// <summary>Done when all of them are, or with the first error. Of none, it is done at once.</summary>
    public static Pending<bool> All(params Pending[] parts)
    {
        var all = new Pending<bool>();
        if (parts is []) all.Finish(true);
        foreach (var part in parts)
        {
            part.WhenDone(() =>
            {
                if (part.Error != null) all.Finish(false, part.Error);
                else if (Array.TrueForAll(parts, each => each is { IsDone: true, Error: null })) all.Finish(true);
            });
        }

        return all;
    }

    private protected void WhenDone(Action callback)
    {
        if (IsDone) callback();
        else callbacks += callback;
    }

    private protected void End(Exception? error)
    {
        (IsDone, Error) = (true, error);
        var waiting = callbacks;
        callbacks = null;
        waiting?.Invoke();
    }
}

/// <summary>A result that arrives between two frames: a value or an error.</summary>
public sealed class Pending<T> : Pending
{
    public T? Value { get; private set; }

    /// <summary>Calls back once, when it is done; inside this call if it already is.</summary>
    public Pending<T> Then(Action<Pending<T>> callback)
    {
        WhenDone(() => callback(this));
        return this;
    }

    /// <summary>Fails it with a <see cref="TimeoutException"/> unless it is done in time. The clock stops with its owner.</summary>
    public Pending<T> Within(float seconds, Component owner)
    {
        var clock = owner.StartTask(Expire());
        return Then(_ => clock.Stop());

        IEnumerator Expire()
        {
            yield return Wait.Seconds(seconds);
            Finish(default, new TimeoutException($"No result after {seconds} s."));
        }
    }

    /// <summary>The value; after a failure, which goes to the log, nothing.</summary>
    public T? ValueOrLog()
    {
        if (Error != null) Log.Exception(Error);
        return Value;
    }

    /// <summary>Ends it. Only the first result counts.</summary>
    public void Finish(T? value, Exception? error = null)
    {
        if (IsDone) return;
        Value = value;
        End(error);
    }
}
