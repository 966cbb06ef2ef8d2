using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Four tabs of orders. A tab lists those whose reward the player does not have yet.</summary>
public sealed class ViewS700_1_OrderHome : TagManager
{
    public const string BtRow = "BT_ParaList002";

    private readonly GameObject templateRoot;
    private readonly S700_1_OrderHome home;
    private List<ItemInfo> standingList = [];
    private List<ItemInfo> dailyList = [];
    private List<ItemInfo> weeklyList = [];
    private List<ItemInfo> limitList = [];

    /// <summary>The rows that are shown.</summary>
    private List<ItemInfo> notCompList = [];

    private SpriteStudioEngineCustomSwitchTab? switchTab;
    private TabType _m_selectTab = TabType.NONE;

    public ViewS700_1_OrderHome(GameObject root, S700_1_OrderHome home) : base(root)
    {
        (templateRoot, this.home) = (root, home);
        SetActiveAll(false, "ORDER_TXT");
    }

    public enum TabType { NONE = -1, STANDING, DAILY, WEEKLY, LIMIT }

    public enum AcceptType { COMPLETE, ACHIVE }

    private List<ItemInfo> Selected => GetItemInfoList(_m_selectTab);

    /// <summary>Fills the list of the screen's template, or of the dialog's copy of it.</summary>
    public static void ShowOrders(TagManager sheet, IReadOnlyList<ItemInfo> orders, string whenEmpty)
    {
        sheet.SetText("Text", "Txt_Empty", whenEmpty);
        sheet.SetActive("Text", "Txt_Empty", orders.Count == 0);
        sheet.FillList("List", "OrderList", orders, (row, order) =>
        {
            row.As<UIStatusAllParamList002>().SetParam(order);
            row.SetImageCell("order_back", order.IsReady ? 1 : 0);
            row.SetButtonEnable(BtRow, order.IsReady);
        });
    }

    public void Refresh(ModelS700_1_OrderHome model)
    {
        (standingList, dailyList) = (CreateListItem(model.GetStandingList()), CreateListItem(model.GetDailyList()));
        (weeklyList, limitList) = (CreateListItem(model.GetWeeklyList()), CreateListItem(model.GetLimitList()));
        CbEventTabChange((int)_m_selectTab);
    }

    public void SelectTab(TabType tab) => switchTab = InitSwitchTab("Tab", (int)tab, CbEventTabChange);

    public void SetTabIconVis(TabType tab, bool visible) => switchTab?.SetBikkuriVis((int)tab, visible);

    public TabType GetTabType() => _m_selectTab;

    public List<ItemInfo> GetItemInfoList(TabType tab) => tab switch
    {
        TabType.STANDING => standingList,
        TabType.DAILY => dailyList,
        TabType.WEEKLY => weeklyList,
        TabType.LIMIT => limitList,
        _ => [],
    };

    public List<int> GetSelectItemID(int buttonID) => [notCompList[buttonID].id];

    /// <summary>What can be collected on the selected tab.</summary>
    public List<int> GetPossibleItemIDList() => [.. Selected.Where(order => order.IsReady).Select(order => order.id)];

    /// <summary>Whether anything can be collected, on any tab.</summary>
    public bool IsPossibleItemInfo() => CountPossible() > 0;

    /// <summary>How many orders can be collected, on all tabs.</summary>
    public int CountPossible() => Enum.GetValues<TabType>().SelectMany(GetItemInfoList).Count(order => order.IsReady);

    /// <summary>Empty for an order of another tab.</summary>
    public DialogParts_10_001.TInfo CreateDialogItemInfo(int id) => Selected.Find(order => order.id == id) is { } found
        ? new() { text = found.info, imagePath = found.assetID, image = found.image }
        : new();

    /// <returns>How many orders it lists.</returns>
    public int OpenCompleteListDialog()
    {
        var complete = Selected.FindAll(order => order.isComplete);
        OpenListDialog(AcceptType.COMPLETE, complete);
        return complete.Count;
    }

    public void OpenListDialog(AcceptType type, List<ItemInfo> orders) =>
        DialogManager.Instance.OpenDialog700_6(templateRoot, orders, type == AcceptType.ACHIVE, acceptFunc: null, home.AcceptAll);

    private static List<ItemInfo> CreateListItem(List<Packdata.Order> orders) => orders.ConvertAll(order => new ItemInfo
    {
        id = order.master_order.id,
        itemName = order.master_order.name,
        info = order.master_order.name,
        received = order.db_order.received_reward > 0,
        orderComp = order.db_order.current_value,
        orderCompMax = order.master_order.value,
        assetID = order.reward.assetPath,
    });

    private void CbEventTabChange(int index)
    {
        if (index < 0) return;
        _m_selectTab = (TabType)index;
        notCompList = Selected.FindAll(order => !order.isComplete);
        SetButtonEnable(DialogParts_700_6.BT_ACCEPT, notCompList.Exists(order => order.IsReady));
        ShowOrders(this, notCompList, whenEmpty: "ここのオーダーは、ぜんぶ達成しました！");
    }

    /// <summary>One order, as its row shows it.</summary>
    public sealed class ItemInfo : UIStatusAllParamList002.ListInfo
    {
        public string itemName = "";

        /// <summary>Of the order's master row.</summary>
        public int id;

        public bool isAchive => orderComp >= orderCompMax;

        public bool isComplete => isAchive && received;

        /// <summary>Its reward can be collected.</summary>
        public bool IsReady => isAchive && !received;
    }
}
