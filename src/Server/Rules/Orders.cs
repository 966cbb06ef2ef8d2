namespace Server;

/// <summary>Tasks that count deeds by the day, by the week or for good.</summary>
internal static class Orders
{
    private const int Daily = 1;
    private const int Weekly = 2;

    /// <summary>Stands among the ids of the orders, and pays by the day as they do.</summary>
    private const int LoginBonus = 0;

    public static void Count(Player player, Deed deed, int times = 1)
    {
        foreach (var order in player.Data.Orders.Where(order => order.Deed == deed)) Advance(player, order, times);
    }

    public static void Advance(Player player, OrderRule order, int times)
    {
        var row = Progress(player, order);
        row.count = Math.Min(row.count + times, order.Master.value);
    }

    public static int ReadyCount(Player player) => player.Data.Orders.Count(order => IsReady(order, Progress(player, order)));

    public static ResponseOrderList List(Player player) => new() { orders = player.Data.Orders.ConvertAll(order => Pack(player, order)) };

    /// <summary>Orders that are not ready are skipped. What a day or week that has ended still owes comes along.</summary>
    public static ResponseOrderReceive Receive(Player player, RequestOrderReceive request)
    {
        var ids = Refusal.Distinct(request.order_ids);
        List<Packdata.Present> presents = [];
        foreach (var order in player.Data.Orders)
        {
            var row = Progress(player, order, presents);
            if (ids.Contains(order.Master.id) && IsReady(order, row)) presents.Add(Pay(player, order, row));
        }
        return new() { presents = presents, orders = List(player).orders };
    }

    /// <summary>False if today's bonus was taken before.</summary>
    public static bool TakeLoginBonus(Player player)
    {
        if (WasPaid(player, LoginBonus, player.Call.Day)) return false;
        MarkPaid(player, LoginBonus, player.Call.Day);
        return true;
    }

    private static int PeriodOf(Player player, OrderRule order) =>
        order.Master.type switch { Daily => player.Call.Day, Weekly => player.Call.Day / 7, _ => 0 };

    /// <param name="late">Gets the reward of a period that has ended.</param>
    private static OrderRow Progress(Player player, OrderRule order, List<Packdata.Present>? late = null)
    {
        var (id, period) = (order.Master.id, PeriodOf(player, order));
        var row = player.Orders.Find(row => row.order_id == id) ?? player.Orders.Add(new() { order_id = id, period = period });
        if (row.period == period) return row;

        // Nobody loses what they have earned by collecting it too late.
        if (IsReady(order, row))
        {
            var reward = Pay(player, order, row);
            late?.Add(reward);
        }

        (row.period, row.count, row.received) = WasPaid(player, id, period) ? (period, order.Master.value, 1) : (period, 0, 0);
        return row;
    }

    private static Packdata.Present Pay(Player player, OrderRule order, OrderRow row)
    {
        row.received = 1;
        MarkPaid(player, row.order_id, row.period);
        return PresentBox.Put(player, order.Reward);
    }

    // The clock is the player's own. Set back, it comes to days and weeks for a second time, and they have paid.
    private static bool WasPaid(Player player, int order, int period) => player.Call.Store.Number(
        "SELECT EXISTS (SELECT 1 FROM paid_periods WHERE nuid = $1 AND order_id = $2 AND period = $3)", player.Nuid, order, period) == 1;

    private static void MarkPaid(Player player, int order, int period) =>
        player.Call.Store.Run("INSERT INTO paid_periods VALUES ($1, $2, $3)", player.Nuid, order, period);

    private static bool IsReady(OrderRule order, OrderRow row) => row.received == 0 && row.count >= order.Master.value;

    private static Packdata.Order Pack(Player player, OrderRule order)
    {
        var row = Progress(player, order);
        return new()
        {
            master_order = order.Master,
            db_order = new()
            {
                id = row.id,
                nuid = player.Nuid,
                order_id = order.Master.id,
                current_value = row.count,
                received_reward = row.received,
            },
            reward = Packs.Present(order.Reward),
        };
    }
}
