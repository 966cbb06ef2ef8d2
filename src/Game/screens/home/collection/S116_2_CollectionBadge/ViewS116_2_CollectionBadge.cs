/// <summary>The album's pages, only to be looked at.</summary>
public sealed class ViewS116_2_CollectionBadge(GameObject root) : AlbumView(root, takesPresses: false)
{
    public const string Template = "116_2_CollectionBadge";

    /// <summary>A badge in the frame of its number.</summary>
    public sealed class TBadgeItem : UIStatusAllParamBadge.TInfo
    {
        public int _m_badgeID = -1;
    }
}
