using static DialogDefine;

/// <summary>The text of a dialog. It is as large as its text, breaks lines that are too wide, and scrolls when it is too high.</summary>
public class DialogPartsFooterParts : DialogPartsCenter
{
    private const float WidestLine = 928;
    private const int UsualFont = 24;
    private const int NarrowFont = 22;
    private const float LowestView = 72;

    private static readonly string[] TextTags = ["TxtPartsC", "TxtPartsL", "TxtPartsLT"];

    public TEXT_TYPE center;
    public string? text;

    /// <summary>A number, shown in digits behind the text.</summary>
    public string? textImg;

    /// <summary>Whether a band lies behind it.</summary>
    public bool title = true;

    public eStrTxtIcon icon;

    /// <summary>How high the text may be without scrolling.</summary>
    private float room = float.PositiveInfinity;

    public enum TEXT_TYPE { CENTER, LEFT, LEFT_TOP }

    public override int DialogID => 1;

    public override string TagName => "PartsPath";

    private ScrollView? View => _m_tagMgr.GetComponent<ScrollView>("Dialog", "PartsView");

    private Text? Label => _m_tagMgr.GetComponent<Text>("Text", TextTags[(int)center]);

    public void SetPartsTextC(string? text, bool title) => Show(TEXT_TYPE.CENTER, text, null, title, eStrTxtIcon.None);

    public void SetPartsTextL(string? text, bool title) => Show(TEXT_TYPE.LEFT, text, null, title, eStrTxtIcon.None);

    public void SetPartsTextLeftTop(string? text, eStrTxtIcon icon) => Show(TEXT_TYPE.LEFT_TOP, text, null, hasBand: false, icon);

    /// <summary>The plain text stays as it is.</summary>
    public void SetPartsImgText(string? text, bool title, eStrTxtIcon icon) => Show(center, this.text, text, title, icon);

    public override void Build()
    {
        foreach (var (index, tag) in TextTags.Index())
        {
            if (text != null) _m_tagMgr.SetText("Text", tag, text);
            _m_tagMgr.SetActive("Text", tag, text != null && index == (int)center);
        }

        _m_tagMgr.SetActive("Dialog", "PartsTitle", title);
        _m_tagMgr.SetActive("ImageText", "ImgTxtParts", textImg != null);
        _m_tagMgr.SetImageText("ImageText", "ImgTxtParts", textImg);
        ShowIcon("Dialog", "PartsIcon", "ico_para", (int)icon);
        ChooseFont();
        Resize();
    }

    public override void Update() => Resize();

    /// <summary>Claims no more than this height, as far as a few lines stay in view.</summary>
    public void FitInto(float height)
    {
        if (View is not { } view) return;
        var margins = GetInnerSize().Y - view.GameObject.Size.Y;
        room = MathF.Max(LowestView, height - margins);
        Resize();
    }

    private void Show(TEXT_TYPE alignment, string? words, string? number, bool hasBand, eStrTxtIcon valueIcon)
    {
        (center, text, textImg, title, icon) = (alignment, words, number, hasBand, valueIcon);
        Build();
    }

    /// <summary>A line that is only a little too wide is set smaller, or a few letters would stand alone on the next.</summary>
    private void ChooseFont()
    {
        if (Label is not { } shown) return;
        shown.FontSize = UsualFont;
        if (shown.PreferredWidth <= WidestLine) return;
        shown.FontSize = NarrowFont;
        if (shown.PreferredWidth > WidestLine) shown.FontSize = UsualFont;
    }

    private void Resize()
    {
        if (View is not { Content: { } page } view || Label is not { } shown) return;

        // The text is stretched over the page, a little inside its edges. The width comes first, since the lines break by it.
        var edges = -shown.GameObject.SizeDelta;
        page.Size = page.Size with { X = edges.X + (text == null ? 0 : MathF.Min(shown.PreferredWidth, WidestLine)) };
        page.Size = page.Size with { Y = edges.Y + (text == null ? shown.FontSize : shown.PreferredHeight) };
        view.GameObject.Size = page.Size with { Y = MathF.Min(page.Size.Y, room) };
        view.Vertical = page.Size.Y > room;
        if (!view.Vertical) page.AnchoredPosition = Vector2.Zero;
        Measure();
    }
}
