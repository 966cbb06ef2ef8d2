/*
 * Lets a tap both toggle a piece's mark and put it on the stage, while OK leads through a question
 * to the delete call. The costumes in the reply go through Rebuild, which makes a new model, and
 * then the result is shown. The stage is created in LoadFinish, gets first pick of the events, and
 * is cleared when the screen ends.
 */
using ZevLib;

/// <summary>The player looks at clothes on the stage, and throws some away to make room.</summary>
public sealed class S902_4_PatternClear() : WardrobeListScene<ModelCostumeDye.Model, ModelS902_1_PatternClear, ViewS902_1_PatternClear>(
    ViewS902_1_PatternClear.Template, new MaterialListSort_DyeModel())
{
    private DyeStage stage = null!;
    private int stagedID;

    protected override ModelS902_1_PatternClear CreateModel() => new(wardrobe);

    protected override ViewS902_1_PatternClear CreateView(GameObject root) => new(root);

    protected override void LoadFinish()
    {
        base.LoadFinish();
        stage = new(uiObjTable[ViewS902_1_PatternClear.Template]);
    }

    protected override void AlwaysUpdate() => stage?.Update();

    protected override bool OnGUIEvent(EventInfo info) => stage.Claims(info) ? stage.OnGUIEvent(info) : base.OnGUIEvent(info);

    protected override void Term() => stage?.Clear();

    protected override void SelectItem(int index)
    {
        var piece = view._m_item[index];
        // A mark flips with each tap, but for a worn piece the second half is false, so it stays
        // unmarked and is only shown on the stage.
        piece.select = !piece.select && !model.IsWorn(piece);
        view.RefreshItem(index);
        stage.Load(piece.costume);      // also the same one again, so that it is seen from the front
        stagedID = piece.costume.db.id;
    }

    protected override void OpenCheckDialog(List<UIStatusAllParamList018.TInfo> createList) =>
        DialogManager.Instance.OpenDialog902_11(model.modelCostumeDye.CostumeWeight, createList, CbClose, () => StartExecApi(createList));

    private bool StartExecApi(List<UIStatusAllParamList018.TInfo> createList)
    {
        var api = Calls.API_CostumeDelete;
        api.Request.costume_ids = model.modelCostumeDye.GetSelectCostumeIDList();
        SendCovered(api, reply =>
        {
            Rebuild(wardrobe with { Costumes = reply.costumes });
            // Asks the model that Rebuild has just made: a staged piece that was deleted is no
            // longer found and leaves the stage, while one that was only looked at stays.
            if (model.modelCostumeDye.GetCostumePack(stagedID) == null) stage.Clear();
            DialogManager.Instance.OpenDialog902_12(model.modelCostumeDye.CostumeWeight, createList, CbClose);
        });
        return true;
    }
}
