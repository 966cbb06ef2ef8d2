using ZevLib.SpriteStudioEngine.Utility;

/// <summary>An item's picture, perhaps stamped. Its template part is item_cell.</summary>
public sealed class UIStatusWdItemM001 : TagManager
{
    public const string TAG_DUMMY_ITEM = "DummyImg";
    public const string FM_TAG_ICON_STAMP = "ico_stamp";
    public const string TAG_STAMP_MASK = "StampMask";
    public const string TAG_TXT_ITEM_NAME = "StampTxt";

    public const int NoStamp = -1;
    public const int CompleteStamp = 0;
    public const int ReceivedStamp = 1;

    public override string ParamTagName => "WD_ITEM001";

    public Sprite? image => GetImage("Icon", TAG_DUMMY_ITEM);

    /// <summary>The cell is hidden while it has no picture; without one given, it loads the archive's.</summary>
    public void SetParam(int type, Sprite? image, string? assetID)
    {
        SetActive(FM_TAG_ICON_STAMP, type != NoStamp);
        SetActive("Icon", TAG_STAMP_MASK, type != NoStamp);
        if (type != NoStamp) SetImageCell(FM_TAG_ICON_STAMP, type);

        SetImage("Icon", TAG_DUMMY_ITEM, image);
        SetActive(image != null);
        if (image == null) LoadImage("Icon", TAG_DUMMY_ITEM, assetID, _ => SetActive(true));
    }

    public void SetText(string? text) => SetText("Text", TAG_TXT_ITEM_NAME, text);

    public Sprite? GetImage() => image;
}

/// <summary>A plain picture of an item.</summary>
public class UIStatusWdItem001 : TagManager
{
    public const string BUTTON_NAME = "BT_ITEM_M_001";

    public override string ParamTagName => "WD_ITEM001";

    public void SetParam(Sprite? image) => SetImage("IMAGE", "ITEM", image);
}

/// <summary>A costume kit: whose it is, how many there are, and whether it is locked or chosen.</summary>
public class UIStatusWdItem002 : UIStatusWdItem001
{
    public new const string BUTTON_NAME = "BT_ITEM_002";

    public override string ParamTagName => "WD_ITEM002";

    public bool Lock { set => SetActive("ICOM", "LOCK", value); }

    public bool Check { set => SetActive("ICOM", "CHECK", value); }

    public void SetParam(Sprite? image, string name, int num, int max, bool lockFlag, bool checkFlag, Sprite? iconImage)
    {
        SetParam(image);
        SetText("Text", "Name", name);
        SetNumber("MIN", num);
        SetNumber("MAX", max);
        SetImage("IMAGE", "CHARA_S", iconImage);
        (Lock, Check) = (lockFlag, checkFlag);
    }
}

/// <summary>A kit with the number that is to be sold, and what that brings.</summary>
public sealed class UIStatusWdItem003 : UIStatusWdItem002
{
    public new const string BUTTON_NAME = "BT_ITEM_003";

    public override string ParamTagName => "WD_ITEM003";

    public void SetParam(int num, int toralMoney)
    {
        SetActive("INFO", "SALE", num > 0);
        SetNumber("NUM", num);
        SetImageText("ImageText", "MONEY", ParamUtility.GetCoinImageText(toralMoney));
    }
}
