/*
 * Ties the places on the screen to the rules of EquipModel. SetUp creates the places, hooks the
 * drag events and fills the list and the places; it needs the model's Wearers to be set. A drop or
 * a removal changes the model first, then _m_DDEvent, and ends in NoteChange, which redraws the
 * wearers and sets isDontSave. FixBadge stores the changes and clears that flag.
 */
using static BadgeDragDropEvent;

/// <summary>A screen on which badges are pulled from the list onto people. A panel tells about the one that was pressed last.</summary>
public abstract class EquipScene<TModel> : MemberEditScene<TModel, BadgeDragDropEvent> where TModel : EquipModel, new()
{
    private EquipView equipView = null!;

    protected sealed override BadgeDragDropEvent _m_DDEvent { get; } = new();

    /// <summary>In <see cref="VeskSceneBase.LoadFinish"/>, once the model knows the wearers.</summary>
    protected void SetUp(EquipView view)
    {
        equipView = view;
        _m_DDEvent.SetLocationList = [.. view.CreatePlaces(model.Wearers.Count)];
        _m_DDEvent.OnChoose = () => view.SetBadgeInfo(_m_DDEvent.selectSource?.badge);
        _m_DDEvent.OnDrop = Drop;
        _m_DDEvent.OnTakeOut = TakeOut;
        _m_DDEvent.SetMasterBadgeList(model.response.badges);
        _m_DDEvent.FilterList(FilterType.Default);
        CbUpdateViewList();
        FillPlaces();
        view.SetBadgeInfo(null);
        ShowWearers();
        // The setter calls UpdateButtonEnable, which needs equipView, so this cannot run before
        // the view is assigned. The confirm button starts disabled.
        isDontSave = false;
    }

    /// <summary>Shows what the badges in the places make of the people.</summary>
    protected abstract void ShowWearers();

    protected sealed override void UpdateButtonEnable(bool canConfirm) => equipView.SetConfirm(canConfirm);

    protected void OpenSort() => DialogManager.Instance.OpenDialogSort(_m_DDEvent, CbUpdateViewList, model.localData);

    protected void AskForStrongest() => OpenDialogCheck("400_5_6", SetTotalMore);

    protected void FixBadge()
    {
        model.FixBadge();
        isDontSave = false;
    }

    /// <summary>
    /// Matches by position, so SetLocationList must keep the order of Places. With two wearers,
    /// index 2 is the first wearer's sub place. A location that is not in the list gives -1 and
    /// throws.
    /// </summary>
    private BadgePlace PlaceOf(UIDragDropEvent.SetLocationBase location) => model.Places[_m_DDEvent.SetLocationList.IndexOf(location)];

    private bool CbUpdateViewList()
    {
        equipView.SetList(_m_DDEvent, model.CreateBadgeInfo);
        return true;
    }

    /// <summary>
    /// Copies the model's badges into the places on the screen; a place without a badge passes -1
    /// as its id.
    /// </summary>
    private void FillPlaces()
    {
        foreach (var location in _m_DDEvent.SetLocationList)
            _m_DDEvent.SetLocationBadge(location.locationName, (int?)model.BadgeIn(PlaceOf(location))?.master_badge.id ?? -1);
    }

    private void Drop(UIDragDropEvent.SetLocationBase? target)
    {
        // Put returns false if the badge already lies there, if the target does not take it, or if
        // its old place does not take the badge it would get in exchange. The screen is then left
        // as it was.
        if (target == null || !model.Put(_m_DDEvent.GetDragData!.badge, PlaceOf(target))) return;
        _m_DDEvent.SetLocationRegister(target.locationName);
        NoteChange();
    }

    private void TakeOut(UIDragDropEvent.SetLocationBase location)
    {
        model.TakeOff(PlaceOf(location));
        _m_DDEvent.RemoveLocationBadge(location.locationName, putList: false);
        NoteChange();
    }

    /// <summary>
    /// The model may have changed any of the places, so all are filled again instead of moving
    /// single badges.
    /// </summary>
    private void SetTotalMore()
    {
        model.SetTotalMore();
        _m_DDEvent.SetSelectBadgeSource(null);
        FillPlaces();
        NoteChange();
    }

    private void NoteChange()
    {
        ShowWearers();
        isDontSave = true;
    }
}
