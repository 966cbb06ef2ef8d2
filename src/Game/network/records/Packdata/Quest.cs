/*
 * Holds the quest data that the client reads: list entries, the running quest and the outcome of a
 * step. The running quest's map arrives as a flat list whose nodes name their children by id;
 * reading `map` links those same node objects into a tree and keeps its root. Battle results are
 * looked up by node id in the history. Rates go through `Rate.Of`, which guards against division
 * by zero.
 */
using VeskNetwork.Api.Instance;

namespace Packdata;

/// <summary>An entry of the quest list; without a player row it was never finished.</summary>
public sealed class Quest
{
    public Database.Quest? db_quest;
    public MasterData.Quest master_quest;
    public int route_num;
    public int route_max;
    public Present? reward1;
    public Present? reward2;
    public Present? reward3;

    /// <summary>The share of routes done, in percent, rounded up.</summary>
    public int CompleteRate => (int)MathF.Ceiling(Rate.Of(route_num * 100, route_max));

    /// <summary>
    /// Route 1 alone decides this; other finished routes do not count.
    /// </summary>
    public bool IsCleared => IsRouteDone(1);

    /// <summary>
    /// Routes count from 1 and each owns one bit of `quest_end`, lowest first: a value of 5 means
    /// that routes 1 and 3 are done and route 2 is not.
    /// </summary>
    public bool IsRouteDone(int route) => db_quest != null && (db_quest.quest_end >> (route - 1)) % 2 == 1;

    /// <summary>
    /// An index other than 2 or 3, even 0, gives the first reward.
    /// </summary>
    public Present? GetReward(int index) => index switch { 2 => reward2, 3 => reward3, _ => reward1 };
}

/// <summary>The running quest: its map, its party and the way walked so far.</summary>
public sealed class QuestCache
{
    public Follow? follow;
    public int is_recommend;
    public int quest_id;
    public int current_node;
    public List<Member> members = [];
    public List<Present> chests = [];
    public int enemy_hp;
    public int ally_hp;
    public int ally_max_hp;
    public int exp;
    public int love_exp;
    public int credit;
    public int end_id;
    public List<QuestNodeResult> history = [];
    public List<int> resumable_nodes = [];
    public List<QuestNodeForFlat> map_list = [];
    public MasterData.Quest quest_master;
    public int is_end;
    public List<QuestCharacter> characters = [];

    private QuestNode? root;

    /// <summary>The nodes of <c>map_list</c>, linked up on first use.</summary>
    /// <exception cref="InvalidDataException">They do not form a tree that starts at node 1.</exception>
    public QuestNode map
    {
        // Once built, the tree is kept, so later changes to `map_list` go unseen until `map` is
        // set to null. A failed build stores nothing, and the next read tries again.
        get => root ??= BuildTree();
        set => root = value;
    }

    public QuestNodeForFlat? FindQuestNodeFromList(int nodeId) => map_list.Find(node => node.node_id == nodeId);

    /// <summary>
    /// The quest's required character goes before the first party member; with neither, the result
    /// is 0.
    /// </summary>
    public int GetMiniCharacterId() =>
        quest_master.required_character != 0 ? (int)quest_master.required_character : members.FirstOrDefault()?.character_id ?? 0;

    public QuestBattleResult? GetBattleResult(int nodeId) => history?.Find(step => step.node_id == nodeId)?.battle;

    private QuestNodeForFlat BuildTree()
    {
        var start = FindQuestNodeFromList(1) ?? throw new InvalidDataException("invalid map, root not found");
        HashSet<int> reached = [start.node_id];
        var open = new Stack<QuestNodeForFlat>([start]);
        while (open.TryPop(out var node))
        {
            // Starting afresh keeps a repeated build from adding the same children twice.
            node.links = [];
            foreach (var id in node.link_ids)
            {
                var child = FindQuestNodeFromList(id) ?? throw new InvalidDataException($"node not found nodeid:{id}");
                // A second arrival means a loop or two parents, as when nodes 2 and 3 both link to
                // 4. A loop would otherwise keep this walk going forever.
                if (!reached.Add(id)) throw new InvalidDataException($"invalid map, node {id} is reached twice");
                node.links.Add(child);
                open.Push(child);
            }
        }
        return start;
    }
}

/// <summary>A figure that stands on the map.</summary>
public sealed class QuestCharacter
{
    public int character_id;
    public string motion_id = "";
    public QuestNodePosition position;
}

/// <summary>What a quest step changed, before and after, for the result screen.</summary>
public sealed class QuestResult
{
    public List<Present> chests = [];
    public Present? ending_reward;
    public Database.Player player_before;
    public Database.Player player_now;
    public List<Character> members_before = [];
    public List<Character> members_now = [];
    public Member? follow;
    public List<Emblem> emblems_before = [];
    public List<Emblem> emblems_now = [];
    public ResponsePboxReceive receive_event;
    public int player_exp_prg_before;
    public int player_exp_req_before;
    public int player_exp_prg_after;
    public int player_exp_req_after;

    /// <summary>
    /// Where no experience is required the bar counts as full, whereas `Player.NextExpRate` gives
    /// 0.
    /// </summary>
    public float PlayerExpRateBefore => Rate.Of(player_exp_prg_before, player_exp_req_before, withoutGoal: 1);
    public float PlayerExpRateAfter => Rate.Of(player_exp_prg_after, player_exp_req_after, withoutGoal: 1);
    public int PlayerExp => player_now.experience - player_before.experience;
    public int Credit => player_now.credit - player_before.credit;

    public List<Present> GetChests() => chests ?? [];
}
