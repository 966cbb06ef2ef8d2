// The dialogs of present box, orders and shop.
public sealed partial class DialogManager
{
    /// <summary>What was taken out of the present box, the latest first.</summary>
    public void OpenDialog104_3(IEnumerable<Packdata.Present> presents) =>
        OpenParts(new DialogParts_11().SetParam(presents), Title("受取履歴表示"), Cross());

    /// <summary>Asks for the month of birth. Its buttons leave closing to their callbacks.</summary>
    /// <returns>The part that knows the chosen year and month.</returns>
    public DialogParts_31 OpenDialogAgeSelect(CbFuncBtEvent? func, CbFuncBtEvent? closeFunc)
    {
        var choice = new DialogParts_31();
        OpenParts(Title("生年月の登録"), choice, CancelAnd("登録する", closeFunc, func));
        return choice;
    }
}
