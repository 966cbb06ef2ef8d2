/// <summary>A row of a dialog's body. Rows are centred, and stacked from the top downwards.</summary>
public abstract class DialogPartsCenter : DialogPartsBase
{
    /// <summary>Its number among the rows, as its maker counts them.</summary>
    public int Index { get; set; }

    /// <summary>From the anchor of its slot in the template's window to its root.</summary>
    protected Vector2 _m_offsetWindow { get; private set; }

    protected Vector2 _m_innerSize { get; private set; }

    /// <summary>The bounds of its content, as wide to the left as to the right.</summary>
    protected Rect _m_rectSize { get; private set; }

    public override Vector2 GetInnerSize() => _m_innerSize;

    public override void Build() => Measure();

    public override float LayoutWindow(Rect window, float height)
    {
        MoveTo(new Vector2(GetRectWindowPos(LayoutType, window).X, height - _m_rectSize.Height / 2));
        return height - _m_rectSize.Height;
    }

    protected void Measure()
    {
        if (_m_obj == null) return;
        _m_offsetWindow = PositionOf(_m_obj) - GetRectWindowPos(LayoutType, WindowOriginalRect);
        var bounds = GetObjectChildImageRect(_m_obj);
        var reach = MathF.Max(MathF.Abs(bounds.Min.X), MathF.Abs(bounds.Max.X));
        _m_rectSize = bounds with { X = -reach, Width = 2 * reach };
        _m_innerSize = GetInnerRect(LayoutType, WindowOriginalRect, _m_obj, _m_rectSize).Size;
    }
}
