using static BadgeDragDropEvent;

/// <summary>People's places for badges, above the list.</summary>
public abstract class EquipView(GameObject root, string sortButton, string setButton) : BadgeListView(root, sortButton)
{
    /// <summary>In the order of <see cref="EquipModel.Places"/>.</summary>
    public List<BadgeSetLocation> CreatePlaces(int wearers) =>
        [.. Enum.GetValues<SET_BADGE_TYPE>().SelectMany(type => Enumerable.Range(0, wearers).Select(member => CreatePlace(type, member)))];

    public void SetConfirm(bool enable) => SetConfirmEnable(setButton, enable);

    /// <param name="badge">Null hides the panel.</param>
    public abstract void SetBadgeInfo(Packdata.Badge? badge);

    protected abstract BadgeSetLocation CreatePlace(SET_BADGE_TYPE type, int member);
}
