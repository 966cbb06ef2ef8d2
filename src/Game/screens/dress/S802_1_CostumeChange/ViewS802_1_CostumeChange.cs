/*
 * Draws the dressing screen's tab button, its heading buttons and its row of cards. The screen
 * hands over both lists of headings first and then calls ChangeNextTab; SelectTab rebuilds the
 * heading buttons and ends in ChangeTypeList, which fills the row for the heading last chosen on
 * that tab. Afterwards the screen passes the worn id to SetListCommonAnim, because the view itself
 * does not know what is worn.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Two tabs, costumes and accessories. Each has a button for every heading, and shows the cards of the chosen one.</summary>
public sealed class ViewS802_1_CostumeChange : ClothesRowView
{
    public const string BT_RETURN = "BT_Return";
    public const string BT_OK = "BT_Costume_OK";
    public const string BT_ChangeTab = "BT_ChangeList";
    public const string BT_TYPE_BUTTON = "BT_Common_02_Item";

    private const string BT_EDIT = "BT_Costume_Edit";
    private const string TXT_CHANGE_TAB_BT = "SequenceMenuInfo";

    /// <summary>Each names the tab that the button leads to.</summary>
    private static readonly string[] tabName = ["アクセ\n装着", "衣装\n着替え"];

    private readonly List<TagManager> typeButtons = [];
    private List<ItemList> costumeList = [];
    private List<ItemList> accessoryList = [];
    private TabType _m_SelectTab = TabType.NONE;
    private int _m_SelectCostumeType;
    /// <summary>
    /// Headings 0 and 1 are actions rather than lists, so the first choice is heading 2.
    /// </summary>
    private int _m_SelectAccessoryType = ModelS802_1_CostumeChange.FirstAccessorySlot;

    public ViewS802_1_CostumeChange(GameObject root, ItemDragDropEvent dragEvent) : base(root, dragEvent)
    {
        SetButtonText(BT_EDIT, "撮影画面");
        SetButtonActive(BT_EDIT, false);
        SetText("Text", "SequenceMenuNum", "");
        SetText("Text", "SequenceMenuTxt", "");
        SetOKButtonEnable(false);
    }

    public enum TabType { NONE = -1, COSTUME, ACCESSORY }

    private List<ItemList> Headings => _m_SelectTab switch { TabType.COSTUME => costumeList, TabType.ACCESSORY => accessoryList, _ => [] };

    /// <summary>
    /// Given by reference, so that ChangeTypeList writes to the open tab's own field and each tab
    /// keeps its choice while the other is shown.
    /// </summary>
    private ref int SelectType => ref _m_SelectTab == TabType.ACCESSORY ? ref _m_SelectAccessoryType : ref _m_SelectCostumeType;

    public void SetupCostumeItemTypeList(List<ItemList> headings) => costumeList = headings;

    public void SetupAccessoryItemTypeList(List<ItemList> headings) => accessoryList = headings;

    public void SetOKButtonEnable(bool enable) => SetConfirmEnable(BT_OK, enable);

    public TabType GetSelectTab() => _m_SelectTab;

    /// <summary>The chosen heading; empty on the accessory tab of somebody who has none.</summary>
    public string GetSelectType() => Headings.ElementAtOrDefault(SelectType)?.itemType ?? "";

    public void ChangeNextTab() => SelectTab(_m_SelectTab == TabType.COSTUME ? TabType.ACCESSORY : TabType.COSTUME);

    /// <summary>
    /// The tab must not be NONE, whose value -1 is no index into tabName.
    /// </summary>
    public void SelectTab(TabType tab)
    {
        _m_SelectTab = tab;
        SetText("Text", TXT_CHANGE_TAB_BT, tabName[(int)tab]);
        typeButtons.Clear();
        FillList("List", "TabList", Headings, (button, heading) =>
        {
            button.SetText("Text", "BT_Txt", heading.itemType);
            typeButtons.Add(button);
            // The button just added is the last one, and its position is compared with the chosen
            // heading.
            MarkType(typeButtons.Count - 1);
        });
        ChangeTypeList(SelectType);
    }

    public void ChangeTypeList(int index)
    {
        if (index < 0) return;
        SelectType = index;
        for (var i = 0; i < typeButtons.Count; i++) MarkType(i);

        // An index past the end gives an empty row: a character without accessories has only
        // headings 0 and 1, yet 2 is chosen.
        var items = Headings.ElementAtOrDefault(index)?.itemList ?? [];
        SetActive("INFO", "Advice", items is not []);
        FillRow(items);
    }

    /// <summary>Marks what is worn.</summary>
    public void SetListCommonAnim(int itemID) => Choose(itemID);

    private void MarkType(int index) => typeButtons[index].SetImageCell("bt_menu_sitaji", index == SelectType ? 1 : 0);

    /// <summary>A heading and its cards.</summary>
    public sealed record ItemList(string itemType, List<ItemDragDropEvent.ItemSource> itemList);
}
