using ZevLib;
using static DialogManager;

/// <summary>A body that shows badges, which are only to be looked at.</summary>
public abstract class DialogPartsBadges(int template, string tagName) : DialogPartsContent(template, tagName)
{
    /// <param name="badge">Null hides the place.</param>
    protected UIStatusAllParamBadge ShowBadge(string tagType, string tagName, UIStatusAllParamBadge.TInfo? badge)
    {
        var icon = _m_tagMgr.CreateParamTag<UIStatusAllParamBadge>(tagType, tagName);
        icon.SetButtonEnableFlag(UIStatusAllParamBadge.BUTTON_NAME, false);
        icon.SetParam(badge);
        return icon;
    }
}

/// <summary>Before an enhancement: the badge, its new level, and what is left of the coins. OK leaves closing to the callback.</summary>
public sealed class DialogParts_04_part_002() : DialogPartsBadges(4, "BadgeParaView")
{
    public UIStatusAllParamBadge.TInfo part_002_info = new();
    public int part_002_newLv;
    public int part_002_coin;

    /// <summary>Negative for a cost.</summary>
    public int part_002_spend;

    public CbFuncBtEvent? cbRightFunc;

    protected override Vector2 ExtraRoom => new(0, 40);

    public DialogParts_04_part_002 SetParam(UIStatusAllParamBadge.TInfo info, int newLv, int coin, int spend, CbFuncBtEvent? cbFunc)
    {
        (part_002_info, part_002_newLv, part_002_coin, part_002_spend, cbRightFunc) = (info, newLv, coin, spend, cbFunc);
        return this;
    }

    public override void Build()
    {
        ShowBadge("Dialog002", "BadgeItem00", part_002_info);
        _m_tagMgr.SetText("Text", "Txt_002", "よろしいですか？");
        _m_tagMgr.SetNumber("ImgTxtLvNow", part_002_info._m_level);
        _m_tagMgr.SetNumber("ImgTxtLvNew", part_002_newLv);
        _m_tagMgr.SetActive("Value", "TypeSell", false);
        ShowCoins("ImgTxtCoinNow", part_002_coin);
        ShowCoins("ImgTxtCoinSpend", part_002_spend);
        ShowCoins("ImgTxtCoinNew", part_002_coin + part_002_spend);
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info) => CloseOn(info, "BtQs_L") || Answer(info, "BtQs_R", cbRightFunc);
}

/// <summary>Badges that are to be sold, with what they bring; or those that cannot be sold, because they are protected.</summary>
public sealed class DialogPartsCenterViewItem03() : DialogPartsBadges(4, "BadgesView")
{
    public const string BADGE_NAME = "BadgeItem";
    public const string OLD_MONEY = "oldMoney";
    public const string ADD_MONEY = "ImgTxtAddCoin";
    public const string NEW_MONEY = "newMoney";
    public const string TAG_ICON_TITLE = "Title";
    public const string TAG_MATH_PARA = "Suji_para";
    public const string TAG_MATH_SELL = "Sell";
    public const int MAX_BADGE_COUNT = 10;

    public SellData? sellData;
    public bool notMoneyState;

    protected override Vector2 ExtraRoom => new(0, 20);

    public DialogPartsCenterViewItem03 SetParam(SellData? sellData, bool NotMoneyState)
    {
        (this.sellData, notMoneyState) = (sellData, NotMoneyState);
        return this;
    }

    public override void Build()
    {
        base.Build();
        if (sellData == null) return;
        ShowCoins(OLD_MONEY, sellData.money);
        _m_tagMgr.SetImageText("ImageText", ADD_MONEY, $"+{ParamUtility.GetCoinImageText(sellData.addMoney)}");
        ShowCoins(NEW_MONEY, sellData.money + sellData.addMoney);
        ShowCoins("ImgTxtCoinSell", sellData.addMoney);
        for (var i = 0; i < MAX_BADGE_COUNT; i++) ShowBadge("Dialog003", $"{BADGE_NAME}{i:D2}", sellData.infos.ElementAtOrDefault(i));
        if (notMoneyState) Warn();
    }

    private void Warn()
    {
        _m_tagMgr.SetText("Text", "Txt_Title", "");
        _m_tagMgr.SetText("Text", "Txt_Center", "売却対象に保護されたバッジが含まれています");
        _m_tagMgr.SetActive("Text", "Txt_Advice", true);
        _m_tagMgr.SetActive("Icon", TAG_ICON_TITLE, false);
        _m_tagMgr.SetActive("Math", TAG_MATH_PARA, false);
        _m_tagMgr.SetActive("Math", TAG_MATH_SELL, false);
    }

    /// <summary>The coins before the sale, its price, and the badges.</summary>
    public sealed record SellData(int money, int addMoney, IReadOnlyList<UIStatusAllParamBadge.TInfo> infos);
}

/// <summary>All about one badge, and the button that protects it.</summary>
public sealed class DialogParts_08_part_002() : DialogPartsBadges(8, "BadgeInfo")
{
    public UIStatusAllParamBadge.TInfo part_002_info = new();
    public TInfo tInfo = new();

    /// <summary>Changes the lock of <see cref="part_002_info"/>.</summary>
    public CbFuncBtEvent? cbLock;

    private UIStatusAllParamBadge? icon;

