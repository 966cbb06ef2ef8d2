using static DialogDefine;
using static ParamUtility;

// What the builders are made of. A builder is its list of parts; a button without a callback is left to the screen.
public sealed partial class DialogManager
{
    private const string Jewel = GameSettings.PaidCurrencyName;

    /// <summary>Opens a dialog made of these parts, with its sound. It stays until a part, a callback or the screen closes it.</summary>
    public void OpenParts(params DialogPartsBase[] parts)
    {
        _m_instance.Setup(parts);
        Show();
    }

    /// <summary>The same, but the buttons of <see cref="CbEventText"/> close it before they call back.</summary>
    private void OpenSelfClosing(params DialogPartsBase[] parts)
    {
        _m_instance.Setup(parts, CbEventText);
        Show();
    }

    /// <summary>Closes by itself too, and opens without a sound.</summary>
    /// <param name="title">Empty for none.</param>
    private void OpenSilently(string? title, params DialogPartsBase[] parts)
    {
        _m_instance.Setup(title == "" ? parts : [Title(title), .. parts], CbEventText);
        _m_instance.Open();
    }

    private static DialogPartsHeaderTitle Title(string? text) => new() { TitleText = text };

    private static DialogPartsHeaderRight Cross(CbFuncBtEvent? func = null) => new() { buttonLEventC = func };

    private static DialogPartsFooterParts Words(string? text) => new() { text = text, title = false };

    private static DialogPartsFooterSujiChange Change(eStrTxtIcon icon, int before, int after) =>
        new() { icon = icon, param1 = GetCoinImageText(before), param2 = GetCoinImageText(after) };

    private static DialogPartsCenterBtSpLL Choice(string text, int id, CbFuncBtEvent? func) =>
        new() { buttonText = text, buttonID = id, buttonLEventC = func };

    private static DialogPartsHeaderBtQs OkButton(CbFuncBtEvent? func = null) =>
        new() { txtIconType01 = eStrBtQsText.OK, txtIconType02 = eStrBtQsText.None, buttonEventType01 = func };

    private static DialogPartsHeaderBtQs CancelAndOk(CbFuncBtEvent? cancel = null, CbFuncBtEvent? ok = null, bool okEnable = true) => new()
    {
        txtIconType01 = eStrBtQsText.Cancel,
        txtIconType02 = eStrBtQsText.OK,
        buttonEventType01 = cancel,
        buttonEventType02 = ok,
        okEnable = okEnable,
    };

    private static DialogPartsHeaderBtQsTxt CancelAnd(string label, CbFuncBtEvent? cancel, CbFuncBtEvent? func) =>
        new() { txtIconType02 = label, buttonEventType01 = cancel, buttonEventType02 = func };

    private static DialogPartsFooterBtSps Pair(string left, CbFuncBtEvent? leftFunc, string right, CbFuncBtEvent? rightFunc) =>
        new() { buttonNameL = left, buttonLEventL = leftFunc, buttonNameR = right, buttonLEventR = rightFunc };
}
