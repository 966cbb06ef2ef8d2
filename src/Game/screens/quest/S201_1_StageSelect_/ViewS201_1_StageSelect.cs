using ZevLib.SpriteStudioEngine.Utility;

/// <summary>What stands over the quest map: the party's HP and the buttons.</summary>
public sealed class ViewS201_1_StageSelect(GameObject root) : TagManager(root)
{
    public const string Template = "201_1_StageSelect";
    public const string BT_AUTO = "BtAuto";
    public const string BT_INFO = "BtInfo";
    public const string BT_GIVEUP = "BtGiveup";

    public void SetHP(int hp, int max) => CreateParamTag<UIStatusAllParam021>().SetParam(hp, max);

    public void SetBtActiveGiveup(bool active) => SetButtonActive(BT_GIVEUP, active);
}
