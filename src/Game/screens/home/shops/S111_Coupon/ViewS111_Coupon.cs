using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The offers under up to five tabs, each with what it costs and what the player holds.</summary>
public sealed class ViewS111_Coupon(GameObject root) : TagManager(root, force: true)
{
    public const string Template = "111_Coupon";

    private const int TabSlots = 5;

    private readonly List<TItemInfo> _m_listInfo = [];
    private List<TTabItem> _m_tabList = [];
    private SpriteStudioEngineCustomSwitchTab? switchTab;

    /// <summary>The offers of the chosen tab.</summary>
    private List<TItemInfo> tagList = [];

    public enum TabType { NONE = -1, TYPE_00, TYPE_01, TYPE_02, TYPE_03, TYPE_04 }

    public TabType _m_selectTab { get; private set; }

    /// <summary>The amount is not shown.</summary>
    public void SetCrystal(int amount) => HideIfPresent("PARAM", "ALL_PARA_001");

    public void SetCharaImage(Sprite? image) => SetImage("IAMGE", "CHARA", image);

    public void ClearList() => _m_listInfo.Clear();

    public void AddList(TItemInfo offer) => _m_listInfo.Add(offer);

    /// <summary>Where that tab is gone, the last one is shown.</summary>
    public void SelectTab(TabType tab, List<TTabItem> tabList)
    {
        _m_tabList = tabList;
        switchTab = InitSwitchTab("Tab", Math.Clamp(Math.Min((int)tab, tabList.Count - 1), 0, TabSlots - 1), CbEventTabChange);
        for (var slot = 0; slot < TabSlots; slot++)
        {
            switchTab?.SetEnableButton(slot, slot < tabList.Count);
            if (slot < tabList.Count) switchTab?.SetButtonName(slot, tabList[slot]._m_name);
            SetTabIconVis((TabType)slot, false);
        }

        SetActive("Text", "Txt_Empty", tabList is []);
    }

    public void SetTabIconVis(TabType tab, bool visible) => switchTab?.SetBikkuriVis((int)tab, visible);

    public void BuildList() => FillList("List", "CouponList", tagList, FillRow);

    /// <summary>The id of the offer in that row.</summary>
    public int GetListID(int buttonID) => tagList[buttonID]._m_id;

    private static void FillRow(TagManager row, TItemInfo offer)
    {
        new UIStatusAllParamList012(row.GetRootObject()).SetParam(offer);
        row.SetButtonEnable("BT_GetItem", offer._m_restNum > 0);
    }

    private void CbEventTabChange(int index)
    {
        _m_selectTab = (TabType)index;
        tagList = _m_listInfo.FindAll(offer => offer._m_tabID == _m_tabList.ElementAtOrDefault(index)?._m_id);
        BuildList();
    }

    /// <summary>An offer's row, with the ids of the offer and of its tab.</summary>
    public sealed class TItemInfo : UIStatusAllParamList012.TItemInfo
    {
        public int _m_id;
        public int _m_tabID = 1;
    }

    /// <summary>A tab's label, and the id by which offers name it.</summary>
    public sealed record TTabItem(string _m_name, int _m_id);
}
