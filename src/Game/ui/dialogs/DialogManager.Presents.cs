// The dialogs of present box, orders and shop.
public sealed partial class DialogManager
{
    /// <summary>What was taken out of the present box, the latest first.</summary>
    public void OpenDialog104_3(IEnumerable<Packdata.Present> presents) =>
        OpenParts(new DialogParts_11().SetParam(presents), Title("受取履歴表示"), Cross());

    /// <summary>What was just taken out of the present box. Its button leaves closing to the callback.</summary>
    public void OpenDialog104_4(
        IReadOnlyList<DialogParts_10_001.TInfo> getItemInfo, CbFuncBtEvent? okFunc, DialogParts_10_001.SetImageFunc? setFunc = null) =>
        OpenParts(new DialogParts_10_001().SetParam(getItemInfo, setFunc, "プレゼントを受け取りました！"), OkButton(okFunc));

    /// <summary>The rewards of orders. Its button is left to the screen.</summary>
    public void OpenDialog700_3(IReadOnlyList<DialogParts_10_001.TInfo> getItemInfo) =>
        OpenParts(new DialogParts_10_001().SetParam(getItemInfo, null, "報酬をプレゼントボックスに送りました"), OkButton());

    public void OpenDialog700_5(ViewS700_1_OrderHome.ItemInfo info) => OpenParts(new DialogParts_15().SetParam(info), OkButton());

    /// <summary>A list of orders, copied from the order screen's template. Its cross is left to the screen.</summary>
    public void OpenDialog700_6(
        GameObject template,
        IReadOnlyList<ViewS700_1_OrderHome.ItemInfo> infos,
        bool isAchive,
        DialogParts_700_6.CbButtonAcceptFunc? acceptFunc,
        DialogParts_700_6.CbButtonAllAcceptFunc? allAcceptFunc) =>
        OpenParts(new DialogParts_700_6().SetParam(template, infos, isAchive).SetFuncs(acceptFunc, allAcceptFunc), Cross());

    /// <summary>Asks for the month of birth. Its buttons leave closing to their callbacks.</summary>
    /// <returns>The part that knows the chosen year and month.</returns>
    public DialogParts_31 OpenDialogAgeSelect(CbFuncBtEvent? func, CbFuncBtEvent? closeFunc)
    {
        var question = CancelAnd("登録する", closeFunc, func);
        var choice = new DialogParts_31(question);
        OpenParts(Title("生年月の登録"), choice, question);
        return choice;
    }
}
