/*
 * Reports three kinds of gain: a player level, a badge enhancement and a school's experience. In
 * each dialog SetParam stores the values and returns the dialog for chaining, and Build writes
 * them into tagged elements, so SetParam comes first. The level and the badge are drawn once. The
 * crest also keeps a countdown that Update runs down, redrawing gauge, level and total from one
 * shared rate until nothing is left. Presses go to the inherited CloseOn with the name of the
 * closing button.
 */
using ZevLib;

/// <summary>The player's new level, with the AP and follow points before and after.</summary>
public sealed class DialogParts_17() : DialogPartsContent(17, "UserLVUPDialog")
{
    /// <summary>
    /// These values are the tags of the number elements in the template, so they can change only
    /// together with it.
    /// </summary>
    public const string OLD_LV = "oldLV";
    public const string OLD_POINT = "oldPoint";
    public const string OLD_FOLLOW = "oldFollow";
    public const string NEW_LV = "newLV";
    public const string NEW_POINT = "newPoint";
    public const string NEW_FOLLOW = "newFollow";

    /// <summary>
    /// Pairs each tag with its value, so that Build can write them in one loop. It is empty until
    /// SetParam has run, and Build then writes no numbers.
    /// </summary>
    private (string Tag, int Value)[] numbers = [];
    private DialogManager.CbFuncBtEvent? func;

    protected override Vector2 ExtraRoom => new(0, 50);

    public DialogParts_17 SetParam(
        int oldLV, int oldPoint, int oldFollow, int newLV, int newPoint, int newFollow, DialogManager.CbFuncBtEvent? func)
    {
        numbers =
        [
            (OLD_LV, oldLV), (OLD_POINT, oldPoint), (OLD_FOLLOW, oldFollow),
            (NEW_LV, newLV), (NEW_POINT, newPoint), (NEW_FOLLOW, newFollow),
        ];
        this.func = func;
        return this;
    }

    public override void Build()
    {
        foreach (var (tag, value) in numbers) _m_tagMgr.SetImageText("ImageText", tag, ParamUtility.GetCoinImageText(value));
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info) => CloseOn(info, "BtQs_C", func);
}

/// <summary>What an enhancement has added to a badge, and what it has cost.</summary>
public sealed class DialogParts_18() : DialogPartsContent(18, "BadgeStatusUp")
{
    public TInfo? info;

    protected override Vector2 ExtraRoom => new(0, 30);

    public DialogParts_18 SetParam(TInfo? info)
    {
        this.info = info;
        return this;
    }

    public override void Build()
    {
        // Without a badge the template's elements are left untouched, but the base still builds.
        if (info != null) Show(info);
        base.Build();
    }

    /// <summary>An arrow up or down; none where nothing has changed.</summary>
    public void GetIconUpdown(string markName, int value)
    {
        // A gain of 3 shows cell 0 and a change of -200 shows cell 1. For 0 the cell is still set
        // to 1, but the icon is hidden.
        _m_tagMgr.SetActive("ICON", markName, "ico_updown", value != 0);
        _m_tagMgr.SetImageCell("ICON", markName, "ico_updown", value > 0 ? 0 : 1);
    }

    public override bool CbBtEvent(EventInfo info) => CloseOn(info, "BtQs_C");

    private void Show(TInfo badge)
    {
        // Rarity counts from 1 and the cells from 0, so rarity 1 takes cell 0.
        _m_tagMgr.SetImageCell("ico_rea", badge.badgeRarity - 1);
        _m_tagMgr.LoadImage("Badge", "Image", badge.badgeImage);
        _m_tagMgr.SetText("Text", "TxtBadgeName", badge.badgeName);
        ShowGain("Lv", badge.badgeLevel, badge.addLV);
        ShowGain("Hp", badge.badgeHP, badge.addHP);
        ShowGain("Atk", badge.badgeATK, badge.addATK);
        ShowGain("Syusoku", badge.badgeConvergence, badge.addConvergence);
        // Hides the node around the present value that ShowGain has just written, and with it
        // whatever else lies under that node.
        _m_tagMgr.GetGameObject("ImageText", "ImgTxtSyusokuNow")?.Parent?.SetActive(false);
        ShowCoins("ImgTxtMoneyNow", badge.coin);
        // The cost is negative, so it is added: 5000 coins with a spendCoin of -1200 leave 3800.
        ShowCoins("ImgTxtMoneyNew", badge.coin + badge.spendCoin);

        GetIconUpdown("UPDOWN_LV", badge.addLV);
        GetIconUpdown("UPDOWN_HP", badge.addHP);
        GetIconUpdown("UPDOWN_ATK", badge.addATK);
        GetIconUpdown("UPDOWN_MONEY", badge.spendCoin);
        _m_tagMgr.SetActive("ICON", "SUCCESS_N", true);
        _m_tagMgr.SetActive("ICON", "SUCCESS_L", false);
    }

