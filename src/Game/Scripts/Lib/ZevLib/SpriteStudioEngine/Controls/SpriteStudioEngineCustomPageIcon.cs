namespace ZevLib.SpriteStudioEngine;

/// <summary>A row of dots, one for each page, with the present one lit.</summary>
public sealed class SpriteStudioEngineCustomPageIcon : ScrollView
{
    /// <summary>The dot that is copied.</summary>
    public GameObject? ClonePageItem1;

    /// <summary>Only its distance from the first counts: that is the spacing.</summary>
    public GameObject? ClonePageItem2;

    /// <summary>Holds the dots, and marks the middle of the row.</summary>
    public GameObject? PageItem;

    public int ItemCount;

    /// <summary>A flick over the dots turns one page.</summary>
    public bool Page;

    /// <summary>It belongs to no pages, and answers flicks itself.</summary>
    public bool Single;

    /// <summary>A flick is faster than 50 times this, in units a second.</summary>
    public float power = 10;

    private readonly List<GameObject> pageItems = [];
    private readonly List<SpriteStudioEnginePlayerManager?> manager = [];
    private int num;

    public delegate void FuncItemEvent(ItemEvent eventType, int index, GameObject icon);

    public enum ItemEvent { Create, Active, Inactive, PageChange }

    public bool isDrag => IsDragged;

    /// <summary>Replaces all dots. With a callback, which is called for each of them, the row answers flicks from now on.</summary>
    public void CreateItem(int count, ItemEvent eventType, FuncItemEvent? func)
    {
        manager.Clear();
        pageItems.Clear();
        if (PageItem == null || ClonePageItem1 == null || ClonePageItem2 == null) return;
        ItemCount = count;
        num = Within(num);
        PageItem.SetActiveAllChild(false);
        PageItem.DeleteAllChild();

        var axis = Horizontal ? Vector3.UnitX : Vector3.UnitY;
        var step = axis * Vector3.Abs(ClonePageItem1.LocalPosition - ClonePageItem2.LocalPosition);
        var middle = axis * PageItem.LocalPosition + (new Vector3(1, 1, 0) - axis) * ClonePageItem1.LocalPosition;
        for (var i = 0; i < count; i++)
        {
            var icon = PageItem.InstantiatePrefabParentOf(ClonePageItem1, scale: new Vector3(1, 1, 0));
            icon.LocalPosition = middle + step * (i - (count - 1) / 2f);
            icon.SetActive(true);
            pageItems.Add(icon);
            manager.Add(icon.GetComponentBelow<SpriteStudioEnginePlayerManager>());
        }

        if (func is null) return;
        Single = true;
        for (var i = 0; i < count; i++) func(eventType, i, pageItems[i]);
    }

    /// <summary>Lights the dot of one page.</summary>
    public void SettingPage(int count)
    {
        for (var i = 0; i < manager.Count; i++)
            manager[i]?.PlayAnimation(i == count ? "on" : Define.BUTTON_ANIMATION_DEFAULT, loop: false, child: false);
    }

    /// <summary>The page that flicks over the dots have led to.</summary>
    public int getPage() => num;

    public void EditorSetup(GameObject pageItem, GameObject pageItem1, GameObject pageItem2, bool page) =>
        (PageItem, ClonePageItem1, ClonePageItem2, Page) = (pageItem, pageItem1, pageItem2, page);

    protected override void Update()
    {
        if (!Single || isDrag) return;
        var isFlick = MathF.Abs(Velocity.X) > power * 50;
        if (isFlick && !Page) return;
        if (isFlick)
        {
            num = Within(num + MathF.Sign(Velocity.X));
            SettingPage(num);
        }

        StopMovement();
    }

    private int Within(int page) => Math.Max(0, Math.Min(page, ItemCount - 1));
}
