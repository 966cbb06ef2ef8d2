/*
 * Sells the chosen number of each kit. The plus and minus buttons go to the view, which changes
 * the count in the kit itself, and the model reads the same counts for the price, the rare check
 * and the request. OK opens the price question, then a second one if rare kits are among them, and
 * then the call is sent. Its reply rebuilds the lists before the result opens.
 */
using ZevLib;
using static ModelMaterial;
using static ViewS902_5_PatternSell;

/// <summary>The player sells spare kits for coins, and is asked twice about the rare ones.</summary>
public sealed class S902_5_PatternSell() : WardrobeListScene<ModelMaterialData, ModelS902_5_PatternSell, ViewS902_5_PatternSell>(
    Template, new MaterialListSort_Model())
{
    protected override ModelS902_5_PatternSell CreateModel() => new(wardrobe);

    protected override ViewS902_5_PatternSell CreateView(GameObject root) => new(root);

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_ADD_NUM: view.AddSellItem(); return true;
            case BT_SUB_NUM: view.SubSellItem(); return true;
            default: return base.OnGUIEvent(info);
        }
    }

    protected override void SelectItem(int index) => view.SelectItem(index);

    protected override void OpenCheckDialog(List<UIStatusAllParamList018.TInfo> createList) => DialogManager.Instance.OpenDialog902_13(
        model.GetSellMoney(), model.player.db_player.credit, createList, CbClose, () => CbRareCheck(createList));

    private bool CbRareCheck(List<UIStatusAllParamList018.TInfo> createList)
    {
        CloseDialog();
        // An empty list does not match the pattern, so without rare kits the sale is sent at once.
        if (model.MarkedRare is not [_, ..] rare) return StartExecApi(createList);
        DialogManager.Instance.OpenDialog902_14(GetDialogInfoList(rare), CbClose, () => StartExecApi(createList));
        return true;
    }

    private bool StartExecApi(List<UIStatusAllParamList018.TInfo> createList)
    {
        // The sum is taken before sending, because Rebuild replaces the model with one in which
        // nothing is marked.
        var (api, sellMoney) = (Calls.API_CostumeSellKit, model.GetSellMoney());
        api.Request.items = model.GetRequestSellKitList();
        SendCovered(api, reply =>
        {
            // The copy made in the next line keeps this same Player object, so the rebuilt list
            // shows the new credit.
            wardrobe.Player.db_player = reply.player;
            Rebuild(wardrobe with { Materials = reply.materials });
            DialogManager.Instance.OpenDialog902_15(sellMoney, reply.player.credit, createList, CbClose);
        });
        return true;
    }
}
