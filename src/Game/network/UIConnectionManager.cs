using ZevLib;
using ZevLib.SpriteStudioEngine;

/// <summary>The wait overlay: an animation above everything, under which nothing can be pressed.</summary>
public sealed class UIConnectionManager : Immortal<UIConnectionManager>, IResidentOverlay
{
    public const string Template = "UI/SpriteStudio/109_3_Loading/109_3_Loading";

    private ResourceItem? _m_resourceItem;
    private GameObject? _m_gameObject;
    private SpriteStudioEnginePlayerManager? _m_playerMgr;
    private bool _m_statusOpen;

    public void LoadSetup() => _m_resourceItem = ResourceManager.Instance.Load(Template, isBundle: false);

    public bool IsLoadComplete() => _m_resourceItem is { IsComplete: true };

    /// <summary>If its template is missing, the overlay shows nothing and still keeps presses off.</summary>
    public void Setup()
    {
        var template = _m_resourceItem?.GetResource<GameObject>();
        var source = template ?? new GameObject(AssetName.Of(Template));
        _m_gameObject = LayerManager.Instance.SetGameObject(VeskDefine.Layer.TOP, source, copy: template != null);
        _m_playerMgr = _m_gameObject.GetComponentBelow<SpriteStudioEnginePlayerManager>();
        _m_gameObject.SetActive(false);
        _m_gameObject.Stretch();
        Define.AddFilter(_m_gameObject);
    }

    public bool IsOpen() => _m_statusOpen;

    public void Open()
    {
        if (_m_statusOpen) return;
        _m_statusOpen = true;
        _m_gameObject?.SetActive(true);
        _m_playerMgr?.PlayAnimation("in", "default");
    }

    /// <summary>It counts as closed at once, and is seen until it has faded.</summary>
    public void Close()
    {
        if (!_m_statusOpen) return;
        _m_statusOpen = false;
        if (_m_playerMgr?.PlayAnimation("out", loop: false, CbOutAnimEnd) != true) CbOutAnimEnd();
    }

    // It may have been opened again while it was fading.
    private void CbOutAnimEnd() => _m_gameObject?.SetActive(_m_statusOpen);
}
