namespace Server;

/// <summary>The steps of a quest, from paying its AP to being paid.</summary>
internal static class Quests
{
    /// <summary>An event quest pays this resource for each AP.</summary>
    public const int ResourceForAp = 1;

    /// <summary>An event quest pays this resource for each battle won.</summary>
    public const int ResourceForWins = 2;

    private const int ContinuePrice = 100;

    public static ResponseQuestExec Start(Player player, RequestQuestStart request)
    {
        Refusal.Unless(player.Runs.Count == 0, Error.QuestRunning);
        var quest = player.Data.QuestRules.Find(quest => quest.Id == request.quest_id);
        Refusal.Unless(quest != null && QuestList.IsOpen(player, quest), Error.QuestClosed);
        player.Ap.Spend(quest.Ap);

        var walk = new Walk(player.Data, new()
        {
            QuestId = quest.Id,
            Seed = player.Random.Next(),
            WasCleared = player.HasCleared(quest.Id),
            Members = Party.Of(player, request.members),
            Helper = request.cache_key == "" ? null : Follows.Helper(player, request.cache_key),
            CrestLevels = player.Crests.ToDictionary(crest => crest.emblem_id, crest => crest.level),
        });
        walk.Begin();
        player.Runs.Add(new() { json = Json.Write(walk.Run) });
        // Nothing has changed yet, but the game resets the map's cursor only when a result comes.
        return Reply(player, QuestMap.Cache(player, walk), Compare(player, walk.Run, () => { }));
    }

    public static ResponseQuestExec Current(Player player) => Reply(player, QuestMap.Cache(player, Load(player)));

    public static ResponseQuestExec Resume(Player player, RequestQuestResume request)
    {
        var walk = Load(player);
        walk.Choose(request.resume_node);
        player.Runs.Single().json = Json.Write(walk.Run);
        return Reply(player, QuestMap.Cache(player, walk));
    }

    public static ResponseQuestExec Continue(Player player)
    {
        var walk = Load(player);
        var battle = walk.Rematch();
        player.Purse.PayJewels(ContinuePrice, Error.TooFewJewelsToContinue);
        player.Runs.Single().json = Json.Write(walk.Run);

        // The game puts its cursor on the first entry of this one reply.
        var cache = QuestMap.Cache(player, walk);
        cache.history = cache.history[battle..];
        return Reply(player, cache);
    }

    public static ResponseQuestExec Retire(Player player)
    {
        player.Runs.Clear();
        return Reply(player, new() { quest_master = new() });
    }

    public static ResponseQuestExec End(Player player)
    {
        var walk = Load(player);
        Refusal.Unless(walk.Stop.IsEnd, Error.NoQuest);
        player.Runs.Clear();

        var (cache, delivery) = (QuestMap.Cache(player, walk), new Delivery(player));
        if (walk.Stop.Route == 1 && !player.HasCleared(walk.Quest.Id)) cache.chests.AddRange(walk.Quest.Gifts.Select(Packs.Present));
        Packdata.Present? reward = null;
        var result = Compare(player, walk.Run, () =>
        {
            Grow(player, walk, cache);
            // By their rows, since the item in a pack is named with its count already.
            foreach (var chest in cache.chests.Select(pack => pack.db_present))
                delivery.Give(new(player.Data.Find(chest.category, chest.item_id)!, chest.amount));
            reward = FinishRoute(player, walk, delivery);
            PayEventResources(player, walk, delivery);
        });
        (result.chests, result.ending_reward, result.receive_event) = (delivery.Result.all, reward, delivery.Result);
        // The result screen offers to follow whoever stands here.
        if (cache.is_recommend == 0) cache.follow = null;
        return Reply(player, cache, result);
    }

    private static void Grow(Player player, Walk walk, Packdata.QuestCache earned)
    {
        var (balance, run) = (player.Balance, walk.Run);
        player.Ap.AddExperience(earned.exp);
        player.Purse.AddCoins(earned.credit);
        if (run.Helper != null)
        {
            player.Purse.AddFollowPoints(earned.is_recommend == 1 ? balance.Quest.HelperPoints : balance.Quest.FollowedHelperPoints);
        }
        foreach (var member in run.Members)
        {
            var character = player.Character(member.character_id)!;
            character.love_exp += earned.love_exp;
            character.love_level = balance.AffectionLevels.At(character.love_exp).Level;

            var crest = player.Crests.First(crest => crest.emblem_id == member.master_character.school_id);
            crest.experience += balance.Quest.CrestExperiencePerAp * walk.Quest.Ap;
            crest.level = balance.CrestLevels.At(crest.experience).Level;
        }
        Orders.Count(player, Deed.QuestEnd);
        Orders.Count(player, Deed.BattleWin, run.Wins);
    }

    /// <summary>The route's reward, if this is the first time.</summary>
    private static Packdata.Present? FinishRoute(Player player, Walk walk, Delivery delivery)
    {
        var (id, route) = (walk.Quest.Id, walk.Stop.Route - 1);
        var row = player.Quests.Find(row => row.quest_id == id) ?? player.Quests.Add(new() { quest_id = id });
        var isNew = (row.quest_end & 1 << route) == 0;
        row.quest_end |= 1 << route;
        row.count++;
        return isNew ? delivery.Give(walk.Quest.Rewards[route]) : null;
    }

    private static void PayEventResources(Player player, Walk walk, Delivery delivery)
    {
        if (!walk.Quest.Master.IsQuestEvent()) return;
        var eventId = walk.Quest.Master.event_id;
        delivery.Give(new(player.Data.ResourceOf(eventId, ResourceForAp)!, walk.Quest.Ap));
        if (walk.Run.Wins > 0) delivery.Give(new(player.Data.ResourceOf(eventId, ResourceForWins)!, walk.Run.Wins));
    }

    /// <summary>The player, the party and the crests before and after a change.</summary>
    private static Packdata.QuestResult Compare(Player player, QuestRun run, Action change)
    {
        // Copies, because packs hold the very rows that are about to change.
        var (before, members, crests) = (player.Pack(), Json.Copy(Members()), Json.Copy(player.CrestPacks()));
        change();
        var after = player.Pack();
        return new()
        {
            player_before = before.db_player,
            player_exp_prg_before = before.next_exp_progress,
            player_exp_req_before = before.next_exp_required,
            player_now = after.db_player,
            player_exp_prg_after = after.next_exp_progress,
            player_exp_req_after = after.next_exp_required,
            members_before = members,
            members_now = Members(),
            emblems_before = crests,
            emblems_now = player.CrestPacks(),
            follow = run.Helper?.member,
            receive_event = new(),
        };

        List<Packdata.Character> Members() =>
            run.Members.ConvertAll(member => player.CharacterPack(player.Character(member.character_id)!));
    }

    private static Walk Load(Player player)
    {
        var run = Json.Read<QuestRun>(player.Runs.SingleOrDefault()?.json ?? throw new Refusal(Error.NoQuest));
        var walk = new Walk(player.Data, run);
        walk.StayOnMap();
        return walk;
    }

    private static ResponseQuestExec Reply(Player player, Packdata.QuestCache cache, Packdata.QuestResult? result = null) =>
        new() { cache = cache, update_result = result, user_resources = player.Resources() };
}
