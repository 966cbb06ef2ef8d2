using ZevLib;

/// <summary>The one button that closes whichever page is open.</summary>
public sealed class WebViewCloseButton : Immortal<WebViewCloseButton>, IResidentOverlay
{
    public const string Template = "UI/WebViewCloseButton";

    private ResourceItem? _m_resourceItem;
    private GameObject? _m_gameObject;
    private Action? _m_CbFunc;

    /// <summary>Whether the button is shown.</summary>
    public new bool IsActive { get; private set; }

    public void LoadSetup()
    {
        _m_resourceItem = ResourceManager.Instance.Load(Template, isBundle: false);
        new EventListener(CbEventFunc).Entry();
    }

    public bool IsLoadComplete() => _m_resourceItem is { IsComplete: true };

    public void Setup()
    {
        // A page ends with its screen, also when an error takes that away.
        SceneManager.Instance.EventFuncEntry(_ => ClosePage());
        if (_m_resourceItem?.GetResource<GameObject>() is not { } template) return;
        _m_gameObject = LayerManager.Instance.SetGameObject(VeskDefine.Layer.POPUP, template, copy: true);
        _m_gameObject.Stretch();
        Close();
    }

    /// <summary>Another page that is still open is closed first: nothing else could close it any more.</summary>
    public void Open(Action? onPress)
    {
        if (_m_CbFunc != onPress) ClosePage();
        (IsActive, _m_CbFunc) = (true, onPress);
        _m_gameObject?.SetActive(true);
        _m_gameObject?.SiblingIndex = int.MaxValue;
    }

    public void Close()
    {
        IsActive = false;
        _m_gameObject?.SetActive(false);
    }

    public bool CbEventFunc(EventInfo info) =>
        info is { type: EventTrigger.Type.PointerClick, buttonName: "BT_WebViewClose" } && ClosePage();

    private bool ClosePage()
    {
        if (!IsActive) return false;
        _m_CbFunc?.Invoke();
        Close();
        return true;
    }
}
