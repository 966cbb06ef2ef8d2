/*
 * Fills list rows for presents, orders, products, coupon goods and costume kits from the values or
 * the record given to SetParam. Except in the costume kit row, which sets its two pictures
 * directly, the item's picture goes into a UIStatusWdItemM001 cell, which takes a stamp number and
 * either a ready sprite or an asset ID to load. That cell hides itself while it has no picture, so
 * a row can be complete except for its icon. The records are read once per call, so a changed
 * record shows only after SetParam runs again. UIStatusAllParamList003 alone keeps its cell, so
 * that the picture can be replaced later.
 */
using VeskJ.UI;
using ZevLib.SpriteStudioEngine.Utility;
using static UIStatusWdItemM001;

/// <summary>A row of the present box.</summary>
public sealed class UIStatusAllParamList001 : TagManager
{
    public void SetParam(Packdata.Present present, Sprite? image)
    {
        // A time of 0 means the present has not been received. Any other value stamps the picture
        // and disables the button, so the two always agree.
        var isReceived = present.received_at_ut != 0;
        SetText("Text", "Name_Txt", present.Name);
        CreateParamTag<UIStatusWdItemM001>().SetParam(isReceived ? ReceivedStamp : NoStamp, image, assetID: null);
        SetButtonEnable("BT_GetPresent", !isReceived);
    }

    /// <summary>
    /// Stamps nothing and leaves BT_GetPresent as it was, since a waiting present has no received
    /// state to show. The id and _m_date are not shown; the deadline comes from _m_span.
    /// </summary>
    public void SetParam(TListInfo info)
    {
        // An empty string from GetTimeSpanString is taken as less than an hour, so the line then
        // ends in 1時間未満 instead of breaking off after あと.
        var left = Define.GetTimeSpanString(info._m_span);
        SetText("Text", "Name_Txt", info._m_name);
        SetText("Text", "Date_Txt", info._m_typeText);
        SetText("Text", "Get_Txt", $"受取期限　あと{(left == "" ? "1時間未満" : left)}");
        CreateParamTag<UIStatusWdItemM001>().SetParam(NoStamp, info._m_image, info._m_assetID);
    }

    /// <summary>A present that waits.</summary>
    public struct TListInfo
    {
        public int _m_present_id;
        public Sprite? _m_image;
        public string? _m_name;
        public DateTime _m_date;
        public string? _m_typeText;
        public TimeSpan _m_span;
        public string? _m_assetID;
    }
}

/// <summary>An order with its progress and reward. Its template part is order_row.</summary>
public sealed class UIStatusAllParamList002 : TagManager
{
    /// <summary>
    /// Index 0 is the label for an order in progress, index 1 the one for a full order; SetParam
    /// picks by these positions, so the order matters.
    /// </summary>
    public static readonly IReadOnlyList<string> TAG_COMP_TYPE = ["達成度", "達成済"];

    public override string ParamTagName => "ALL_PARA_LIST_002";

    public void SetParam(ListInfo order)
    {
        // Achieved decides the stamp, full decides the label, font and gauge colour. 3/5 is
        // neither and 5/5 is both, while 0/0 is achieved but not full, so it gets the stamp and
        // keeps the default look.
        var isAchieved = order.orderComp >= order.orderCompMax;
        var isFull = isAchieved && order.orderComp > 0;
        SetText("Text", "Txt_Info", order.info);
        SetImageText("ImageText", "ImgTextAchive", $"{order.orderComp}/{order.orderCompMax}");
        SetGauge("Value", order.orderComp, order.orderCompMax);
        SetText("Text", "Txt_Complete", TAG_COMP_TYPE[isFull ? 1 : 0]);
        SetTextFont("Text", "Txt_Complete", isFull ? "Complete" : "Default");
        SetSliderImageFill("Slider", "Value", isFull ? "GageComp" : "DefaultFill");
        SetImageCell("ico_order", order.orderType);
        SetActive("Icon", "OrderStamp", isAchieved);
        // The received stamp depends on the order's own flag, not on its progress, so an achieved
        // order whose reward is still waiting has OrderStamp but no stamp on the reward.
        CreateParamTag<UIStatusWdItemM001>().SetParam(order.received ? ReceivedStamp : NoStamp, order.image, order.assetID);
    }

    /// <summary>What the row shows.</summary>
    public class ListInfo
    {
        public bool received;
        public string info = "";
        public int orderComp;
        public int orderCompMax;
        public int orderType;
        public Sprite? image;
        public string? assetID;
    }
}

/// <summary>An item with a line about it.</summary>
public sealed class UIStatusAllParamList003 : TagManager
{
    public override string ParamTagName => "ALL_PARA_LIST_003";

    /// <summary>
    /// Null until SetParam has run; SetImage and GetImage rely on it.
    /// </summary>
    public UIStatusWdItemM001? item { get; private set; }

    public void SetParam(string? text, Sprite? image, string? assetID)
    {
        item = CreateParamTag<UIStatusWdItemM001>("Icon", "Item");
        item.SetParam(NoStamp, image, assetID);
        SetText("Text", "TxtInfo", text);
    }

    /// <summary>
    /// Goes through the cell's SetParam rather than its image alone, so that the cell's visibility
    /// follows the picture: a sprite shows it, null hides it. Before the row's own SetParam this
    /// does nothing.
    /// </summary>
    public void SetImage(Sprite? image) => item?.SetParam(NoStamp, image, assetID: null);

