/// <summary>The row of clothes, and the panel that names the parts of the chosen piece.</summary>
public sealed class ViewS901_1_Dyeing : ClothesRowView
{
    public const string BT_RETURN = "BtReturn";
    public const string BT_OK = "BtOk";

    public ViewS901_1_Dyeing(GameObject root, ItemDragDropEvent dragEvent) : base(root, dragEvent, force: true)
    {
        SetActive("ROOT", "ITEM_DESC", false);
        SetConfirmEnable(BT_OK, false);
    }

    public void BuildListCostumeItem(List<ItemDragDropEvent.ItemSource> items) => FillRow(items);

    public void SelectItemEnable(int costumeID) => Choose(costumeID);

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
}
