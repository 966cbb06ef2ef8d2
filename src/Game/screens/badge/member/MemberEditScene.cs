using ZevLib;

/// <summary>A screen on which the player drags people or badges. Nothing counts until it is confirmed, and leaving asks first.</summary>
public abstract class MemberEditScene<TModel, TDrag> : MemberScene<TModel>
    where TModel : MemberModel, new()
    where TDrag : UIDragDropEvent
{
    private Action<bool>? onAnswer;

    protected abstract TDrag _m_DDEvent { get; }

    /// <summary>There are changes to confirm.</summary>
    protected bool isDontSave
    {
        get;
        set => UpdateButtonEnable(field = value);
    }

    /// <summary>The id of the question that holds the player back from leaving.</summary>
    protected abstract string LeaveDialog { get; }

    protected sealed override bool OnGUIEvent(EventInfo info) => info switch
    {
        { type: not EventTrigger.Type.PointerClick } => _m_DDEvent.OnGUIEvent(info),
        { buttonName: "BtQs_R" } => CloseDialogCheck(isOk: true),
        { buttonName: "BtQs_L" or "BT_CLOSE" } => CloseDialogCheck(isOk: false),
        _ => OnPointerClick(info),
    };

    protected sealed override bool AskBeforeLeaving(DialogManager.CbFuncBtEvent leave, DialogManager.CbFuncBtEvent stay)
    {
        if (isDontSave) OpenDialogCheck(LeaveDialog, onOk: () => LeaveChanged(leave), onCancel: () => stay());
        return isDontSave;
    }

    protected sealed override void Term() => _m_DDEvent.DestroyDragObj();

    protected abstract bool OnPointerClick(EventInfo info);

    protected abstract void UpdateButtonEnable(bool canConfirm);

    /// <summary>The player has agreed to leave. The changes are dropped, unless the screen stores them here.</summary>
    protected virtual void LeaveChanged(DialogManager.CbFuncBtEvent leave) => leave();

    /// <summary>Opens a question of the dialog table. It closes before it calls back.</summary>
    protected void OpenDialogCheck(string id, Action onOk, Action? onCancel = null)
    {
        OpenDialog(id);
        onAnswer = isOk => (isOk ? onOk : onCancel)?.Invoke();
    }

    private bool CloseDialogCheck(bool isOk)
    {
        // The help and the menu have a cross of the same name.
        if (!DialogManager.Instance.GetActive()) return false;
        CloseDialog();
        var answer = onAnswer;
        onAnswer = null;
        answer?.Invoke(isOk);
        return true;
    }
}
