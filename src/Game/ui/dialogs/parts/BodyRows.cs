/*
 * Provides rows for the middle of a dialog: blank room, a changing number, a percentage, a
 * question about paying and a choice button. Each names its template element in TagName and fills
 * it in Build before handing on to the base. The setters of the number, the percentage and the
 * button rebuild at once, while the payment row only stores its values until the next Build. The
 * choice button alone handles presses.
 */
using ZevLib;
using static DialogDefine;

/// <summary>A row that only takes the room of an empty text.</summary>
public class DialogPartsFooterText : DialogPartsCenter
{
    public override int DialogID => 1;

    public override string TagName => "PartsPath";
}

/// <inheritdoc/>
public sealed class DialogPartsFooterImgText : DialogPartsFooterText;

/// <summary>A number before and after a change, or a number and a note.</summary>
public sealed class DialogPartsFooterSujiChange : DialogPartsCenter
{
    public eStrTxtIcon icon;
    public eStrParaIcon paraIcon;
    public string param1 = "100";
    public string? param2 = "200";
    public string? text;

    public override int DialogID => 1;

    public override string TagName => "SujiPath";

    public void SetSujiParam(eStrTxtIcon icon, string param1, string? param2, string? text, eStrParaIcon paraIcon)
    {
        (this.icon, this.param1, this.param2, this.text, this.paraIcon) = (icon, param1, param2, text, paraIcon);
        Build();
    }

    public override void Build()
    {
        // The enum's number is handed on to select the picture, so renumbering the enum would
        // change what is shown.
        ShowIcon("Dialog", "SujiIcon", "ico_para", (int)icon);
        _m_tagMgr.SetImageText("ImageText", "ImgTxtSuji001", param1);
        // A null param2 hides the second number and a null text hides the note, so the same row
        // serves for a change or for a number with a remark.
        _m_tagMgr.SetActive("ImageText", "ImgTxtSuji002", param2 != null);
        _m_tagMgr.SetImageText("ImageText", "ImgTxtSuji002", param2);
        _m_tagMgr.SetActive("Text", "TxtSuji", text != null);
        _m_tagMgr.SetText("Text", "TxtSuji", text);
        ShowIcon("Dialog", "UpdownIcon", "ico_updown", (int)paraIcon);
        base.Build();
    }
}

/// <summary>How far something has come, in whole percent.</summary>
public sealed class DialogPartsFooterLoad : DialogPartsCenter
{
    public float rate;

    public override int DialogID => 1;

    public override string TagName => "LoadPath";

    public void SetLoadParam(float rate)
    {
        this.rate = rate;
        Build();
    }

    public override void Build()
    {
        // The clamped value is written back, so after a build the field itself lies between 0 and
        // 1.
        rate = Math.Clamp(rate, 0, 1);
        _m_tagMgr.SetActive("ImageText", "ImgTxtLoadP", true);
        // The cast rounds down: 0.999 reads 99%, and 100% appears only at a rate of 1.
        _m_tagMgr.SetImageText("ImageText", "ImgTxtLoadP", $"{(int)(rate * 100)}%");
        base.Build();
    }
}

/// <summary>A question, and what the player holds before and after paying. It stands in the centre of the window.</summary>
public sealed class DialogPartsFooterPalette : DialogPartsCenter
{
    public eStrTxtIcon icon;
    public string q_text = "";
    public int oldMoney;
    public int newMoney;

    public override int DialogID => 1;

    public override string TagName => "PalettePath";

    /// <summary>Takes effect when the row is next built.</summary>
    public void SetParam(string setText, int oldMoney, int newMoney, eStrTxtIcon icon) =>
        (q_text, this.oldMoney, this.newMoney, this.icon) = (setText, oldMoney, newMoney, icon);

    /// <summary>
    /// Claims 200 less in width than the base would.
    /// </summary>
    public override Vector2 GetInnerSize() => base.GetInnerSize() - new Vector2(200, 0);

    public override void Build()
    {
        ShowIcon("Icon", "para_00", "ico_para", (int)icon);
        ShowIcon("Icon", "para_01", "ico_para", (int)icon);
        _m_tagMgr.SetText("Text", "Txt_Question", q_text);
        _m_tagMgr.SetImageText("ImageText", "oldValue", ParamUtility.GetCoinImageText(oldMoney));
        _m_tagMgr.SetImageText("ImageText", "newValue", ParamUtility.GetCoinImageText(newMoney));
        // A negative balance means that the player cannot pay: -50 shows the message in place of
        // the number, while exactly 0 still shows as a number.
        _m_tagMgr.SetActive("Text", "Txt_NotMoney", newMoney < 0);
        _m_tagMgr.SetActive("ImageText", "newValue", newMoney >= 0);
        base.Build();
    }

    public override float LayoutWindow(Rect window, float height)
    {
        // The base is called for the room that the row claims, which is returned unchanged. The
        // move comes after it, so that the centre replaces any position set there.
        var below = base.LayoutWindow(window, height);
        MoveTo(Vector2.Zero);
        return below;
    }
}

/// <summary>One of a list of choices, told from the others by its id. It closes the dialog, then calls back.</summary>
public sealed class DialogPartsCenterBtSpLL : DialogPartsCenter
{
    private const string ButtonName = "BtSP_C_CENTER";

    public string? buttonText;
    public int buttonID;

    /// <summary>Without one the button is disabled.</summary>
    public DialogManager.CbFuncBtEvent? buttonLEventC;

    public override int DialogID => 1;

    public override string TagName => "CenterSpLL";

    public void SetParam(string? buttonText, int buttonID, DialogManager.CbFuncBtEvent? func)
    {
        (this.buttonText, this.buttonID, buttonLEventC) = (buttonText, buttonID, func);
        Build();
    }

    public override void Build()
    {
        _m_tagMgr.SetButtonID(ButtonName, buttonID);
        _m_tagMgr.SetButtonText(ButtonName, buttonText);
        HideButtonIcons();
        _m_tagMgr.SetButtonEnable(ButtonName, buttonLEventC != null);
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info)
    {
        // Rows of this kind share one button name, so the ID has to match too. With choices 0, 1
        // and 2, a press on 2 gets false from the first two rows.
        if (ClickedButton(info) != ButtonName || info.buttonID != buttonID) return false;
        // Closing comes first, so that a dialog opened by the callback is not the one that gets
        // closed.
        DialogManager.Instance.Close();
        return buttonLEventC?.Invoke() ?? true;
    }
}
