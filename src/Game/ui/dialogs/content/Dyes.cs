using static MaterialSort;
using static UISensyokuzai;

/// <summary>The filter and the order of a list of clothes or kits.</summary>
public sealed class DialogParts_02_03() : DialogPartsFilterChoice(Dyes)
{
    public CbGetType? getFunc;

    public delegate void CbGetType(FilterType filter, SortType sort);

    public DialogParts_02_03 SetParam(CbGetType typeFunc, FilterType filter, SortType sort, DialogManager.CbFuncBtEvent? func)
    {
        (getFunc, this.func, Chosen) = (typeFunc, func, ((int)filter, (int)sort));
        return this;
    }

    protected override void Apply(int filter, int sort) => getFunc?.Invoke((FilterType)filter, (SortType)sort);
}

/// <summary>The six parts of a costume, each with the dye that is about to be used on it.</summary>
public sealed class DialogParts_04_part_006() : DialogPartsContent(4, "PatternView")
{
    public string title = "";
    public string content = "";
    public IReadOnlyList<TInfo> infoList = [];

    protected override Vector2 ExtraRoom => new(0, 50);

    public DialogParts_04_part_006 SetParam(string title, string content, IReadOnlyList<TInfo> infoList)
    {
        (this.title, this.content, this.infoList) = (title, content, infoList);
        return this;
    }

    public override void Build()
    {
        base.Build();
        for (var part = 0; part < DyeViewCharacter.PartCount; part++) ShowPart(part, infoList.ElementAtOrDefault(part));
        _m_tagMgr.SetText("Text", "Txt_Title", title);
        _m_tagMgr.SetText("Text", "Txt_Content", content);
    }

    private void ShowPart(int part, TInfo? info)
    {
        var slot = _m_tagMgr.CreateParamTag<UISensyokuzai001>("Dialog006", $"Sensyokuzai{part:D2}");
        slot.SetButtonEnableFlag(UISensyokuzai001.BUTTON_ON, false);
        _m_tagMgr.SetText("Text", $"title{part}", info?.title);
        slot.SetActive("Text", "SlotAdvice", info is { title: not "", name: "" });
        if (info is { title: not "" }) slot.SetParamOn(info.name, info.image, info._m_left, TOPIC.NONE);
        else
        {
            slot.SetParamOff();
            slot.PlayAnim("off", loop: true);
        }
    }

    /// <param name="title">The part's name; empty for one that the costume lacks.</param>
    /// <param name="name">The dye's name; empty for a part that stays as it is.</param>
    public sealed record TInfo(string title, string name, Sprite? image, TOPIC _m_left);
}
