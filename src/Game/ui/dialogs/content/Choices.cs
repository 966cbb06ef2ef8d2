using ZevLib.SpriteStudioEngine;

/// <summary>The saved teams. A press of <c>BT_TeamSelect</c>, whose id is the team's place, is left to the screen.</summary>
public sealed class DialogParts_03() : DialogPartsContent(3, "SelectTeam")
{
    public const int MAX_TEAM = 3;

    /// <summary>A card without a team is hidden.</summary>
    public IReadOnlyList<UIStatusTeam001.TInfo> TeamParams = [];

    public string? TitleText;

    public override bool TagForce => false;

    public void SetParam(IReadOnlyList<UIStatusTeam001.TInfo> setParam) => TeamParams = setParam;

    public void SettingTitle(string text) => TitleText = text;

    public override void Build()
    {
        if (TitleText != null) _m_tagMgr.SetText("Text", "Title", TitleText);
        base.Build();
        _m_tagMgr.SetActive("Text", "Txt_Empty", TeamParams.Count == 0);
        for (var place = 0; place < MAX_TEAM; place++)
        {
            var card = _m_tagMgr.CreateParamTag<UIStatusTeam001>("LISTITEM", $"ITEM_{(char)('A' + place)}");
            card.SetButtonID("BT_TeamSelect", place);
            if (TeamParams.ElementAtOrDefault(place) is { } team) card.SetParam(team);
            else card.SetActive(false);
        }
    }
}

/// <summary>Pages of members. It shows only its template, and leaves the buttons to the screen.</summary>
public sealed class DialogParts_05() : DialogPartsContent(5, "SelectMember")
{
    public const string CHARA_ICON_00 = "Dialog_BT_Chara_00";
    public const string CHARA_ICON_01 = "Dialog_BT_Chara_01";
    public const string CHARA_ICON_02 = "Dialog_BT_Chara_02";
    public const string CHARA_ICON_03 = "Dialog_BT_Chara_03";
    public const string PAGE_ICON = "DialogCharaList";

    public IReadOnlyList<PARAM>? paramList;
    public SpriteStudioEngineCustomPageIcon? pageIcon;
    public SpriteStudioEngineCustomScrollPageRect? pageRect;

    public override bool TagForce => false;

    public DialogParts_05 SetParam(IReadOnlyList<PARAM>? paramList)
    {
        this.paramList = paramList;
        return this;
    }

    public override void Build()
    {
        base.Build();
        if (paramList != null) pageRect = _m_tagMgr.GetComponent<SpriteStudioEngineCustomScrollPageRect>("List", PAGE_ICON);
    }

    /// <summary>The buttons of a new page take its index as their id.</summary>
    public void FuncListItemEvent(SpriteStudioEngineCustomScrollPageRect.ItemEvent eventType, int index, GameObject item)
    {
        if (eventType != SpriteStudioEngineCustomScrollPageRect.ItemEvent.Create) return;
        foreach (var button in item.GetComponentsBelow<SpriteStudioEngineCustomButton>()) button.ButtonID = index;
    }

    /// <summary>One member.</summary>
    public sealed class PARAM
    {
        public int pageIndex;
        public int id;
        public Sprite? image;
        public string name = "";
    }
}

/// <summary>Saving and loading, each with a text and a button. <c>BT_Upper</c> and <c>BT_Lower</c> are left to the screen.</summary>
public sealed class DialogParts_09() : DialogPartsContent(9, "SaveDialog")
{
    public string? text_H;
    public string? bt_text_U;
    public string? text_F;
    public string? bt_text_L;

    public override bool TagForce => false;

    protected override Vector2 ExtraRoom => new(70, 0);

    public void SetHeaderText(string text) => text_H = text;

    public void SetUpperButtonName(string name) => bt_text_U = name;

    public void SetFooterText(string text) => text_F = text;

    public void SetLowerButtonName(string name) => bt_text_L = name;

    public override void Build()
    {
        if (text_H != null) _m_tagMgr.SetText("Text", "Header_Txt", text_H);
        if (bt_text_U != null) _m_tagMgr.SetButtonText("BT_Upper", bt_text_U);
        if (text_F != null) _m_tagMgr.SetText("Text", "Footer_Txt", text_F);
        if (bt_text_L != null) _m_tagMgr.SetButtonText("BT_Lower", bt_text_L);
        base.Build();
    }
}

/// <summary>The year and month of birth, and what each age may spend in a month.</summary>
/// <param name="question">Its OK is off until a year is chosen, since nobody can take back what they have registered.</param>
public sealed class DialogParts_31(DialogPartsQuestion question) : DialogPartsContent(31, "AgeSelect")
{
    private const int OldestAge = 100;

    /// <summary>Where it stands, from the window's centre.</summary>
    public Vector2 ADD_SIZE = new(0, -20);

    private Dropdown? year;
    private Dropdown? month;

    protected override Vector2 ExtraRoom => new(0, 80);

    /// <summary>Still answers once the dialog has gone.</summary>
    public int GetYear() => NumberIn(year);

    /// <inheritdoc cref="GetYear"/>
    public int GetMonth() => NumberIn(month);

    public override void Build()
    {
        base.Build();
        _m_tagMgr.SetText("Text", "Txt_Info",
            "仮想通貨を購入する為には、生年月を登録する必要があります。\n年齢によって1ヶ月に購入できる金額が決まっています。\n" +
            "正しい生年月を登録して下さい。\n※一度登録した生年月は変更出来ません。\n");
        _m_tagMgr.SetText("Text", "AGE16", "5,000円まで");
        _m_tagMgr.SetText("Text", "AGE20", "30,000円まで");
        _m_tagMgr.SetText("Text", "AGE21", "上限なし");
        year = Offer("Year", Enumerable.Range(Time.LocalNow.Year - OldestAge, OldestAge + 1).Reverse());
        month = Offer("Month", Enumerable.Range(1, 12));
    }

    public override void Update()
    {
        var isChosen = year is { Value: > 0 };
        if (question.okEnable == isChosen) return;
        question.SetOkEnable(isChosen);
        question.Build();
    }

    public override float LayoutWindow(Rect window, float height)
    {
        MoveTo(ADD_SIZE);
        return height;
    }

    private static int NumberIn(Dropdown? choice) => choice is null ? 0 : int.Parse(choice.Chosen);

    private Dropdown? Offer(string tagName, IEnumerable<int> numbers)
    {
        var choice = _m_tagMgr.GetComponent<Dropdown>("Dropdown", tagName);
        choice?.SetOptions(numbers.Select(number => $"{number}"));
        return choice;
    }
}
