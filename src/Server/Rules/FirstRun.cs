using MasterData;

namespace Server;

/// <summary>A new player, and the free draw that gives them their first four friends.</summary>
internal static class FirstRun
{
    private const int Guides = 4;
    private const int Schools = 4;

    public static ResponseNewPlayer NewPlayer(Player player)
    {
        if (!player.Exists) Create(player);
        return new();
    }

    /// <summary>With the guides, partner and party are valid from the first second.</summary>
    public static void Create(Player player)
    {
        var start = player.Balance.NewPlayer;
        player.StartOver();
        player.Row.nickname = string.Concat(player.Account.name.Trim().Take(Names.NicknameLength));
        (player.Row.wardrobe, player.Row.dye_free_at) = (start.Wardrobe, player.Now);
        (player.Row.ap, player.Row.ap_full_at) = (player.Ap.Max, player.Now);
        player.Purse.AddCoins(start.Coins);
        player.Purse.AddJewels(start.Jewels);
        player.Purse.AddFollowPoints(start.FollowPoints);

        for (var guide = 1; guide <= Guides; guide++) player.Meet(guide);
        player.Row.partner = player.Characters.First().id;
        for (var school = 1; school <= Schools; school++) player.Crests.Add(new() { emblem_id = school, level = 1 });
        foreach (var flag in player.Data.FirstFlags.Where(flag => flag.character_id == 0)) player.AddStock(flag, 1);
        DyeShop.Restock(player);
    }

    public static ResponseTutorialCharaSelectInfo Choices(Player player) => new() { character_masters = player.Data.Friends };

    /// <summary>The game needs exactly four characters, and knows the chosen one's badge as the only one above rarity 2.</summary>
    public static ResponsePboxReceive Draw(Player player, RequestTutorialGacha request)
    {
        if (player.Row.first_draw == "") Grant(player, request.character_id);

        var badges = player.Row.first_draw.Split(',').Select(id => player.Data.Badges[int.Parse(id)]).ToList();
        var presents = badges.ConvertAll(badge => Packs.Present(new Reward(badge)));
        return new()
        {
            all = presents,
            success = presents,
            new_badge_ids = badges.ConvertAll(badge => (int)badge.id),
            new_character = badges.ConvertAll(badge => player.Data.Characters[(int)badge.chara_id]),
        };
    }

    /// <summary>The friend whom the player has chosen; null before that.</summary>
    public static int? Companion(Player player) =>
        player.Row.first_draw == "" ? null : (int)player.Data.Badges[int.Parse(player.Row.first_draw.Split(',')[0])].chara_id;

    public static Badge? BadgeOf(GameData data, Characters character, int rarity) =>
        data.DrawnBadges.Find(badge => badge.chara_id == character.id && badge.rarity == rarity);

    private static void Grant(Player player, int chosenId)
    {
        var data = player.Data;
        var chosen = data.Friends.Find(friend => friend.id == chosenId) ?? throw new Refusal(Error.Invalid);
        var others = data.Friends.Where(friend => friend != chosen).GroupBy(friend => friend.school_id)
            .Select(school => player.Random.Pick([.. school]));
        List<Badge> badges = [BadgeOf(data, chosen, rarity: 3)!, .. others.Select(friend => BadgeOf(data, friend, rarity: 2)!)];

        var delivery = new Delivery(player);
        foreach (var badge in badges) delivery.Give(new(badge));
        foreach (var gift in data.Welcome[chosenId]) PresentBox.Put(player, gift);
        player.Row.partner = player.Character(chosenId)!.id;
        player.Row.first_draw = string.Join(',', badges.Select(badge => badge.id));
    }
}
