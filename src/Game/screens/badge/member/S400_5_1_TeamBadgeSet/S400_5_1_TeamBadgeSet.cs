/*
 * Lets the player change the badges of everybody in the current team on one screen. The member
 * list is requested first, LoadEntry takes the wearers from the local party, and LoadFinish hands
 * the view to SetUp. Clicks go to inherited actions, and ShowWearers redraws the team from the
 * model.
 */
using ZevLib;
using static VeskSceneDefine;

/// <summary>The player gives all four of the team their badges.</summary>
public sealed class S400_5_1_TeamBadgeSet : EquipScene<S400_5_1_ModelTeamBadgeSet>
{
    private const string Template = "400_5_1_TeamBadgeSet";

    private ViewS400_5_1_TeamBadgeSet view = null!;

    protected override string LeaveDialog => "400_5_7";

    protected override void RequestNetworkAPI() => Send(Calls.API_MemberList, CbRequestSuccess);

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("400_5_1", "BT_TeamBadge_Help");
        // Id 0 marks an empty place and is dropped, so ids 5, 0, 7, 0 give wearers 5 and 7, the
        // second of them at index 1 and not 2. FindAll makes a new list, so the party itself keeps
        // its gaps.
        model.Wearers = model.localData.party.character_ids.FindAll(id => id != 0);
        foreach (var id in model.Wearers) Load(Portrait.Face(id), isBundle: true);
    }

    /// <summary>
    /// The view field is assigned before SetUp is entered, which ShowWearers depends on.
    /// </summary>
    protected override void LoadFinish() => SetUp(view = new ViewS400_5_1_TeamBadgeSet(uiObjTable[Template]));

    protected override bool OnPointerClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_TeamBadge_Return": MenuPop(); return true;
            case "BT_TeamBadge_BadgeEdit": MenuPush(eSCENE.S600_3_1_BadgeEdit); return true;
            case "BT_TeamBadge_AutoSelect": AskForStrongest(); return true;
            case "BT_TeamBadge_Set": OpenDialogCheck("400_5_4", FixBadge); return true;
            case "BT_TeamBadge_Sort": OpenSort(); return true;
            default: return false;
        }
    }

    protected override void ShowWearers() => view.SetMemberInfo(model.localPartyData);
}