    /// <summary>
    /// Null has two meanings here: the row has not been filled yet, or its cell has no picture.
    /// </summary>
    public Sprite? GetImage() => item?.GetImage();
}

/// <summary>A product with its price.</summary>
public sealed class UIStatusAllParamList011 : TagManager
{
    public void SetParam(TInfo info)
    {
        SetText("Text", "Name", info._m_name);
        // The currency sign stands before the digits and the number is not grouped, so 1200
        // becomes "円1200".
        SetImageText("ImageText", "Money", $"円{info._m_money}");
        CreateParamTag<UIStatusWdItemM001>("ICON", "ITEM").SetParam(NoStamp, info._m_itemImage, info._m_assetID);
        // The record carries no total, so both parts named Total are hidden, the text and the
        // image text.
        HideIfPresent("Text", "Total");
        HideIfPresent("ImageText", "Total");
    }

    /// <summary>What the row shows.</summary>
    public class TInfo
    {
        public string _m_name = "";
        public int _m_money;
        public string? _m_assetID;
        public Sprite? _m_itemImage;
    }
}

/// <summary>A pack of the paid currency, with its price and what comes on top.</summary>
public sealed class UIStatusAllParamList019 : TagManager
{
    public override string ParamTagName => "ALL_PARA_LIST_019";

    /// <summary>
    /// Takes its own TInfo, which adds the sale and bonus lines to the product's record. Both
    /// default to an empty string, so a pack without them clears whatever the row showed before.
    /// </summary>
    public void SetParam(TInfo info)
    {
        SetText("Text", "Txt_Name", info._m_name);
        SetImageText("ImageText", "BT_IMAGE_Tex", $"円{info._m_money}");
        SetText("Text", "Txt_Limit", info._m_sale);
        SetText("Text", "Txt_Bonus", info._m_bonus);
        CreateParamTag<UIStatusWdItemM001>("ICON", "ITEM").SetParam(NoStamp, info._m_itemImage, info._m_assetID);
    }

    /// <summary>What the row shows.</summary>
    public class TInfo : UIStatusAllParamList011.TInfo
    {
        public string _m_sale = "";
        public string _m_bonus = "";
    }
}

/// <summary>Something to be had for coupons.</summary>
public sealed class UIStatusAllParamList012(GameObject? row) : TagManager(row, force: true)
{
    public void SetParam(TItemInfo info)
    {
        SetText("Text", "ItemName_Txt", info._m_title);
        SetText("Text", "ItemName_Txt2", info._m_couponName);
        // The three numbers are the pieces left, the coupons asked for and the coupons owned. With
        // 3, 10 and 25 the row reads 3 for the item, 10 for the price and 25 for the player's
        // stock.
        SetNumber("ItemCount", info._m_restNum);
        SetNumber("TicketCount0", info._m_couponNum);
        SetNumber("TicketCount1", info._m_ownedNum);
        SetActive("Icon", "Icon_Deco", info._m_complete);
        SetActive("Icon", "Icon_Stamp", info._m_complete);
        SetText("Text", "NUM_EXP01", info._m_numExp01);
        SetText("Text", "NUM_EXP02", info._m_numExp02);
        // Uses the same word as the line above because both labels count coupons; only NUM_EXP01
        // counts the item.
        SetText("Text", "NUM_EXP03", info._m_numExp02);
        // No sprite is given, so the cell stays hidden until the picture for _m_assetID has
        // loaded. The stamp is set before that and appears together with the picture.
        CreateParamTag<UIStatusWdItemM001>().SetParam(info._m_complete ? CompleteStamp : NoStamp, image: null, info._m_assetID);
    }

    /// <summary>What the row shows; the last two are the counting words of the item and of the coupons.</summary>
    public class TItemInfo
    {
        public string _m_title = "";
        public int _m_restNum;
        public string _m_couponName = "";
        public int _m_couponNum;
        public int _m_ownedNum;
        public string? _m_assetID;
        /// <summary>
        /// Drives three marks at once: the two icons on the row and the stamp on the picture.
        /// </summary>
        public bool _m_complete;
        public string _m_numExp01 = "個";
        public string _m_numExp02 = "枚";
    }
}

/// <summary>A costume kit and whom it is for.</summary>
public sealed class UIStatusAllParamList018 : TagManager
{
    public override string ParamTagName => "ALL_PARA_LIST_018";

    /// <summary>Without a record the row is hidden for good.</summary>
    public void SetParam(TInfo? info)
    {
        if (info == null)
        {
            // The rest of the method never switches the row back on, so filling it later with a
            // record would not bring it back.
            SetActive(false);
            return;
        }

        SetImage("Icon", "charaIcon", info._m_charaImage);
        SetImage("Icon", "itemIcon", info._m_itemImage);
        SetText("Text", "Txt_CharaName", info._m_charaName);
        SetText("Text", "Txt_ItemName", info._m_itemName);
        // Only a positive number is written, so 3 gives "×3", while 0 clears the text instead of
        // showing "×0".
        SetText("Text", "Txt_Num", info._m_num > 0 ? $"×{info._m_num}" : "");
    }

    /// <summary>What the row shows.</summary>
    public sealed class TInfo
    {
        public Sprite? _m_charaImage;
        public Sprite? _m_itemImage;
        public string _m_charaName = "";
        public string _m_itemName = "";

        /// <summary>0 where a row always stands for one piece.</summary>
        public int _m_num;
    }
}
