namespace Engine;

/// <summary>A choice among texts. A click opens the list above everything else on its canvas; a press beside the list closes it.</summary>
public class Dropdown : Control
{
    /// <summary>The name of the child of a row that is shown only in the chosen one.</summary>
    public const string ChosenMark = "Chosen";

    [Stored] private List<string> options = [];
    [Stored] private int value;
    private GameObject? cover;

    /// <summary>Follows the choice; code may write something else into it until the next one.</summary>
    [Stored] public Text? Caption { get; set; }

    /// <summary>
    /// Hidden, as high as the open list may get, and copied each time it opens.
    /// Its content hangs from the top of the viewport and holds one row with a text.
    /// </summary>
    [Stored] public ScrollView? List { get; set; }

    public IReadOnlyList<string> Options => options;

    /// <summary>The index of the chosen option; 0 while there is none.</summary>
    public int Value
    {
        get => value;
        set
        {
            this.value = Math.Max(0, Math.Min(value, options.Count - 1));
            Caption?.Value = Chosen;
        }
    }

    public string Chosen => options.ElementAtOrDefault(value) ?? "";

    public bool IsOpen => cover != null;

    /// <summary>Replaces the options and chooses the first.</summary>
    public void SetOptions(IEnumerable<string> texts)
    {
        Close();
        options = [.. texts];
        Value = 0;
    }

    public override void OnPointerClick(PointerEvent pointer) => Open();

    public void Open()
    {
        if (IsOpen || options is [] || List == null || GameObject.GetComponentAbove<Canvas>() is not { } canvas) return;
        cover = new GameObject(GameObject.Name + " Options", canvas.GameObject) { Size = Canvas.Size };
        var backdrop = new GameObject("Backdrop", cover) { Size = Canvas.Size };
        backdrop.AddComponent(new Image { Color = Color.Clear });
        backdrop.AddComponent<Button>().Clicked += Close;

        var list = List.GameObject.Copy(GameObject);
        var size = List.GameObject.Size;
        list.SetParent(cover, keepWorldPose: true);
        list.Size = size;
        list.SetActive(true);
        Fill(list.GetComponent<ScrollView>()!);
        Place(list, cover);
    }

    public void Close()
    {
        cover?.DestroyNow();
        cover = null;
    }

    protected override void OnCreated()
    {
        if (options is not []) Value = value;
    }

    // Other objects may be in the middle of the same switch, so the list goes at the end of the frame.
    protected override void OnDisabled() => cover?.Destroy();

    private void Fill(ScrollView view)
    {
        if (view.Content is not { Children: [var sample, ..] } content) return;
        var rowHeight = sample.Size.Y;
        content.Size = content.Size with { Y = rowHeight * options.Count };
        for (var index = 0; index < options.Count; index++) AddRow(sample.Copy(content), index, rowHeight);
        sample.SetActive(false);

        view.GameObject.SizeDelta -= new Vector2(0, MathF.Max(0, view.View.Size.Y - content.Size.Y));
        var slack = content.Size.Y - view.View.Size.Y;
        var aboveView = (value + 0.5f) * rowHeight - view.View.Size.Y / 2;
        view.NormalizedPosition = new Vector2(0, slack > 0 ? 1 - aboveView / slack : 1);
    }

    private void AddRow(GameObject row, int index, float height)
    {
        row.Name = options[index];
        row.SetActive(true);
        row.LocalPosition = row.LocalPosition with { Y = row.Parent!.Rect.Max.Y - (index + 1 - row.Pivot.Y) * height };
        row.GetComponentBelow<Text>()?.Value = options[index];
        row.FindChild(ChosenMark)?.SetActive(index == value);
        row.GetOrAddComponent<Button>().Clicked += () => Choose(index);
    }

    /// <summary>Below the control, or above it where there is no room, and in any case on the canvas.</summary>
    private void Place(GameObject list, GameObject space)
    {
        var bottom = space.ToLocal(GameObject.ToWorld(new Vector3(GameObject.Rect.Min, 0))).Y;
        var top = space.ToLocal(GameObject.ToWorld(new Vector3(GameObject.Rect.Max, 0))).Y;
        var height = list.Size.Y * list.LocalScale.Y;
        var lowerEdge = bottom - height >= space.Rect.Y ? bottom - height : MathF.Min(top, space.Rect.Max.Y - height);
        list.LocalPosition = list.LocalPosition with { Y = lowerEdge + height * list.Pivot.Y };
    }

    private void Choose(int index)
    {
        Close();
        Value = index;
    }
}
