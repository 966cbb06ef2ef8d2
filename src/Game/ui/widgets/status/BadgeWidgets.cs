/*
 * Fills the badge and character blocks of a status display from plain info objects, writing each
 * value to a named tag. UIStatusSkillPanel holds the state that two of the blocks share: the last
 * info shown and which skills are in view. Their SetParam writes the other values and then calls
 * ShowSkills, which asks SkillsOf for the texts; ChangeViewSkill later redraws them from the
 * stored info. The third block has no such switch and shows its skills all at once.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A panel whose button switches its text between the equipped skills and the event's.</summary>
public abstract class UIStatusSkillPanel<T>(string textTag, string buttonName) : TagManager where T : class
{
    /// <summary>
    /// Null until ShowSkills first runs; kept so that a switch of view can redraw without the
    /// caller passing the info again.
    /// </summary>
    public T? setInfo { get; private set; }

    /// <summary>
    /// Belongs to the panel, not to the info, so the chosen view carries over when another
    /// character or badge is shown.
    /// </summary>
    public bool viewEvSkill { get; private set; }

    /// <summary>
    /// Flips the view even before there is an info; the first ShowSkills then follows the new
    /// choice.
    /// </summary>
    public void ChangeViewSkill()
    {
        viewEvSkill = !viewEvSkill;
        if (setInfo != null) ShowSkills(setInfo);
    }

    /// <summary>
    /// First and Second are shown together on two lines, Event by itself.
    /// </summary>
    protected abstract (string First, string Second, string Event) SkillsOf(T info);

    protected void ShowSkills(T info)
    {
        setInfo = info;
        var skills = SkillsOf(info);
        var names = viewEvSkill ? skills.Event : $"{skills.First}\n{skills.Second}";
        // Two empty equipped skills still join to a lone line break, so the test has to be for
        // white space, not just for an empty string.
        SetText("Text", textTag, string.IsNullOrWhiteSpace(names) ? "なし" : names);
        // The label names the view now on display, not the one that a press leads to.
        SetButtonText(buttonName, viewEvSkill ? "イベント特攻" : "装備スキル");
    }
}

/// <summary>The character whose badges are being changed.</summary>
public sealed class UIStatusAllParam003() : UIStatusSkillPanel<UIStatusAllParam003.TInfo>("TxtSkilName", "BT_BadgeChange_Skill")
{
    public override string ParamTagName => "ALL_PARA_003";

    public void SetParam(TInfo info)
    {
        SetImage("PARAM03", "SD_CHARA", info._m_image);
        SetHP(info._m_hp);
        SetATK(info._m_atk);
        SetNumber("HEARTImgTxt", info._m_love);
        SetText("Text", "TxtName", info._m_name);
        HideIfPresent("Icon", "EVENT");
        ShowSkills(info);
    }

    public void SetHP(int hp) => SetNumber("HPImgTxt", hp);

    public void SetATK(int atk) => SetNumber("ATKImgTxt", atk);

    protected override (string, string, string) SkillsOf(TInfo info) => (info._m_skill0, info._m_skill1, info._m_EvSkill);

    /// <summary>What the panel shows.</summary>
    public sealed class TInfo
    {
        public Sprite? _m_image;
        public int _m_hp;
        public int _m_atk;
        public int _m_love;
        public string _m_name = "";
        public string _m_skill0 = "";
        public string _m_skill1 = "";
        public string _m_EvSkill = "";
    }
}

/// <summary>The badge that is chosen for growing or selling.</summary>
public sealed class UIStatusAllParam008() : UIStatusSkillPanel<UIStatusAllParam008.TInfo>("TxtSkilTitle", "BT_PARAM_008_EVENT")
{
    private const string BonusButton = "BT_PARAM_008_BONUS";

    public override string ParamTagName => "ALL_PARA_008";

    /// <summary>
    /// Null returns before ShowSkills, so setInfo and the skill text keep what they had from the
    /// previous badge.
    /// </summary>
    public void SetParam(TInfo? info)
    {
        Show(info);
        if (info == null) return;
        // Asks first, so a template without this button is passed over.
        if (HasButton(BonusButton)) SetButtonActive(BonusButton, false);
        ShowSkills(info);
    }

    /// <summary>Leaves the skills as they are.</summary>
    public void SetParam(Packdata.Badge? badge, List<Packdata.Character> characters) =>
        Show(badge is null ? null : TInfo.Of(badge, characters, unknownOwner: "キャラ名"));

    /// <summary>
    /// Comes into sight only when Show gets null, so it can be set before or after that.
    /// </summary>
    public void SetNoneText(string text) => SetText("Text", "TxtNoneSelect", text);

    protected override (string, string, string) SkillsOf(TInfo info) => (info.skillName[0], info.skillName[1], info.evSkill);

    /// <summary>
    /// Serves both SetParam overloads. The badge details and the text for no choice are switched in
    /// opposition, so one of them is in view at a time. Skills are left out here because an info
    /// made by TInfo.Of carries none.
    /// </summary>
    private void Show(TInfo? info)
    {
        SetActive("PARAM", "SELECT", info != null);
        SetActive("Text", "TxtNoneSelect", info == null);
        if (info == null) return;

        SetText("Text", "TxtCharaName", info.charaName);
        SetText("Text", "TxtBadgeName", info.badgeName);
        SetNumber("LvImgTxt_L", info.level);
        SetNumber("LvImgTxt_R", info.maxLevel);
        SetNumber("HpImgTxt", info.hp);
        SetNumber("AtkImgTxt", info.atk);
        // A badge with convergence 0 hides this tag; the "+0" is still written to it, but out of
        // sight.
        SetActive("ImageText", "SyusokuImgTxt", info.convergence > 0);
        SetImageText("ImageText", "SyusokuImgTxt", $"+{info.convergence}");
        HideIfPresent("PARAM", "REA");
        // Rarity counts from 1 and the picture cells from 0, so rarity 3 takes cell 2.
        SetImageCell(UIStatusAllParamBadge.TAG_CELL_NAME, info.rarity - 1);
        LoadImage("Badge", "Image", info.badgeImage);
    }

    /// <summary>What the block shows.</summary>
    public sealed class TInfo
    {
        /// <summary>
        /// TInfo.Of looks the owner up by reading each character's asset_id as a number, so "0012"
        /// matches chara_id 12. Ids that are not numbers are skipped, the first match wins, and
        /// unknownOwner stands in when there is none.
        /// </summary>
        public string charaName = "";
        public string badgeName = "";
        public string? badgeImage;
        public int level;
        public int maxLevel;
        public int hp;
        public int atk;
        public int convergence;
        public int rarity;
        /// <summary>
        /// SkillsOf reads places 0 and 1, so a replacement array needs at least two entries.
        /// </summary>
        public string[] skillName = ["", ""];
        public string evSkill = "";

        /// <summary>All but the skills.</summary>
        public static TInfo Of(Packdata.Badge badge, List<Packdata.Character> characters, string unknownOwner) => new()
        {
            charaName = characters.Select(character => character.master_character)
                .FirstOrDefault(master => uint.TryParse(master.asset_id, out var id) && id == badge.master_badge.chara_id)
                ?.name ?? unknownOwner,
            badgeName = badge.master_badge.name,
            badgeImage = badge.master_badge.asset_id,
            level = badge.db_badge.level,
            maxLevel = (int)badge.master_badge.max_level,
            hp = badge.status.hp,
            atk = badge.status.atk,
            convergence = badge.db_badge.convergence,
            rarity = (int)badge.master_badge.rarity,
        };
    }
}

/// <summary>All about one badge, with its skills spelt out.</summary>
public sealed class UIStatusAllParam011 : TagManager
{
    public override string ParamTagName => "ALL_PARA_011";

    /// <summary>
    /// Null hides the whole block and leaves its old texts in place until the next info overwrites
    /// them.
    /// </summary>
    public void SetParam(TInfo? info)
    {
        SetActive(info != null);
        if (info == null) return;

        SetText("Text", "TxtName", info._m_name);
        HideIfPresent("ImageText", "ImgTxtName");
        SetNumber("ImgTxtBadgely", info._m_level);
        SetNumber("ImgTxtHp", info._m_hp);
        SetNumber("ImgTxtAtk", info._m_atk);
        SetNumber("ImgTxtSyusoku", info._m_syusoku);
        SetText("Text", "TxtEvSkill", info._m_evSkillName);
        SetText("Text", "TxtEvSkillContent", info._m_evSkillContent);
        // The tags carry two-digit numbers from 00: skill 1 goes to TxtSkill_01 and
        // TxtSkillExp_01.
        for (var skill = 0; skill < 2; skill++)
        {
            SetText("Text", $"TxtSkill_{skill:D2}", info._m_skillName[skill]);
            SetText("Text", $"TxtSkillExp_{skill:D2}", info._m_skillContent[skill]);
        }
    }

    /// <summary>What the block shows.</summary>
    public sealed class TInfo
    {
        public string _m_name = "";
        public int _m_name_count;
        public int _m_level;
        public int _m_hp;
        public int _m_atk;
        public int _m_syusoku;
        public string _m_evSkillName = "";
        public string _m_evSkillContent = "";
        /// <summary>
        /// This array and the next run in parallel, name and description at the same index, and
        /// SetParam reads two entries of each.
        /// </summary>
        public string[] _m_skillName = ["", ""];
        public string[] _m_skillContent = ["", ""];
    }
}