    public DialogParts_08_part_002 SetParam(UIStatusAllParamBadge.TInfo info, TInfo details, CbFuncBtEvent? cbLock)
    {
        (part_002_info, tInfo, this.cbLock) = (info, details, cbLock);
        return this;
    }

    public override void Build()
    {
        base.Build();
        ShowIcon(part_002_info);
        _m_tagMgr.SetText("Text", "TXT_BadgeName", $"　{tInfo.badgeName}");
        _m_tagMgr.SetImageText("ImageText", "ImgTxt_LV", $"{part_002_info._m_level}/{tInfo.maxLV}");
        _m_tagMgr.SetImageText("ImageText", "ImgTxt_Convert", part_002_info._m_syuusoku > 0 ? $"+{part_002_info._m_syuusoku}" : "");
        _m_tagMgr.SetActive("Text", "TXT_NoConvert", part_002_info._m_syuusoku <= 0);
        _m_tagMgr.SetNumber("ImgTxt_HP", tInfo.hp);
        _m_tagMgr.SetNumber("ImgTxt_ATK", tInfo.atk);
        _m_tagMgr.SetText("Text", "TXT_Illust", tInfo.illustName);
        for (var skill = 0; skill < TInfo.Skills; skill++)
        {
            _m_tagMgr.SetText("Text", $"TXT_SkillName{skill + 1:D3}", tInfo.skillName[skill]);
            _m_tagMgr.SetText("Text", $"TXT_Skill{skill + 1:D3}", tInfo.skillInfo[skill]);
            _m_tagMgr.SetActive("Text", $"TXT_NoSkill{skill + 1:D3}", string.IsNullOrEmpty(tInfo.skillName[skill]));
        }
    }

    public override bool CbBtEvent(EventInfo info)
    {
        if (ClickedButton(info) != "BT_Lock") return CloseOn(info, "BT_CLOSE");
        cbLock?.Invoke();
        ShowLock();
        return false;
    }

    private void ShowIcon(UIStatusAllParamBadge.TInfo badge)
    {
        icon = ShowBadge("PARAM", "ALL_PARA_BADGE", badge);
        icon.VisibleAllParam(false);
        icon.SetActive(UIStatusAllParamBadge.TAG_CELL_NAME, true);
        icon.VisibleFavorite(badge._m_favorite);
        icon.SetVisibleLevel(false);
        ShowLock();
    }

    private void ShowLock()
    {
        icon?.VisibleLock(part_002_info._m_lock);
        _m_tagMgr.SetButtonText("BT_Lock", part_002_info._m_lock ? "保護をはずす" : "保護する");
    }

    /// <summary>What the icon's record does not hold. A skill that is not there yet has empty texts.</summary>
    public sealed class TInfo
    {
        public const int Skills = 2;

        public string growType = "";
        public string maxParam = "";
        public string illustName = "";
        public string[] skillName = ["", ""];
        public string[] skillInfo = ["", ""];
        public string badgeName = "";
        public int maxLV;
        public int hp;
        public int atk;
        public uint badgeID;
    }
}

/// <summary>The badges of a draw: a single one large, otherwise up to nine. OK closes it before it calls back.</summary>
public sealed class DialogParts_28() : DialogPartsBadges(28, "Dialog_028_{0}Gacha")
{
    public const int BADGE_MAX = 9;

    private const int PerRow = 3;

    public IReadOnlyList<UIStatusAllParamBadge.TInfo> infos = [];
    public CbFuncBtEvent? func;

    public override string TagName => string.Format(base.TagName, Places);

    protected override Vector2 ExtraRoom => new(Places == 1 ? 30 : 0, 0);

    private int Places => infos.Count == 1 ? 1 : BADGE_MAX;

    public DialogParts_28 SetParam(IReadOnlyList<UIStatusAllParamBadge.TInfo> infos, CbFuncBtEvent? func)
    {
        (this.infos, this.func) = (infos, func);
        return this;
    }

    public override void Build()
    {
        base.Build();
        for (var i = 0; i < Places; i++)
        {
            var badge = infos.ElementAtOrDefault(i);
            badge?._m_levelFlag = false;
            ShowBadge("BADGE", $"Badge_{i:D2}", badge);
        }

        // The first run brings three, and six empty places would look like a loss.
        if (infos.Count == PerRow) _m_tagMgr.PlayAnim("BADGE", "Places", "row", loop: true);
    }

    public override bool CbBtEvent(EventInfo info) => CloseOn(info, "BtQs_C", func);
}

/// <summary>The filter and the order of a list of badges.</summary>
public sealed class DialogParts_02() : DialogPartsFilterChoice(Badges)
{
    public BadgeDragDropEvent? _m_DDEvent;
    public Localdata.LocalDataSet? data;

    public DialogParts_02 SetParam(BadgeDragDropEvent ddEvent, CbFuncBtEvent? func, Localdata.LocalDataSet? data)
    {
        (_m_DDEvent, this.func, this.data, Chosen) = (ddEvent, func, data, ((int)ddEvent.filterType, (int)ddEvent.sortType));
        return this;
    }

    public void BtProcess(BadgeDragDropEvent.FilterType filter, BadgeDragDropEvent.SortType sort) =>
        _m_DDEvent?.FilterList(filter, sort, data);

    protected override void Apply(int filter, int sort) =>
        BtProcess((BadgeDragDropEvent.FilterType)filter, (BadgeDragDropEvent.SortType)sort);
}
