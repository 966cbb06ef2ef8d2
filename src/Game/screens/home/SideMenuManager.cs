/*
 * Keeps one drawer alive across screens. LoadSetup starts the load and registers for clicks,
 * IsLoadComplete reports on the load, and Setup then makes the object and finds its parts.
 * SceneSetup names the screen whose MenuNext carries out a choice. Toggle, the Active setter and
 * IsSlidingIn share _m_open, which must agree with the animation last played.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

/// <summary>The drawer at the right edge of most screens: a clock, and the ways to the main places.</summary>
public sealed class SideMenuManager : Immortal<SideMenuManager>, IResidentOverlay
{
    public const string Template = "UI/SpriteStudio/101_Menu/101_Menu";

    private readonly TagManager _m_tagMgr = new();
    private ResourceItem? _m_resourceItem;
    private GameObject? _m_gameObject;
    private SpriteStudioEnginePlayerManager? _m_playerMgr;
    private SpriteStudioEngineCustomImageText? _m_TimeTxt;
    private VeskSceneBase? _m_scene;
    private bool _m_open;
    /// <summary>
    /// The minute last written to the clock. It starts as null, which equals no time, so the first
    /// Update after Setup writes the text.
    /// </summary>
    private (int Hour, int Minute)? shownTime;

    /// <summary>Whether it is shown. Setting it also shuts the drawer.</summary>
    public bool Active
    {
        get => _m_gameObject?.ActiveSelf ?? false;
        set
        {
            _m_gameObject?.SetActive(value);
            // Back to the resting pose without the "out" slide; _m_open is cleared with it, or the
            // next Toggle would play "out" on a shut drawer.
            _m_playerMgr?.PlayAnimation("default", loop: true);
            _m_open = false;
        }
    }

    /// <summary>It brings its buttons to where the handle was: the second click of a double one would take the player away.</summary>
    private bool IsSlidingIn => _m_open && _m_playerMgr is { PlayEnd: false };

    public void LoadSetup()
    {
        _m_resourceItem = ResourceManager.Instance.Load(Template, isBundle: false);
        // Registered before the object exists. Until SceneSetup has given a scene, CbEventFunc
        // turns every event down.
        new EventListener(CbEventFunc) { Primary = 1 }.Entry();
    }

    public bool IsLoadComplete() => _m_resourceItem is { IsComplete: true };

    public void Setup()
    {
        // Without the resource the fields stay null. Active then reads false, and Update leaves
        // the clock alone.
        if (_m_resourceItem?.GetResource<GameObject>() is not { } template) return;
        _m_gameObject = LayerManager.Instance.SetGameObject(VeskDefine.Layer.SIDE_MENU, template, copy: true);
        _m_playerMgr = _m_gameObject.GetComponentBelow<SpriteStudioEnginePlayerManager>();
        // Stays hidden until something sets Active.
        _m_gameObject.SetActive(false);
        _m_gameObject.Stretch();
        _m_tagMgr.Init(_m_gameObject);
        _m_TimeTxt = _m_tagMgr.GetComponent<SpriteStudioEngineCustomImageText>("ImageText", "ImgTxtTime");
        SceneManager.Instance.EventFuncEntry(FuncSceneEvent);
        foreach (var place in new[] { "Home", "Member", "Badge", "Gacha", "Menu" })
            _m_tagMgr.SetButtonChildActive($"BT_SideMenu_{place}", "ICON", "Num", false);
    }

    /// <summary>The screen that its buttons ask to move.</summary>
    public void SceneSetup(VeskSceneBase scene) => _m_scene = scene;

    protected override void Update()
    {
        var now = Time.LocalNow;
        // Update runs each frame, but the text is rebuilt only when the hour or minute differs
        // from the one shown.
        if (_m_TimeTxt == null || shownTime == (now.Hour, now.Minute)) return;
        shownTime = (now.Hour, now.Minute);
        // Two digits each, with a bar between them: five past nine becomes "09|05".
        _m_TimeTxt.text = $"{now.Hour:00}|{now.Minute:00}";
    }

    private bool CbEventFunc(EventInfo info)
    {
        // Clicks are also dropped while the scene is still entering, and while the drawer slides
        // in. Sliding out does not block them, since _m_open is false by then.
        if (info.type != EventTrigger.Type.PointerClick || _m_scene == null || _m_scene.IsEntryScene || IsSlidingIn) return false;
        switch (info.buttonName)
        {
            case "BT_SideMenu_Home": _m_scene.MenuNext(eSCENE.S100_Home); return true;
            case "BT_SideMenu_Member": _m_scene.MenuNext(eSCENE.S400_1_1_MemberHome); return true;
            case "BT_SideMenu_Badge": _m_scene.MenuNext(eSCENE.S600_1_1_BadgeHome); return true;
            case "BT_SideMenu_Gacha": _m_scene.MenuNext(eSCENE.S350_1_GachaView); return true;
            case "BT_SideMenu_Menu":
                // The main menu opens over the current screen, so no MenuNext is called, and the
                // drawer is toggled out of its way.
                MainMenuManager.Instance.Open();
                Toggle();
                return false;
            case "BT_SIDE": Toggle(); return false;
            default: return false;
        }
    }

    private void FuncSceneEvent(SceneManager.SceneEvent sceneEvent)
    {
        // Any scene event shuts an open drawer, whichever it is. The test matters, since Toggle
        // would open a shut one.
        if (_m_open) Toggle();
    }

    private void Toggle()
    {
        // The animation is picked from the state before the flip: an open drawer plays "out" and
        // then counts as shut.
        _m_playerMgr?.PlayAnimation(_m_open ? "out" : "in", loop: false);
        _m_open = !_m_open;
    }
}
