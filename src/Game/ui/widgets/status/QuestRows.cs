using ZevLib.SpriteStudioEngine.Utility;
using static UIStatusWdItemM001;

/// <summary>The quest that is about to start, in its dialog.</summary>
public sealed class UIStatusAllParamList006 : TagManager
{
    private const int Routes = 3;

    public override string ParamTagName => "ALL_PARA_LIST_006";

    /// <summary>The chapter's title is told only once a route is done, and the rewards' pictures never.</summary>
    public void SetParam(Packdata.Quest quest, Sprite? item01 = null, Sprite? item02 = null, Sprite? item03 = null)
    {
        if (Enumerable.Range(1, Routes).Any(quest.IsRouteDone)) SetText("Text", "NumTitleTxt", quest.master_quest.main_title);
        SetText("Text", "TitleTxt", quest.master_quest.sub_title);
        SetNumber("UseAP", quest.master_quest.required_ap);
        SetNumber("NumMax", Routes);
        SetActive("Icon", "Icon_Clear", quest.db_quest is { quest_end: not 0 });
        SetActive("Icon", "Icon_New", quest.db_quest is null or { count: 0 });
    }
}

/// <summary>A quest to choose, with its cost and rewards.</summary>
public sealed class UIStatusAllParamList015 : TagManager
{
    public override string ParamTagName => "ALL_PARA_LIST_015";

    public void SetParam(TInfo info)
    {
        SetText("Text", "TITLE", info._m_title);
        SetText("Text", "DIF", $"難易度  {info._m_diff}");
        SetNumber("USE_AP", Math.Abs((long)info._m_use_ap));
        SetNumber("COMPLETE", Math.Clamp(info._m_complete, 0, 100));
        SetReward("001", info._m_item01);
        SetReward("002", info._m_item02);
        SetReward("003", info._m_item03);
        SetActive("ICON", "CLEAR", info._m_clearFlag);
        SetActive("ICON", "NEW", info._m_newFlag);
    }

    private void SetReward(string cell, TItemInfo item) => CreateParamTag<UIStatusWdItemM001>("ITEM", cell)
        .SetParam(item._m_complete ? CompleteStamp : NoStamp, item._m_image, item._m_assetID);

    /// <summary>What the row shows.</summary>
    public class TInfo
    {
        public int _m_quest_id;
        public string _m_title = "";
        public int _m_use_ap;
        public string _m_diff = "";
        public int _m_complete;
        public bool _m_clearFlag;
        public bool _m_newFlag;
        public TItemInfo _m_item01 = new();
        public TItemInfo _m_item02 = new();
        public TItemInfo _m_item03 = new();

        /// <param name="index">From 1; any but 2 and 3 means the first.</param>
        public void SetItemTagInfo(int index, TItemInfo item)
        {
            if (index == 2) _m_item02 = item;
            else if (index == 3) _m_item03 = item;
            else _m_item01 = item;
        }
    }

    /// <summary>One reward; an empty one shows nothing.</summary>
    public sealed class TItemInfo
    {
        public Sprite? _m_image;
        public bool _m_complete;
        public string? _m_assetID;
    }
}

/// <summary>A friend who can come along on a quest.</summary>
public sealed class UIStatusAllParamList016 : TagManager
{
    public override string ParamTagName => "ALL_PARA_LIST_016";

    public void SetParam(TInfo? info)
    {
        if (info == null)
        {
            SetParamNone();
            return;
        }

        ShowDetails(true);
        SetPlainText("Text", "TITLE", info._m_title);
        SetNumber("HP", info._m_hp);
        SetNumber("ATK", info._m_atk);
        SetActive("ICON", "CLEAR", info._m_clearFlag);
        SetActive("ICON", "NEW", info._m_newFlag);
        SetImage(info._m_charaImage);
        LoadImage("IMAGE", "FLONT", info._m_assetID, SetImage);
    }

    public void SetImage(Sprite? image)
    {
        foreach (var part in (ReadOnlySpan<string>)["SHADOW", "FLONT"])
        {
            SetActive("IMAGE", part, image != null);
            SetImage("IMAGE", part, image);
        }
    }

    /// <summary>The row for going alone.</summary>
    public void SetParamNone()
    {
        SetImage(null);
        ShowDetails(false);
        SetActive("Text", "TITLE", true);
        SetText("Text", "TITLE", "連れて行かない");
    }

    private void ShowDetails(bool shown) => SetActiveAll(shown, "ImageText", "Text", "IMAGE", "ICON");

    /// <summary>What the row shows, and the key by which the server knows the friend.</summary>
    public class TInfo : UIStatusAllParamList017.TInfo
    {
        public int _m_follow_id;
        public string _m_cache_key = "";
        public int _m_hp;
        public int _m_atk;
        public string? _m_assetID;
    }
}

/// <summary>A story of the collection.</summary>
public sealed class UIStatusAllParamList017 : TagManager
{
    public override string ParamTagName => "ALL_PARA_LIST_017";

    /// <summary>Without a record the row is hidden for good.</summary>
    public void SetParam(TInfo? info)
    {
        if (info == null)
        {
            SetActive(false);
            return;
        }

        SetText("Text", "TITLE", info._m_title);
        SetImage("IMAGE", "CHARA", info._m_charaImage);
        SetActive("ICON", "CLEAR", info._m_clearFlag);
        SetActive("ICON", "NEW", info._m_newFlag);
    }

    /// <summary>What the row shows.</summary>
    public class TInfo
    {
        public string _m_title = "";
        public Sprite? _m_charaImage;
        public bool _m_clearFlag;
        public bool _m_newFlag;
    }
}
