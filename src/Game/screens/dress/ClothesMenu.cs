using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>
/// The buttons by which the player says which clothes or kits are listed: costumes or accessories, of which tag, whose, in which order.
/// Its template part is clothes_menu.
/// </summary>
/// <param name="onChange">The screen lists anew.</param>
public sealed class ClothesMenu(GameObject root, MaterialSort listSort, Action onChange) : TagManager(root, force: true)
{
    public const string BT_Filter = "BtFilterChange";
    public const string BT_Sort = "BtSortNew";
    public const string BT_FilterChara = "BtFilterChara";
    public const string BT_TYPE_BUTTON = "BT_Common_02_Item";

    private const string Everything = "すべて";

    private readonly List<TagManager> tagButtons = [];
    private List<string> m_cosutumeTags = [Everything];
    private List<string> m_accessoryTags = [Everything];
    private int chosen;

    public bool IsCostume { get; private set; } = true;

    /// <summary>The first one is no slot's name, and so lists everything.</summary>
    public string Tag => m_activeTags[chosen];

    private List<string> m_activeTags => IsCostume ? m_cosutumeTags : m_accessoryTags;

    /// <summary>Starts again at all costumes, and has them listed. Filter and order stay.</summary>
    public void BuildMenuList(List<string> costumeTags, List<string> accessoryTags)
    {
        (m_cosutumeTags, m_accessoryTags) = ([Everything, .. costumeTags], [Everything, .. accessoryTags]);
        ShowKind(isCostume: true);
    }

    /// <returns>Whether the button that was clicked is one of its own.</returns>
    public bool OnClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case BT_Filter: ShowKind(!IsCostume); return true;
            case BT_Sort or BT_FilterChara:
                DialogManager.Instance.OpenDialogDyeSort(listSort.Set_Filter_SortType, listSort.filterType, listSort.sortType, Refresh);
                return true;
            case BT_TYPE_BUTTON:
                chosen = info.buttonID;
                return Refresh();
            default: return false;
        }
    }

    private void ShowKind(bool isCostume)
    {
        (IsCostume, chosen) = (isCostume, 0);
        SetText("Text", "SequenceMenuInfo", isCostume ? "アクセ\n切替" : "衣装\n切替");
        tagButtons.Clear();
        FillList("List", "MenuList", m_activeTags, (button, tag) =>
        {
            button.SetText("Text", "BT_Txt", tag);
            tagButtons.Add(button);
            MarkTag(tagButtons.Count - 1);
        });
        Refresh();
    }

    private void MarkTag(int index) => tagButtons[index].SetImageCell("bt_menu_sitaji", index == chosen ? 1 : 0);

    private bool Refresh()
    {
        for (var i = 0; i < tagButtons.Count; i++) MarkTag(i);
        SetButtonText(BT_Sort, listSort.SortName);
        SetButtonText(BT_FilterChara, listSort.FilterName);
        onChange();
        return true;
    }
}
