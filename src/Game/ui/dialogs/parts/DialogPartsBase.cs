using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A piece of a dialog: it copies its objects from a template, fills them, claims room and answers its buttons.</summary>
/// <remarks>Its maker gives it its values; then the window calls <see cref="Setup"/> and <see cref="Build"/>.</remarks>
public abstract partial class DialogPartsBase
{
    /// <summary>The places of a window, in reading order.</summary>
    public enum Layout { TLeft, TCenter, TRight, CLeft, CCenter, CRight, BLeft, BCenter, BRight }

    /// <summary>The number of its template.</summary>
    public virtual int DialogID => 0;

    /// <summary>The name of the <c>Dialog</c> tag that marks it in its template.</summary>
    public virtual string? TagName => null;

    public virtual Layout LayoutType => Layout.CCenter;

    /// <summary>Whether it also finds the tags that are not managed.</summary>
    public virtual bool TagForce => true;

    public bool Active
    {
        get => _m_obj is { ActiveSelf: true };
        set => _m_obj?.SetActive(value);
    }

    public Rect WindowOriginalRect => DialogManager.Instance.WindowBaseRect;

    /// <summary>Its root, which the window moves. Null until it is set up.</summary>
    protected GameObject? _m_obj { get; set; }

    /// <summary>Its tagged object, below the root.</summary>
    protected GameObject? _m_objDialog { get; set; }

    protected SpriteStudioEnginePlayerManager? playerMgr { get; set; }

    /// <summary>Bound to nothing until it is set up, so building it earlier changes nothing.</summary>
    protected TagManager _m_tagMgr { get; set; } = new();

    /// <summary>The name of the button if the event is a click; otherwise null.</summary>
    public static string? ClickedButton(EventInfo info) => info.type == EventTrigger.Type.PointerClick ? info.buttonName : null;

    /// <summary>Copies its own objects out of the template, together with the template's first animated part.</summary>
    public virtual void Setup(GameObject parent, GameObject prefab)
    {
        var name = TagName ?? "";
        _m_obj = new GameObject(name, parent) { Size = Vector2.Zero };
        prefab.GetComponentBelow<SpriteStudioEnginePlayer>()?.GameObject.Copy(_m_obj);
        _m_objDialog = TagManager.SearchAllGameObject(prefab, "Dialog", name)?.Copy(_m_obj);
        _m_obj.SetLayerOfTree(parent.Layer);
        _m_tagMgr = new TagManager(_m_obj, TagForce);
    }

    /// <summary>The room that it claims in the window.</summary>
    public abstract Vector2 GetInnerSize();

    /// <summary>From the anchor of its slot to its tagged object.</summary>
    public virtual Vector2 GetOffsetPosition() => Vector2.Zero;

    /// <summary>Shows its values, and measures itself.</summary>
    public virtual void Build() { }

    /// <summary>Each frame while the window is seen.</summary>
    public virtual void Update() { }

    /// <summary>Puts it in its place.</summary>
    /// <param name="height">Where the free room of the body begins.</param>
    /// <returns>Where it begins for the next part.</returns>
    public virtual float LayoutWindow(Rect window, float height)
    {
        MoveTo(GetRectWindowPos(LayoutType, window) + GetOffsetPosition() - PositionOf(_m_objDialog));
        return height;
    }

    /// <returns>True if it handled the event.</returns>
    public virtual bool CbBtEvent(EventInfo info) => false;

    protected static Vector2 PositionOf(GameObject? part) => part?.LocalPosition.AsVector2() ?? Vector2.Zero;

    /// <summary>On a click of that button, the callback's answer. Without a callback the click is left to the screen.</summary>
    protected static bool Answer(EventInfo info, string buttonName, DialogManager.CbFuncBtEvent? callback) =>
        ClickedButton(info) == buttonName && callback != null && callback();

    protected void MoveTo(Vector2 position) => _m_obj?.LocalPosition = new Vector3(position, 0);

    /// <summary>Kinds count from 1, where cells count from 0; kind 0 hides the icon.</summary>
    protected void ShowIcon(string tagType, string tagName, string cells, int kind)
    {
        _m_tagMgr.SetActive(tagType, tagName, kind != 0);
        if (kind != 0) _m_tagMgr.SetImageCell(tagType, tagName, cells, kind - 1);
    }

    protected void HideButtonIcons() => _m_tagMgr.SetActiveAll(false, "ButtonIcon");
}
