/*
 * Raises the level of the one badge on the tray. LoadFinish registers a single place under
 * SET_LOCATION_NAME, and OnTray reads the badge back from it. The three level buttons lead through
 * Ask, which opens a dialog with the new level and the cost, to EnhanceRequest, which refuses or
 * sends the call. CbSuccessOnReceive then updates the model, refreshes the screen and shows the
 * result. isLevelUp is set from the request until its onEnd callback, and IsBusy reports it.
 */
using VeskNetwork.Api.Instance;
using static S600_3_1_ModelBadgeEdit;
using static VeskSceneDefine;

/// <summary>The player pulls a badge onto the tray, and pays coins to raise its level.</summary>
public sealed class S600_3_1_BadgeEdit : BadgeTrayScene<S600_3_1_ModelBadgeEdit, ViewS600_3_1_BadgeEdit>
{
    public const string SET_LOCATION_NAME = "SET_BADGE";

    private const string Template = "600_3_1_BadgeEdit";

    private bool isLevelUp;

    public enum VOICE_TYPE { TYPE_0 = 80, TYPE_1 = 90, TYPE_2 = 100, ENHANCE = 110, ENHANCE_OK = 120, ENHANCE_MAX = 150 }

    protected override bool IsBusy => isLevelUp;

    private Packdata.Badge? OnTray => _m_DDEvent.GetBadgeSourceLocation(SET_LOCATION_NAME)?.badge;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("600_3", "BT_BT_BadgeEdit_Help");
    }

    protected override void LoadFinish()
    {
        var tray = new ViewS600_3_1_BadgeEdit(uiObjTable[Template]);
        _m_DDEvent.SetBadgeLocationList([KeyValuePair.Create(SET_LOCATION_NAME, tray.CreatePlace())]);
        SetUp(tray, "BT_BadgeDrop");
        Say(VOICE_TYPE.TYPE_0, VOICE_TYPE.TYPE_1, VOICE_TYPE.TYPE_2);
    }

    protected override bool OnPointerClick(string? buttonName)
    {
        switch (buttonName)
        {
            case "BT_BadgeEdit_Return": Pop(); return true;
            case "BT_BadgeEdit_Sell": Next(eSCENE.S600_4_1_BadgeBuy); return true;
            case "BT_BadgeEdit_Sort": OpenSort(); return true;
            case "BT_BadgeEdit_LvUp1": Ask(step: 0); return true;
            case "BT_BadgeEdit_LvUp5": Ask(step: 1); return true;
            case "BT_BadgeEdit_LvUpMax": Ask(step: 2); return true;
            default: return false;
        }
    }

    protected override UIStatusAllParamBadge.TInfo IconOf(Packdata.Badge badge)
    {
        var icon = UIStatusAllParamBadge.TInfo.Of(badge);
        icon._m_favorite = false;
        return icon;
    }

    /// <summary>
    /// The target is ignored: the tray has one place, so there is nothing to choose between.
    /// </summary>
    protected override void Drop(UIDragDropEvent.SetLocationBase? target) => _m_DDEvent.LocationRegister();

    protected override void ShowTray() => view.SetLVUPButtonEnable(OnTray is { } badge ? CreateLVUPState(badge, model.Coins) : null);

    private void Ask(int step)
    {
        if (OnTray is not { } badge) return;
        var state = CreateLVUPState(badge, model.Coins)[step];
        // The dialog gets the level that would be reached and the cost as a negative change: level
        // 3 with 5 more levels for 500 coins gives 8 and -500.
        DialogManager.Instance.OpenDialog600_3_4(
            IconOf(badge), badge.db_badge.level + state.levels, model.Coins, -state.cost, () => EnhanceRequest(badge, state));
        OpenDialogType("600_3_4");
        Say(VOICE_TYPE.ENHANCE);
    }

    private bool EnhanceRequest(Packdata.Badge badge, LvUpState step)
    {
        if (isLevelUp) return false;
        // LvUpState tests the level before the coins, so a step that fails on both opens 999_998.
        if (step.Refusal != Refusal.None)
        {
            OpenDialog(step.Refusal == Refusal.TopLevel ? "999_998" : "999_999");
            return true;
        }

        // The coins are noted before the call because CreateResult subtracts them from the coins
        // after the update: 1000 before and 700 after give -300.
        var (api, oldMoney) = (Calls.API_BadgeEnhance, model.Coins);
        (api.Request.badge_id, api.Request.level_plus) = ((int)badge.master_badge.id, step.levels);
        isLevelUp = true;
        SendCovered(api, reply => CbSuccessOnReceive(reply, badge, oldMoney), onEnd: () => isLevelUp = false);
        return true;
    }

    private void CbSuccessOnReceive(ResponseBadgeList reply, Packdata.Badge before, int oldMoney)
    {
        model.Update(reply);
        OnRefresh();
        // The tray is read again after the update and the refresh, since the result compares this
        // badge with the one held from before the request. If the place is empty by then, a dialog
        // opens instead of the result.
        if (OnTray is not { } after)
        {
            OpenDialog("9999998");
            return;
        }

        Say(after.db_badge.level < after.master_badge.max_level ? VOICE_TYPE.ENHANCE_OK : VOICE_TYPE.ENHANCE_MAX);
        DialogManager.Instance.OpenDialog600_3_5(model.CreateResult(before, after, oldMoney));
    }
}
