/*
 * Sorts the places of a quest by the number in their node_type. The rules stand once, in the
 * NodeUtility overloads that take a NodeType; the int overloads cast and pass on to them, and the
 * extension members on QuestNode pass node_type to the int overloads. The kinds overlap, so a
 * caller may get yes to several questions: a TalkBattleBranch is a talk, a battle and a branch.
 */
using Packdata;

namespace StageSelect;

/// <summary>The kinds of places, as <c>node_type</c> numbers them.</summary>
public enum NodeType
{
    /// <summary>
    /// The position is the value, None being 0 and RandomBranch 13, and node_type is cast straight
    /// to it. A new kind therefore goes at the end, since one put in between would shift the
    /// meaning of those after it.
    /// </summary>
    None, Start, End, Goal, Talk, Present, TalkBattle, TalkBattleBranch, Battle, Branch, TalkBranch, HPRecovery, BattleBranch, RandomBranch,
}

/// <summary>What a kind of place has to offer.</summary>
public static class NodeUtility
{
    public static bool IsNone(NodeType type) => type is NodeType.None;
    public static bool IsStart(NodeType type) => type is NodeType.Start;
    public static bool IsPresent(NodeType type) => type is NodeType.Present;
    public static bool IsHPRecovery(NodeType type) => type is NodeType.HPRecovery;
    public static bool IsEnd(NodeType type) => type is NodeType.End;
    public static bool IsGoal(NodeType type) => type is NodeType.Goal;

    public static bool IsTalk(NodeType type) =>
        type is NodeType.Talk or NodeType.TalkBattle or NodeType.TalkBattleBranch or NodeType.TalkBranch;

    public static bool IsBattle(NodeType type) =>
        type is NodeType.TalkBattle or NodeType.TalkBattleBranch or NodeType.Battle or NodeType.BattleBranch;

    /// <summary>
    /// Judges by the kind alone, while IsBattleBranch on a place counts its links. A Battle place
    /// with two links is a battle branch but no branch here; a BattleBranch place with one link is
    /// the reverse.
    /// </summary>
    public static bool IsBranch(NodeType type) =>
        type is NodeType.TalkBattleBranch or NodeType.Branch or NodeType.TalkBranch or NodeType.BattleBranch or NodeType.RandomBranch;

    /// <summary>
    /// The cast checks nothing: a number without a name, such as 14, does not throw but gets false
    /// from every question here, IsNone included.
    /// </summary>
    public static bool IsNone(int type) => IsNone((NodeType)type);
    public static bool IsStart(int type) => IsStart((NodeType)type);
    public static bool IsPresent(int type) => IsPresent((NodeType)type);
    public static bool IsHPRecovery(int type) => IsHPRecovery((NodeType)type);
    public static bool IsEnd(int type) => IsEnd((NodeType)type);
    public static bool IsGoal(int type) => IsGoal((NodeType)type);
    public static bool IsTalk(int type) => IsTalk((NodeType)type);
    public static bool IsBattle(int type) => IsBattle((NodeType)type);
    public static bool IsBranch(int type) => IsBranch((NodeType)type);
}

/// <summary>The questions of <see cref="NodeUtility"/>, asked of a place.</summary>
public static class QuestNodeExtension
{
    extension(QuestNode node)
    {
        public NodeType Type => (NodeType)node.node_type;

        public bool IsNone() => NodeUtility.IsNone(node.node_type);
        public bool IsStart() => NodeUtility.IsStart(node.node_type);
        public bool IsPresent() => NodeUtility.IsPresent(node.node_type);
        public bool IsHPRecovery() => NodeUtility.IsHPRecovery(node.node_type);
        public bool IsEnd() => NodeUtility.IsEnd(node.node_type);
        public bool IsGoal() => NodeUtility.IsGoal(node.node_type);
        public bool IsTalk() => NodeUtility.IsTalk(node.node_type);
        public bool IsBattle() => NodeUtility.IsBattle(node.node_type);
        public bool IsBranch() => NodeUtility.IsBranch(node.node_type);

        /// <summary>The roads behind it stay hidden until its battle has been fought.</summary>
        public bool IsBattleBranch() => node.IsBattle() && node.links.Count > 1;
    }
}
