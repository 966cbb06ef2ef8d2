using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The packs of jewels, beside the partner or the poster for the first purchase.</summary>
public sealed class ViewS110_1_BillingShop : TagManager
{
    public const string Template = "110_1_BillingShop";

    private List<TInfo> _m_list = [];

    public ViewS110_1_BillingShop(GameObject root) : base(root, force: true)
    {
        SetText("Text", "Head", $"{GameSettings.PaidCurrencyName}購入");
        SetButtonText("BT_BillingShop_MoneyInfo", $"所持{GameSettings.PaidCurrencyName}内訳");
    }

    public void SetCrystal(int amount) => CreateParamTag<UIStatusAllParam001>().SetParamDiamond(amount);

    public void SetCharaImage(Sprite? image) => SetImage("IAMGE", "CHARA", image);

    /// <summary>The poster takes the partner's place.</summary>
    public void SetPosterActive(bool active)
    {
        SetActive("IAMGE", "BANNER", active);
        SetActive("IAMGE", "CHARA", !active);
    }

    public void SetList(List<TInfo> list)
    {
        _m_list = list;
        FillList("List", "BillingShopList", list, (row, pack) => Bind<UIStatusAllParamList019>(row.GetRootObject()).SetParam(pack));
        SetActive("Text", "Txt_Empty", list is []);
    }

    public TInfo GetSelectItem(int buttonID) => _m_list[buttonID];

    /// <summary>A pack's row, with the id of the pack.</summary>
    public sealed class TInfo : UIStatusAllParamList019.TInfo
    {
        public uint _m_shopItemID;
    }
}
