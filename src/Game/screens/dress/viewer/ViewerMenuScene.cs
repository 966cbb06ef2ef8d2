using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Ten sample rows on the way to the studio. Which of them is chosen makes no difference there.</summary>
public abstract class ViewerMenuScene(string template, string list, string deleteButton) : MyRoomScene(template)
{
    private const int Rows = 10;

    private readonly List<TagManager> tagSelectitems = [];

    /// <summary>The row that was pressed last; −1 for none.</summary>
    protected int id { get; set; } = -1;

    protected override void LoadFinish() => tagManager.FillList("List", list, [.. Enumerable.Range(0, Rows)], (row, number) =>
    {
        tagSelectitems.Add(row);
        Fill(row, number);
    });

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (id >= 0) tagSelectitems[id].SetStatusDefault(deleteButton);
        id = -1;
        return base.OnGUIEvent(info);
    }

    protected abstract void Fill(TagManager row, int number);
}
