using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A button with up to three texts and an attention mark; its template has those of them that it needs.</summary>
public sealed class UIStatusBTCommon : TagManager
{
    public void SetParam(string? txt, string? lowTxt, string? upTxt, bool visible)
    {
        Label("Txt", txt);
        Label("SequenceTxt", lowTxt);
        Label("SequenceNumTxt", upTxt);
        SetExclamationVis(visible);
    }

    public void SetExclamationVis(bool visible)
    {
        if (Has("Icon", "Bikkuri")) SetActive("Icon", "Bikkuri", visible);
    }

    private void Label(string tagName, string? text)
    {
        if (!string.IsNullOrEmpty(text) || Has("Text", tagName)) SetText("Text", tagName, text);
    }
}

/// <summary>A button of the quest home, which counts the quests behind it.</summary>
public sealed class UIStatusBtQuest : TagManager
{
    public void SetParam(string str, int allNum, int clearNum)
    {
        SetText("Text", "TxtPeriod", str);
        SetNumber("AllNum", allNum);
        SetNumber("ClearNum", clearNum);
        SetNumber("NotClearNum", allNum - clearNum);
    }
}

/// <summary>A menu button with a mark on its corner. Its template part is button_marks.</summary>
public sealed class UIStatusBTSpL001(GameObject? root, bool force = false) : TagManager(root, force)
{
    public UIStatusBTSpL001() : this(root: null)
    {
    }

    public enum IconType { NONE, SALE, EVENT, NEW, CAMPAIGN }

    public void SetParam(IconType type)
    {
        SetActive("Icon", "sale_s", type == IconType.SALE);
        SetActive("Icon", "event_s", type == IconType.EVENT);
        SetActive("Icon", "new_s", type == IconType.NEW);
        SetActive("Icon", "campaign", type == IconType.CAMPAIGN);
    }

    public void SetLimitTxt(string? limit) => SetText("Text", "LimitTxt", limit);
}

/// <summary>A large button of the shop, with three marks.</summary>
public sealed class UIStatusBTSpLL001 : TagManager
{
    public void SetSale(bool flag) => SetActive("ButtonIcon", "Sale", flag);

    public void SetEvent(bool flag) => SetActive("ButtonIcon", "Event", flag);

    public void SetNew(bool flag) => SetActive("ButtonIcon", "New", flag);

    public void SetIconAll(bool flag)
    {
        SetSale(flag);
        SetEvent(flag);
        SetNew(flag);
    }
}

/// <summary>The three lines of home's hint at the draws.</summary>
public sealed class UIStatusFukidashi03 : TagManager
{
    public override string ParamTagName => "FUKIDASHI_03";

    /// <summary>Null leaves a line as it is.</summary>
    public void SetParam(string? top, string? center, string? bottom)
    {
        if (top != null) SetText("Text", "HUKIDASI_TOP", top);
        if (center != null) SetText("Text", "HUKIDASI_CENTER", center);
        if (bottom != null) SetText("Text", "HUKIDASI_BOTTOM", bottom);
    }
}

/// <summary>How many things wait behind a button. Its template part is counter.</summary>
public sealed class UIStatusCounter : TagManager
{
    private const int MaxCount = 99;

    public void SetParam(int count)
    {
        SetText("Text", "Num", $"{Math.Min(count, MaxCount)}");
        SetActive("Text", "Plus", count > MaxCount);
        SetActive("ICON", "Num", count != 0);
    }
}
