/*
 * Maps the three ways of the collection's entrance to the names of their buttons, so that the
 * screen can set marks and limits by BT_TYPE.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The partner's picture, and three buttons that can each carry a mark.</summary>
public sealed class ViewS116_1_CollectionHome(GameObject root) : TagManager(root)
{
    public const string Template = "116_1_CollectionHome";
    public const string BT_RETURN = "BT_Return";
    public const string BT_BADGE = "BT_Badge";
    public const string BT_ADVENTURE = "BT_Adventure";
    public const string BT_MESSENGER = "BT_Messenger";

    /// <summary>
    /// Length is no button but the count of those before it: Badge is 0, Messenger 2, Length 3. A
    /// new button belongs before it, and also in Buttons and MarksOf.
    /// </summary>
    public enum BT_TYPE { Badge, Adventure, Messenger, Length }

    public static IReadOnlyList<BT_TYPE> Buttons { get; } = [BT_TYPE.Badge, BT_TYPE.Adventure, BT_TYPE.Messenger];

    public void SetCharaImage(Sprite? image) => SetImage("Image", "Chara", image);

    public void SetButtonIcon(BT_TYPE button, UIStatusBTSpL001.IconType icon) => MarksOf(button).SetParam(icon);

    public void SetButtonLimit(BT_TYPE button, string limit) => MarksOf(button).SetLimitTxt(limit);

    public void SetButtonMessangerEnable(bool enable) => SetButtonEnable(BT_MESSENGER, enable);

    public void SetButtonAdventureEnable(bool enable) => SetButtonEnable(BT_ADVENTURE, enable);

    /// <summary>
    /// Whatever is neither Badge nor Adventure lands on the messenger button, even Length.
    /// </summary>
    private UIStatusBTSpL001 MarksOf(BT_TYPE button) =>
        CreateParamBt<UIStatusBTSpL001>(button switch { BT_TYPE.Badge => BT_BADGE, BT_TYPE.Adventure => BT_ADVENTURE, _ => BT_MESSENGER });
}
