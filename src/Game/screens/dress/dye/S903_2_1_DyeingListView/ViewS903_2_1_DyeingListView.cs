using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The dyes of one kind, one cell for each stock.</summary>
public sealed class ViewS903_2_1_DyeingListView : TagManager
{
    public const string BT_RETURN = "BtReturn";
    public const string BT_SORT = "BtSort";

    private readonly MaterialListSort_Model m_sortList = new();
    private readonly ModelMaterial model;
    private TabType m_selectTab;

    public ViewS903_2_1_DyeingListView(GameObject root, ModelMaterial modelMaterial) : base(root, force: true)
    {
        model = modelMaterial;
        m_sortList.ChangeSort();
        InitSwitchTab("Tab", (int)TabType.DESIGN, tab => SelectTab((TabType)tab));
    }

    public enum TabType { DESIGN, SELECT, PATTERN }

    public void SetCharaImage(Sprite? image) => SetImage("IMAGE", "CHARA", image);

    public void SortChange()
    {
        m_sortList.ChangeSort();
        SelectTab(m_selectTab);
    }

    private void SelectTab(TabType tab)
    {
        m_selectTab = tab;
        var dyes = m_sortList.SortList(tab switch { TabType.DESIGN => model.randoms, TabType.SELECT => model.fixs, _ => model.patterns });
        SetButtonText(BT_SORT, m_sortList.SortName);
        SetActive("Text", "Txt_Empty", dyes is []);
        FillList("List", "ItemList", dyes, (cell, dye) => cell.As<UISensyokuzai004>().Show(dye.pack.master_material));
    }
}
