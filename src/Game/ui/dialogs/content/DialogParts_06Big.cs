using ZevLib;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

/// <summary>One long text on a page that scrolls. For a text that does not fill it, the page is shorter.</summary>
public sealed class DialogParts_06Big() : DialogPartsContent(6, "TextListBig")
{
    public const int LIST_COUNT = 1;

    public string? _m_text;
    public bool readCheck;
    public FitMode horizontal = FitMode.PreferredSize;
    public FitMode vertical = FitMode.PreferredSize;
    public Vector2 minSize;

    /// <summary>The page stands half of this off the window's centre.</summary>
    public Vector2 margin;

    private UITextList? textList;

    public enum FitMode { Unconstrained, PreferredSize }

    protected override Vector2 ExtraRoom => new(-20, -35);

    public void SetParam(string? text, bool read) => (_m_text, readCheck) = (text, read);

    public void SetFitter(FitMode horizontal, FitMode vertical) => (this.horizontal, this.vertical) = (horizontal, vertical);

    public void SetMinSize(float size_x, float size_y) => minSize = new Vector2(size_x, size_y);

    public void SetInnnerMargin(float margin_x, float margin_y) => margin = new Vector2(margin_x, margin_y);

    public override void Build()
    {
        if (_m_text != null) _m_tagMgr.SetList("List", "TextList", LIST_COUNT, OnRow);
        if (textList != null && _m_tagMgr.GetList("List", "TextList") is { } list) ShortenSheet(list, textList.GetSize().Y);
        base.Build();
    }

    public override float LayoutWindow(Rect window, float height)
    {
        MoveTo(margin / 2);
        return height;
    }

    public override bool CbBtEvent(EventInfo info) => CloseOn(info, "BT_CLOSE");

    private void OnRow(ItemEvent happened, int index, GameObject row)
    {
        if (happened == ItemEvent.Create)
        {
            textList = new UITextList(row);
            textList.SetParam(_m_text ?? "");
            textList.SetMinSize(minSize.X, minSize.Y);
            textList.SetFitter(horizontal == FitMode.PreferredSize, vertical == FitMode.PreferredSize);
        }

        if (happened != ItemEvent.Update || textList == null) return;
        textList.Update();
        _m_tagMgr.GetList("List", "TextList")?.Content?.Size = textList.GetSize();
    }
}
