using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Two lists of players whose rows can be marked, and the search for a player's number.</summary>
public sealed class ViewS500_1_FollowHome : TagManager
{
    public const string BT_FILTER_NAME = "BT_FollowHome_Filter";
    public const string BT_FOLLOW = "BT_FollowHome_FollowReset";
    public const string TXT_USER_ID = "Txt_UserID";
    public const string TXT_MY_ID = "Txt_MyID";

    /// <summary>The rows of the selected tab.</summary>
    private readonly List<UIStatusAllParamList004> tagList = [];

    private List<FollowItem> followList = [];
    private List<FollowItem> recommendList = [];
    private SpriteStudioEngineCustomSwitchTab? switchTab;
    private TabType _m_selectTab = TabType.None;

    public ViewS500_1_FollowHome(GameObject root) : base(root, force: true)
    {
        SetButtonActive(BT_FILTER_NAME, false);
        GetComponent<InputField>("InputField", TXT_USER_ID)?.Submitted += () => SearchEntered?.Invoke();
    }

    /// <summary>The player has pressed Enter in the search field.</summary>
    public event Action? SearchEntered;

    public enum TabType { None = -1, FOLLOW_LIST, RECOMMEND, SEARCH }

    /// <summary>The player's own number.</summary>
    public string FolilowID { get; set; } = "";

    private List<FollowItem> Shown =>
        _m_selectTab switch { TabType.FOLLOW_LIST => followList, TabType.RECOMMEND => recommendList, _ => [] };

    public void SetMyID(string id) => SetText("Text", TXT_MY_ID, FolilowID = id);

    public void ShowCopied(bool visible) => SetActive("Text", "Txt_Copied", visible);

    /// <summary>It shows when its tab is next selected.</summary>
    public void SetFollowList(List<FollowItem> list) => followList = list;

    /// <inheritdoc cref="SetFollowList"/>
    public void SetRecommendList(List<FollowItem> list) => recommendList = list;

    public void SetFollowNum(int now, int max) => SetImageText("ImageText", "ImgFollowNum", $"{now:D2}/{max:D2}");

    public void SelectTab(TabType tab) => switchTab = InitSwitchTab("Tab", (int)tab, CbEventTabChange);

    public void SetTabIconVis(TabType tab, bool visible) => switchTab?.SetBikkuriVis((int)tab, visible);

    public TabType GetTabType() => _m_selectTab;

    /// <summary>Marks a row, or takes its mark away.</summary>
    public void SelectListItem(int buttonID)
    {
        if (Shown.ElementAtOrDefault(buttonID) is not { } player) return;
        tagList[buttonID].SetCheckIcon(player.check = !player.check);
        SetupFollowButton();
    }

    public List<int> GetListFollowID() => Marked(followList);

    public List<int> GetListRecommendID() => Marked(recommendList);

    public string? GetInputID() => GetInputFieldText("InputField", TXT_USER_ID);

    private static List<int> Marked(List<FollowItem> list) => [.. list.Where(player => player.check).Select(player => player._m_followID)];

    private void CbEventTabChange(int index)
    {
        _m_selectTab = (TabType)index;
        var (isSearch, isFollowed) = (_m_selectTab == TabType.SEARCH, _m_selectTab == TabType.FOLLOW_LIST);
        SetActive("Parts", "Search", isSearch);
        SetActive("Parts", "Follow", !isSearch);
        SetButtonActive(BT_FOLLOW, !isSearch);
        ShowCopied(false);
        if (isSearch) return;

        SetupFollowButton();
        SetButtonText(BT_FOLLOW, isFollowed ? "フォロー\n解除する" : "フォロー\nする");
        SetText("Text", "Txt_Empty", isFollowed ? "「おすすめ」から、助っ人をさがしてみましょう" : "いまは、おすすめできる人がいません");
        SetActive("Text", "Txt_Empty", Shown is []);
        tagList.Clear();
        FillList("List", "FollowList", Shown, (row, player) =>
        {
            tagList.Add(row.As<UIStatusAllParamList004>());
            tagList[^1].SetParam(player);
        });
    }

    private void SetupFollowButton() => SetButtonEnable(BT_FOLLOW, Shown.Exists(player => player.check));

    /// <summary>One row.</summary>
    public sealed class FollowItem : UIStatusAllParamList004.TInfo
    {
        /// <summary>The id by which calls name the player; not the number that is searched for.</summary>
        public int _m_followID;
    }
}
