using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A list of kits or clothes, how full the wardrobe is, and OK, which is on while something is marked.</summary>
public abstract class WardrobeListView<TEntry>(GameObject root) : TagManager(root, force: true)
{
    public const string BT_RETURN = "BtReturn";
    public const string BT_OK = "BtOk";

    private const int CellMaximum = 100;

    private readonly List<TagManager> m_tagMgrList = [];
    private WardrobeList<TEntry> model = null!;

    /// <summary>In the order of the cells. A cell's buttons have its index as their id.</summary>
    public List<TEntry> _m_item { get; private set; } = [];

    public virtual void BuildListCostumeItem(WardrobeList<TEntry> list, List<TEntry> shown)
    {
        (model, _m_item) = (list, shown);
        SetNumber("NUM00", list.modelCostumeDye.CostumeWeight);
        SetNumber("MAX00", list.player.db_player.max_costume_weight);
        SetActive("Text", "Txt_Empty", shown is []);
        m_tagMgrList.Clear();
        FillList("List", "ItemList", shown, (cell, entry) =>
        {
            m_tagMgrList.Add(cell);
            FillCell(cell, entry);
        });
        RefreshSelectCount();
    }

    /// <summary>Shows what has changed in one entry.</summary>
    public void RefreshItem(int index)
    {
        FillCell(Cell(index), _m_item[index]);
        RefreshSelectCount();
    }

    /// <summary>The large picture of a kit. Without one, the advice stands in its place.</summary>
    public void SetImage(Sprite? image)
    {
        SetImage("IMAGE", "Item", image);
        SetActive("IMAGE", "Item", image != null);
        SetActive("INFO", "StageAdvice", image == null);
    }

    protected TagManager Cell(int index) => m_tagMgrList[index];

    protected virtual void FillCell(TagManager cell, TEntry entry)
    {
        var item = model.Describe(entry);
        var (icon, owner) = (GetResourceSprite(item.Icon), GetResourceSprite(Portrait.Small(item.Owner)));
        cell.As<UIStatusWdItem002>().SetParam(icon, item.Name, item.Count ?? 0, CellMaximum, item.IsLocked, item.IsChecked, owner);
        cell.SetActive("INFO", "COUNT", item.Count != null);
        if (item.Count <= 0) cell.SetButtonEnable(UIStatusWdItem002.BUTTON_NAME, false);
    }

    protected virtual void ShowTotals(List<TEntry> marked)
    {
        SetNumber("NUM01", marked.Count);
        SetNumber("MAX01", model.All.Count);
    }

    private void RefreshSelectCount()
    {
        var marked = model.Marked;
        SetConfirmEnable(BT_OK, marked is not []);
        ShowTotals(marked);
    }
}
