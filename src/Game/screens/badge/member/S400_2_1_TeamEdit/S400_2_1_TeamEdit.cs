/*
 * Runs the screen on which four people are dragged into a team that can be stored or swapped for a
 * saved one. LoadEntry requests the templates and faces, and LoadFinish then joins the model, the
 * drag event and the view. The team lives in two places that must agree: TeamDataInit copies the
 * ids from model.Team into the drag event, and CbDrop writes each drop back into model.Team.
 * Totals are read from the drag event's party, while isDontSave records whether the team differs
 * from what was last stored in slot 0.
 */
using ZevLib;
using static MemberDragDropEvent;

/// <summary>The player pulls four people into the team, and keeps up to three teams for later.</summary>
public sealed class S400_2_1_TeamEdit : MemberEditScene<S400_2_1_ModelTeamEdit, MemberDragDropEvent>
{
    private const string Template = "400_2_1_TeamEdit";

    private ViewS400_2_1_TeamEdit view = null!;
    private bool isSaveDialog;

    /// <summary>The team's totals before the present touch.</summary>
    private int oldHP, oldATK;

    protected override MemberDragDropEvent _m_DDEvent { get; } = new();

    protected override string LeaveDialog => "400_2_4";

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("400_2_1", "BT_TeamEdit_Help");
        // FaceOf later looks the sprites up by this same path, so a face that is not loaded here
        // cannot be counted on when the list is built.
        foreach (var character in model.response.characters) Load(Portrait.Face((int)character.master_character.id), isBundle: true);
    }

    protected override void LoadFinish()
    {
        ParamUtility.RepairEquipment(model.response.characters, model.badges);
        _m_DDEvent.SetSortList(model.response.characters.Select(model.MemberOf).Select(member => new MemberSource(member, FaceOf(member))));
        _m_DDEvent.OnPress = source => ActiveInfo(((MemberSource)source).member, isFix: true);
        _m_DDEvent.OnDrop = target => _m_DDEvent.PointerDrop(target, CbDrop);
        view = new ViewS400_2_1_TeamEdit(uiObjTable[Template]);
        view.CreateList(_m_DDEvent);
        // Comes after the view and its places exist, because it sets the party and writes the
        // totals through view.
        TeamDataInit();
        isDontSave = false;
    }

    protected override bool OnPointerClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_TeamEdit_Return": MenuPop(); return true;
            case "BT_TeamEdit_OK": OpenDialogCheck("400_2_3", TeamFix); return true;
            case "BT_TeamEdit_Save": OpenTeamDialog(isSave: true); return true;
            case "BT_TeamEdit_Load": OpenTeamDialog(isSave: false); return true;
            // Button ids count from 0 and saved slots from 1, since slot 0 is the team in use:
            // button 0 means slot 1.
            case "BT_TeamSelect": UpdateSaveLoad(info.buttonID + 1); return true;
            default: return false;
        }
    }

    protected override void UpdateButtonEnable(bool canConfirm) => view.ButtonEnable(canConfirm);

    protected override void LeaveChanged(DialogManager.CbFuncBtEvent leave)
    {
        // Stores the team in slot 0 and clears isDontSave before going on with the leave callback.
        TeamFix();
        leave();
    }

    private Sprite? FaceOf(Packdata.Member member) => GetResourceSprite(Portrait.Face(member.character_id));

    private void TeamDataInit()
    {
        _m_DDEvent.Highlight(null);
        _m_DDEvent.SetParty(model.Team);
        ActiveInfo(null, isFix: true);
    }

    /// <param name="isFix">The differences count from the team as it is now.</param>
    private void ActiveInfo(Packdata.Member? member, bool isFix)
    {
        var party = _m_DDEvent.Party;
        // Fixing makes the present totals the base, so both differences come out as 0. With 1000
        // HP fixed at the press and 1200 after the drop, the drop's call with isFix false shows a
        // difference of 200.
        if (isFix) (oldHP, oldATK) = (party.TotalHp, party.TotalAtk);
        view.SetTeamInfo(new() { _m_teamName = model.localData.teamName, _m_totalHP = party.TotalHp, _m_totalATK = party.TotalAtk });
        view.SetSelectInfo(member == null ? null : new()
        {
            _m_name = member.master_character.name,
            _m_hp = member.total_hp,
            _m_atk = member.total_atk,
            _m_addHp = party.TotalHp - oldHP,
            _m_addAtk = party.TotalAtk - oldATK,
        });
    }

    private void CbDrop(int fromIndex, Packdata.Member? replaced, int toIndex, Packdata.Member dragged)
    {
        // A negative fromIndex means that the person came from no place in the team. Dragging from
        // place 1 to place 3 puts whoever stood in 3 into 1, or 0 for an empty place.
        if (fromIndex >= 0) model.Team[fromIndex] = replaced?.character_id ?? 0;
        model.Team[toIndex] = dragged.character_id;
        ActiveInfo(dragged, isFix: false);
        isDontSave = true;
    }

    private void TeamFix()
    {
        model.Store(slot: 0);
        TeamDataInit();
        isDontSave = false;
    }

    private void OpenTeamDialog(bool isSave)
    {
        // Both dialogs answer with the same BT_TeamSelect button, so this field is how
        // UpdateSaveLoad tells saving from loading.
        isSaveDialog = isSave;
        DialogManager.Instance.OpenDialob400_1_6([.. Enumerable.Range(1, DialogParts_03.MAX_TEAM).Select(CreateTeamInfo)], isSave);
    }

    private UIStatusTeam001.TInfo CreateTeamInfo(int slot)
    {
        var (name, party) = model.SavedTeam(slot);
        return new() { teamName = name, totalHP = party.TotalHp, totalATK = party.TotalAtk, images = party.members.ConvertAll(FaceOf) };
    }

    private void UpdateSaveLoad(int slot)
    {
        CloseDialog();
        if (isSaveDialog) model.Store(slot);
        else model.UpdateLocalData(slot);
        TeamDataInit();
        // A loaded team is not yet stored in slot 0 and so counts as changed. Saving to a slot
        // leaves the flag as it was, because slot 0 is not written.
        isDontSave |= !isSaveDialog;
    }
}
