/*
 * Provides the rows of buttons at the foot of a dialog and sends each press to its callback. The
 * two question rows share a base that holds the callbacks and the OK flag and switches between a
 * pair of buttons and a single one in the middle. Each SetButtonName stores labels and callbacks
 * and rebuilds at once, while a field set on its own shows at the next Build. CbBtEvent offers a
 * press to the row's buttons in turn through the inherited Answer and stops at the first that
 * returns true.
 */
using ZevLib;
using static DialogDefine;
using static DialogManager;

/// <summary>Cancel and OK, or one button in the middle. The names of its buttons end in <c>_L</c>, <c>_R</c> and <c>_C</c>.</summary>
public abstract class DialogPartsQuestion(string left, string right, string centre) : DialogPartsFooter
{
    /// <summary>For the left button, or the only one.</summary>
    public CbFuncBtEvent? buttonEventType01;

    /// <summary>
    /// For the right button only, so it is not used when a single button shows.
    /// </summary>
    public CbFuncBtEvent? buttonEventType02;
    public bool okEnable = true;

    /// <summary>Takes effect when the row is next built.</summary>
    public void SetOkEnable(bool enable) => okEnable = enable;

    /// <summary>
    /// The centre and the left button share the first callback, since only one of them is active at
    /// a time. The result is false if no button takes the press.
    /// </summary>
    public override bool CbBtEvent(EventInfo info) =>
        Answer(info, centre, buttonEventType01) || Answer(info, left, buttonEventType01) || Answer(info, right, buttonEventType02);

    protected void ShowButtons(bool two)
    {
        _m_tagMgr.SetButtonActive(left, two);
        _m_tagMgr.SetButtonActive(right, two);
        _m_tagMgr.SetButtonActive(centre, !two);
        // The flag reaches only the right button; a single button in the middle is not disabled by
        // it.
        _m_tagMgr.SetButtonEnable(right, okEnable);
    }
}

/// <summary>Question buttons that show the template's labels. The second label only decides whether there are two.</summary>
public sealed class DialogPartsHeaderBtQs() : DialogPartsQuestion("BtQs_L", "BtQs_R", "BtQs_C")
{
    public eStrBtQsText txtIconType01 = eStrBtQsText.Decision;
    public eStrBtQsText txtIconType02 = eStrBtQsText.Decision;

    public override string TagName => "FooterQs";

    /// <summary>
    /// None stands for a missing button, so a null label leads to a single button in the middle.
    /// </summary>
    public static eStrBtQsText LabelOf(string? text) => text == null ? eStrBtQsText.None : eStrBtQsText.Decision;

    public void SetButtonName(eStrBtQsText label01, eStrBtQsText label02, CbFuncBtEvent? func01, CbFuncBtEvent? func02)
    {
        (txtIconType01, txtIconType02, buttonEventType01, buttonEventType02) = (label01, label02, func01, func02);
        Build();
    }

    /// <summary>
    /// Neither text is shown. A null label02 gives one button and any other string, even an empty
    /// one, gives two.
    /// </summary>
    public void SetButtonName(string? label01, string? label02, CbFuncBtEvent? func01, CbFuncBtEvent? func02) =>
        SetButtonName(eStrBtQsText.Decision, LabelOf(label02), func01, func02);

    public override void Build()
    {
        ShowButtons(two: txtIconType02 != eStrBtQsText.None);
        base.Build();
    }
}

/// <summary>Question buttons with labels of the caller's own.</summary>
public sealed class DialogPartsHeaderBtQsTxt() : DialogPartsQuestion(Left, Right, Centre)
{
    private const string Left = "BtQsTxt_L";
    private const string Right = "BtQsTxt_R";
    private const string Centre = "BtQsTxt_C";
    /// <summary>
    /// Cells of the menu_qs image, which give a button its look.
    /// </summary>
    private const int ConfirmFace = 0;
    private const int CancelFace = 1;

