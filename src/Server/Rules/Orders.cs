namespace Server;

/// <summary>Tasks that count deeds by the day, by the week or for good.</summary>
internal static class Orders
{
    private const int Daily = 1;
    private const int Weekly = 2;

    public static void Count(Player player, Deed deed, int times = 1)
    {
        foreach (var order in player.Data.Orders.Where(order => order.Deed == deed)) Advance(player, order, times);
    }

    public static void Advance(Player player, OrderRule order, int times)
    {
        var (id, period) = (order.Master.id, PeriodOf(player, order));
        var row = player.Orders.Find(row => row.order_id == id) ?? player.Orders.Add(new() { order_id = id, period = period });
        if (row.period < period) (row.period, row.count, row.received) = (period, 0, 0);
        row.count = Math.Min(row.count + times, order.Master.value);
    }

    public static int ReadyCount(Player player) => player.Data.Orders.Count(order => IsReady(player, order));

    public static ResponseOrderList List(Player player) => new() { orders = player.Data.Orders.ConvertAll(order => Pack(player, order)) };

    /// <summary>Orders that are not ready are skipped.</summary>
    public static ResponseOrderReceive Receive(Player player, RequestOrderReceive request)
    {
        var ids = Refusal.Distinct(request.order_ids);
        List<Packdata.Present> presents = [];
        foreach (var order in player.Data.Orders.Where(order => ids.Contains(order.Master.id) && IsReady(player, order)))
        {
            Progress(player, order).received = 1;
            presents.Add(PresentBox.Put(player, order.Reward));
        }
        return new() { presents = presents, orders = List(player).orders };
    }

    private static int PeriodOf(Player player, OrderRule order) =>
        order.Master.type switch { Daily => player.Call.Day, Weekly => player.Call.Day / 7, _ => 0 };

    // A clock that was set back opens no period a second time.
    private static OrderRow Progress(Player player, OrderRule order) =>
        player.Orders.Find(row => row.order_id == order.Master.id && row.period >= PeriodOf(player, order)) ?? new();

    private static bool IsReady(Player player, OrderRule order) =>
        Progress(player, order) is { received: 0 } row && row.count >= order.Master.value;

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
