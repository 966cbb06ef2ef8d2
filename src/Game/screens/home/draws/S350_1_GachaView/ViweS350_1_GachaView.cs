/*
 * Shows the draws on a wheel of slots and lets the player press the front one. SetupLoopList
 * passes the list to the base and then sets the swipe hints and the empty text; FillSlot paints
 * one slot from the entry it is given. Both depend on CanTurn, which needs at least two draws.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The draws on offer, as a wheel of banners.</summary>
public sealed class ViweS350_1_GachaView(GameObject root) : WheelView<ViweS350_1_GachaView.TListItem>(root)
{
    public const string Template = "350_1_GachaView";
    public const int GACHA_LIST_MAX = Slots;

    private readonly Sprite? emptyCard = Host.Current.BuiltIn.Load<Sprite>("UI/SpriteStudio/Texture/wd_common_09");

    protected override bool CanTurn => Count > 1;

    public static string GetBannerGacha(int number) => $"Banner/banner_gacha_00{number}.bundle";

    /// <summary>Only the paid currency is shown.</summary>
    public void SetParam(int followPoints, int jewels)
    {
        HideIfPresent("PARAM", "PARA01");
        CreateParamTag<UIStatusAllParam001>("PARA00").SetParamDiamond(jewels);
    }

    public override void SetupLoopList(List<TListItem> list)
    {
        base.SetupLoopList(list);
        SetActive("SWIPE", "UP", CanTurn);
        SetActive("SWIPE", "DOWN", CanTurn);
        SetActive("Text", "Txt_Empty", list is []);
    }

    public TListItem? GetSelectGachaInfo() => Front;

    protected override void FillSlot(TagManager slot, TListItem? entry, int number, int front)
    {
        // Without a second draw the slots away from the front show the empty card, as does an
        // entry that has no picture.
        slot.SetImage("IMAGE", "BANNER", (CanTurn || number == front ? entry?._m_image : null) ?? emptyCard);
        SetButtonEnableFlag($"BT_ITEM{number:00}", number == front && entry != null);
    }

    /// <summary>A draw, with the code of the ticket that it takes.</summary>
    public sealed record TListItem(string _m_gachaID, string _m_ticketCode, Sprite? _m_image);
}
