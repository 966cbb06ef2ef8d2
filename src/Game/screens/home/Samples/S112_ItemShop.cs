/*
 * Builds thirty made-up rows in a list and, when one is bought, puts a stamp on it.
 * FuncListItemEvent fills each row as the list creates it and remembers its tags and its button. A
 * click on that button reaches Stamp, which shows the stamp at once and leaves the disabling of
 * the button in act for the following event.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

/// <summary>A page of sample goods that sells nothing. No screen leads here.</summary>
public sealed class S112_ItemShop : ShopScreen
{
    private const string Template = "112_ItemShop";
    private const int Rows = 30;

    private readonly ButtonManager btMgr = new();
    private readonly TagManager tagManager = new();
    /// <summary>
    /// Runs parallel to itemButton: both grow by one for each created row and are read by the row's
    /// index, so rows must be created in index order, from 0 up.
    /// </summary>
    private readonly List<TagManager> presentTagManager = [];
    private readonly List<SpriteStudioEngineCustomButton?> itemButton = [];

    /// <summary>Runs with <see cref="actNum"/> at the next pointer event.</summary>
    private Action<int>? act;

    private int actNum;

    protected override void LoadEntry() => LoadUI(Template, main: true);

    protected override void LoadFinish()
    {
        tagManager.Init(uiObjTable[Template]);
        tagManager.SetList("List", "ItemList", Rows, FuncListItemEvent);
        foreach (var name in (ReadOnlySpan<string>)["ImageTxt_UserAp", "slash", "ImageTxt_UserMaxAP"])
            tagManager.HideIfPresent("ImageText", name);
        btMgr.Init(uiObjTable[Template]);
        tagManager.CreateParamTag<UIStatusAllParam001>().SetParamDiamond(0);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // Runs before the event type is looked at, so a pointer event of another type will do. A
        // second click thus finishes the pending row before Stamp can write over act and actNum.
        act?.Invoke(actNum);
        act = null;
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_111_Return": Pop(); return true;
            case "BT_GetItem": Stamp(info.buttonID); return true;
            case "BT_Info": return true;
            default: return false;
        }
    }

    private void FuncListItemEvent(ItemEvent happened, int index, GameObject made)
    {
        if (happened != ItemEvent.Create) return;
        var row = new TagManager(made);
        presentTagManager.Add(row);
        row.SetButtonID("BT_GetItem", index);
        row.SetNumber("ItemCount", 50);
        // Hidden here so that Stamp has something to reveal; it turns on Icon_Deco and Icon_Stamp
        // only.
        foreach (var icon in (ReadOnlySpan<string>)["Icon_Deco", "Icon_Stamp", "StampMask", "StampIcon"]) row.HideIfPresent("Icon", icon);
        row.SetText("Text", "BT_Txt", "詳細");
        row.SetText("Text", "ItemName_Txt", $"アイテム名{index}");
        row.SetText("Text", "Total_Txt", "10個セット");
        itemButton.Add(row.GetButtonObject("BT_GetItem"));
    }

    private void Stamp(int index)
    {
        presentTagManager[index].SetActive("Icon", "Icon_Deco", true);
        presentTagManager[index].SetActive("Icon", "Icon_Stamp", true);
        (act, actNum) = (ItemGetOff, index);
    }

    /// <summary>
    /// A row without such a button has null in the list and is passed over.
    /// </summary>
    private void ItemGetOff(int index) => itemButton[index]?.Enable = false;
}
