using MasterData;

namespace Server;

/// <summary>A running quest as it is stored. The party is a copy: what the player changes later does not touch it.</summary>
internal sealed class QuestRun
{
    public int QuestId;
    public int Seed;
    public int Continues;

    /// <summary>Where the party has fought again. Nobody wants to hear the story before that battle twice.</summary>
    public int RematchAt;

    public bool WasCleared;
    public List<Packdata.Member> Members = [];
    public Packdata.Follow? Helper;
    public Dictionary<int, int> CrestLevels = [];
    public List<Packdata.QuestNodeResult> History = [];

    public List<Packdata.Member> Allies => Helper == null ? Members : [.. Members, Helper.member];
    public int MaxHp => Allies.Sum(member => member.total_hp);
    public int Wins => History.Count(step => step.battle?.is_win == 1);
    public List<Packdata.Present> Chests => [.. History.SelectMany(step => step.chests)];
}

/// <summary>Walks a run along its map until an end, a lost battle or a choice of the player stops it.</summary>
internal sealed class Walk(GameData data, QuestRun run)
{
    private const int StandIn = 201;

    public QuestRun Run => run;
    public QuestRule Quest { get; } = data.QuestRules.First(quest => quest.Id == run.QuestId);
    public MapNode Stop => Quest.Node(run.History[^1].node_id);

    /// <summary>Nobody fights their own double: for a member of the party, or the helper, だれかさん stands in.</summary>
    public int Opponent => run.Allies.Exists(ally => PersonOf(ally.character_id) == PersonOf(Quest.Opponent)) ? StandIn : Quest.Opponent;

    private int Healing => Math.Max(1, run.MaxHp * data.Balance.Quest.HealPercent / 100);

    public void Begin() => From(Quest.Map[0], run.MaxHp);

    /// <summary>
    /// A new version of the game can have a new map. What was done counts as far as the way still leads there, since a rematch may have been
    /// paid for, and from there the party goes on.
    /// </summary>
    public void StayOnMap()
    {
        if (run.History.RemoveAll(step => !Quest.Map.Exists(node => node.Id == step.node_id)) == 0) return;

        var kept = 1;
        while (kept < run.History.Count && Quest.Node(run.History[kept].node_id).Parent == run.History[kept - 1].node_id) kept++;
        run.History = run.History[..kept];
        var last = run.History[^1];
        if (last.battle?.is_win != 0 && Next(Quest.Node(last.node_id), new Random(run.Seed)) is { } next) From(next, last.hp);
    }

    /// <summary>Takes a road that the player may choose, and forgets what lay on the other.</summary>
    public void Choose(int nodeId)
    {
        if (run.History.Exists(step => step.node_id == nodeId)) return;

        var node = Quest.Map.Find(node => node.Id == nodeId) ?? throw new Refusal(Error.Invalid);
        var fork = run.History.FindIndex(step => step.node_id == node.Parent);
        Refusal.Unless(fork >= 0 && ChoicesAt(run.History[fork]).Contains(node));
        run.History = run.History[..(fork + 1)];
        From(node, run.History[fork].hp);
    }

    /// <summary>Fights the last lost battle again, healed, against what was left of the enemy. Returns its place in the history.</summary>
    public int Rematch()
    {
        var index = run.History.FindLastIndex(step => step.battle?.is_win == 0);
        Refusal.Unless(index >= 0);
        var lost = run.History[index];
        run.History = run.History[..index];
        run.Continues++;
        run.RematchAt = lost.node_id;
        From(Quest.Node(lost.node_id), run.MaxHp, lost.battle!.final_enemy_hp);
        return index;
    }

    public List<MapNode> ChoicesAt(Packdata.QuestNodeResult step)
    {
        var node = Quest.Node(step.node_id);
        if (node.Type == NodeType.TalkBranch) return Quest.LinksOf(node);
        return step.battle?.is_win == 0 ? Quest.LinksOf(node).FindAll(link => link.When == When.Lost) : [];
    }

    public string StoryOf(MapNode node) => node switch
    {
        { IsTalk: true } => Quest.Story + node.Story,
        // "0" makes the game pass a node without a visit. On an end it would never finish the quest.
        { Type: NodeType.Start or NodeType.Branch or NodeType.RandomBranch } => "0",
        _ => "",
    };

    /// <summary>17 is 16 in her stage clothes.</summary>
    private static int PersonOf(int character) => character == 17 ? 16 : character;

    private void From(MapNode first, int hp, int? enemyHp = null)
    {
        for (var node = first; node != null; enemyHp = null)
        {
            // Luck belongs to the node, so choosing a road again never rolls again.
            var random = new Random(unchecked(run.Seed + node.Id * 1_000_003 + run.Continues * 7_919));
            var step = Visit(node, hp, enemyHp, random);
            run.History.Add(step);
            hp = step.hp;
            node = step.battle?.is_win == 0 ? null : Next(node, random);
        }
    }

    private Packdata.QuestNodeResult Visit(MapNode node, int hp, int? enemyHp, Random random)
    {
        var step = new Packdata.QuestNodeResult
        {
            node_id = node.Id,
            scenario_id = StoryOf(node),
            hp = node.Type == NodeType.Heal ? Math.Min(run.MaxHp, hp + Healing) : hp,
            is_end = node.IsEnd ? 1 : 0,
            end_id = node.Route,
        };
        if (node.Type == NodeType.Present) step.chests.Add(Packs.Present(random.Pick(data.Chests, chest => chest.Weight).Reward));
        if (!node.IsBattle) return step;

        var enemy = EnemyAt(node, enemyHp);
        var enemyFullHp = int.Parse((node.Enemy ?? Quest.Enemy).hp);
        step.battle = new Battle(data.Balance.Battle, run, enemy, enemyFullHp, hp, random).Fight();
        // The map shows this while the party walks on, which a beaten one does after a rest.
        step.hp = ChoicesAt(step) is [] ? step.battle.final_ally_hp : Healing;
        if (step.battle.is_win == 0) return step;

        step.battle.credit = data.Balance.Quest.CoinsPerWin;
        foreach (var (code, rate) in new[] { (enemy.drop_item1, enemy.drop_rate1), (enemy.drop_item2, enemy.drop_rate2) })
        {
            if (random.Next(100) < rate) step.chests.Add(Packs.Present(new Reward(data.Items[code])));
        }
        return step;
    }

    /// <summary>The main battle is fought against the story's opponent; the enemy's row only lends its strength.</summary>
    public Enemie EnemyAt(MapNode node, int? hpLeft = null)
    {
        var enemy = Json.Copy(node.Enemy ?? Quest.Enemy);
        if (node.Enemy == null) (enemy.asset_id, enemy.name) = ($"{Opponent}", data.Characters[Opponent].name);
        if (hpLeft != null) enemy.hp = $"{hpLeft}";
        return enemy;
    }

    private MapNode? Next(MapNode node, Random random) => node.Type switch
    {
        NodeType.TalkBranch => null,
        NodeType.RandomBranch => random.Pick(Quest.LinksOf(node), link => link.Weight),
        _ => Quest.LinksOf(node).Find(link => link.When switch
        {
            When.Cleared => run.WasCleared,
            When.WithHero => run.Members.Exists(member => member.character_id == Quest.Hero),
            _ => link.When != When.Lost,
        }),
    };
}
