namespace Engine;

/// <summary>Sets the active children of its object in equal cells, as a block in its middle: late in each frame.</summary>
public sealed class GridLayout : Component
{
    [Stored] public Vector2 CellSize { get; set; } = new(100);

    [Stored] public Vector2 Spacing { get; set; }

    /// <summary>Downwards for as many cells as have room, then to the right. Otherwise the other way round.</summary>
    [Stored] public bool FillsColumnsFirst { get; set; }

    protected internal override void LateUpdate()
    {
        var count = 0;
        foreach (var child in GameObject.ChildList) count += child.ActiveSelf ? 1 : 0;
        if (count == 0) return;

        var pitch = CellSize + Spacing;
        var room = (GameObject.Size + Spacing) / pitch;
        var run = Math.Clamp((int)(FillsColumnsFirst ? room.Y : room.X), 1, count);
        var middle = ColumnAndRow(run - 1, (count - 1) / run) / 2;
        var index = 0;
        foreach (var child in GameObject.ChildList)
        {
            if (!child.ActiveSelf) continue;
            child.AnchorMin = child.AnchorMax = child.Pivot = new Vector2(0.5f);
            child.Size = CellSize;
            child.AnchoredPosition = (ColumnAndRow(index % run, index / run) - middle) * pitch * new Vector2(1, -1);
            index++;
        }
    }

    private Vector2 ColumnAndRow(int inRun, int run) => FillsColumnsFirst ? new Vector2(run, inRun) : new Vector2(inRun, run);
}
