/*
 * Wraps the badge counter's screen: it swaps or hides the character image and puts an icon and a
 * limit text on the three buttons. Both marks reach their button through MarksOf, which turns a
 * BT_TYPE into a button name.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>なお, and the ways to the album, to raising and to selling.</summary>
public sealed class ViewS600_1_1_BadgeHome(GameObject root) : TagManager(root)
{
    public const string BT_RETURN = "BT_BadgeHome_Return";
    public const string BT_VIEW = "BT_BadgeHome_BadgeView";
    public const string BT_ENHANCE = "BT_BadgeHome_BadgeEdit";
    public const string BT_SELL = "BT_BadgeHome_BadgeBuy";

    /// <summary>
    /// Indexed by the number of a BT_TYPE, so the order must match the enum: Enhance is 1 and has
    /// to find BT_ENHANCE.
    /// </summary>
    private static readonly string[] Buttons = [BT_VIEW, BT_ENHANCE, BT_SELL];

    public enum BT_TYPE { View, Enhance, Sell }

    public void SetCharaImage(Sprite? image) => SetImage("Image", "Chara", image);

    public void SetCharacterActive(bool active) => SetActive("Image", "Chara", active);

    public void SetButtonIcon(BT_TYPE type, UIStatusBTSpL001.IconType icon) => MarksOf(type).SetParam(icon);

    public void SetButtonLimit(BT_TYPE type, string text) => MarksOf(type).SetLimitTxt(text);

    private UIStatusBTSpL001 MarksOf(BT_TYPE type) => CreateParamBt<UIStatusBTSpL001>(Buttons[(int)type]);
}
