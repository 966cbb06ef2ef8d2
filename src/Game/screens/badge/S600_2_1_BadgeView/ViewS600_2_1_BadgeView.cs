/// <summary>The player's badges on the album's pages, with their number and the sort button.</summary>
public sealed class ViewS600_2_1_BadgeView(GameObject root, int maxCount) : AlbumView(root)
{
    private List<UIStatusAllParamBadge.TInfo> sortParamBadge = [];

    public void SortBadge(List<UIStatusAllParamBadge.TInfo> badges, string sortLabel)
    {
        SetBadgeList(sortParamBadge = badges);
        CreateParamTag<UIStatusAllParam001>().SetParamBadge(badges.Count, maxCount);
        SetButtonText("BT_BadgeView_Sort", sortLabel);
    }

    public UIStatusAllParamBadge.TInfo GetBadgeInfoData(int index) => sortParamBadge[index];

    /// <returns>Whether the badge is now shown as protected.</returns>
    public bool SetLock(int index)
    {
        var isLocked = sortParamBadge[index]._m_lock ^= true;
        Redraw();
        return isLocked;
    }
}
