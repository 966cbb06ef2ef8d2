/// <summary>The second panel: the helpers, below a row for going without one.</summary>
public sealed class ViewS200_6_FriendSelect(GameObject root) : QuestListPanel<UIStatusAllParamList016.TInfo>(root)
{
    public const string Template = "200_6_FriendSelect";

    /// <summary>
    /// Lies just before the first index of _m_list, so a lookup with it finds no entry.
    /// </summary>
    private const int Nobody = -1;

    public void SetupList(List<Packdata.Follow> follows)
    {
        _m_list = follows.ConvertAll(RowOf);
        // With two follows the range is -1, 0, 1: the first row asks for entry -1, gets the
        // default and stands for going alone, and the others carry their index in _m_list as
        // button ID. An empty list still yields the row -1.
        FillList("List", "QuestList", [.. Enumerable.Range(Nobody, _m_list.Count + 1)], (row, index) =>
        {
            row.SetButtonID("BtItem", index);
            row.As<UIStatusAllParamList016>().SetParam(_m_list.ElementAtOrDefault(index));
        });
        SetStartButton(false);
    }

    private static UIStatusAllParamList016.TInfo RowOf(Packdata.Follow follow) => new()
    {
        _m_title = $"{follow.name}さん",
        _m_cache_key = follow.cache_key,
        _m_hp = follow.member.total_hp,
        _m_atk = follow.member.total_atk,
        _m_assetID = Portrait.Face(follow.member.character_id),
    };
}
