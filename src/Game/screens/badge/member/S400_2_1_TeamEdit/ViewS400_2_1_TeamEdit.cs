using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The four places with the team's totals, above the row of everybody.</summary>
public sealed class ViewS400_2_1_TeamEdit : TagManager
{
    private readonly UIStatusAllParam006 teamParam;

    public ViewS400_2_1_TeamEdit(GameObject root) : base(root)
    {
        teamParam = CreateParamTag<UIStatusAllParam006>();
        foreach (var button in (string[])["BT_Unknown", "BT_RENAME", "BT_TeamEdit_Sort"]) SetButtonActive(button, false);
    }

    /// <summary>Hands the drag its places, and a card for each of its people.</summary>
    public void CreateList(MemberDragDropEvent ddEvent)
    {
        foreach (var name in Enumerable.Range(0, Localdata.Party.MAX_CHARACTER).Select(place => $"SD_Chara_Icon_{place:D2}"))
            ddEvent.AddMemberLocation(name, CreateParamTag<UIStatusAllPLCharaSD002>("Icon", name));
        FillList("List", "MemberList", [.. Enumerable.Range(0, ddEvent.SortDataList.Count)],
            (row, index) => ddEvent.SetItemParam(index, row.As<UIStatusAllPLCharaSD002>()));
    }

    public void SetTeamInfo(UIStatusAllParam006.TInfoTeam team) => teamParam.SetParamTeam(team);

    public void SetSelectInfo(UIStatusAllParam006.TInfoMember? member) => teamParam.SetParamMember(member);

    public void ButtonEnable(bool enable) => SetConfirmEnable("BT_TeamEdit_OK", enable);
}
