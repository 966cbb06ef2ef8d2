namespace CutSceneMaker;

/// <summary>Sets the answers below it in a grid whose cells follow its own size, for a choice that has no layout of its own.</summary>
public sealed class SelectionCanvasController : Component
{
    public float CellWidthToRectWidthRate = 0.4f;
    public float CellHeightToRectWidthRate = 0.2f;
    public float GridSpaceToRectWidthRate = 0.05f;

    public GridLayout? layoutGroup { get; private set; }

    protected override void Start() => layoutGroup = GameObject.AddComponent(new GridLayout
    {
        FillsColumnsFirst = true,
        CellSize = GameObject.Size * new Vector2(CellWidthToRectWidthRate, CellHeightToRectWidthRate),
        Spacing = new Vector2(GameObject.Size.X * GridSpaceToRectWidthRate),
    });
}
