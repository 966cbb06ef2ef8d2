/*
 * Holds the extras of each kind and shows one kind at a time in a shared panel. The Add methods
 * fill the stores once, OpenList picks the kind, and CreateList builds its rows and remembers each
 * with its item. Row numbers from the buttons are indexes into selectListItems, which is how a
 * press is turned back into an extra. The two marking methods set the row that GetSelectListItem
 * returns, and AnimEvent must be called each frame for the mark to show.
 */
using ZevLib.SpriteStudioEngine.Utility;

// One list panel shows each of the five kinds of extra.
public sealed partial class UICharaView
{
    private const string RowButton = "BT_SelectItem";

    /// <summary>
    /// Titles by ListType, so the order must match the enum: Motion is 1 and gives "動作選択".
    /// </summary>
    private static readonly string[] LIST_TEXT = ["ボイス", "動作", "表情", "カメラ", "背景"];

    /// <summary>By <see cref="ListType"/>.</summary>
    private readonly List<ListItem>[] listItems = [[], [], [], [], []];

    /// <summary>
    /// The rows now shown, in the order of the list; rebuilt by CreateList.
    /// </summary>
    private readonly List<TObjList> selectListItems = [];
    private readonly ANIME_STATE animState = new();
    private ListType selectListType = ListType.none;
    /// <summary>
    /// Below 0 means that no row is marked.
    /// </summary>
    private int selectListItemNum = -1;

    /// <summary>
    /// The values from Voice on serve as indexes into LIST_TEXT and listItems, so a new kind needs
    /// an entry in both. None is -1 and must not be used as one.
    /// </summary>
    public enum ListType { none = -1, Voice, Motion, Facial, Camera, BackGround }

    public void AddVoiceList(string? name, int itemID, string assetID) => Add(ListType.Voice, name, itemID, assetID);

    public void AddMotionList(string? name, int itemID, string assetID) => Add(ListType.Motion, name, itemID, assetID);

    public void AddFacialList(string? name, int itemID, string assetID) => Add(ListType.Facial, name, itemID, assetID);

    public void AddCameraList(string? name, int itemID, string assetID) => Add(ListType.Camera, name, itemID, assetID);

    /// <summary>
    /// The room's name is put in before Add, which would otherwise call a nameless row "none".
    /// </summary>
    public void AddBackGroundList(string? name, int itemID, string assetID) =>
        Add(ListType.BackGround, name ?? ModelS801_1_1_CharaView.OwnRoomName, itemID, assetID);

    public void OpenList(ListType type)
    {
        // Stored before the panel opens, since the title and the rows depend on it.
        selectListType = type;
        OpenCommon(UIType.LIST);
    }

    public ListType GetSelectListType() => selectListType;

    /// <summary>
    /// The row must be one of those now shown; any other number throws.
    /// </summary>
    public ListItem GetListItem(int row) => selectListItems[row].item;

    /// <summary>Null while no row is marked.</summary>
    public ListItem? GetSelectListItem() => selectListItemNum < 0 ? null : GetListItem(selectListItemNum);

    /// <summary>Marks the row that is being pressed: the mark follows the press, once <see cref="AnimEvent"/> has been called.</summary>
    public void SetSelectButtonNum(int row)
    {
        selectListItemNum = row;
        // Starts the mark's animation on the row's button; AnimEvent carries it on.
        animState.Init(selectListItems[row].tagMgr, RowButton, "select_on");
    }

    /// <summary>Marks the row of an extra, if it has one.</summary>
    public void SetSelectButtonID(int itemID)
    {
        // Finds the first row with that id. If there is none, the earlier mark stays.
        var row = selectListItems.FindIndex(shown => shown.item.itemID == itemID);
        if (row < 0) return;
        SetSelectButtonNum(row);
        // Here no press leads up to the mark, so the button is also set to its "on" status
        // directly.
        selectListItems[row].tagMgr.SetStatusOn(RowButton);
    }

    public void AnimEvent() => animState.UpdateAnim();

    /// <summary>
    /// Rows keep the order in which they are added, and duplicates are not removed.
    /// </summary>
    private void Add(ListType type, string? name, int itemID, string assetID) =>
        listItems[(int)type].Add(new(name ?? ModelS801_1_1_CharaView.NoName, itemID, assetID));

    private void CreateList()
    {
        var panel = uiDatas[UI_NAME_LIST];
        panel.SetText("Text", "Title_Txt", LIST_TEXT[(int)selectListType] + "選択");
        // Rows of the kind shown before must go, or the button numbers would point at the wrong
        // extras.
        selectListItems.Clear();
        // Each row's manager is kept beside its item, so that marking can reach the button later.
        panel.FillList("List", "MotionList", listItems[(int)selectListType], (row, item) =>
        {
            row.SetText("Text", "BT_Txt", item.listName);
            selectListItems.Add(new(item, row));
        });
    }

    /// <summary>One extra, as a list shows it.</summary>
    public sealed record ListItem(string listName, int itemID, string assetID);

    private sealed record TObjList(ListItem item, TagManager tagMgr);
}
