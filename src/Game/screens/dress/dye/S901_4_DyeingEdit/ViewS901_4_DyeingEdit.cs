using VeskNetwork.Api.Instance;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A slot for each part of the piece, and below them the dyes of one kind.</summary>
public sealed class ViewS901_4_DyeingEdit : TagManager
{
    public const string BT_RETURN = "BtReturn";
    public const string BT_OK = "BtOk";
    public const string BT_Sort = "BtSortNew";
    public const string BT_PaletteRandom = "BtRandom";
    public const string BT_PaletteAppoint = "BtAppoint";
    public const string BT_PalettePattern = "BtPattern";

    private static readonly (string Button, string Type)[] Kinds =
    [
        (BT_PaletteRandom, MasterData.Material.TYPE_RANDOM),
        (BT_PaletteAppoint, MasterData.Material.TYPE_FIX),
        (BT_PalettePattern, MasterData.Material.TYPE_PATTERN),
    ];

    private readonly MaterialListSort_Model m_sortList = new();
    private readonly MaterialDragDropEvent m_ddEvent;
    private readonly MasterData.Costume master;

    public ViewS901_4_DyeingEdit(GameObject root, MaterialDragDropEvent ddEvent, MasterData.Costume costume) : base(root, force: true)
    {
        (m_ddEvent, master) = (ddEvent, costume);
        SetText("Text", "CostumeName", master.name);
        for (var part = 0; part < DyeViewCharacter.PartCount; part++) SetUpSlot(part);
        ChangeSort();
        SetOkButtonEnable(false);
    }

    public void SetOkButtonEnable(bool enable) => SetConfirmEnable(BT_OK, enable);

    public void ChangeSort() => m_sortList.ChangeSort();

    public void BuildListMaterialItem(string type, List<ModelMaterial.ModelMaterialData> units)
    {
        foreach (var kind in Kinds) SetImageCellBt(kind.Button, "bt_menu_sitaji", kind.Type == type ? 1 : 0);
        SetButtonText(BT_Sort, m_sortList.SortName);
        SetActive("Text", "NoDyes", units is []);
        m_ddEvent.SetSortList(GetList("List", "ItemList"), m_sortList.SortList(units));
    }

    /// <summary>What the slots hold, as the server is told.</summary>
    public List<RequestCostumeDye.Material> GetPartsInfoList() =>
    [
        .. from slot in m_ddEvent.materialLocations
           where slot.Dye != null
           select new RequestCostumeDye.Material { item_id = (int)slot.Dye!.id, position = master.GetPartsID(slot.Number) },
    ];

    /// <summary>What the slots hold, as the player is asked: a row for each of the six, also for parts that the piece lacks.</summary>
    public List<DialogParts_04_part_006.TInfo> GetCreateDialogItems() =>
    [
        .. from part in Enumerable.Range(0, DyeViewCharacter.PartCount)
           let dye = m_ddEvent.materialLocations.Find(slot => slot.Number == part)?.Dye
           let image = dye == null ? null : GetResourceSprite(dye.asset_id_icon)
           select new DialogParts_04_part_006.TInfo(
               master.GetPartsName(part) ?? "", dye?.name ?? "", image, UISensyokuzai.GetTopicType(dye?.type)),
    ];

    private void SetUpSlot(int part)
    {
        var slot = CreateParamTag<UISensyokuzai002>("ITEM", $"DROP{part:D2}");
        var isPresent = master.IsActive(part);
        slot.SetParam(isPresent ? master.GetPartsName(part) : "");
        slot.PlayAnim(isPresent ? "default" : "off", loop: true);
        slot.SetButtonEnable(UISensyokuzai001.BUTTON_ON, isPresent);
        if (isPresent) m_ddEvent.AddMaterialLocation(part, slot);
        else slot.SetParamOff();
    }
}
