using VeskJ.UI;
using ZevLib;

/// <summary>The lists of things that the player has got.</summary>
public abstract class DialogParts_10(string tagName) : DialogPartsContent(10, tagName);

/// <summary>Items under a heading, each with its picture and a line of text.</summary>
public sealed class DialogParts_10_001() : DialogParts_10("List001")
{
    public IReadOnlyList<TInfo> listInfo = [];

    /// <summary>Never called: the rows load their pictures themselves.</summary>
    public SetImageFunc? setImageFunc;

    public string title = "";

    public delegate void SetImageFunc(UIStatusAllParamList003 row, string? imagePath);

    public DialogParts_10_001 SetParam(IReadOnlyList<TInfo> listInfo, SetImageFunc? func, string title)
    {
        (this.listInfo, setImageFunc, this.title) = (listInfo, func, title);
        return this;
    }

    public override void Build()
    {
        _m_tagMgr.SetText("Text", "TitleText", title);
        ShowRows("List001", listInfo, (row, item) =>
            row.CreateParamTag<UIStatusAllParamList003>().SetParam(item.text, null, item.imagePath));
        base.Build();
    }

    /// <summary>One row. Its picture is the one that the path names.</summary>
    public sealed class TInfo
    {
        public string text = "";
        public string? imagePath;
        public Sprite? image;
    }
}

/// <summary>A list that nothing fills.</summary>
public sealed class DialogParts_10_002() : DialogParts_10("List002")
{
    public void SetParam() { }
}

/// <summary>The rewards for a first clear. A press on one puts its name above them; OK closes before it calls back.</summary>
public sealed class DialogParts_10_003() : DialogParts_10("List003")
{
    public IReadOnlyList<TInfo> itemInfo = [];
    public DialogManager.CbFuncBtEvent? func;

    protected override Vector2 ExtraRoom => new(0, -20);

    public DialogParts_10_003 SetParam(IReadOnlyList<TInfo> info, DialogManager.CbFuncBtEvent? func)
    {
        (itemInfo, this.func) = (info, func);
        return this;
    }

    public override void Build()
    {
        _m_tagMgr.SetText("Text", "TitleText", "(初クリア報酬を受け取れるのは１回だけです)\n(アイテムはプレゼントボックスに送られます)");
        ShowRows("List003", itemInfo, (row, item) =>
            row.CreateParamTag<UIStatusWdItemM001>().SetParam(UIStatusWdItemM001.NoStamp, item.image, item.assetID));
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info)
    {
        if (ClickedButton(info) != "BT_ITEM_M_001") return CloseOn(info, "BtQs_C", func);
        _m_tagMgr.SetText("Text", "TitleText", itemInfo[info.buttonID].itemName);
        return true;
    }

    /// <summary>One reward.</summary>
    public sealed class TInfo
    {
        public string itemName = "";
        public string? assetID;
        public Sprite? image;
    }
}

/// <summary>Kits or clothes, between a question or a result and the count or the coins that change.</summary>
public sealed class DialogParts_08_part_003() : DialogPartsContent(8, "DyeKitInfo")
{
    public PARAM_TYPE type;
    public string q_txt = "";
    public string r_txt = "";
    public IReadOnlyList<UIStatusAllParamList018.TInfo> listInfo = [];
    public int sellMoney;
    public int newMoney;
    public int oldMoney;

    /// <summary>A question with a count, a result with a count, a sale.</summary>
    public enum PARAM_TYPE { NotMoney2, NotMoney1, Money }

    public DialogParts_08_part_003 SetParam(
        PARAM_TYPE type, string q_txt, string r_txt, IReadOnlyList<UIStatusAllParamList018.TInfo> setList)
    {
        (this.type, this.q_txt, this.r_txt, listInfo) = (type, q_txt, r_txt, setList);
        return this;
    }

    public DialogParts_08_part_003 SetMoney(int sellMoney, int newMoney, int oldMoney)
    {
        (this.sellMoney, this.newMoney, this.oldMoney) = (sellMoney, newMoney, oldMoney);
        return this;
    }

    public override void Build()
    {
        foreach (var form in Enum.GetValues<PARAM_TYPE>()) _m_tagMgr.SetActive("PARAM", $"{form}", form == type);
        _m_tagMgr.SetText("PARAM", $"{type}", "Text", "Txt_Q", q_txt);
        if (type != PARAM_TYPE.Money) _m_tagMgr.SetText("PARAM", $"{type}", "Text", "Txt_R", r_txt);
        ShowCoins("SellMoney", sellMoney);
        ShowCoins("NewMoney", newMoney);
        ShowCoins("OldMoney", oldMoney);
        ShowRows("DialogList", listInfo, (row, kit) => row.CreateParamTag<UIStatusAllParamList018>().SetParam(kit));
        base.Build();
    }
}

/// <summary>What was taken out of the present box and when, the latest first.</summary>
public sealed class DialogParts_11() : DialogPartsContent(11, "GetItemHistoryList")
{
    public List<Packdata.Present> presents = [];

    public DialogParts_11 SetParam(IEnumerable<Packdata.Present> valueList)
    {
        presents = [.. valueList.Where(present => present.received_at_ut >= 0).OrderByDescending(present => present.received_at_ut)];
        return this;
    }

    public override void Build()
    {
        ShowRows("TextList", presents, (row, present) =>
            row.SetText("Text", "Txt_Info", $"{Define.GetTimeText(Define.GetTime(present.received_at_ut))}\n{present.Name}"));
        base.Build();
    }
}
