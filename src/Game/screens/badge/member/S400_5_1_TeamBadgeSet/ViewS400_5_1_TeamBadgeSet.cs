/*
 * Shows up to four team members with their badge places, the team's totals and a short line about
 * one badge. SetMemberInfo redraws the member panels and totals from a list, and SetBadgeInfo
 * fills or hides the badge line. CreatePlace gives the badge drag its drop places, whose names
 * carry both badge type and member index, so they have to match the names in the template.
 */
using static UIStatusAllCharaInfo001;

/// <summary>The four people with two places each, the team's totals, and a line about the badge in hand.</summary>
public sealed class ViewS400_5_1_TeamBadgeSet : EquipView
{
    public const int TEAM_MEMBER_COUNT = 4;
    public const string BADGE_NAME = "BT_badge_";
    public const string IMG_TXT_CONVERT = "ImgTxtConvergence";
    public const string IMG_TXT_HP = "ImgTxtHP";
    public const string IMG_TXT_ATK = "ImgTxtATK";
    public const string IMG_TXT_PLUS = "ImgTxtPlus";

    public ViewS400_5_1_TeamBadgeSet(GameObject root) : base(root, "BT_TeamBadge_Sort", "BT_TeamBadge_Set")
    {
        SetButtonActive("BT_TeamBadge_SingleChange", false);
        SetButtonActive("BT_TeamBadge_ChangeView", false);
    }

    public void SetMemberInfo(List<MemberData> party)
    {
        for (var index = 0; index < TEAM_MEMBER_COUNT; index++)
        {
            var panel = CreateParamTag<UIStatusAllCharaInfo001>($"Param_{index}");
            // Panels beyond the end of the list are hidden and then skipped: with two people,
            // panels 2 and 3 go off. Setting both states each time lets the method be called again
            // for a team of another size.
            panel.SetActive(index < party.Count);
            if (party.ElementAtOrDefault(index) is not { } member) continue;
            panel.SetParam(new TInfo { name = member._m_CharaName, hp = member.GetTotalHP, atk = member.GetTotalATK });
            panel.SetImage("Icon", "Face", GetResourceSprite(Portrait.Face(member._m_CharaID)));
        }

        // Sums what the badges give; an empty party shows 0 for both.
        CreateParamTag<UIStatusAllParam005>().SetParam(party.Sum(member => member.GetTotalHP), party.Sum(member => member.GetTotalATK));
    }

    public override void SetBadgeInfo(Packdata.Badge? badge)
    {
        var panel = CreateParamTag("BADGE_INFO");
        panel.SetActive(badge != null);
        // The panel is already hidden here, and there is no badge to read from.
        if (badge == null) return;

        panel.SetText("Text", "Txt_BadgeName", badge.master_badge.name);
        panel.SetNumber(IMG_TXT_CONVERT, badge.db_badge.convergence);
        panel.SetNumber(IMG_TXT_HP, badge.status.hp);
        panel.SetNumber(IMG_TXT_ATK, badge.status.atk);
        // The plus sign and the number go together: at convergence 0 both are hidden, at 3 both
        // are shown.
        panel.SetActive("ImageText", IMG_TXT_PLUS, badge.db_badge.convergence > 0);
        panel.SetActive("ImageText", IMG_TXT_CONVERT, badge.db_badge.convergence > 0);
    }

    /// <summary>
    /// Type number and member index are joined without a separator: type value 1 for member 2 gives
    /// BT_badge_12 and BT_waku_12. The place's own name uses the type's name followed by the index.
    /// </summary>
    protected override BadgeDragDropEvent.BadgeSetLocation CreatePlace(SET_BADGE_TYPE type, int member) =>
        new($"{type}{member}", CreateParamTag<UIStatusAllParamBadge>($"{BADGE_NAME}{type:D}{member}"))
        {
            frameName = $"BT_waku_{type:D}{member}",
        };

    /// <summary>One of the team.</summary>
    public sealed class MemberData : UIBadgeChange;
}
