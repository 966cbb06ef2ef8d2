/// <summary>What stands around a tray: the coins, the chosen badge's panel, and the list with its sort button.</summary>
public abstract class BadgeTrayView : BadgeListView
{
    private readonly UIStatusAllParam001 playerCoinParam;
    private readonly UIStatusAllParam008 badgeInfoParam;

    protected BadgeTrayView(GameObject root, string sortButton) : base(root, sortButton)
    {
        playerCoinParam = CreateParamTag<UIStatusAllParam001>();
        badgeInfoParam = CreateParamTag<UIStatusAllParam008>("ALL_BT_PARA_008");
    }

    public void SetPlayerCoin(int coin) => playerCoinParam.SetParamCoin(coin);

    public void SetBadgeInfo(UIStatusAllParam008.TInfo? info) => badgeInfoParam.SetParam(info);

    public void ChangeViewSkillName() => badgeInfoParam.ChangeViewSkill();
}
