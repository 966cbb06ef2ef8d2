using ZevLib.SpriteStudioEngine.Utility;
using static UISensyokuzai;

/// <summary>Ten places for goods under two tabs, and the button that exchanges them: a free one, or a paid one with its clock.</summary>
public sealed class ViewS903_1_DyeingShop : TagManager
{
    public const string BT_RETURN = "BtReturn";
    public const string BT_CHANGE_00 = "BtChange00";
    public const string BT_CHANGE_01 = "BtChange01";
    public const int ITEM_MAX = 10;

    private readonly UISensyokuzai004[] itemTable;
    private ModelS903_1_DyeingShop? model;
    private List<Packdata.PalletShop> activeList = [];
    private TabType m_selectTab;

    public ViewS903_1_DyeingShop(GameObject root) : base(root, force: true)
    {
        itemTable = [.. Enumerable.Range(0, ITEM_MAX).Select(place => CreateParamTag<UISensyokuzai004>("ITEM", $"{place:00}"))];
        InitSwitchTab("Tab", (int)TabType.SELECT, tab => SelectTab((TabType)tab));
    }

    public enum TabType { SELECT, PATTERN }

    /// <summary>The tab stays.</summary>
    public void SetModel(ModelS903_1_DyeingShop shop)
    {
        model = shop;
        CreateParamTag<UIStatusAllParam001>("ALL_PARA_001_01").SetParamCoin(shop.player.db_player.credit);
        CreateParamTag<UIStatusAllParam001>("ALL_PARA_001_02").SetParamDiamond(shop.player.wallet.hasCoins);
        var isChangeLeft = shop.player.db_player.pallet_shop_change_count > 0;
        SetButtonEnable(BT_CHANGE_01, isChangeLeft);
        SetText("Text", "Change", isChangeLeft ? "入れ替える" : "今日はここまで");
        SelectTab(m_selectTab);
    }

    public void SetChangeDiamond(int price) => SetNumber("CREDIT", price);

    /// <summary>Whole days are left out.</summary>
    public void SetButtonTime(TimeSpan left) => SetImageText("ImageText", "TIME", $"{left.Hours:00}|{left.Minutes:00}|{left.Seconds:00}");

    public void SetChangeButton(bool paid)
    {
        SetButtonActive(BT_CHANGE_00, !paid);
        SetButtonActive(BT_CHANGE_01, paid);
    }

    public Packdata.PalletShop GetParamItem(int place) => activeList[place];

    /// <param name="goods">Null empties all places.</param>
    public void SetParamItem(List<Packdata.PalletShop>? goods)
    {
        activeList = goods ?? [];
        for (var place = 0; place < ITEM_MAX; place++)
        {
            if (place < activeList.Count) Fill(place, activeList[place]);
            else itemTable[place].Hide();
        }
    }

    private void SelectTab(TabType tab)
    {
        m_selectTab = tab;
        SetParamItem(tab == TabType.SELECT ? model?.pallet_shop_fix : model?.pallet_shop_pattern);
    }

    private void Fill(int place, Packdata.PalletShop entry)
    {
        var (cell, dye, isSold) = (itemTable[place], entry.master_material, entry.db_shop.bought > 0);
        cell.SetButtonID(UISensyokuzai004.BUTTON_ON, place);
        cell.SetParamOnNoSync(dye.name, dye.asset_id_icon, UISensyokuzai004.ICOM.NONE, TOPIC.NONE, GetTopicType(dye.type), isSold);
        cell.SetButtonEnable(UISensyokuzai004.BUTTON_ON, !isSold);

        var price = cell.As<UIStatusAllParam018>();
        if (entry.IsTypeCredit) price.SetParamCoin((int)entry.master_content.price_credit);
        else price.SetParamDiamond((int)entry.master_content.price_jewel);
    }
}
