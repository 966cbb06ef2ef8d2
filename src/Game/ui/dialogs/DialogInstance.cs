using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A dialog window: it is put together from parts, darkens and blocks what lies behind it, and hands its presses on.</summary>
/// <remarks>Its owner sets it up, opens it, calls <see cref="Update"/> in every frame, and closes it.</remarks>
public sealed partial class DialogInstance
{
    public const float MAX_ALPHA = 0.5f;
    public const float MIN_ALPHA = 0;

    private const string TemplateHolder = "PrefabDialog";

    private readonly EventListener eventListener;
    private GameObject? windowRoot;
    private GameObject? sitajiObj;

    /// <summary>Null for a dialog that is one whole template.</summary>
    private DialogPartsBase[]? partsTable;

    private List<DialogPartsBase>[] layoutTable = EmptySlots();
    private TagManager tagMgrWindow = new();
    private AnimationType _m_AnimType;

    /// <summary>Frames that the backdrop takes to come, and to go.</summary>
    private float _m_AnimTime;

    private Color _m_AnimColor = new(0, 0, 0, MIN_ALPHA);
    private Image? _m_raycastPanel;

    public DialogInstance() => eventListener = new EventListener(CbEventFunc);

    /// <summary>Which way the backdrop is fading.</summary>
    public enum AnimationType { None, Down, Up }

    /// <summary>The present window. Every set-up destroys it and makes a new one.</summary>
    public GameObject? root { get; private set; }

    /// <summary>Is asked before the parts. Every set-up replaces it.</summary>
    public EventListener.EventCallback? eventCallback { get; set; }

    /// <summary>True from opening until closing is asked for.</summary>
    public bool Active { get; set; }

    private SpriteStudioEnginePlayerManager? Player => root == null ? null : root.GetComponentBelow<SpriteStudioEnginePlayerManager>();

    /// <summary>Replaces the window by a hidden one made of these parts. A part whose template is missing is left out.</summary>
    public void Setup(DialogPartsBase[] parts, EventListener.EventCallback? callback = null)
    {
        Discard();
        (partsTable, eventCallback, root) = (parts, callback, DialogManager.Instance.CreateWindow());
        windowRoot = new TagManager(root).GetGameObject("Window", "Base");
        if (root == null || windowRoot == null) return;

        tagMgrWindow = new TagManager(windowRoot);
        sitajiObj = tagMgrWindow.GetGameObject("Window", "Sitaji");
        sitajiObj?.GetComponent<SpriteStudioEnginePlayer>()?.MaterialEnable = false;
        foreach (var part in parts) Add(part, windowRoot);
        root.SetActive(false);
        StatusManager.Instance.SS_SetStateManager.Init(root);
        SetPanel(root);
    }

    /// <summary>Replaces the window by a copy of a template, which brings its own backdrop, and opens it.</summary>
    public void Setup(GameObject template, EventListener.EventCallback? callback = null)
    {
        Discard();
        var holder = new GameObject(TemplateHolder) { Size = Canvas.Size };
        (root, eventCallback) = (template.Copy(holder), callback);
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.POPUP, holder, copy: false);
        StatusManager.Instance.SS_SetStateManager.Init(root);
        Open();
    }

    /// <summary>Makes the backdrop, which takes the presses meant for the screen behind.</summary>
    public void SetPanel(GameObject window)
    {
        var panel = new GameObject("panel", window) { SiblingIndex = 0, Size = Canvas.Size * 1.5f };
        _m_raycastPanel = panel.AddComponent(new Image { Color = _m_AnimColor });
        panel.SetActive(false);
    }

    /// <summary>It takes presses once it has grown, so the second click of a double one never answers it unread.</summary>
    public void Open()
    {
        if (Player is not { } player) return;
        root?.SetActive(true);
        TakePresses(false);
        player.PlayAnimation("in", loop: false, () =>
        {
            player.PlayAnimation("defalt", loop: true);
            TakePresses(true);
        });
        (_m_AnimType, _m_AnimTime, Active) = (AnimationType.Up, player.MaxFrame, true);
        _m_raycastPanel?.GameObject.SetActive(true);
        eventListener.Entry();
        Arrange();
    }

    /// <summary>Does nothing while it is not open. The backdrop blocks until the window has gone.</summary>
    public void Close()
    {
        if (!Active) return;
        Player?.PlayAnimation("out", loop: false, CbEventAnimEnd);
        (_m_AnimType, Active) = (AnimationType.Down, false);
        TakePresses(false);
        eventListener.Exit();
    }

    public void CbEventAnimEnd()
    {
        _m_raycastPanel?.GameObject.SetActive(false);
        root?.SetActive(false);
    }

    public AnimationType GetAnimType() => _m_AnimType;

    public void Update()
    {
        FadeBackdrop();
        if (root is not { IsActive: true } || partsTable == null) return;
        foreach (var part in partsTable) part.Update();
        Arrange();
    }

    /// <summary>Asks the event callback and then every part, whatever they answer.</summary>
    public bool CbEventFunc(EventInfo info)
    {
        // The screen may have heard of this click first and opened another dialog, with a button of the same name.
        if (info.gameObj is { } target && (root == null || !target.IsBelow(root))) return false;

        // Taken now for the same reason: any callback may replace the window.
        var parts = partsTable ?? [];
        var handled = eventCallback?.Invoke(info) ?? false;
        foreach (var part in parts) handled |= part.CbBtEvent(info);
        return handled;
    }

    private static List<DialogPartsBase>[] EmptySlots() =>
        Array.ConvertAll(Enum.GetValues<DialogPartsBase.Layout>(), _ => new List<DialogPartsBase>());

    private void Discard()
    {
        (root?.Parent is { Name: TemplateHolder } holder ? holder : root)?.DestroyNow();
        (root, windowRoot, sitajiObj, partsTable, _m_raycastPanel) = (null, null, null, null, null);
        layoutTable = EmptySlots();
    }

    private void Add(DialogPartsBase part, GameObject body)
    {
        if (DialogManager.Instance.GetPrefabObject(part.DialogID - 1) is not { } template)
        {
            Log.Error($"There is no dialog template {part.DialogID}, so {part.TagName} is left out.");
            return;
        }

        part.Setup(body, template);
        part.Build();
        layoutTable[(int)part.LayoutType].Add(part);
    }

    /// <summary>While the window grows or shrinks, clicks fall through to the backdrop.</summary>
    private void TakePresses(bool takes) => windowRoot?.GetOrAddComponent<CanvasGroup>().BlocksHits = takes;

    private void FadeBackdrop()
    {
        if (_m_AnimType == AnimationType.None) return;
        var step = (_m_AnimType == AnimationType.Up ? MAX_ALPHA : -MAX_ALPHA) / _m_AnimTime;
        _m_AnimColor = _m_AnimColor with { A = Math.Clamp(_m_AnimColor.A + step, MIN_ALPHA, MAX_ALPHA) };
        if (_m_AnimColor.A is MIN_ALPHA or MAX_ALPHA) _m_AnimType = AnimationType.None;
        _m_raycastPanel?.Color = _m_AnimColor;
    }
}
