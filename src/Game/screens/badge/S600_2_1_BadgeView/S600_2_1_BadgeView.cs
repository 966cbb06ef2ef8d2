/*
 * Runs the badge album. Loading gives the badges to _m_DDEvent, whose SortBadgeList decides what
 * is shown; CbUpdateViewList turns that list into icons and hands them to the view. A click on an
 * icon yields one index that is used on both lists, so they must stay in the same order. The
 * dialog calls ChangeLock, which flips the mark, disables input and sends the new state.
 */
using ZevLib;

/// <summary>The badge album: the player looks at badges and protects the dear ones.</summary>
public sealed class S600_2_1_BadgeView : BadgeScene<S600_2_1_ModelBadgeView>
{
    /// <summary>From this many badges on, なお has a fourth greeting.</summary>
    public const int VOICE_MORE = 60;

    private const string Template = "600_2_1_BadgeView";

    private readonly BadgeDragDropEvent _m_DDEvent = new();
    private ViewS600_2_1_BadgeView view = null!;

    public enum VOICE_TYPE { TYPE_0 = 40, TYPE_1 = 50, TYPE_2 = 60, TYPE_3 = 70 }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("600_2", "BT_BadgeView_Help");
        SideMenuManager.Instance.Active = false;
        _m_DDEvent.SetMasterBadgeList(model.response.badges);
    }

    protected override void LoadFinish()
    {
        view = new ViewS600_2_1_BadgeView(uiObjTable[Template], _m_DDEvent.MasterBadgeList.Count);
        _m_DDEvent.FilterList(BadgeDragDropEvent.FilterType.Default);
        CbUpdateViewList();
        // The end of the range is exclusive: with 60 badges or more all four values are passed,
        // with 59 only TYPE_0 to TYPE_2.
        Say(Enum.GetValues<VOICE_TYPE>()[..(_m_DDEvent.SortBadgeList.Count >= VOICE_MORE ? 4 : 3)]);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // The view gets each event first, clicks or not, and what it takes goes no further.
        if (view.TurnsOn(info)) return true;
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_BadgeView_Return": Pop(); return true;
            case "BT_BadgeView_Sort": DialogManager.Instance.OpenDialogSort(_m_DDEvent, CbUpdateViewList, data: null); return true;
            case UIStatusAllParamBadge.BUTTON_NAME when view.IndexAt(info.buttonID) is { } index: ShowBadge(index); return true;
            default: return false;
        }
    }

    // Maintenance ends the screen in the middle of its call.
    protected override void Term() => UnlockInput();

    private static void UnlockInput() => EventManager.Instance.Disable = false;

    private bool CbUpdateViewList()
    {
        view.SortBadge(_m_DDEvent.SortBadgeList.ConvertAll(badge => UIStatusAllParamBadge.TInfo.Of(badge)), _m_DDEvent.SortLabel);
        return true;
    }

    private void ShowBadge(int index) => DialogManager.Instance.OpenDialog600_5_2(
        view.GetBadgeInfoData(index), S600_2_1_ModelBadgeView.CreateDialogInfo(_m_DDEvent.SortBadgeList[index]), () => ChangeLock(index));

    private bool ChangeLock(int index)
    {
        // SetLock flips the icon's mark before the request is sent and returns the new state, so
        // an unprotected badge sends 1. The badge's own is_lock changes only in the reply
        // callback.
        var (api, badge, isLock) = (Calls.API_BadgeLock, _m_DDEvent.SortBadgeList[index], view.SetLock(index) ? 1 : 0);
        (api.Request.badge_id, api.Request.is_lock) = ((int)badge.master_badge.id, isLock);
        EventManager.Instance.Disable = true;
        SendCovered(api, _ => badge.db_badge.is_lock = isLock, onEnd: UnlockInput);
        return true;
    }
}
