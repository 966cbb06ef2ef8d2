using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Five slots, and below them a card for each unit of random dye. OK is on while all slots are filled.</summary>
public sealed class ViewS903_3_1_DyeingGacha : TagManager
{
    public const int SLOT_NUM = 5;
    public const string BT_RETURN = "BtReturn";
    public const string BT_SORT = "BtSort";
    public const string BT_OK = "BtOk";

    private readonly MaterialListSort_Model m_listSort = new();
    private readonly MaterialDragDropEvent m_ddEvent;

    public ViewS903_3_1_DyeingGacha(GameObject root, MaterialDragDropEvent ddEvent) : base(root, force: true)
    {
        m_ddEvent = ddEvent;
        for (var slot = 0; slot < SLOT_NUM; slot++)
            ddEvent.AddMaterialLocation(slot, CreateParamTag<UISensyokuzai004>("DROP", $"SLOT{slot:00}"));
        ddEvent.OnChange = ShowSlots;
        ChangeSort();
    }

    public void SetParam(int paid) => CreateParamTag<UIStatusAllParam001>("ALL_PARA_001_01").SetParamDiamond(paid);

    public void ChangeSort() => m_listSort.ChangeSort();

    /// <summary>The slots are emptied.</summary>
    public void BuildListMaterialItem(List<ModelMaterial.ModelMaterialData> units)
    {
        m_ddEvent.RemoveAllLocation();
        SetButtonText(BT_SORT, m_listSort.SortName);
        SetActive("Text", "Txt_Empty", units is []);
        m_ddEvent.SetSortList(GetList("List", "ItemList"), m_listSort.SortList(units));
    }

    /// <summary>The master ids of what the slots hold.</summary>
    public List<int> GetSelectMaterialTable() =>
        [.. from slot in m_ddEvent.materialLocations where slot.Dye != null select (int)slot.Dye!.id];

    private void ShowSlots()
    {
        foreach (var slot in m_ddEvent.materialLocations) SetActive("DROP", $"SET{slot.Number:00}", slot.Dye != null);
        SetConfirmEnable(BT_OK, GetSelectMaterialTable().Count == SLOT_NUM);
    }
}
