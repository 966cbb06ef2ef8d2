using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using ItemEvent = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollPageRect.ItemEvent;

/// <summary>The help overlay: a screen's pages of pictures over a dimmed backdrop that blocks all below.</summary>
public sealed class MiniTutorialView : Immortal<MiniTutorialView>, IResidentOverlay
{
    public const float MAX_ALPHA = 0.5f;
    public const float MIN_ALPHA = 0;

    public const string Template = "UI/SpriteStudio/121_SupportHelp/121_SupportHelp";

    private readonly TagManager m_tagMgr = new();
    private ResourceItem? m_resourceItem;
    private GameObject? m_gameObject;
    private SpriteStudioEnginePlayerManager? m_playerMgr;
    private EventListener? m_listener;
    private Image? m_raycastPanel;
    private MiniTutorialData? m_data;
    private AnimationType m_AnimType;

    /// <summary>Frames that the backdrop takes to darken.</summary>
    private float m_AnimTime;

    /// <summary>Shown, and not yet closing.</summary>
    private bool m_open;

    public enum AnimationType { None, Down, Up }

    /// <summary>Whether it is shown, also while it closes.</summary>
    public bool Active
    {
        get => m_gameObject?.ActiveSelf ?? false;
        set
        {
            m_gameObject?.SetActive(value);
            m_playerMgr?.PlayAnimation("default", loop: true);
            m_open = false;
        }
    }

    private int PageCount => m_data?.bg.Length ?? 0;

    public void LoadSetup()
    {
        m_resourceItem = ResourceManager.Instance.Load(Template, false);
        m_listener = new EventListener(CbEventFunc) { Primary = 1 };
    }

    public bool IsLoadComplete() => m_resourceItem?.IsComplete ?? false;

    /// <summary>Once, after loading. Without its template the overlay never opens.</summary>
    public void Setup()
    {
        if (m_resourceItem?.GetResource<GameObject>() is not { } template) return;
        var panel = new GameObject("panel") { Size = VeskDefine.LayerCanvasResolution * 1.5f };
        m_raycastPanel = panel.AddComponent(new Image { Color = Color.Black with { A = MIN_ALPHA } });
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.SIDE_MENU, panel, copy: false);

        m_gameObject = LayerManager.Instance.SetGameObject(VeskDefine.Layer.SIDE_MENU, template, copy: true);
        m_playerMgr = m_gameObject.GetComponentBelow<SpriteStudioEnginePlayerManager>();
        Define.SetupAnchorFree(m_gameObject);
        m_tagMgr.Init(m_gameObject);
        CbEventAnimEnd();
        SceneManager.Instance.EventFuncEntry(FuncSceneEvent);
    }

    public void Open(MiniTutorialData? data)
    {
        if (m_playerMgr == null || data == null) return;
        // Only its length counts, for the backdrop: the pages stand there from the first frame.
        m_playerMgr.PlayAnimation("in", loop: false);
        (m_AnimType, m_AnimTime) = (AnimationType.Up, m_playerMgr.MaxFrame);
        m_raycastPanel?.GameObject.SetActive(true);
        Active = true;
        m_listener?.Entry();

        m_data = data;
        m_tagMgr.SetPageList("List", "HelpList", PageCount, FuncListItemEvent, FuncItemEventPageChange);
        m_open = true;
    }

    /// <summary>For a screen that starts: opens its pages unless the player has seen them, and saves that they have.</summary>
    /// <param name="name">The name under which the pages were loaded.</param>
    /// <param name="data">Pages that could not be loaded stay unseen.</param>
    public void OpenOnFirstVisit(string name, MiniTutorialData? data)
    {
        var saved = LocalDataUtilty.LoadDataSet(0);
        if (data == null || VeskGame.Options.HelpCountsAsRead || saved.IsMiniTuroeial(name)) return;
        Open(data);
        saved.SetMiniTutorial(name);
        ApiCaller.Instance.SaveLocaldata();
    }

    /// <returns>False if it was not open.</returns>
    public bool Close()
    {
        if (!m_open) return false;
        m_playerMgr?.PlayAnimation("out", loop: false, CbEventAnimEnd);
        m_open = false;
        return true;
    }

    public bool CbEventFunc(EventInfo info) => info is { type: EventTrigger.Type.PointerClick, buttonName: "BT_CLOSE" } && Close();

    public void CbEventAnimEnd()
    {
        m_raycastPanel?.GameObject.SetActive(false);
        m_gameObject?.SetActive(false);
    }

    public void FuncListItemEvent(ItemEvent kind, int index, GameObject page)
    {
        if (kind != ItemEvent.Create) return;
        new TagManager(page).SetImage("IMAGE", "BG", m_data?.bg[index].Sprite);
        foreach (var player in page.GetComponentsBelow<SpriteStudioEnginePlayerManager>()) player.Invisible = false;
    }

    public void FuncItemEventPageChange(int oldPage, int newPage)
    {
        m_tagMgr.SetActive("Icon", "LeftPoint", newPage > 0);
        m_tagMgr.SetActive("Icon", "RightPoint", newPage < PageCount - 1);
        if (m_data?.audio.ElementAtOrDefault(newPage) is { } voice) SoundManager.Instance.playVoice(voice, volume: 1);
    }

    public void FuncSceneEvent(SceneManager.SceneEvent sceneEvent) => Close();

    /// <summary>The backdrop never brightens again, so it fades in only at the first opening.</summary>
    protected override void Update()
    {
        if (m_AnimType != AnimationType.Up || m_raycastPanel == null) return;
        m_raycastPanel.Alpha = MathF.Min(MAX_ALPHA, m_raycastPanel.Alpha + MAX_ALPHA / m_AnimTime);
        if (m_raycastPanel.Alpha == MAX_ALPHA) m_AnimType = AnimationType.None;
    }
}
