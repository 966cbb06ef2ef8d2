namespace Server;

/// <summary>A player with something of everything, and gaps in it, for opening any screen alone.</summary>
internal static class SampleAccount
{
    private const int Level = 5;
    private const int Partner = 5;
    private const int Confidant = 16;

    // They bring 13 of the 16 characters: 8, 12 and 15 are left to be met.
    private static readonly int[] BadgeIds =
        [1, 2, 3, 4, 5, 7, 8, 9, 13, 14, 16, 18, 19, 20, 25, 26, 28, 29, 34, 35, 37, 38, 40, 41, 43, 45, 47, 55, 58, 62];

    private static readonly (string Code, int Amount)[] Goods =
    [
        ("sup_ap_full", 2), ("sup_ap_1", 5), ("sup_gacha_sr_ticket", 1), ("ev_res_1", 45), ("ev_res_2", 9),
        ("dye_random", 6), ("dye_red", 2), ("dye_sky", 1), ("dye_yellow", 3), ("pattern_dots", 1), ("pattern_flowers", 2),
        ("kit_cos_006", 1), ("kit_cos_007", 3), ("kit_acc_006", 1), ("kit_acc_010", 1),
    ];

    public static ResponseBase Become(Player player)
    {
        FirstRun.Create(player);
        FillPurse(player);
        FillAlbum(player);
        FillWardrobe(player);
        FillPresentBox(player);
        FillDiary(player);
        foreach (var tab in player.Data.Orders.GroupBy(order => order.Master.type))
        {
            var order = tab.First(order => order.Deed != Deed.Login);
            Orders.Advance(player, order, order.Master.value);
        }
        foreach (var other in player.Data.SamplePlayers.Take(3)) player.Follows.Add(new() { follow_nuid = other.Nuid });
        return new();
    }

    private static void FillPurse(Player player)
    {
        player.Ap.AddExperience(Enumerable.Range(1, Level - 1).Sum(player.Balance.PlayerLevels.Required) + 120);
        player.Ap.Spend(5);
        player.Purse.AddCoins(100_000 - player.Row.coins);
        player.Purse.AddJewels(free: 600 - player.Row.free_jewels, paid: 400);
        player.Purse.AddFollowPoints(1_000);
        foreach (var (code, amount) in Goods) player.AddStock(player.Data.Items[code], amount);
    }

    private static void FillAlbum(Player player)
    {
        var delivery = new Delivery(player);
        foreach (var id in BadgeIds) delivery.Give(new(player.Data.Badges[id]));
        foreach (var badge in player.Badges) badge.level = 1 + badge.item_id % 9;
        player.Badge(1)!.level = (int)player.Data.Badges[1].max_level;
        player.Badge(2)!.convergence = 2;
        player.Badge(3)!.is_lock = 1;

        player.Row.first_draw = "2,4,13,25";
        player.Row.partner = player.Character(Partner)!.id;
        var flags = player.Data.Items.Values.OfType<MasterData.Flag>().Where(flag => flag.character_id == Partner);
        foreach (var flag in flags.Where(flag => player.Stock(flag) == 0)) player.AddStock(flag, 1);
    }

    private static void FillWardrobe(Player player)
    {
        var costumes = player.Data.Costumes.Values.Where(costume => costume is { weight: > 0, character_id: Partner or 9 or 13 });
        foreach (var costume in costumes) player.AddCostume(costume);
    }

    /// <summary>One friend's chapters and the limited quests, so that only the town's last one is left.</summary>
    private static void FillDiary(Player player)
    {
        var quests = player.Data.QuestRules
            .Where(quest => quest.Hero == Confidant || (quest.Master.IsQuestLimit() && quest.Chapter < QuestList.LastChapter));
        foreach (var quest in quests) player.Quests.Add(new() { quest_id = quest.Id, quest_end = 1, count = 1 });
    }

    private static void FillPresentBox(Player player)
    {
        var gifts = player.Data.Welcome[Partner].Take(5).Select(gift => PresentBox.Put(player, gift)).ToList();
        foreach (var gift in gifts.Take(2)) gift.db_present.received_at = (int)player.Now;
    }
}
