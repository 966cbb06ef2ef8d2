using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using ItemInfo = ViewS700_1_OrderHome.ItemInfo;

/// <summary>A list of orders in a dialog. It has no template of its own: it copies the list of the order screen.</summary>
public sealed class DialogParts_700_6() : DialogPartsContent(template: 1, "OrderHome")
{
    public const string BT_FILTER_COMP = "BT_Order_FilterComplete";
    public const string BT_ACCEPT = "BT_Order_Accept";

    private GameObject? screen;
    private IReadOnlyList<ItemInfo> setList = [];
    private Vector2 retSize;

    /// <summary>It lists orders that can be collected, and not those that are over.</summary>
    private bool isAchive;

    private CbButtonAcceptFunc? cbAcceptEvent;
    private CbButtonAllAcceptFunc? cbAllAccept;

    public delegate void CbButtonAcceptFunc(int orderID);

    public delegate void CbButtonAllAcceptFunc(List<int> orderIDs);

    private List<int> Unreceived => [.. setList.Where(order => !order.received).Select(order => order.id)];

    public DialogParts_700_6 SetParam(GameObject? template, IReadOnlyList<ItemInfo> orders, bool achieved)
    {
        (screen, setList, isAchive) = (template, orders, achieved);
        return this;
    }

    public DialogParts_700_6 SetFuncs(CbButtonAcceptFunc? acceptFunc, CbButtonAllAcceptFunc? allAcceptFunc)
    {
        (cbAcceptEvent, cbAllAccept) = (acceptFunc, allAcceptFunc);
        return this;
    }

    public override void Setup(GameObject parent, GameObject prefab)
    {
        _m_obj = new GameObject(TagName, parent) { Size = Vector2.Zero };
        _m_objDialog = InstantinateObj(_m_obj);
        if (_m_objDialog == null) Log.Warning("プレハブが設定されていません！");
        _m_obj.SetLayerOfTree(parent.Layer);
        _m_tagMgr = new TagManager(_m_objDialog, TagForce);
    }

    public override void Build()
    {
        _m_tagMgr.SetActive("ORDER_TXT", "CompOrder", !isAchive);
        _m_tagMgr.SetActive("ORDER_TXT", "ClearOrder", isAchive);
        _m_tagMgr.SetButtonEnable(BT_ACCEPT, Unreceived is not []);
        _m_tagMgr.SetButtonActive(BT_ACCEPT, isAchive);
        ViewS700_1_OrderHome.ShowOrders(_m_tagMgr, setList, whenEmpty: "まだありません。これからが楽しみですね");
    }

    public override Vector2 GetInnerSize() => retSize;

    public override bool CbBtEvent(EventInfo info)
    {
        switch (ClickedButton(info))
        {
            case ViewS700_1_OrderHome.BtRow: cbAcceptEvent?.Invoke(setList[info.buttonID].id); return true;
            case BT_ACCEPT: cbAllAccept?.Invoke(Unreceived); return true;
            default: return false;
        }
    }

    /// <summary>The screen's sheet without its tabs and filter, moved so that its window lies on the parent's centre.</summary>
    private GameObject? InstantinateObj(GameObject parent)
    {
        if (screen?.Children.FirstOrDefault(child => child.Name == "part_1")?.Copy(parent) is not { } copy) return null;
        var parts = new TagManager(copy, force: true);
        if (parts.GetGameObject("WINDOW", "window") is { } window) (retSize, copy.LocalPosition) = (window.Size, -window.LocalPosition);
        parts.GetGameObject("WINDOW", "window")?.DestroyNow();
        parts.GetGameObject("SwitchTab", "Tab")?.DestroyNow();
        parts.GetButtonGameObject(BT_FILTER_COMP)?.DestroyNow();
        return copy;
    }
}
