using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

/// <summary>Two tabs, costumes and accessories. Each has a button for every heading, and shows the cards of the chosen one.</summary>
public sealed class ViewS802_1_CostumeChange : TagManager
{
    public const string BT_RETURN = "BT_Return";
    public const string BT_OK = "BT_Costume_OK";
    public const string BT_ChangeTab = "BT_ChangeList";
    public const string BT_TYPE_BUTTON = "BT_Common_02_Item";

    private const string BT_EDIT = "BT_Costume_Edit";
    private const string BT_ITEM = UIStatusWdItem001.BUTTON_NAME;
    private const string TXT_CHANGE_TAB_BT = "SequenceMenuInfo";

    /// <summary>Each names the tab that the button leads to.</summary>
    private static readonly string[] tabName = ["アクセ\n装着", "衣装\n着替え"];

    private readonly ItemDragDropEvent _m_DDEvent;
    private readonly List<TagManager> typeButtons = [];
    private List<ItemList> costumeList = [];
    private List<ItemList> accessoryList = [];
    private TabType _m_SelectTab = TabType.NONE;
    private int _m_SelectCostumeType;
    private int _m_SelectAccessoryType = ModelS802_1_CostumeChange.FirstAccessorySlot;
    private int wornID;

    public ViewS802_1_CostumeChange(GameObject root, ItemDragDropEvent dragEvent) : base(root)
    {
        _m_DDEvent = dragEvent;
        SetButtonText(BT_EDIT, "撮影画面");
        SetButtonActive(BT_EDIT, false);
        SetText("Text", "SequenceMenuNum", "");
        SetText("Text", "SequenceMenuTxt", "");
        SetOKButtonEnable(false);
    }

    public enum TabType { NONE = -1, COSTUME, ACCESSORY }

    private List<ItemList> Headings => _m_SelectTab switch { TabType.COSTUME => costumeList, TabType.ACCESSORY => accessoryList, _ => [] };

    private ref int SelectType => ref _m_SelectTab == TabType.ACCESSORY ? ref _m_SelectAccessoryType : ref _m_SelectCostumeType;

    public void SetupCostumeItemTypeList(List<ItemList> headings) => costumeList = headings;

    public void SetupAccessoryItemTypeList(List<ItemList> headings) => accessoryList = headings;

    public void SetOKButtonEnable(bool enable) => SetConfirmEnable(BT_OK, enable);

    public TabType GetSelectTab() => _m_SelectTab;

    /// <summary>The chosen heading; empty on the accessory tab of somebody who has none.</summary>
    public string GetSelectType() => Headings.ElementAtOrDefault(SelectType)?.itemType ?? "";

    public void ChangeNextTab() => SelectTab(_m_SelectTab == TabType.COSTUME ? TabType.ACCESSORY : TabType.COSTUME);

    public void SelectTab(TabType tab)
    {
        _m_SelectTab = tab;
        SetText("Text", TXT_CHANGE_TAB_BT, tabName[(int)tab]);
        typeButtons.Clear();
        FillList("List", "TabList", Headings, (button, heading) =>
        {
            button.SetText("Text", "BT_Txt", heading.itemType);
            typeButtons.Add(button);
            MarkType(typeButtons.Count - 1);
        });
        ChangeTypeList(SelectType);
    }

    public void ChangeTypeList(int index)
    {
        if (index < 0) return;
        SelectType = index;
        for (var i = 0; i < typeButtons.Count; i++) MarkType(i);

        var items = Headings.ElementAtOrDefault(index)?.itemList ?? [];
        _m_DDEvent.Highlight(null);
        _m_DDEvent.SetMasterItemList(items);
        _m_DDEvent.SortList(ItemDragDropEvent.SortType.Default);
        foreach (var item in items) item.manager = null;
        SetActive("Text", "NoClothes", items is []);
        SetActive("INFO", "Advice", items is not []);
        SetList("List", "ItemList", items.Count, (happened, i, row) =>
        {
            if (happened != ItemEvent.Create) return;
            _m_DDEvent.SetItemParam(i, Bind<UIStatusWdItemM001>(row));
            MarkCard(items[i]);
        });
    }

    /// <summary>The card of what is worn is the one that takes no press. An id that no card has frees them all.</summary>
    public void SetListCommonAnim(int itemID)
    {
        wornID = itemID;
        _m_DDEvent.anime_state.SetManager(null);
        foreach (var item in _m_DDEvent.MasterItemList) MarkCard(item);
    }

    private void MarkType(int index) => typeButtons[index].SetImageCell("bt_menu_sitaji", index == SelectType ? 1 : 0);

    private void MarkCard(ItemDragDropEvent.ItemSource item) => item.itemTagMgr?.SetButtonEnable(BT_ITEM, item.itemID != wornID);

    /// <summary>A heading and its cards.</summary>
    public sealed record ItemList(string itemType, List<ItemDragDropEvent.ItemSource> itemList);
}
