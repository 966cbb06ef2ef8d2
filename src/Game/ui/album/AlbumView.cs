using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Numbered frames for badges, on pages that turn by flick, wheel, keys or arrows. Its template part is album.</summary>
/// <remarks>There are two sets of frames. At rest set 2 is in view; a turn slides from one set to the other.</remarks>
public abstract class AlbumView : TagManager
{
    public const int BADGE_MAX_COUNT = 15;
    public const string TAG_WAKU_BADGE = "ALL_WAKU_BADGE_003";
    public const string TAG_TXT_BADGE_NUM = "TxtBadgeNo";
    public const string TAG_ANIM_TYPE_IN = "in";
    public const string TAG_ANIM_TYPE_OUT = "out";
    public const string TAG_ANIM_TYPE_DEFAULT = "default";

    private const string Previous = "BT_Album_Previous";
    private const string Following = "BT_Album_Next";

    private readonly SpriteStudioEnginePlayerManager? animManager;
    private readonly SpriteStudioEngineCustomPageIcon? pageIcon;
    private readonly Frame[] first;
    private readonly Frame[] second;
    private IReadOnlyList<UIStatusAllParamBadge.TInfo?> entries = [];
    private FrameTask? turning;

    protected AlbumView(GameObject root, bool takesPresses = true) : base(root, force: true)
    {
        animManager = GetComponentInChildren<SpriteStudioEnginePlayerManager>("Object", "BadgeObject");
        pageIcon = GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "PageIcons");
        (first, second) = (BindSet(1, takesPresses: false), BindSet(2, takesPresses));
    }

    public int nowPage { get; private set; }

    /// <summary>An empty album has one page.</summary>
    public int pageMax => Math.Max(1, (entries.Count + BADGE_MAX_COUNT - 1) / BADGE_MAX_COUNT);

    /// <summary>Shows the first page.</summary>
    /// <param name="badges">One for each number; null leaves its frame empty.</param>
    public void SetBadgeList(IReadOnlyList<UIStatusAllParamBadge.TInfo?> badges)
    {
        (entries, nowPage) = (badges, 0);
        pageIcon?.CreateItem(pageMax, SpriteStudioEngineCustomPageIcon.ItemEvent.Create, func: null);
        StopTurning();
        Fill(first, nowPage);
        Fill(second, nowPage);
        animManager?.PlayAnimation(TAG_ANIM_TYPE_DEFAULT, loop: false);
        SetPageIcon();
        LoadNextPage();
    }

    /// <summary>Turns the page if the event asks for that.</summary>
    /// <returns>Whether it was a click on an arrow.</returns>
    public bool TurnsOn(EventInfo info)
    {
        switch (info)
        {
            case { buttonName: WheelGrip.EventName, flickType: EventInfo.Flick.LEFT }: NextPage(); return false;
            case { buttonName: WheelGrip.EventName, flickType: EventInfo.Flick.RIGHT }: PrevPage(); return false;
            case { buttonName: Following, type: EventTrigger.Type.PointerClick }: NextPage(); return true;
            case { buttonName: Previous, type: EventTrigger.Type.PointerClick }: PrevPage(); return true;
            default: return false;
        }
    }

    public void NextPage() => ChangeBadgeListPage(nowPage + 1);

    public void PrevPage() => ChangeBadgeListPage(nowPage - 1);

    /// <summary>The index in the list of the badge whose button has this id. Null while a page turns.</summary>
    public int? IndexAt(int buttonID) => turning == null ? nowPage * BADGE_MAX_COUNT + buttonID : null;

    /// <summary>Draws the page anew, after one of its records has changed.</summary>
    protected void Redraw() => Fill(second, nowPage);

    private Frame[] BindSet(int set, bool takesPresses) =>
    [
        .. Enumerable.Range(0, BADGE_MAX_COUNT).Select(position =>
        {
            var icon = CreateParamBt<UIStatusAllParamBadge>($"BT_BadgeView_Item_{set}_{position + 1:D2}");
            icon.SetButtonID(UIStatusAllParamBadge.BUTTON_NAME, position);
            icon.SetButtonEnableFlag(UIStatusAllParamBadge.BUTTON_NAME, takesPresses);
            return new Frame(icon, CreateParamTag($"{TAG_WAKU_BADGE}_{set}_{position + 1:D2}"));
        }),
    ];

    private void Fill(Frame[] set, int page)
    {
        foreach (var (position, frame) in set.Index())
        {
            var index = page * BADGE_MAX_COUNT + position;
            frame.Icon.SetParam(entries.ElementAtOrDefault(index));
            frame.Number.SetText("Text", TAG_TXT_BADGE_NUM, $"{index + 1}");
        }
    }

    private void ChangeBadgeListPage(int page)
    {
        if (page < 0 || page >= pageMax || animManager == null) return;
        var isForward = page > nowPage;
        Fill(isForward ? first : second, nowPage);
        Fill(isForward ? second : first, page);
        nowPage = page;
        SetPageIcon();
        LoadNextPage();
        StopTurning();
        animManager.PlayAnimation(isForward ? TAG_ANIM_TYPE_OUT : TAG_ANIM_TYPE_IN, loop: false);
        turning = animManager.StartTask(ComeToRest(animManager, isForward));
    }

    private IEnumerator ComeToRest(SpriteStudioEnginePlayerManager slide, bool isForward)
    {
        do yield return null;
        while (!slide.PlayEnd);

        // A turn back ends on set 1. Set 2 takes its place unseen, showing the same.
        if (!isForward) Redraw();
        slide.PlayAnimation(TAG_ANIM_TYPE_DEFAULT, loop: false);
        turning = null;
    }

    /// <summary>So that its badges do not slide in without their pictures.</summary>
    private void LoadNextPage()
    {
        foreach (var entry in entries.Skip((nowPage + 1) * BADGE_MAX_COUNT).Take(BADGE_MAX_COUNT))
        {
            if (entry?._m_assetID is { } archive)
                ResourceManager.Instance.Load(archive, isBundle: true, tag: VeskSceneBase.RESOURCE_HASH_TAG);
        }
    }

    private void StopTurning()
    {
        turning?.Stop();
        turning = null;
    }

    private void SetPageIcon()
    {
        pageIcon?.SettingPage(nowPage);
        SetButtonEnable(Previous, nowPage > 0);
        SetButtonEnable(Following, nowPage < pageMax - 1);
    }

    private sealed record Frame(UIStatusAllParamBadge Icon, TagManager Number);
}