    private void ShowGain(string row, int before, int gain)
    {
        _m_tagMgr.SetNumber($"ImgTxt{row}Now", before);
        // The second number is the gain and not the new total: level 10 with a gain of 2 reads 10
        // and +2.
        _m_tagMgr.SetImageText("ImageText", $"ImgTxt{row}New", $"+{gain}");
    }

    /// <summary>The badge and the coins as they were before, and what was added.</summary>
    public sealed class TInfo
    {
        public int addLV;
        public int addHP;
        public int addATK;
        public int addConvergence;

        /// <summary>Negative for a cost.</summary>
        public int spendCoin;

        public int coin;
        public string badgeName = "";
        public string? badgeImage;
        public int badgeRarity;
        public int badgeLevel;
        public int badgeHP;
        public int badgeATK;
        public int badgeConvergence;
    }
}

/// <summary>A school's crest, whose gauge climbs to its new experience and celebrates each level on the way.</summary>
public sealed class DialogParts_30() : DialogPartsContent(30, "SchoolBadge")
{
    /// <summary>
    /// The length of the whole climb, in the unit of Time.Delta. It is the same however many levels
    /// are gained.
    /// </summary>
    public const float LevelUpTime = 2;

    private TInfo _m_info;

    /// <summary>What is left of the climb.</summary>
    private float _m_sec;

    /// <summary>The highest level that has been celebrated.</summary>
    private int nowlevel;

    protected override Vector2 ExtraRoom => new(0, -15);

    protected override bool Stacked => true;

    public DialogParts_30 SetParam(TInfo info)
    {
        (_m_info, _m_sec, nowlevel) = (info, LevelUpTime, info._m_old_level);
        return this;
    }

    /// <summary>
    /// Gives the level and the gauge's fill at a rate from 0, the old state, to 1, the new one.
    /// Each end is a level with the share of it that is filled, so the climb can pass through
    /// several levels.
    /// </summary>
    public (int Level, float Fill) GetLeap(float rate) => new LevelClimb(
        _m_info._m_old_level, LevelClimb.FillOf(_m_info._m_ole_exp, _m_info._m_old_exp_next),
        _m_info._m_level, LevelClimb.FillOf(_m_info._m_exp, _m_info._m_exp_next)).At(rate);

    public override void Build()
    {
        base.Build();
        _m_tagMgr.SetText("Text", "Txt_SchoolName", _m_info._m_title);
        _m_tagMgr.SetImageCell("bt_kousyo", _m_info._m_schoolID - 1);
        // Hidden until ShowClimb meets a level above nowlevel.
        _m_tagMgr.SetActive("Result", "LevelUp", false);
        // This total stands at its final value from the start, while Txt_Exp climbs towards it.
        _m_tagMgr.SetNumber("Txt_ExpNext", _m_info._m_exp_total_now);
        ShowClimb();
    }

    public override void Update()
    {
        // The exact comparison works because the step below stops at exactly 0. The call that
        // reaches 0 still draws the final state, and later ones do nothing.
        if (_m_sec == 0) return;
        _m_sec = MathF.Max(_m_sec - Time.Delta, 0);
        ShowClimb();
    }

    /// <summary>It takes no more room than it claims, or the last of four crests would hang out of the window.</summary>
    public override float LayoutWindow(Rect window, float height) => base.LayoutWindow(window, height) - ExtraRoom.Y;

    public override bool CbBtEvent(EventInfo info) => CloseOn(info, "BT_CLOSE");

    private void ShowClimb()
    {
        // A quarter of a sine wave makes the climb start fast and end gently: with half the time
        // left the rate is already about 0.71.
        var rate = MathF.Sin((1 - _m_sec / LevelUpTime) * MathF.PI / 2);
        var (level, fill) = GetLeap(rate);
        _m_tagMgr.SetSliderValue("Slider", "SchoolGage", fill);
        _m_tagMgr.SetNumber("Txt_Level", level);
        // The cast drops the fraction: from 100 to 200 at a rate of 0.71 it shows 171 at most, and
        // exactly 200 at the end.
        _m_tagMgr.SetNumber("Txt_Exp", (int)float.Lerp(_m_info._m_exp_total_old, _m_info._m_exp_total_now, rate));
        // Keeps the effect and the sound from starting again on every frame. A frame that passes
        // two levels at once celebrates once, since nowlevel jumps to the higher one.
        if (level <= nowlevel) return;

        nowlevel = level;
        _m_tagMgr.SetActive("Result", "LevelUp", true);
        _m_tagMgr.PlayAnim("Result", "LevelUp", "levelup", "defalt");
        SoundManager.Instance.playSE("se_0034", loop: false, volume: 1);
    }

    /// <summary>A crest before and after. Each experience counts within its level, the totals from the very start.</summary>
    public record struct TInfo(
        string _m_title,
        int _m_schoolID,
        int _m_old_level,
        int _m_ole_exp,
        int _m_old_exp_next,
        int _m_level,
        int _m_exp,
        int _m_exp_next,
        int _m_exp_total_old,
        int _m_exp_total_now);
}
