using MasterData;

namespace Server;

internal sealed partial class GameData
{
    // The game draws no road between nodes that lie closer.
    private const int MinNodeDistance = 10;

    private readonly Dictionary<string, Enemie> enemies = [];

    public List<QuestRule> QuestRules { get; } = [];

    /// <summary>The stories of the first run. They belong to no character and to no quest.</summary>
    public List<Adventure> Prologue { get; } = [];

    public List<(Reward Reward, int Weight)> Chests { get; } = [];

    private void ReadQuests()
    {
        foreach (var line in sheets.Read("chests.tsv"))
        {
            Chests.Add((new(Named(line, line["item_code"]), line.Int("amount", min: 1)), line.Int("weight", min: 1)));
        }
        foreach (var line in sheets.Read("enemies.tsv", "id", "code")) enemies[line["code"]] = ReadEnemy(line);

        var maps = sheets.Read("maps.tsv").GroupBy(line => line["map"]).ToDictionary(map => map.Key, map => ReadMap([.. map]));
        var stories = Directory.GetFiles(Path.Combine(folder, "../world/stories")).Select(Path.GetFileNameWithoutExtension).ToHashSet();
        foreach (var line in sheets.Read("../world/quests.tsv"))
        {
            if (line["kind"] == "prologue")
            {
                Prologue.Add(ReadPrologue(line));
                continue;
            }

            var quest = ReadQuest(line, line.Lookup(maps, line["map"], []));
            var routes = quest.Map.Where(node => node.IsEnd).Select(node => node.Route).Distinct().Order();
            line.Check(routes.SequenceEqual(Enumerable.Range(1, quest.Rewards.Count)), "each route of the map needs one reward");
            line.Check(!QuestRules.Exists(other => other.Id == quest.Id), $"id {quest.Id} stands twice");
            line.Check(quest.Master.event_id == 0 || Events.Exists(held => held.id == quest.Master.event_id), "the event is unknown");
            foreach (var story in quest.Map.Where(node => node.IsTalk).Select(node => quest.Story + node.Story))
            {
                line.Check(stories.Contains(story), $"the story {story} is missing");
            }
            QuestRules.Add(quest);
        }
    }

    private static Adventure ReadPrologue(Line line)
    {
        var chapter = line.Int("chapter", min: 1);
        var story = $"script_prologue_{chapter + 3}";       // the first run's own names
        return new()
        {
            id = chapter,
            code = story,
            asset_id = story,
            chapter_id = chapter,
            name = $"序章　{line["title"]}",
            description = line["content"],
            line = line["subtitle"],
        };
    }

    private Enemie ReadEnemy(Line line) => new()
    {
        id = line.UInt("id"),
        code = line["code"],
        name = line["name"],
        asset_id = line["asset_id"],
        hp = $"{line.Int("hp", min: 1)}",
        atk = $"{line.Int("atk", min: 1)}",
        drop_item1 = line.Int("drop_rate1") > 0 ? Named(line, line["drop_item1"]).code : "",
        drop_rate1 = line.UInt("drop_rate1"),
        drop_item2 = line.Int("drop_rate2") > 0 ? Named(line, line["drop_item2"]).code : "",
        drop_rate2 = line.UInt("drop_rate2"),
    };

    private QuestRule ReadQuest(Line line, List<MapNode> map)
    {
        string[] cells = [line["reward1"], line["reward2"], line["reward3"]];
        var rewards = cells.TakeWhile(cell => cell != "").Select(cell => ReadReward(line, cell)).ToList();
        var master = new Quest
        {
            id = (uint)line.Int("id", min: 1),
            event_id = line.Int("event"),
            main_title = line["title"],
            sub_title = line["subtitle"],
            map_id = line["map"],
            required_ap = (uint)line.Int("ap", min: 1),
            required_character = line.UInt("character"),
            difficulty = line.UInt("difficulty"),
        };
        (master.ending_reward1, master.reward_amount1) = Ending(0);
        (master.ending_reward2, master.reward_amount2) = Ending(1);
        (master.ending_reward3, master.reward_amount3) = Ending(2);

        var chapter = line.Int("chapter", min: 1);
        var story = master.IsQuestMain() ? $"main_{master.required_character:00}_{chapter}_" : $"{line["kind"]}_{chapter}_";
        var opponent = (int)line.Lookup(Characters, line.Int("opponent"), new()).id;
        return new(master, chapter, story, line["content"], map, line.Lookup(enemies, line["enemy"], new()), opponent, rewards)
        {
            Gifts = [.. line["gifts"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(cell => ReadReward(line, cell))],
        };

        (string, uint) Ending(int index) => index < rewards.Count ? (rewards[index].Item.code, (uint)rewards[index].Amount) : ("", 0);
    }

    private Reward ReadReward(Line line, string cell)
    {
        var (parts, amount) = (cell.Split('×'), 1);
        line.Check(parts.Length == 1 || (int.TryParse(parts[1], out amount) && amount > 0), $"{cell} has no amount");
        return new(Named(line, parts[0]), amount);
    }

    private List<MapNode> ReadMap(List<Line> lines)
    {
        List<MapNode> map = [];
        foreach (var line in lines)
        {
            var node = new MapNode(
                line.Int("node"), line.Int("parent"), line.Word<NodeType>("type"), line.Signed("x"), line.Signed("y"), line["story"],
                line["enemy"] is "" or "main" ? null : line.Lookup(enemies, line["enemy"], new()),
                line.Word<When>("when"), line.Int("weight"), line.Int("route", max: 3), line["text"]);

            // With one parent each, and that one further up, the nodes can form nothing but a tree.
            if (map.Count == 0) line.Check(node is { Id: 1, Parent: 0, Type: NodeType.Start }, "a map begins with the start, node 1");
            else line.Check(map.Exists(other => other.Id == node.Parent), $"parent {node.Parent} must stand above its child");
            line.Check(!map.Exists(other => other.Id == node.Id), $"node {node.Id} stands twice");
            line.Check(map.All(other => double.Hypot(other.X - node.X, other.Y - node.Y) > MinNodeDistance), "too close to another node");
            line.Check(node.IsEnd == node.Route > 0, "ends, and only they, have a route");
            map.Add(node);
        }
        foreach (var (node, line) in map.Zip(lines))
        {
            line.Check(LinksFit(node, map.FindAll(link => link.Parent == node.Id)), $"these links do not fit a {line["type"]}");
        }
        return map;
    }

    private static bool LinksFit(MapNode node, List<MapNode> links) => node.Type switch
    {
        NodeType.None => false,
        NodeType.End or NodeType.Goal => links is [],
        NodeType.BattleBranch or NodeType.TalkBattleBranch => links is [{ When: When.Won }, { When: When.Lost }],
        NodeType.Branch => links is [_, .., { When: When.Always }],
        NodeType.RandomBranch => links.Count > 1 && links.All(link => link.Weight > 0),
        NodeType.TalkBranch => links.Count > 1 && links.All(link => link.Text != ""),
        _ => links is [{ When: When.Always }],
    };
}
