/// <summary>A part that keeps the distance from the window's edge which it has in the first template.</summary>
public abstract class DialogPartsEdge : DialogPartsBase
{
    public override int DialogID => 1;

    protected Vector2 _m_offsetWindow { get; private set; }

    protected Vector2 _m_innerSize { get; set; }

    protected Vector2 ContentSize => _m_obj == null ? Vector2.Zero : GetObjectChildImageRect(_m_obj).Size;

    public override void Setup(GameObject parent, GameObject prefab)
    {
        base.Setup(parent, prefab);
        _m_offsetWindow = PositionOf(_m_objDialog) - GetRectWindowPos(LayoutType, WindowOriginalRect);
    }

    public override Vector2 GetInnerSize() => _m_innerSize;

    public override Vector2 GetOffsetPosition() => _m_offsetWindow;
}

/// <summary>A title, or a mark at the top: it claims its height and its distance from the top edge.</summary>
public abstract class DialogPartsHeader : DialogPartsEdge
{
    public override Layout LayoutType => Layout.TCenter;

    public override void Build() => _m_innerSize = ContentSize - new Vector2(0, _m_offsetWindow.Y);
}

/// <summary>A row of buttons: it claims half its height and its distance from the bottom edge.</summary>
public abstract class DialogPartsFooter : DialogPartsEdge
{
    public override Layout LayoutType => Layout.BCenter;

    public override void Build() => _m_innerSize = ContentSize * new Vector2(1, 0.5f) + new Vector2(0, _m_offsetWindow.Y);
}