    public string? txtIconType01 = "キャンセル";
    public string? txtIconType02 = "OK";

    public override string TagName => "FooterQsTxt";

    /// <summary>
    /// The null second label selects the single button, which takes this label and this callback.
    /// </summary>
    public void SetButtonName(string? label, CbFuncBtEvent? func) => SetButtonName(label, null, func, null);

    public void SetButtonName(string? label01, string? label02, CbFuncBtEvent? func01, CbFuncBtEvent? func02)
    {
        (txtIconType01, txtIconType02, buttonEventType01, buttonEventType02) = (label01, label02, func01, func02);
        Build();
    }

    public override void Build()
    {
        ShowButtons(two: txtIconType02 != null);
        Dress(Left, txtIconType01, CancelFace);
        Dress(Right, txtIconType02, ConfirmFace);
        // The single button carries the first label, as the left one does, but with the face for
        // confirming. All three are dressed on each build, including those that are hidden.
        Dress(Centre, txtIconType01, ConfirmFace);
        base.Build();
    }

    private void Dress(string button, string? label, int face)
    {
        _m_tagMgr.SetButtonText(button, label);
        _m_tagMgr.SetImageCellBt(button, "menu_qs", face);
    }
}

/// <summary>A pair of buttons.</summary>
public sealed class DialogPartsFooterBtSps : DialogPartsFooter
{
    public string? buttonNameL = "";
    public string? buttonNameR = "";
    public CbFuncBtEvent? buttonLEventL;
    public CbFuncBtEvent? buttonLEventR;
    /// <summary>
    /// Only the left button has such a switch. SetButtonName does not take it, so it has to be set
    /// before that call or be followed by another Build.
    /// </summary>
    public bool enableL = true;

    public override string TagName => "FooterSpS";

    public override bool TagForce => false;

    public void SetButtonName(string? nameL, string? nameR, CbFuncBtEvent? funcL, CbFuncBtEvent? funcR)
    {
        (buttonNameL, buttonNameR, buttonLEventL, buttonLEventR) = (nameL, nameR, funcL, funcR);
        Build();
    }

    public override void Build()
    {
        _m_tagMgr.SetButtonText("BtSP_L", buttonNameL);
        _m_tagMgr.SetButtonText("BtSP_R", buttonNameR);
        _m_tagMgr.SetButtonEnable("BtSP_L", enableL);
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info) => Answer(info, "BtSP_L", buttonLEventL) || Answer(info, "BtSP_R", buttonLEventR);
}

/// <summary>One large button.</summary>
public sealed class DialogPartsFooterBtSpll : DialogPartsFooter
{
    public string? buttonNameC = "";
    public CbFuncBtEvent? buttonLEventC;

    public override string TagName => "FooterSpLL";

    public void SetButtonName(string? name, CbFuncBtEvent? func)
    {
        (buttonNameC, buttonLEventC) = (name, func);
        Build();
    }

    /// <summary>
    /// Claims 50 more in height than the base would.
    /// </summary>
    public override Vector2 GetInnerSize() => base.GetInnerSize() + new Vector2(0, 50);

    public override void Build()
    {
        _m_tagMgr.SetButtonText("BtSP_C", buttonNameC);
        HideButtonIcons();
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info) => Answer(info, "BtSP_C", buttonLEventC);
}

/// <summary>One plain button.</summary>
public sealed class DialogPartsHeaderBtCommon : DialogPartsFooter
{
    public string? buttonName = "";
    public CbFuncBtEvent? buttonEventType01;

    public override string TagName => "FooterCmn001";

    public void SetButtonName(string? name, CbFuncBtEvent? func)
    {
        (buttonName, buttonEventType01) = (name, func);
        // Building here puts the new label on the button together with its new callback.
        Build();
    }

    public override void Build()
    {
        _m_tagMgr.SetButtonText("BtCmn", buttonName);
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info) => Answer(info, "BtCmn", buttonEventType01);
}
