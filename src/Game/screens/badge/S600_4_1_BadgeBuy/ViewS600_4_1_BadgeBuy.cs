/// <summary>The selling tray, with the number of its badges and their price.</summary>
public sealed class ViewS600_4_1_BadgeBuy(GameObject root) : BadgeTrayView(root, "BT_BadgeBuy_Sort")
{
    public const string SELL_BADGE_NAME = "BT_BadgeBuy_Sell";

    /// <summary>
    /// The places are named with two digits, from PARA_BADGE_00 to PARA_BADGE_09, and the list
    /// keeps that order.
    /// </summary>
    public List<UIStatusAllParamBadge> CreatePlaces() =>
    [
        .. Enumerable.Range(0, S600_4_1_BadgeBuy.MAX_BADGE_SELL_COUNT)
            .Select(place => CreateParamTag<UIStatusAllParamBadge>("Badge", $"PARA_BADGE_{place:D2}")),
    ];

    public void SetSellCoin(int price) => SetNumber("ImgTxtBuyMoney", price);

    /// <summary>
    /// Padded to two digits, so 3 shows as 03 and a full tray as 10.
    /// </summary>
    public void SetSellBadgeCount(int count) => SetImageText("ImageText", "ImgTxtBudgeCount", $"{count:D2}");

    public void SetSellButtonEnable(bool enable) => SetConfirmEnable(SELL_BADGE_NAME, enable);
}
