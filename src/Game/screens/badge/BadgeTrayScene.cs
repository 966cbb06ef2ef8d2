using ZevLib;

/// <summary>A screen on which badges are pulled from the list onto a tray. A panel tells about the one that was pressed last.</summary>
public abstract class BadgeTrayScene<TModel, TView> : BadgeScene<TModel> where TModel : BadgeModel, new() where TView : BadgeTrayView
{
    protected BadgeDragDropEvent _m_DDEvent { get; } = new();

    protected TView view { get; private set; } = null!;

    /// <summary>Its call is on its way.</summary>
    protected abstract bool IsBusy { get; }

    /// <summary>In <see cref="VeskSceneBase.LoadFinish"/>, once the places are known.</summary>
    protected void SetUp(TView tray, string trayName)
    {
        view = tray;
        _m_DDEvent.TrayName = trayName;
        _m_DDEvent.OnChoose = ShowChosen;
        _m_DDEvent.OnDrop = Drop;
        _m_DDEvent.OnDrop += _ => ShowTray();
        _m_DDEvent.OnTakeOut = TakeOut;
        OnRefresh();
    }

    /// <summary>Shows the model's badges and coins, in the filter and order that the player has chosen.</summary>
    public override void OnRefresh()
    {
        _m_DDEvent.SetMasterBadgeList(model.response.badges);
        _m_DDEvent.FilterList(_m_DDEvent.filterType);
        _m_DDEvent.Highlight(null);
        CbUpdateViewList();
        view.SetPlayerCoin(model.Coins);
        ShowChosen();
        ShowTray();
    }

    protected sealed override bool OnGUIEvent(EventInfo info)
    {
        if (IsBusy) return false;
        if (info.type != EventTrigger.Type.PointerClick) return _m_DDEvent.OnGUIEvent(info);
        if (info.buttonName != "BT_PARAM_008_EVENT") return OnPointerClick(info.buttonName);
        view.ChangeViewSkillName();
        return true;
    }

    protected override void Term() => _m_DDEvent.DestroyDragObj();

    /// <summary>A click that is taken hides its release from the screen, so the chosen badge stays chosen.</summary>
    protected abstract bool OnPointerClick(string? buttonName);

    protected abstract UIStatusAllParamBadge.TInfo IconOf(Packdata.Badge badge);

    /// <param name="target">Null for the tray around the places.</param>
    protected abstract void Drop(UIDragDropEvent.SetLocationBase? target);

    /// <summary>Shows what follows from the badges on the tray.</summary>
    protected abstract void ShowTray();

    protected void OpenSort() => DialogManager.Instance.OpenDialogSort(_m_DDEvent, CbUpdateViewList, data: null);

    private void ShowChosen() => view.SetBadgeInfo(_m_DDEvent.selectSource is { } chosen ? model.CreateBadgeInfo(chosen.badge) : null);

    private bool CbUpdateViewList()
    {
        view.SetList(_m_DDEvent, IconOf);
        return true;
    }

    private void TakeOut(UIDragDropEvent.SetLocationBase location)
    {
        _m_DDEvent.RemoveLocationBadge(location.locationName, putList: true);
        ShowTray();
    }
}
