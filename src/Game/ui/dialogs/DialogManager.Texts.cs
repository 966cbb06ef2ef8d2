using ZevLib;
using static DialogDefine;

// The dialogs that show a text.
public sealed partial class DialogManager
{
    /// <summary>A text and an OK button. It closes before it calls back, so the callback may open the next dialog.</summary>
    /// <param name="title">Empty for none.</param>
    public void OpenText(string? title, string? text, CbFuncBtEvent? btEvent) => OpenTextWith(title, text, OkButton(btEvent));

    /// <summary>A text and two buttons, of which the right one is the red one. It closes before it calls back.</summary>
    /// <param name="title">Empty for none.</param>
    public void OpenText(string? title, string? text, string button01, CbFuncBtEvent? btEvent01, string button02, CbFuncBtEvent? btEvent02)
    {
        var buttons = new DialogPartsFooterBtSps();
        buttons.SetButtonName(button01, button02, btEvent01, btEvent02);
        OpenTextWith(title, text + "\n", buttons);
    }

    /// <summary>Tells the player that a button leads to a screen which the game does not have yet.</summary>
    public void OpenNotReady() => OpenText("", "準備中です", null);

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
        _m_instance.Setup([page, new DialogPartsHeaderTitle { TitleText = title }, OkButton(func)]);
        Show();
    }

    /// <summary>A list of choices. Each closes the dialog before it calls back.</summary>
    public void OpenDialogAgreement(string title, TButtonCreateInfo[] buttonTable)
    {
        var choices = buttonTable.Select((choice, index) =>
            new DialogPartsCenterBtSpLL { buttonText = choice.buttonText, buttonID = index, buttonLEventC = choice.buttonLEventC });
        var close = new DialogPartsHeaderRight { buttonLEventC = CbEventClose };
        _m_instance.Setup([new DialogPartsHeaderTitle { TitleText = title }, close, .. choices]);
        Show();
    }

    /// <summary>Closes the dialog on a click of its single button, of one of its pair, or of its cross.</summary>
    public bool CbEventText(EventInfo info) =>
        DialogPartsBase.ClickedButton(info) is "BtQs_C" or "BtSP_L" or "BtSP_R" or "BT_CLOSE" && CbEventClose();

    private static DialogPartsHeaderBtQs OkButton(CbFuncBtEvent? func)
    {
        var button = new DialogPartsHeaderBtQs();
        button.SetButtonName(eStrBtQsText.OK, eStrBtQsText.None, func, null);
        return button;
    }

    private void OpenTextWith(string? title, string? text, DialogPartsFooter buttons)
    {
        var row = new DialogPartsFooterParts();
        row.SetPartsTextC(text, title: false);
        _m_instance.Setup(title == "" ? [row, buttons] : [new DialogPartsHeaderTitle { TitleText = title }, row, buttons], CbEventText);
        _m_instance.Open();
    }
}
