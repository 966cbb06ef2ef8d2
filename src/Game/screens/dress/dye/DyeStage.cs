using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The stage on which a piece is shown, and which fills the window for a closer look. Its template part is dye_stage.</summary>
/// <remarks>A screen calls <see cref="Update"/> each frame, and <see cref="Clear"/> when it ends.</remarks>
public sealed class DyeStage : TagManager
{
    public const string BT_VIEW_CHANGE = "BtViewChange";

    private readonly RenderTexture picture = LayerManager.Instance.RenderTexture3DMode(true);

    public DyeStage(GameObject root) : base(root, force: true)
    {
        SetRawImage("Image", picture);
        charaMgr.Setup(LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D));
    }

    public DyeViewCharacter charaMgr { get; } = new();

    public bool IsZoomView { get; private set; }

    public void Load(Packdata.Costume piece)
    {
        SetActive("INFO", "StageAdvice", false);
        charaMgr.Load(piece);
    }

    public void Clear()
    {
        SetActive("INFO", "StageAdvice", true);
        charaMgr.Release();
    }

    /// <summary>The backdrop of the open dialog would dull the colours, so that gets a copy of the stage, which goes with it.</summary>
    public void ShowBesideDialog()
    {
        if (DialogManager.Instance.Window is not { } window || GetGameObject("PARAM", "VIEW_INFO")?.Copy(window) is not { } copy) return;
        copy.SiblingIndex = 1;      // between backdrop and plate
        copy.SetLayerOfTree(window.Layer);
        var parts = new TagManager(copy, force: true);
        parts.SetRawImage("Image", picture);
        parts.SetActive("ROOT", "ViewChange", false);
    }

    public void Update()
    {
        if (IsZoomView) charaMgr.CameraUpdate();
        charaMgr.Update();
    }

    /// <summary>On the canvas.</summary>
    public Rect GetDropRect() => GetGameObject("IMAGE", "Item") is { } area
        ? new(LayerManager.Instance.WorldToScreenPoint(VeskDefine.CAMERA_TYPE.UI, area.Position) - area.Size / 2, area.Size)
        : default;

    /// <summary>Whether an event is for <see cref="OnGUIEvent"/> and not for the screen. While it fills the window, all are.</summary>
    public bool Claims(EventInfo info) => IsZoomView || IsSwitch(info);

    public bool OnGUIEvent(EventInfo info)
    {
        if (IsSwitch(info)) SetZoomView(!IsZoomView);
        return IsSwitch(info);
    }

    public void SetZoomView(bool on)
    {
        IsZoomView = on;
        PlayAnim("PARAM", "VIEW_INFO", on ? "on" : "off", loop: false);
        SetActive("INFO", "Cover", on);
        SetActive("INFO", "ZoomAdvice", on);
        SideMenuManager.Existing?.Active = !on;
    }

    private static bool IsSwitch(EventInfo info) => info is { type: EventTrigger.Type.PointerClick, buttonName: BT_VIEW_CHANGE };
}
