namespace ZevLib;

/// <summary>A step chain: one step runs each frame until it hands over to the next, which runs from the frame after.</summary>
public sealed class FuncFlow(FuncFlow.Func? first = null)
{
    private Func? _m_active_func = first;
    private Func? _m_next_func;

    public delegate void Func();

    public Func? NowFunc => _m_active_func;

    public bool Exist() => _m_active_func != null;

    /// <summary>The step after this one; on an idle chain the first. Null stops the chain at once.</summary>
    public void NextFunc(Func? step)
    {
        if (_m_active_func != null) _m_next_func = step;
        if (_m_active_func == null || step == null) _m_active_func = step;
    }

    /// <summary>Replaces the running step, and leaves the one that follows as it is.</summary>
    public void SetFunc(Func? step) => _m_active_func = step;

    public void Update()
    {
        _m_active_func?.Invoke();
        if (_m_next_func != null) (_m_active_func, _m_next_func) = (_m_next_func, null);
    }
}
