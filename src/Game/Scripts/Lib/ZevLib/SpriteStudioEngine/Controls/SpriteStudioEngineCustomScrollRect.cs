namespace ZevLib.SpriteStudioEngine;

/// <summary>The game's list: copies of one row in a grid that scrolls, of which only those in view are switched on.</summary>
public sealed class SpriteStudioEngineCustomScrollRect : ScrollView
{
    /// <summary>The name of the object that holds a row. Screens tell by it that a button is part of a list.</summary>
    public const string NodeName = "Node";

    /// <summary>A drag of fewer pixels counts as a click.</summary>
    public const float MAX_DISTANCE = 20;

    private static readonly Vector2 UpperLeft = Vector2.UnitY;

    /// <summary>The row that is copied.</summary>
    public GameObject? item;

    /// <summary>The area in which rows are seen; none for the viewport.</summary>
    public GameObject? mask;

    /// <summary>The first row stands x and y from the corner. After the last come x + width and y + height.</summary>
    public Rect padding;

    /// <summary>From one cell to the next: x to the right, y downwards.</summary>
    public Vector2 margin;

    public Vector2 scale = Vector2.One;

    /// <summary>Cells side by side in a list that grows downwards; 0 if it grows to the right.</summary>
    public int horizontal_item_count;

    /// <summary>Cells one below the other in a list that grows to the right.</summary>
    public int vertical_item_count;

    private readonly List<GameObject> listItem = [];
    private FuncItemEvent? cb_func;
    private Vector2 startPos;
    private FrameTask? building;

    public delegate void FuncItemEvent(ItemEvent eventType, int index, GameObject item);

    public event Action<PointerEvent>? onClicked;

    public enum ItemEvent { Create, Active, Inactive, Update }

    public enum CreatePotision { Top, Bottom }

    public int itemMax => listItem.Count;

    public bool isScroll => MathF.Abs(Velocity.X) > 1;

    /// <summary>Replaces all rows. The callback fills each of them within this call; they show a frame later.</summary>
    /// <param name="func">Also hears when a row comes into view or leaves it, and of every row in every frame.</param>
    public void CreateList(int max, FuncItemEvent? func, CreatePotision CreatePos = CreatePotision.Top)
    {
        building?.Stop();
        if (item != null && Content != null) building = GameManager.Instance.StartTask(Init(item, Content, max, func, CreatePos));
    }

    public void CreateListWait(int max, FuncItemEvent? func, CreatePotision CreatePos = CreatePotision.Top) =>
        CreateList(max, func, CreatePos);

    /// <summary>Sends an update for every row to the callback that the list was made with, whatever the arguments.</summary>
    public void UpdateList(int max = 0, FuncItemEvent? func = null)
    {
        // By index: the callback may make the list anew.
        for (var i = 0; i < listItem.Count; i++) CallbackFunc(ItemEvent.Update, i, listItem[i]);
    }

    public void CallbackFunc(ItemEvent eventType, int index, GameObject row) => cb_func?.Invoke(eventType, index, row);

    public void EditorSetup(
        GameObject item, GameObject mask, Rect padding, Vector2 margin, Vector2 scale, int horizontal_item_count, int vertical_item_count)
    {
        (this.item, this.mask, this.padding, this.margin, this.scale) = (item, mask, padding, margin, scale);
        (this.horizontal_item_count, this.vertical_item_count) = (horizontal_item_count, vertical_item_count);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        startPos = pointer.Position;
        base.OnBeginDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        if (Vector2.Distance(startPos, pointer.Position) < MAX_DISTANCE) onClicked?.Invoke(pointer);
    }

    protected override void Update()
    {
        if (Content == null) return;
        // Moved first, or a fast list would show a gap where its next rows belong.
        Advance();
        ShowRowsInView(Content);
        UpdateList();
    }

    private IEnumerator Init(GameObject template, GameObject content, int max, FuncItemEvent? func, CreatePotision start)
    {
        cb_func = func;
        listItem.Clear();
        content.SetActive(false);
        content.DeleteAllChild();
        for (var i = 0; i < max; i++)
        {
            var row = MakeRow(template, content, i);
            CallbackFunc(ItemEvent.Create, i, row);
            listItem.Add(row);
        }

        var grid = GridOf(max);
        content.Size = Vector2.Max(Vector2.Zero, padding.Min + template.Size + margin * (grid - Vector2.One) + padding.Max);
        content.AnchoredPosition = Vector2.Zero;
        yield return null;

        if (content == null) yield break;
        // Switched off before the content wakes, the rows out of view cost nothing until they are first seen.
        for (var i = 0; i < listItem.Count; i++) SwitchRow(i, on: false);
        StopMovement();
        content.AnchoredPosition = StartPosition(start, grid);
        content.SetActive(true);
        ShowRowsInView(content);
    }

    private GameObject MakeRow(GameObject template, GameObject content, int index)
    {
        var node = new GameObject(NodeName, content) { Pivot = UpperLeft, AnchorMin = UpperLeft, AnchorMax = UpperLeft };
        node.AnchoredPosition = (padding.Min + margin * CellOf(index)) * new Vector2(1, -1);
        var row = template.Copy(node);
        row.GetComponent<SpriteStudioEnginePlayerManager>()?.RestartAsLoop();
        row.GetComponent<SpriteStudioEnginePlayer>()?.attarFlag = 0;
        row.LocalScale = new Vector3(scale, 0);
        node.Size = row.Size;
        return row;
    }

    /// <summary>Column and line of a row.</summary>
    private Vector2 CellOf(int index)
    {
        if (horizontal_item_count > 0) return new Vector2(index % horizontal_item_count, index / horizontal_item_count);
        return vertical_item_count > 0 ? new Vector2(index / vertical_item_count, index % vertical_item_count) : new Vector2(0, index);
    }

    /// <summary>Columns and lines in use; one that is only begun counts.</summary>
    private Vector2 GridOf(int count)
    {
        if (count == 0) return Vector2.Zero;
        var endOfFirstRun = Math.Min(count, Math.Max(1, horizontal_item_count > 0 ? horizontal_item_count : vertical_item_count)) - 1;
        return Vector2.Max(CellOf(count - 1), CellOf(endOfFirstRun)) + Vector2.One;
    }

    /// <summary>The top is one cell too far out, so that the rows slide into place.</summary>
    private Vector2 StartPosition(CreatePotision start, Vector2 grid)
    {
        var scrolled = start == CreatePotision.Top
            ? -(padding.Min + margin)
            : Vector2.Max(Vector2.Zero, padding.Min + margin * grid - View.Size);
        return new Vector2(
            vertical_item_count != 0 && Horizontal ? -scrolled.X : 0,
            horizontal_item_count != 0 && Vertical ? scrolled.Y : 0);
    }

    private void ShowRowsInView(GameObject content)
    {
        var (view, scrolled) = ((mask ?? View).Size, content.AnchoredPosition);
        for (var i = 0; i < listItem.Count && content.ActiveSelf; i++)
        {
            if (listItem[i].Parent is not { } node) continue;
            var (corner, size) = (node.AnchoredPosition + scrolled, node.Size);
            SwitchRow(i, corner.X + size.X >= 0 && corner.X <= view.X && corner.Y - size.Y <= 0 && corner.Y >= -view.Y);
        }
    }

    private void SwitchRow(int index, bool on)
    {
        var row = listItem[index];
        if (row.ActiveSelf == on) return;
        row.SetActive(on);
        CallbackFunc(on ? ItemEvent.Active : ItemEvent.Inactive, index, row);
    }
}
