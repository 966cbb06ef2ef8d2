namespace Server;

/// <summary>A run as the stage map reads it.</summary>
internal static class QuestMap
{
    public static Packdata.QuestCache Cache(Player player, Walk walk)
    {
        var (run, quest, last) = (walk.Run, walk.Quest, walk.Run.History[^1]);
        // The stored run leaves the party out of its battles; it is the same in all of them.
        foreach (var step in run.History) step.battle?.ally = run.Allies;
        var mainBattles = quest.Map.Where(node => node is { IsBattle: true, Enemy: null });
        return new()
        {
            quest_id = quest.Id,
            quest_master = quest.Master,
            members = run.Members,
            follow = run.Helper,
            is_recommend = run.Helper != null && !Follows.IsFollowing(player, run.Helper.nuid) ? 1 : 0,
            map_list = quest.Map.ConvertAll(node => Pack(walk, node)),
            characters = [.. mainBattles.Select(node => Waiting(walk.Opponent, node))],
            history = run.History,
            resumable_nodes = [.. run.History.SelectMany(walk.ChoicesAt).Select(node => node.Id)],
            chests = run.Chests,
            current_node = last.node_id,
            ally_hp = last.hp,
            ally_max_hp = run.MaxHp,
            enemy_hp = last.battle?.final_enemy_hp ?? 0,
            is_end = last.is_end,
            end_id = last.end_id,
            exp = player.Balance.Quest.ExperiencePerAp * quest.Ap,
            love_exp = player.Balance.Quest.AffectionPerAp * quest.Ap,
            credit = player.Balance.Quest.CoinsPerAp * quest.Ap + player.Balance.Quest.CoinsPerWin * run.Wins,
        };
    }

    private static Packdata.QuestCharacter Waiting(int character, MapNode node) =>
        new() { character_id = character, motion_id = "minichr_wait", position = new(node.X + 10, node.Y + 14) };

    private static NodeType WithoutStory(NodeType battle) => battle switch
    {
        NodeType.TalkBattle => NodeType.Battle,
        NodeType.TalkBattleBranch => NodeType.BattleBranch,
        _ => battle,
    };

    private static Packdata.QuestNodeForFlat Pack(Walk walk, MapNode node)
    {
        var links = walk.Quest.LinksOf(node);
        var enemy = node.IsBattle ? walk.EnemyAt(node) : null;
        return new()
        {
            node_id = node.Id,
            node_type = (int)(node.Id == walk.Run.RematchAt ? WithoutStory(node.Type) : node.Type),
            parent = node.Parent,
            link_ids = links.ConvertAll(link => link.Id),
            position = new(node.X, node.Y),
            scenario_id = walk.StoryOf(node),
            // The game stacks the answers from below, so the upper answer is that of the upper road.
            talk_options = node.Type == NodeType.TalkBranch
                ? [.. links.OrderBy(link => link.Y).Select(link => new Packdata.QuestNodeTalkOption { node_id = link.Id, text = link.Text })]
                : [],
            enemy_id = enemy?.code ?? "",
            battle = new() { enemy_show_id = enemy?.asset_id ?? "", enemy_name = enemy?.name ?? "" },
            end_id = node.Route,
            hierarchy = node.Route,
            weight = node.Weight,
            condition = new()
            {
                required_battle_result = node.When switch { When.Won => 1, When.Lost => 2, _ => 0 },
                required_quest_id = node.When == When.Cleared ? walk.Quest.Id : 0,
                required_character_id = node.When == When.WithHero ? walk.Quest.Hero : 0,
            },
        };
    }
}
