namespace Engine;

/// <summary>A result that arrives between two frames: a value or an error. It belongs to the main thread.</summary>
public sealed class Pending<T> : IWaitable
{
    private Action<Pending<T>>? callbacks;

    public bool IsDone { get; private set; }

    public T? Value { get; private set; }

    public Exception? Error { get; private set; }

    /// <summary>Calls back once, when it is done; inside this call if it already is.</summary>
    public Pending<T> Then(Action<Pending<T>> callback)
    {
        if (IsDone) callback(this);
        else callbacks += callback;
        return this;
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
        (IsDone, Value, Error) = (true, value, error);
        var waiting = callbacks;
        callbacks = null;
        waiting?.Invoke(this);
    }
}
