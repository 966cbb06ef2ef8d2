using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

/// <summary>A row of clothes to drag, in which the card of the chosen piece takes no press.</summary>
public abstract class ClothesRowView(GameObject root, ItemDragDropEvent dragEvent, bool force = false) : TagManager(root, force)
{
    private int chosenID;

    protected void FillRow(List<ItemDragDropEvent.ItemSource> items)
    {
        dragEvent.Highlight(null);
        dragEvent.SetMasterItemList(items);
        dragEvent.SortList(ItemDragDropEvent.SortType.Default);
        foreach (var item in items) item.manager = null;
        SetActive("Text", "NoClothes", items is []);
        SetList("List", "ItemList", items.Count, (happened, index, row) =>
        {
            if (happened != ItemEvent.Create) return;
            dragEvent.SetItemParam(index, Bind<UIStatusWdItemM001>(row));
            MarkCard(items[index]);
        });
    }

    /// <summary>Holds for every list that is shown from now on. An id that no card has frees them all.</summary>
    protected void Choose(int itemID)
    {
        chosenID = itemID;
        dragEvent.anime_state.SetManager(null);
        foreach (var item in dragEvent.MasterItemList) MarkCard(item);
    }

    private void MarkCard(ItemDragDropEvent.ItemSource item) =>
        item.itemTagMgr?.SetButtonEnable(UIStatusWdItem001.BUTTON_NAME, item.itemID != chosenID);
}
