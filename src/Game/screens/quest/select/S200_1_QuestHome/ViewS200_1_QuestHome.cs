using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Up to three cards, one for each kind of quest, kept in the middle however many there are.</summary>
public sealed class ViewS200_1_QuestHome(GameObject root) : QuestStatusView(root)
{
    public const string Template = "200_1_QuestHome";

    private const int MostCards = 3;
    private const int MiddleSlot = 2;

    private List<TSetupButton> buttons = [];

    /// <summary>Also the cell of a card's picture and words.</summary>
    public enum TYPE { MAIN, LIMIT, EVENT }

    /// <summary>Layout 0 has two slots, for an even number of cards; layout 1 has three.</summary>
    public void SetupButton(List<TSetupButton> records)
    {
        buttons = [.. records.Take(MostCards)];
        var layout = buttons.Count % 2;
        SetActive("BT_TYPE", "BT_TYPE_0", layout == 0);
        SetActive("BT_TYPE", "BT_TYPE_1", layout == 1);

        var slots = CreateParamTag("BT_TYPE", $"BT_TYPE_{layout}");
        var first = buttons.Count == 1 ? MiddleSlot : 1;
        for (var slot = 1; slot <= 2 + layout; slot++)
        {
            var record = buttons.ElementAtOrDefault(slot - first);
            slots.SetActive("BT_ROOT", $"BT_TYPE_{slot}", record != null);
            if (record != null) FillCard(slots, $"BT_QUEST{slot}", record);
        }
    }

    public void ButtonCheck(EventInfo info) => buttons.Find(button => button.btName == info.buttonName)?.func();

    private static void FillCard(TagManager slots, string name, TSetupButton record)
    {
        record.btName = name;
        var card = slots.CreateParamBt<UIStatusBtQuest>(name);
        card.SetParam(record.text, record.questAll, record.questClear);
        card.SetImageCell("txt_quest_sitaji", 0);
        foreach (var cells in (ReadOnlySpan<string>)["deco_quest_tx", "image_quest_tx", "title_quest_tx"])
            card.SetImageCell(cells, (int)record.type);
    }

    /// <summary>One card, and what a press on it does.</summary>
    public sealed record TSetupButton(TYPE type, int questAll, int questClear, Action func, string text = "")
    {
        /// <summary>The button on which it was placed.</summary>
        public string? btName { get; set; }
    }
}
