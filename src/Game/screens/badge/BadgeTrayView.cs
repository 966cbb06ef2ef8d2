using ZevLib.SpriteStudioEngine.Utility;

/// <summary>What stands around a tray: the coins, the chosen badge's panel, and the list with its sort button.</summary>
public abstract class BadgeTrayView : TagManager
{
    private readonly UIStatusAllParam001 playerCoinParam;
    private readonly UIStatusAllParam008 badgeInfoParam;
    private readonly string sortButton;

    protected BadgeTrayView(GameObject root, string sortButton) : base(root)
    {
        playerCoinParam = CreateParamTag<UIStatusAllParam001>();
        badgeInfoParam = CreateParamTag<UIStatusAllParam008>("ALL_BT_PARA_008");
        this.sortButton = sortButton;
    }

    public void SetPlayerCoin(int coin) => playerCoinParam.SetParamCoin(coin);

    public void SetBadgeInfo(UIStatusAllParam008.TInfo? info) => badgeInfoParam.SetParam(info);

    public void ChangeViewSkillName() => badgeInfoParam.ChangeViewSkill();

    public void SetList(BadgeDragDropEvent ddEvent, Func<Packdata.Badge, UIStatusAllParamBadge.TInfo> iconOf)
    {
        SetButtonText(sortButton, ddEvent.SortLabel);
        SetActive("Text", "NoBadges", ddEvent.SortDataList is []);
        ddEvent.ShowList(GetList("List", "BadgeList"), iconOf);
    }
}
