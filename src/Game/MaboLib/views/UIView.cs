namespace MaboLib;

/// <summary>A part of a screen that can set itself up and draw itself anew.</summary>
public abstract class UIViewBase : Component
{
    /// <summary>It does both when it starts.</summary>
    public bool initBySelf;

    public bool isInitialized { get; protected set; }

    public virtual void Init() { }

    public virtual void Repaint() { }

    protected override void Start()
    {
        if (!initBySelf) return;
        Init();
        Repaint();
    }
}

/// <summary>A view without data.</summary>
public class UIView : UIViewBase
{
    public virtual void Setup() => isInitialized = true;
}

/// <summary>A view of one record.</summary>
public class UIView<T> : UIViewBase
{
    public T data { get; private set; } = default!;

    public virtual void Setup(T value) => (data, isInitialized) = (value, true);
}

/// <summary>A view of two records.</summary>
public class UIView<T1, T2> : UIViewBase
{
    public T1 data { get; private set; } = default!;

    public T2 data2 { get; private set; } = default!;

    public virtual void Setup(T1 first, T2 second) => (data, data2, isInitialized) = (first, second, true);
}

/// <summary>A view of three records.</summary>
public class UIView<T1, T2, T3> : UIViewBase
{
    public T1 data { get; private set; } = default!;

    public T2 data2 { get; private set; } = default!;

    public T3 data3 { get; private set; } = default!;

    public virtual void Setup(T1 first, T2 second, T3 third) => (data, data2, data3, isInitialized) = (first, second, third, true);
}
