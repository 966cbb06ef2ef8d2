using ZevLib;

// The dialogs that show a text.
public sealed partial class DialogManager
{
    /// <summary>A text and an OK button. It closes before it calls back, so the callback may open the next dialog.</summary>
    /// <param name="title">Empty for none.</param>
    public void OpenText(string? title, string? text, CbFuncBtEvent? btEvent) => OpenSilently(title, Words(text), OkButton(btEvent));

    /// <summary>A text and two buttons, of which the right one is the red one. It closes before it calls back.</summary>
    /// <param name="title">Empty for none.</param>
    public void OpenText(
        string? title, string? text, string button01, CbFuncBtEvent? btEvent01, string button02, CbFuncBtEvent? btEvent02) =>
        OpenSilently(title, Words(text + "\n"), Pair(button01, btEvent01, button02, btEvent02));

    /// <inheritdoc cref="OpenDialogAgreement(string, string, CbFuncBtEvent)"/>
    public void OpenDialogAgreement(string? text, CbFuncBtEvent? func) => OpenDialogAgreement("規約確認", text, func);

    /// <summary>A long text to scroll through. It stays open until the callback, or the screen, closes it.</summary>
    public void OpenDialogAgreement(string title, string? text, CbFuncBtEvent? func)
    {
        var page = new DialogParts_06Big();
        page.SetParam(text, read: false);
        page.SetFitter(DialogParts_06Big.FitMode.Unconstrained, DialogParts_06Big.FitMode.PreferredSize);
        page.SetMinSize(800, 0);
        page.SetInnnerMargin(0, 60);
        OpenParts(page, Title(title), OkButton(func));
    }

    /// <summary>A list of choices. Each closes the dialog before it calls back.</summary>
    public void OpenDialogAgreement(string title, TButtonCreateInfo[] buttonTable) =>
        OpenParts([Title(title), Cross(CbEventClose), .. buttonTable.Select((row, id) => Choice(row.buttonText, id, row.buttonLEventC))]);

    /// <summary>A long text to scroll through, which its cross closes.</summary>
    public void OpenDialog110_8(string title, string? text) => OpenParts(new DialogParts_06Big { _m_text = text }, Title(title), Cross());

    /// <summary>Closes the dialog on a click of its single button, of one of its pair, or of its cross.</summary>
    public bool CbEventText(EventInfo info) =>
        DialogPartsBase.ClickedButton(info) is "BtQs_C" or "BtSP_L" or "BtSP_R" or "BT_CLOSE" && CbEventClose();
}
