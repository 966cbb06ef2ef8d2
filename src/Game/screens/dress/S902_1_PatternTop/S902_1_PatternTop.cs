/*
 * Lists the kits and turns the marked ones into clothes. SelectItem toggles the marks,
 * OpenCheckDialog checks the room and asks, and StartExecApi sends the ids and rebuilds the screen
 * from the reply.
 */
using static ModelMaterial;

/// <summary>The player turns kits into clothes, as far as the wardrobe has room.</summary>
public sealed class S902_1_PatternTop() : WardrobeListScene<ModelMaterialData, ModelS902_1_PatternTop, ViewS902_1_PatternTop>(
    ViewS902_1_PatternTop.Template, new MaterialListSort_Model())
{
    protected override ModelS902_1_PatternTop CreateModel() => new(wardrobe);

    protected override ViewS902_1_PatternTop CreateView(GameObject root) => new(root);

    protected override void SelectItem(int index)
    {
        var kit = view._m_item[index];
        kit.select = !kit.select;
        view.RefreshItem(index);
        view.SetImage(GetResourceSprite(kit.pack.master_material.asset_id_icon));
    }

    protected override void OpenCheckDialog(List<UIStatusAllParamList018.TInfo> createList)
    {
        var (dialogs, weight) = (DialogManager.Instance, model.modelCostumeDye.CostumeWeight);
        // With 98 of 100 places taken, two marked kits pass and three get the refusal.
        if (model.HasRoom) dialogs.OpenDialog902_6(weight, createList, CbClose, () => StartExecApi(createList));
        else dialogs.OpenText("", "衣装作成数の上限をこえます。\n前の画面で、衣装作成数の横の「＋」を押すか、\n衣装整理で空きを作ってください。", null);
    }

    private bool StartExecApi(List<UIStatusAllParamList018.TInfo> createList)
    {
        var api = Calls.API_CostumeTransKit;
        api.Request.item_ids = model.GetSelectMaterialIDList();
        SendCovered(api, reply =>
        {
            // Comes before the dialog, so that the weight shown there is counted from the costumes
            // in the reply; createList still holds the kits as they were confirmed.
            Rebuild(wardrobe with { Costumes = reply.costumes, Materials = reply.materials });
            view.SetImage(null);
            DialogManager.Instance.OpenDialog902_7(model.modelCostumeDye.CostumeWeight, createList, CbClose);
        });
        // Returned at once, without waiting for the reply.
        return true;
    }
}
