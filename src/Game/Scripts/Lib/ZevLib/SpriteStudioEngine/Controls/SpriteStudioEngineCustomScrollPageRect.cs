namespace ZevLib.SpriteStudioEngine;

/// <summary>Pages as large as the view, side by side; after every drag it comes to rest on one of them.</summary>
public sealed class SpriteStudioEngineCustomScrollPageRect : ScrollView, IOperations
{
    /// <summary>How fast it nears its page: this many times the distance left, each second.</summary>
    private const float power = 10;

    private const float FlickSpeed = power * 50;
    private const float CloseEnough = 0.1f;

    /// <summary>The page that is copied.</summary>
    public GameObject? CloneItem;

    public int ItemCount;

    /// <summary>A flick turns one page. Otherwise the pages glide until they are slow.</summary>
    public bool Page;

    private Vector2 ItemSize;
    private WheelTurns turns;

    /// <summary>The page that it is pulled to; none while it moves freely.</summary>
    private int? nextNum;

    private SpriteStudioEngineCustomPageIcon? pageIcon;
    private FuncItemEventPageChange? _m_eventPage;

    public delegate void FuncItemEvent(ItemEvent eventType, int index, GameObject page);

    public delegate void FuncItemEventPageChange(int oldPage, int newPage);

    public enum ItemEvent { Create, Active, Inactive }

    public int PageNum { get; private set; }

    public bool isDrag => IsDragged;

    private Vector2 Axis => Horizontal ? Vector2.UnitX : Vertical ? Vector2.UnitY : Vector2.Zero;

    private float ItemScale => Vector2.Dot(ItemSize, Axis);

    private float AnchoredPos
    {
        get => Vector2.Dot(Content?.AnchoredPosition ?? Vector2.Zero, Axis);
        set => Content?.AnchoredPosition = Axis * value;
    }

    /// <summary>Replaces all pages and goes to the first.</summary>
    /// <remarks>Pages and dots are made <c>Invisible</c>. A screen clears that as it opens; later, the caller has to.</remarks>
    /// <param name="func">Fills each page within this call.</param>
    /// <param name="funcPage">Called with (0, 0) within this call, and then whenever another page is chosen.</param>
    public void CreateItem(int max, FuncItemEvent func, FuncItemEventPageChange? funcPage, SpriteStudioEngineCustomPageIcon? icon = null)
    {
        (_m_eventPage, pageIcon) = (funcPage, icon);
        if (CloneItem == null || Content == null) return;
        (ItemCount, ItemSize) = (max, View.Size);
        Content.SetActiveAllChild(false);
        Content.DeleteAllChild();
        SetContentScale();

        var items = new GameObject[max];
        for (var i = 0; i < max; i++) items[i] = MakePage(CloneItem, Content, i);
        for (var i = 0; i < max; i++) func(ItemEvent.Create, i, items[i]);
        (nextNum, AnchoredPos) = (0, 0);
        StopMovement();
        if (icon != null)
        {
            icon.CreateItem(max, SpriteStudioEngineCustomPageIcon.ItemEvent.Create, func: null);
            RestartUnseen(icon.GameObject);
        }

        funcPage?.Invoke(0, 0);
    }

    /// <summary>Goes to a page without a slide.</summary>
    public void ShowPage(int page)
    {
        nextNum = Within(page);
        AnchoredPos = -nextNum.Value * ItemScale;
        Settle(nextNum.Value);
    }

    public int GetMaxPageCount() => ItemCount;

    public bool IsDrag() => isDrag;

    public void SetContentScale() => Content?.Size = Content.Size * (Vector2.One - Axis) + Axis * ItemScale * ItemCount;

    public void EditorSetup(GameObject cloneItem, bool page) => (CloneItem, Page) = (cloneItem, page);

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        nextNum = null;
    }

    public override void OnWheel(PointerEvent pointer) => Turn(turns.Count(pointer.Delta.X - pointer.Delta.Y));

    /// <summary>For a template's arrows, which a player with a mouse will click.</summary>
    public bool Perform(string operation)
    {
        if (operation is not ("NextPage" or "PreviousPage")) return false;
        Turn(operation == "NextPage" ? 1 : -1);
        return true;
    }

    protected override void Update()
    {
        if (ItemScale == 0) return;
        var (pagesScrolled, isFast) = (-AnchoredPos / ItemScale, MathF.Abs(Velocity.X) > FlickSpeed);
        var nearest = Within((int)(pagesScrolled + 0.5f));
        if (isDrag || (isFast && !Page))
        {
            if (!Page) pageIcon?.SettingPage(nearest);
            nextNum = null;
            return;
        }

        nextNum ??= isFast ? Within((int)pagesScrolled + (Velocity.X < 0 ? 1 : 0)) : nearest;
        Settle(nextNum.Value);
    }

    private static void RestartUnseen(GameObject root)
    {
        foreach (var manager in root.GetComponentsBelow<SpriteStudioEnginePlayerManager>())
        {
            manager.RestartAsLoop();
            manager.Invisible = true;
        }
    }

    private GameObject MakePage(GameObject template, GameObject content, int index)
    {
        var page = template.Copy(content);
        page.GetComponent<SpriteStudioEnginePlayer>()?.attarFlag = 0;
        RestartUnseen(page);
        page.Size = ItemSize;
        page.LocalScale = new Vector3(1, 1, 0);
        page.LocalPosition = new Vector3(content.Rect.X + (index + 0.5f) * ItemSize.X, content.Rect.Center.Y, 0);
        return page;
    }

    private int Within(int page) => Math.Max(0, Math.Min(page, ItemCount - 1));

    private void Turn(int pages)
    {
        if (nextNum is { } page) nextNum = Within(page + pages);
    }

    private void Settle(int page)
    {
        var target = -page * ItemScale;
        var left = (AnchoredPos - target) * MathF.Max(0, 1 - Time.Delta * power);
        AnchoredPos = MathF.Abs(left) < CloseEnough ? target : target + left;
        StopMovement();
        if (page == PageNum) return;

        pageIcon?.SettingPage(page);
        _m_eventPage?.Invoke(PageNum, page);
        PageNum = page;
    }
}
