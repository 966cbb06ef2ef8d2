using MasterData;

namespace Server;

/// <summary>An amount of one item.</summary>
internal sealed record Reward(Item Item, int Amount = 1, string Message = "");

/// <summary>A capsule machine. <c>Weights</c> count among the badges of one rarity.</summary>
internal sealed record Draw(
    string Code, string Name, bool TakesJewels, int Single, int Multi, Item? Ticket, int[] RarityRates,
    List<(Badge Badge, int Weight)> Weights, string Banner)
{
    public static readonly string[] RarityNames = ["N", "HN", "R", "SR"];

    public List<(Badge Badge, int Weight)> OfRarity(int rarity) => Weights.FindAll(entry => entry.Badge.rarity == rarity);
}

/// <summary>What an order counts.</summary>
internal enum Deed { Login, QuestEnd, BattleWin, BadgeLevel, Draw, Follow, Sew, Dye }

internal sealed record OrderRule(Order Master, Deed Deed, Reward Reward);

/// <summary>An offer of the trading post; <c>Until</c> is in local time.</summary>
internal sealed record Offer(Trade Master, Reward Price, Reward Goods, DateTime Until);

/// <summary>One of the helpers who are there from the start.</summary>
internal sealed record SamplePlayer(
    int Nuid, int VisibleNuid, string Name, string Message, int Level, int Character, Badge Main, Badge Sub);

/// <summary>A quest; its stories are named <c>Story</c> plus the ending that a node gives.</summary>
internal sealed record QuestRule(
    Quest Master, int Chapter, string Story, string Synopsis, List<MapNode> Map, Enemie Enemy, int Opponent, List<Reward> Rewards)
{
    /// <summary>What the first clear brings besides the route's reward.</summary>
    public List<Reward> Gifts { get; init; } = [];

    public int Id => (int)Master.id;
    public int Ap => (int)Master.required_ap;
    public int Hero => (int)Master.required_character;

    public MapNode Node(int id) => Map.First(node => node.Id == id);

    public List<MapNode> LinksOf(MapNode parent) => Map.FindAll(node => node.Parent == parent.Id);
}

/// <summary>A place on a map. A battle without an enemy of its own is the quest's main one.</summary>
internal sealed record MapNode(
    int Id, int Parent, NodeType Type, int X, int Y, string Story, Enemie? Enemy, When When, int Weight, int Route, string Text)
{
    public bool IsTalk => Type is NodeType.Talk or NodeType.TalkBattle or NodeType.TalkBattleBranch or NodeType.TalkBranch;
    public bool IsBattle => Type is NodeType.Battle or NodeType.TalkBattle or NodeType.TalkBattleBranch or NodeType.BattleBranch;
    public bool IsEnd => Type is NodeType.End or NodeType.Goal;
}

/// <summary>The values are those of <c>node_type</c>.</summary>
internal enum NodeType
{
    None, Start, End, Goal, Talk, Present, TalkBattle, TalkBattleBranch, Battle, Branch, TalkBranch, Heal, BattleBranch, RandomBranch,
}

/// <summary>What must hold for the link to a node to be taken.</summary>
internal enum When { Always, Won, Lost, Cleared, WithHero }

internal static class Luck
{
    public static T Pick<T>(this Random random, IReadOnlyList<T> choices, Func<T, int> weight)
    {
        var roll = random.Next(choices.Sum(weight));
        return choices.First(choice => (roll -= weight(choice)) < 0);
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];
}
