/*
 * Keeps the rows of the present box and draws them sorted by arrival. The scene calls ClearList,
 * then RegisterPresent for each present, then Refresh, which goes through SetList to Sort, where
 * the rows are drawn. A button's ID is used as an index into the same list, so the list must stay
 * in the order on screen. The chosen direction is kept when the list is filled again.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The presents that wait, in the order of their arrival or against it.</summary>
public sealed class ViewS104_1_PresentboxHome : TagManager
{
    public const string BtReturn = "BT_Present_Return";
    public const string BtHelp = "BT_Present_Help";
    public const string BtGet = "BT_GetPresent";
    public const string BtGetAll = "BT_AllGet";
    public const string BtSort = "BT_New";
    public const string BTGetLog = "BT_GetLog";

    private List<TListInfo> _m_listTable = [];
    /// <summary>
    /// Starts as AscendingOrder, the enum's zero value, so the oldest present comes first.
    /// </summary>
    private SortType sorttype;

    public ViewS104_1_PresentboxHome(GameObject root) : base(root) => SetImageCellBt(BtGetAll, "menu_sitaji", 1);

    public enum SortType { AscendingOrder, DescendingOrder }

    /// <summary>
    /// Makes a new list instead of emptying the old one, so a list that GetList handed out earlier
    /// keeps its rows.
    /// </summary>
    public void ClearList() => _m_listTable = [];

    /// <summary>It shows with the next <see cref="Refresh"/>.</summary>
    public void RegisterPresent(int id, string name, DateTime arrival, string typeText, TimeSpan left, string imagePath, Sprite? image) =>
        _m_listTable.Add(new(imagePath, new()
        {
            _m_present_id = id,
            _m_image = image,
            _m_name = name,
            _m_date = arrival,
            _m_typeText = typeText,
            _m_span = left,
            _m_assetID = imagePath,
        }));

    /// <summary>
    /// This is the list itself and no copy: reordering it outside would break the match between
    /// buttons and presents.
    /// </summary>
    public List<TListInfo> GetList() => _m_listTable;

    /// <summary>
    /// An ID outside the list throws.
    /// </summary>
    public TListInfo GetPresent(int buttonID) => _m_listTable[buttonID];

    public int GetPresentID(int buttonID) => GetPresent(buttonID).listTable._m_present_id;

    public void Refresh() => SetList(_m_listTable, _m_listTable.Count);

    /// <summary>
    /// The given list is taken over and sorted in place, so the caller's order changes too. The max
    /// is only displayed; Refresh passes the count for it.
    /// </summary>
    public void SetList(List<TListInfo> list, int max)
    {
        _m_listTable = list;
        CreateParamTag<UIStatusAllParam009>().SetParam(list.Count, max);
        SetActive("Text", "Txt_Empty", list.Count == 0);
        SetButtonEnable(BtGetAll, list.Count > 0);
        Sort(sorttype);
    }

    /// <summary>Turns the order round.</summary>
    public void Sort() => Sort(sorttype == SortType.DescendingOrder ? SortType.AscendingOrder : SortType.DescendingOrder);

    public void Sort(SortType type)
    {
        sorttype = type;
        // List.Sort does not keep the order of equal items, so the id settles ties. Ids 7 and 5
        // from 10:00 and 9 from 09:00 come out as 9, 5, 7, and reversed as 7, 5, 9.
        _m_listTable.Sort((first, second) => first.Arrival.CompareTo(second.Arrival));
        if (type == SortType.DescendingOrder) _m_listTable.Reverse();
        FillList("List", "PresentList", _m_listTable, (row, present) => row.As<UIStatusAllParamList001>().SetParam(present.listTable));
        // The label names the order now in use, not the one that a click would bring.
        SetButtonText(BtSort, type == SortType.AscendingOrder ? "古いもの順" : "新しいもの順");
    }

    /// <summary>One row.</summary>
    public readonly record struct TListInfo(string imagePath, UIStatusAllParamList001.TListInfo listTable)
    {
        /// <summary>Many presents come in the same second.</summary>
        public (DateTime, int) Arrival => (listTable._m_date, listTable._m_present_id);
    }
}
