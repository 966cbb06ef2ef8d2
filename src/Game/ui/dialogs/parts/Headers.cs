using ZevLib;
using ZevLib.SpriteStudioEngine;
using static DialogDefine;

/// <summary>The title, on a tab that is as wide as it needs.</summary>
public sealed class DialogPartsHeaderTitle : DialogPartsHeader
{
    private const float TabMargins = 112;
    private const float NarrowestTab = 264;
    private const float WidestTab = 880;

    private string? titleText;

    public override string TagName => "HeadT";

    public string? TitleText
    {
        set
        {
            titleText = value;
            Build();
        }
    }

    public override void Build()
    {
        if (titleText != null) _m_tagMgr.SetText("Text", "Title", titleText);
        if (_m_tagMgr.GetComponent<Text>("Text", "Title") is { GameObject.Parent: { } tab } title)
        {
            var width = Math.Clamp(title.PreferredWidth + TabMargins, NarrowestTab, WidestTab);
            _m_tagMgr.SetSize("Dialog", "TitleTab", tab.Size with { X = width });
        }

        base.Build();
    }
}

/// <summary>A title of up to three lines inside the window, with or without a band behind it.</summary>
public sealed class DialogPartsHeaderTitleSchool : DialogPartsHeader
{
    public string? titleText = "";
    public bool BG = true;

    public override string TagName => "HeadT_School";

    public string? TitleText { set => titleText = value; }

    public bool TitleBG { set => BG = value; }

    public override void Build()
    {
        _m_tagMgr.SetText("Text", "SchoolName", titleText);
        _m_tagMgr.SetActive("Dialog", "BackGround", BG);
        base.Build();
    }
}

/// <summary>An ornament on the upper left corner.</summary>
public sealed class DialogPartsHeaderLeft : DialogPartsHeader
{
    public override string TagName => "HeadL";

    public override Layout LayoutType => Layout.TLeft;
}

/// <summary>The dots of a dialog that has pages.</summary>
public sealed class DialogPartsHeaderCenter : DialogPartsHeader
{
    public const string CENTER_TEXT = "CenterTxt";

    public int count;

    public override string TagName => "HeadC";

    public void SetParam(int count) => this.count = count;

    /// <summary>For the caller to fill. Null until the part is set up.</summary>
    public SpriteStudioEngineCustomPageIcon? GetPageIcon() =>
        _m_tagMgr.GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "DialogPageIcons");

    public void FuncListItemEvent(SpriteStudioEngineCustomPageIcon.ItemEvent eventType, int index, GameObject item) { }
}

/// <summary>The cross on the upper right corner.</summary>
public sealed class DialogPartsHeaderRight : DialogPartsHeader
{
    public DialogManager.CbFuncBtEvent? buttonLEventC;

    public override string TagName => "HeadR";

    public override Layout LayoutType => Layout.TRight;

    public void SetParam(DialogManager.CbFuncBtEvent? func) => buttonLEventC = func;

    public override bool CbBtEvent(EventInfo info) => Answer(info, "BT_CLOSE", buttonLEventC);
}

/// <summary>The mark NEW or CLEAR. It keeps its distance from the window's centre, not from a corner.</summary>
public sealed class DialogPartsHeaderIcon : DialogPartsHeader
{
    private eTxtIcon iconType;

    public override string TagName => "HeadIcon";

    public override Layout LayoutType => Layout.TRight;

    public eTxtIcon IconType
    {
        set
        {
            iconType = value;
            Build();
        }
    }

    public override void Build()
    {
        _m_tagMgr.SetActive("Dialog", "HeadIcon_TxtClear", iconType == eTxtIcon.Clear);
        _m_tagMgr.SetActive("Dialog", "HeadIcon_TxtNew", iconType == eTxtIcon.New);
        base.Build();
    }

    public override float LayoutWindow(Rect window, float height)
    {
        MoveTo(Vector2.Zero);
        return height;
    }
}
