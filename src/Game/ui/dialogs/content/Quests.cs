/// <summary>A quest with its cost and its one route.</summary>
public sealed class DialogParts_22() : DialogPartsContent(22, "QuestInfo")
{
    /// <summary>
    /// How many star icons there are, tagged Lv0 to Lv4.
    /// </summary>
    public const int DIFF_COUNT = 5;

    public Packdata.Quest? quest;
    public char routeType = 'A';

    public DialogParts_22 Setup(Packdata.Quest? quest)
    {
        this.quest = quest;
        return this;
    }

    public override void Build()
    {
        base.Build();
        // Without a quest the title, the cost and the route list keep what the template holds, but
        // the details below are still cleared.
        if (quest != null) Show(quest.master_quest);
        ResetRoute();
    }

    private void Show(MasterData.Quest master)
    {
        _m_tagMgr.SetText("Text", "TitleMain", master.main_title);
        _m_tagMgr.SetText("Text", "Cost_Info", $"-{master.required_ap}");
        _m_tagMgr.SetText("Text", "Route_Value", "0/1");
        // The list gets a single fixed entry, whatever the quest, which is why the progress above
        // reads 0/1.
        _m_tagMgr.FillList("List", "RouteList", ["メインルート"], (row, route) =>
        {
            row.SetImageCell("ico_root", 0);
            row.SetText("Text", "routeTitle", route);
            row.SetText("Text", "routeType", "");
        });
    }

    /// <summary>
    /// Hides the subtitle, the special conditions, the difficulty with its stars and both items,
    /// and writes a fixed text as the condition. None of it depends on the quest, so it runs for a
    /// null one too.
    /// </summary>
    private void ResetRoute()
    {
        foreach (var text in (string[])["TitleSub", "SpecialCondition", "SpecialInfo", "Difficulty"])
            _m_tagMgr.SetActive("Text", text, false);
        _m_tagMgr.SetText("Text", "ConditionInfo", "・なし");
        for (var star = 0; star < DIFF_COUNT; star++) _m_tagMgr.SetActive("ICON", $"Lv{star}", false);
        _m_tagMgr.SetActive("Icon", "Item_1", false);
        _m_tagMgr.SetActive("Icon", "Item_2", false);
    }
}

/// <summary>The quest that is about to start. It keeps the helper, and does not show them.</summary>
public sealed class DialogParts_16() : DialogPartsContent(16, "QuestStart")
{
    public Packdata.Quest? quest;
    public Packdata.Follow? follow;

    public DialogParts_16 SetParam(Packdata.Quest quest, Packdata.Follow? follow)
    {
        (this.quest, this.follow) = (quest, follow);
        return this;
    }

    public override void Build()
    {
        // The panel is created only for a quest, so before SetParam the dialog builds without one.
        if (quest != null) _m_tagMgr.CreateParamTag<UIStatusAllParamList006>().SetParam(quest);
        base.Build();
    }
}

/// <summary>One order, with its progress and its reward.</summary>
public sealed class DialogParts_15() : DialogPartsContent(15, "GetItemHistoryList")
{
    /// <summary>
    /// Starts as an empty order and not as null, so Build can run before SetParam.
    /// </summary>
    public ViewS700_1_OrderHome.ItemInfo listInfo = new();

    public DialogParts_15 SetParam(ViewS700_1_OrderHome.ItemInfo listInfo)
    {
        this.listInfo = listInfo;
        return this;
    }

    public override void Build()
    {
        base.Build();
        // The panel is looked up under the dialog's own TagName, so its element must carry the
        // same name.
        _m_tagMgr.CreateParamTag<UIStatusAllParamList002>("Dialog", TagName).SetParam(listInfo);
        _m_tagMgr.SetText("Text", "Txt_ItemName", listInfo.itemName);
    }
}
