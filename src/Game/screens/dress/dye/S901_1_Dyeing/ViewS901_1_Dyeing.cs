using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

/// <summary>The row of clothes, and the panel that names the parts of the chosen piece.</summary>
public sealed class ViewS901_1_Dyeing : TagManager
{
    public const string BT_RETURN = "BtReturn";
    public const string BT_OK = "BtOk";

    private readonly ItemDragDropEvent m_DDEvent;
    private int m_DropItemID;

    public ViewS901_1_Dyeing(GameObject root, ItemDragDropEvent dragEvent) : base(root, force: true)
    {
        m_DDEvent = dragEvent;
        SetActive("ROOT", "ITEM_DESC", false);
        SetConfirmEnable(BT_OK, false);
    }

    public void BuildListCostumeItem(List<ItemDragDropEvent.ItemSource> items)
    {
        m_DDEvent.Highlight(null);
        m_DDEvent.SetMasterItemList(items);
        m_DDEvent.SortList(ItemDragDropEvent.SortType.Default);
        SetActive("Text", "NoClothes", items is []);
        SetList("List", "ItemList", items.Count, (happened, index, row) =>
        {
            if (happened != ItemEvent.Create) return;
            m_DDEvent.SetItemParam(index, Bind<UIStatusWdItemM001>(row));
            MarkCard(items[index]);
        });
    }

    /// <summary>The chosen piece's card is the one that takes no press, in whatever list it turns up.</summary>
    public void SelectItemEnable(int costumeID)
    {
        m_DropItemID = costumeID;
        m_DDEvent.anime_state.SetManager(null);
        foreach (var item in m_DDEvent.MasterItemList) MarkCard(item);
    }

    /// <summary>With a piece on the panel, OK is on.</summary>
    public void OpenInfo(Packdata.Costume costume)
    {
        SetActive("ROOT", "ITEM_DESC", true);
        SetActive("INFO", "Steps", false);
        SetText("Text", "CostumeName", costume.master.name);
        for (var part = 0; part < DyeViewCharacter.PartCount; part++)
        {
            var (tag, isPresent) = ($"Parts{part:00}", costume.master.IsActive(part));
            SetText("Text", tag, isPresent ? costume.master.GetPartsName(part) : "設定不可");
            SetTextFont("Text", tag, isPresent ? "Present" : "Absent");
            SetActive("STAMP", tag, isPresent && costume.db.IsSetup(part));
        }

        SetConfirmEnable(BT_OK, true);
    }

    private void MarkCard(ItemDragDropEvent.ItemSource item) =>
        item.itemTagMgr?.SetButtonEnable(UIStatusWdItem001.BUTTON_NAME, item.itemID != m_DropItemID);
}
