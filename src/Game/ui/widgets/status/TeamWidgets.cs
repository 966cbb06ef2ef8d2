/*
 * Shows names, HP and ATK for members, parties and saved teams, together with their small faces.
 * UIStatusAllParam006 is the editing view: SetParamTeam and SetParamMember fill separate halves
 * and can be called independently. The member half also shows how the totals would change, which
 * the caller must compute beforehand. UIStatusTeam001 builds its row from four
 * UIStatusAllPLCharaSD001 faces, the same class that UIStatusAllPLCharaSD002 extends with text and
 * numbers.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A name with HP and ATK.</summary>
public sealed class UIStatusAllParam002 : TagManager
{
    public override string ParamTagName => "ALL_PARA_002";

    /// <summary>
    /// ATK comes before HP here, the reverse of UIStatusAllParam005. Both are plain integers, so
    /// the compiler will not notice swapped arguments.
    /// </summary>
    public void SetParam(string name, int atk, int hp)
    {
        SetPlainText("Text", "Txt_Name", name);
        SetNumber("HPImgTxt", hp);
        SetNumber("ATKImgTxt", atk);
    }
}

/// <summary>A party's total HP and ATK.</summary>
public sealed class UIStatusAllParam005 : TagManager
{
    public override string ParamTagName => "ALL_PARA_005";

    public void SetParam(Packdata.Party party) => SetParam(party.TotalHp, party.TotalAtk);

    public void SetParam(int totalHP, int totalATK)
    {
        SetNumber("HpImgTxt", totalHP);
        SetNumber("AtkImgTxt", totalATK);
    }
}

/// <summary>The team that is being edited, and what the member in hand would change.</summary>
public sealed class UIStatusAllParam006 : TagManager
{
    private const string Group = "PARAM_06";

    public override string ParamTagName => "ALL_PARA_006";

    public void SetParamTeam(TInfoTeam team)
    {
        SetPlainText("Text", "TeamName", team._m_teamName);
        SetNumber("TotalHPImgTxt", team._m_totalHP);
        SetNumber("TotalAtkImgTxt", team._m_totalATK);
    }

    /// <summary>
    /// Null means that no member is in hand. The notice and the SELECT group are switched first, so
    /// that exactly one of them is visible before the early return.
    /// </summary>
    public void SetParamMember(TInfoMember? member)
    {
        SetActive("Text", "NotInfo", member == null);
        SetActive(Group, "SELECT", member != null);
        // The old name and numbers stay in the hidden group, and the next member overwrites them.
        if (member == null) return;

        SetText("Text", "MemberName", member._m_name);
        SetNumber("SelectHpImgTxt", member._m_hp);
        SetNumber("SelectAtkImgTxt", member._m_atk);
        SetDifference(member._m_addHp, "UPDOWN_HP", "HPUpImgTxt", "HPDownImgTxt");
        SetDifference(member._m_addAtk, "UPDOWN_ATK", "ATKUpImgTxt", "ATKDownImgTxt");
    }

    /// <summary>
    /// Shows a signed change as an arrow and a number without its sign. +120 writes 120 to the up
    /// text and picks cell 0, -35 writes 35 to the down text and picks cell 1, and 0 hides the
    /// whole group.
    /// </summary>
    private void SetDifference(int value, string group, string upText, string downText)
    {
        SetActive(Group, group, value != 0);
        SetActive("ImageText", upText, value > 0);
        SetActive("ImageText", downText, value < 0);
        // Stops here for 0, since no text or arrow is visible that could need a value.
        if (value == 0) return;
        // The cast comes before Math.Abs because the int version throws for int.MinValue, whose
        // positive counterpart does not fit in an int.
        SetNumber(value > 0 ? upText : downText, Math.Abs((long)value));
        SetImageCell(Group, group, "ico_updown", value > 0 ? 0 : 1);
    }

    /// <summary>The team's name and totals.</summary>
    public sealed class TInfoTeam
    {
        public string _m_teamName = "";
        public int _m_totalHP;
        public int _m_totalATK;
    }

    /// <summary>A member, and by how much the totals would change with them.</summary>
    public sealed class TInfoMember
    {
        public string _m_name = "";
        public int _m_hp;
        public int _m_atk;
        /// <summary>
        /// Signed, as is _m_addAtk: positive raises the total, negative lowers it, and 0 hides the
        /// difference.
        /// </summary>
        public int _m_addHp;
        public int _m_addAtk;
    }
}

/// <summary>A member's name, HP and ATK.</summary>
public sealed class UIStatusAllCharaInfo001 : TagManager
{
    public override string ParamTagName => "ALL_CHARA_INFO_001";

    /// <summary>
    /// The record last given to the TInfo overload, or null if there was none. Filling the block
    /// from a Packdata.Member leaves it unchanged.
    /// </summary>
    public TInfo? info { get; private set; }

    public void SetParam(Packdata.Member member) => Show(member.master_character.name, member.total_hp, member.total_atk);

    public void SetParam(TInfo info)
    {
        // Keeps the caller's object, not a copy, so later changes to it are visible through info
        // but not on screen until SetParam runs again.
        this.info = info;
        Show(info.name, info.hp, info.atk);
    }

    private void Show(string name, int hp, int atk)
    {
        SetText("Text", "TxtName", name);
        SetNumber("ImgTxtHP", hp);
        SetNumber("ImgTxtATK", atk);
    }

    /// <summary>What the block shows.</summary>
    public sealed class TInfo
    {
        public string name = "";
        public int hp;
        public int atk;
    }
}

/// <summary>A character's small face. Its template part is chara_icon.</summary>
public class UIStatusAllPLCharaSD001 : TagManager
{
    public override string ParamTagName => "ALL_PL_CHARA_SD_001";

    /// <summary>
    /// Read from the icon itself rather than from a field, so there is no second copy to keep in
    /// step.
    /// </summary>
    public Sprite? image => GetImage("Icon", "SD_Chara_Icon");

    public void SetImage(Sprite? image) => SetImage("Icon", "SD_Chara_Icon", image);

    public void SetParam(TListInfo info) => SetImage(info.image);

    public Sprite? Getimage() => image;

    /// <summary>A member of a list, of which the icon shows only the picture.</summary>
    public record struct TListInfo(string name, int hp, int atk, int loveLV, Sprite? image);
}

/// <summary>A small face with name, strength and affection.</summary>
public sealed class UIStatusAllPLCharaSD002 : UIStatusAllPLCharaSD001
{
    public override string ParamTagName => "ALL_PL_CHARA_SD_002";

    public void SetParam(TInfo info)
    {
        // Uses the inherited method, so the face is drawn in the same part as on the plain icon.
        SetImage(info._m_image);
        SetText("Text", "TxtName", info._m_name);
        SetNumber("ImgTxtHp", info._m_hp);
        SetNumber("ImgTxtAtk", info._m_atk);
        SetNumber("ImgTxtHeart", info._m_heart);
    }

    /// <summary>What the card shows.</summary>
    public sealed class TInfo
    {
        public string _m_name = "";
        public int _m_hp;
        public int _m_atk;
        public int _m_heart;
        public Sprite? _m_image;
    }
}

/// <summary>A saved team: its name, totals and four faces.</summary>
public sealed class UIStatusTeam001 : TagManager
{
    /// <summary>
    /// The template needs one face part for each of these, from Member01 to Member04.
    /// </summary>
    public const int MAX_TEAM_MEMBER = 4;

    public void SetParam(TInfo info)
    {
        SetPlainText("Text", "Team_Txt", info.teamName);
        SetNumber("ImageTxt_Total_HP", info.totalHP);
        SetNumber("ImageTxt_Total_ATK", info.totalATK);
        // Goes through all four places, not through the list: with two images, Member03 and
        // Member04 get null, which clears faces left from an earlier team. Images past the fourth
        // are ignored.
        for (var i = 0; i < MAX_TEAM_MEMBER; i++)
            CreateParamTag<UIStatusAllPLCharaSD001>("TeamParam", $"Member{i + 1:D2}").SetImage(info.images.ElementAtOrDefault(i));
    }

    /// <summary>What the row shows.</summary>
    public sealed class TInfo
    {
        public string teamName = "";
        /// <summary>
        /// The position in the list decides the place, so a null entry keeps a gap where a member
        /// is missing.
        /// </summary>
        public List<Sprite?> images = [];
        public int totalHP;
        public int totalATK;
    }
}
