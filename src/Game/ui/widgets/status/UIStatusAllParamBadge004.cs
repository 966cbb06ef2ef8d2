/*
 * Puts one member's values on a card and then decides by mode which of them can be seen. BadgeInit
 * binds the card to its object and has to come before SetParam. Both SetParam overloads hide the
 * text groups, let Fill write the values, then switch on the labels that the mode needs; one takes
 * a prepared TInfo, the other builds it from a member's rows. The two badges are filled through
 * UIStatusAllParamBadge, reached by their button names.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The member card: name, affection, strength and both badges, as far as its mode shows them.</summary>
public sealed class UIStatusAllParamBadge004 : TagManager
{
    public const string TAG_ImgTxt_Heart = "ImgTxtHeart";
    public const string TAG_ImgTxt_HP = "ImgTxtHp";
    public const string TAG_ImgTxt_ATK = "ImgTxtAtk";
    public const string TAG_TXT_NAME = "TxtName";
    public const string TAG_TXT_HP = "TXTHP";
    public const string TAG_TXT_ATK = "TXTATK";
    public const string TAG_PARAM_STATE = "BADGE_STATE";
    public const string TAG_TXT_Release = "TxtKaihou";
    public const string TAG_ICO_NEW = "NewIcon";
    public const string TAG_MAIN_BADGE = "BT_Badge_Select_Main";
    public const string TAG_SUB_BADGE = "BT_Badge_Select_Sub";

    public enum eMODE { NONE, MEMBER, QUEST, COMMON }

    public void BadgeInit(GameObject? root)
    {
        Init(root, force: true);
        InitButton(root);       // an earlier fill may have hidden a badge's button
    }

    public void SetParam(TInfo? info, eMODE mode)
    {
        SetActiveAll(false, "ImageText", "Text");
        if (info != null) Fill(info);

        if (mode is eMODE.NONE or eMODE.COMMON) SetActive("PARAM", TAG_PARAM_STATE, false);
        else SetActive("ImageText", TAG_ImgTxt_Heart, true);

        SetActive("Text", mode == eMODE.COMMON ? "TxtNameForce" : TAG_TXT_NAME, true);
        // Fill writes the name to TxtName alone, so the label that COMMON shows needs it as well.
        if (mode == eMODE.COMMON && info != null) SetText("Text", "TxtNameForce", info._m_name);
        if (mode == eMODE.MEMBER) ShowStrength();
        if (mode == eMODE.QUEST) SetActive("Text", TAG_TXT_Release, true);
        // Has to follow Fill, since filling a badge that has a record switches it on.
        if (mode is eMODE.QUEST or eMODE.COMMON) HideBadges();
    }

    public void SetParam(Packdata.Member? member, eMODE mode)
    {
        SetActiveAll(false, "ImageText", "Text");
        if (member != null) Fill(TInfo.Of<TInfo>(member, member.db_character.love_exp));
        // Replaces the empty text that Fill has just written from TInfo, and is set without a
        // member too. It is seen in QUEST alone, where the label is switched on below.
        SetText("4章まで開放済み");
        if (mode == eMODE.NONE) SetActive("PARAM", TAG_PARAM_STATE, false);
        if (mode is not (eMODE.MEMBER or eMODE.QUEST)) return;

        SetActive("ImageText", TAG_ImgTxt_Heart, true);
        SetActive("Text", TAG_TXT_NAME, true);
        SetActive("Text", TAG_TXT_Release, mode == eMODE.QUEST);
        // Without a member the main badge's button still shows in MEMBER mode and the other does
        // not: this test accepts null, while the next one yields false for it. With a member, each
        // button depends on its own master row.
        SetButtonActive(TAG_MAIN_BADGE, mode == eMODE.MEMBER && (member == null || member.master_main_badge != null));
        SetButtonActive(TAG_SUB_BADGE, mode == eMODE.MEMBER && member?.master_sub_badge != null);
        if (mode == eMODE.MEMBER) ShowStrength();
    }

    public void NewIcon(bool flag) => SetActive("Badge", TAG_ICO_NEW, flag);

    public void SetText(string? text) => SetText("Text", TAG_TXT_Release, text);

    public UIStatusAllParamBadge GetAllParaBadge(string buttonName) => CreateParamBt<UIStatusAllParamBadge>(buttonName);

    public UIStatusAllParamBadge GetMainAllParaBadge() => GetAllParaBadge(TAG_MAIN_BADGE);

    public UIStatusAllParamBadge GetSubAllParaBadge() => GetAllParaBadge(TAG_SUB_BADGE);

    /// <summary>
    /// Writes the values without regard to the mode; the callers decide afterwards what is seen.
    /// The badges are the exception, as a null record hides the icon and any other shows it.
    /// </summary>
    private void Fill(TInfo info)
    {
        SetNumber(TAG_ImgTxt_HP, info._m_hp);
        SetNumber(TAG_ImgTxt_ATK, info._m_atk);
        SetText("Text", TAG_TXT_NAME, info._m_name);
        SetNumber(TAG_ImgTxt_Heart, info._m_love);
        GetMainAllParaBadge().SetParam(info._m_badge_main);
        GetSubAllParaBadge().SetParam(info._m_badge_sub);
        SetText(info._m_text);
        NewIcon(info._m_newFlag);
    }

    private void ShowStrength()
    {
        SetActive("ImageText", TAG_ImgTxt_HP, true);
        SetActive("ImageText", TAG_ImgTxt_ATK, true);
        SetActive("Text", TAG_TXT_HP, true);
        SetActive("Text", TAG_TXT_ATK, true);
    }

    private void HideBadges()
    {
        SetButtonActive(TAG_MAIN_BADGE, false);
        SetButtonActive(TAG_SUB_BADGE, false);
    }

    /// <summary>What one card shows.</summary>
    public class TInfo
    {
        public int _m_charaID;
        public int _m_hp;
        public int _m_atk;
        public string _m_name = "";
        public int _m_love;
        public UIStatusAllParamBadge.TInfo? _m_badge_main;
        public UIStatusAllParamBadge.TInfo? _m_badge_sub;
        public string _m_text = "";
        public bool _m_newFlag;

        /// <summary>
        /// Generic so that a subtype such as TInfoMember can be made with the shared fields already
        /// filled. The text, the new flag and the subtype's own fields keep their defaults, so
        /// _m_open stays false until the caller sets it.
        /// </summary>
        public static T Of<T>(Packdata.Member member, int love) where T : TInfo, new() => new()
        {
            _m_charaID = member.character_id,
            _m_hp = member.total_hp,
            _m_atk = member.total_atk,
            _m_name = member.master_character.name,
            _m_love = love,
            _m_badge_main = UIStatusAllParamBadge.TInfo.Of(member.db_main_badge, member.master_main_badge),
            _m_badge_sub = UIStatusAllParamBadge.TInfo.Of(member.db_sub_badge, member.master_sub_badge),
        };
    }
}
