namespace Server;

/// <summary>Where gifts wait, and rewards that a reply has no list for.</summary>
internal static class PresentBox
{
    private const int HistoryLength = 100;
    private const long SecondsPerDay = 24 * 60 * 60;

    public static Packdata.Present Put(Player player, Reward reward)
    {
        var row = Packs.Present(reward).db_present;
        row.created_at = (int)player.Now;
        return Pack(player, player.Presents.Add(row));
    }

    /// <summary>The oldest first: the game lists a hundred, and these expire next.</summary>
    public static List<Database.Present> Waiting(Player player) =>
        [.. player.Presents.Where(row => row.received_at == 0 && player.Now < EndOf(player, row))];

    public static ResponsePboxList List(Player player) =>
        new() { presents = [.. Waiting(player).Concat(History(player)).Select(row => Pack(player, row))] };

    /// <summary>Ids that are not waiting are skipped; a present that does not fit stays.</summary>
    public static ResponsePboxReceive Receive(Player player, RequestPboxReceive request)
    {
        // Longer than other lists may be: one button names all that has piled up.
        var ids = request.present_ids.ToHashSet();
        var delivery = new Delivery(player);
        foreach (var row in Waiting(player).Where(row => ids.Contains(row.id)))
        {
            var present = Pack(player, row);
            if (delivery.TryGive(present)) row.received_at = (int)(present.received_at_ut = player.Now);
        }

        // What has expired stays, unseen: with a clock that was wrong, it comes back.
        var history = History(player).ToHashSet();
        player.Presents.RemoveAll(row => row.received_at != 0 && !history.Contains(row));
        delivery.Result.after = List(player).presents;
        return delivery.Result;
    }

    // The times of a present are stored in 32 bits. Read without a sign, they last until 2106.
    private static IEnumerable<Database.Present> History(Player player) =>
        player.Presents.Where(row => row.received_at != 0).OrderByDescending(row => ((uint)row.received_at, row.id)).Take(HistoryLength);

    // Most clothes come once, and wait here because the wardrobe is full. Their time always begins now.
    private static long EndOf(Player player, Database.Present row) =>
        (row.category == (int)Category.Costume ? player.Now : (uint)row.created_at) + player.Balance.Presents.Days * SecondsPerDay;

    private static Packdata.Present Pack(Player player, Database.Present row)
    {
        var present = Packs.Present(player.Data.Find(row.category, row.item_id)!, row);
        (present.created_at_ut, present.received_at_ut, present.limitdate_ut) = ((uint)row.created_at, (uint)row.received_at, EndOf(player, row));
        return present;
    }
}
