using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A screen with the row of badges along its bottom. Its template part is badge_list.</summary>
public abstract class BadgeListView(GameObject root, string sortButton) : TagManager(root)
{
    public virtual void SetList(BadgeDragDropEvent ddEvent, Func<Packdata.Badge, UIStatusAllParamBadge.TInfo> iconOf)
    {
        SetButtonText(sortButton, ddEvent.SortLabel);
        SetActive("Text", "NoBadges", ddEvent.SortDataList is []);
        ddEvent.ShowList(GetList("List", "BadgeList"), iconOf);
    }
}
