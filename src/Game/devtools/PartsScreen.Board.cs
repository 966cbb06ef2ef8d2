/*
 * Holds made-up data for an event board and the task that fills the board from it. BoardInfo
 * describes items and orders, BoardView gives the counts and tabs, and the two are linked by item
 * and order ids. Switching a tab on rebuilds the order list from that tab's ids.
 */
using GameEvent;

// The event board, which no screen of the game places.
public sealed partial class PartsScreen
{
    private const string Board = "EventBoard";

    private static readonly Pack.Info BoardInfo = new()
    {
        deliveryItems = [Item(1, "木札", "icon_ticket"), Item(2, "花丸シール", "icon_star")],
        rewardItems = [Item(1, "コイン", "icon_coin"), Item(2, GameSettings.PaidCurrencyName, "icon_jewel")],
        orders = [Errand(1, "屋台の組み立て"), Errand(2, "のれんの洗たく"), Errand(3, "迷子の案内"), Errand(4, "夜の見まわり"), Errand(5, "あとかたづけ")],
    };

    private static readonly Pack.View BoardView = new()
    {
        deliveryItems = [new() { itemID = 1, count = 1_234_567 }, new() { itemID = 2, count = 9 }],
        tabs = [new() { name = "昼の市", orderIDs = [1, 2, 3, 4] }, new() { name = "夜の市", orderIDs = [4, 5] }],
    };

    private static Pack.Item Item(int id, string name, string icon) => new() { id = id, name = name, iconName = icon };

    /// <summary>
    /// Derives its numbers from the id: Errand(3) has count 3 and asks for 15 of item 1 for 300 of
    /// reward 1, while Errand(4) uses item 2 of both lists.
    /// </summary>
    private static Pack.Order Errand(int id, string name) => new()
    {
        id = id,
        name = name,
        count = 6 - id,
        deliveryItem = new() { itemID = 2 - id % 2, count = 5 * id },
        rewardItem = new() { itemID = 2 - id % 2, count = 100 * id },
    };

    private IEnumerator ShowBoard()
    {
        var data = GameObject.AddComponent<EventTest>().DataManager = new Pack.Manager(BoardInfo);
        // Waits for the icons before the lists are set up.
        yield return data.LoadIcons(this);

        var board = uiObjTable[Board];
        if ((board.GetComponent<TabList>(), board.GetComponent<OrderList>()) is not ({ } tabs, { } orders)) yield break;
        foreach (var (tab, record) in tabs.tabs.Zip(BoardView.tabs))
        {
            // Hooked up before tabs.Init, so that a tab switched on during it is already heard.
            tab.toggle.Changed += isOn =>
            {
                if (!isOn) return;
                // Clears the former tab's rows first, or the new ones would join them.
                orders.scrollView.Content?.DeleteAllChildNow();
                orders.Init(record.orderIDs);
            };
        }

        tabs.Init(BoardView.tabs);
        board.GetComponent<ItemCountList>()?.Init(BoardView.deliveryItems);
    }
}
