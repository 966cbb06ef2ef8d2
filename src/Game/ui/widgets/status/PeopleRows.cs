/*
 * Fills rows about people: followed players, party members after a quest, and the character whose
 * voice is chosen. The follow row delegates its badge to UIStatusAllParamBadge, and its check mark
 * and badge picture can be changed without filling the row again. The affection row has separate
 * calls for the face and for the gauge, and their order matters because the first one clears the
 * level-up mark.
 */
using VeskJ.UI;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Another player in the follow list.</summary>
public sealed class UIStatusAllParamList004 : TagManager
{
    public void SetParam(TInfo follow)
    {
        // The player's name goes through SetPlainText, whereas the date below goes through
        // SetText.
        SetPlainText("Text", "UserName", follow.name);
        SetText("Text", "LoginDate", Define.GetTimeText(follow.loginDate));
        SetNumber("ImgTxtHP", follow.hp);
        SetNumber("ImgTxtATK", follow.atk);
        CreateParamTag<UIStatusAllParamBadge>().SetParam(follow.info);
        SetCheckIcon(follow.check);
    }

    /// <summary>
    /// Cell 1 is the checked picture and cell 0 the unchecked one.
    /// </summary>
    public void SetCheckIcon(bool check) => SetImageCell("ico_check_002", check ? 1 : 0);

    public void SetBadgeImage(Sprite? image) => CreateParamTag<UIStatusAllParamBadge>().SetImage(image);

    /// <summary>What the row shows.</summary>
    public class TInfo
    {
        public string name = "";
        public DateTime loginDate;
        public int hp;
        public int atk;
        public UIStatusAllParamBadge.TInfo? info;
        public bool check;
    }
}

/// <summary>A party member after a quest, with the affection they have gained.</summary>
public sealed class UIStatusAllParamList007 : TagManager
{
    /// <summary>
    /// The mark is set last because the name and picture call switches it off. Passing levelup as
    /// false keeps the animation from playing, so lvup shows a still mark.
    /// </summary>
    public void SetParam(TInfo info)
    {
        SetParam(info.charaName, info.image);
        SetParam(info.charaLoveLV, info.charaLoveExp, levelup: false);
        SetActive("Icon", "LVUP", info.lvup);
    }

    public void SetParam(string charaName, Sprite? image)
    {
        HideIfPresent("Icon", "HideMiniChara");
        SetImage("Icon", "MiniChara", image);
        SetText("Text", "Txt_CharaName", charaName);
        SetActive("Icon", "LVUP", false);
    }

    /// <summary>
    /// With levelup false the mark is left as it is, not hidden; the name and picture overload is
    /// what clears it.
    /// </summary>
    public void SetParam(int level, float slider, bool levelup)
    {
        SetNumber("ImgTxt_Love", level);
        SetSliderValue("Slider", "CharacterGage", slider);
        if (!levelup) return;
        SetActive("Icon", "LVUP", true);
        PlayAnim("Icon", "LVUP", "levelup", next: "defalt");
    }

    /// <summary>What the row shows.</summary>
    public sealed class TInfo
    {
        public string charaName = "";
        public int charaLoveLV;
        public float charaLoveExp;
        public Sprite? image;
        public bool lvup;
    }
}

/// <summary>A character between two arrows, for choosing whose voice is heard.</summary>
public sealed class UIStatusAllParam022 : TagManager
{
    /// <summary>
    /// Both buttons are made here, so they exist before SetParam is first called.
    /// </summary>
    public UIStatusAllParam022(GameObject? row) : base(row, force: true) =>
        (leftBT, rightBT) = (CreateParamBt<UIStatusBTCommon>("BT_Left"), CreateParamBt<UIStatusBTCommon>("BT_Right"));

    public enum BT_TYPE { Right, Left }

    public override string ParamTagName => "ALL_PARA_022";

    public UIStatusBTCommon leftBT { get; }

    public UIStatusBTCommon rightBT { get; }

    /// <summary>
    /// Each fill also shows both arrows again, with empty texts, even if a caller had hidden one.
    /// </summary>
    public void SetParam(Sprite? image, string charaName)
    {
        SetImage("Icon", "CharaImage", image);
        SetText("Text", "CharaName", charaName);
        leftBT.SetParam("", "", "", visible: true);
        rightBT.SetParam("", "", "", visible: true);
    }

    /// <summary>
    /// Matches by name, so the enum's order has no effect. Null comes back only for a number
    /// outside BT_TYPE.
    /// </summary>
    public UIStatusBTCommon? GetButton(BT_TYPE type) => type switch { BT_TYPE.Right => rightBT, BT_TYPE.Left => leftBT, _ => null };
}
