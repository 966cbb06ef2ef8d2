/*
 * Shows each kit with its count and proceeds, and lets one current kit be counted up or down. A
 * tap makes a row current and opens the slider; the buttons then change that kit's num, after
 * which its cell, the totals and the slider are drawn again. The counts live in the kits, so
 * choosing another row leaves them as they are.
 */
using ZevLib.SpriteStudioEngine.Utility;
using static ModelMaterial;

/// <summary>The kits with what each would bring, and the counter for the current one.</summary>
public sealed class ViewS902_5_PatternSell(GameObject root) : WardrobeListView<ModelMaterialData>(root)
{
    public const string Template = "902_5_PatternSell";
    public const string BT_SUB_NUM = "SubNum";
    public const string BT_ADD_NUM = "AddNum";

    private int? m_selectItem;

    /// <summary>No row of the new list is the current one.</summary>
    public override void BuildListCostumeItem(WardrobeList<ModelMaterialData> list, List<ModelMaterialData> shown)
    {
        // The index points into the old list, which the base call replaces; kept, it could name
        // another kit or lie past the end.
        m_selectItem = null;
        VisibleSlider(false);
        SetImage(null);
        CreateParamTag<UIStatusAllParam001>().SetParamCoin(list.player.db_player.credit);
        base.BuildListCostumeItem(list, shown);
    }

    public void SelectItem(int index)
    {
        // A second tap on the current row changes nothing, so its animation does not start again.
        if (m_selectItem == index) return;
        if (m_selectItem is { } before) Cell(before).PlayAnim("defalt", loop: true);
        Cell(index).PlayAnim("on", next: "select_on");
        m_selectItem = index;
        VisibleSlider(true);
        RefreshSellSlider(_m_item[index]);
        SetImage(GetResourceSprite(_m_item[index].pack.master_material.asset_id_icon));
    }

    public void AddSellItem() => Count(by: 1);

    public void SubSellItem() => Count(by: -1);

    protected override void FillCell(TagManager cell, ModelMaterialData entry)
    {
        base.FillCell(cell, entry);
        cell.As<UIStatusWdItem003>().SetParam(entry.num, entry.TotalMoney);
    }

    /// <summary>
    /// Replaces the base's count of marked entries with the coins that all marked kits would bring,
    /// including those hidden by the current tag.
    /// </summary>
    protected override void ShowTotals(List<ModelMaterialData> marked) =>
        SetImageText("ImageText", "MAX01", ParamUtility.GetCoinImageText(marked.Sum(kit => kit.TotalMoney)));

    private void VisibleSlider(bool visible) => SetActive("ROOT", "Slider", visible);

    private void Count(int by)
    {
        if (m_selectItem is not { } index) return;
        var kit = _m_item[index];
        // Keeps the count between 0 and the stock. With 3 held, adding at 3 gives 4, which is cut
        // back to 3, and subtracting at 0 stays at 0.
        kit.num = Math.Clamp(kit.num + by, 0, kit.pack.db_material.amount);
        RefreshItem(index);
        RefreshSellSlider(kit);
    }

    private void RefreshSellSlider(ModelMaterialData kit)
    {
        var held = kit.pack.db_material.amount;
        SetText("Text", "TitleItemName", kit.pack.master_material.name);
        SetNumber("NUM3", kit.num);
        SetGauge("NumValue", kit.num, held);
        SetButtonEnable(BT_SUB_NUM, kit.num > 0);
        SetButtonEnable(BT_ADD_NUM, kit.num < held);
    }
}
