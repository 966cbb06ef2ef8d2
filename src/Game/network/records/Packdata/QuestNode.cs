namespace Packdata;

/// <summary>A place on the quest map. What it takes to get here, <c>condition</c> and <c>weight</c>, stands on the node itself.</summary>
public class QuestNode
{
    public int node_id;
    public int node_type;
    public QuestNodePosition position;
    public string scenario_id = "";
    public List<QuestNodeTalkOption> talk_options = [];
    public string enemy_id = "";
    public QuestNodeBattle? battle;
    public string item_drop_table = "";
    public int end_id;
    public int hierarchy;
    public int parent;
    public List<QuestNode> links = [];
    public QuestNodeCondition condition = new();
    public int weight;
    public int blocked;

    public QuestNode? FindNode(int nodeId)
    {
        if (node_id == nodeId) return this;
        foreach (var link in links)
        {
            if (link.FindNode(nodeId) is { } found) return found;
        }
        return null;
    }

    /// <summary>Where the way goes on after a lost battle. A single link is always the winner's.</summary>
    public QuestNode? GetLoseNode() => links.Count < 2 ? null : links.Find(link => link.condition.required_battle_result != 1);

    /// <summary>Gives the lose link whatever the outcome: only the server knows the winner's way.</summary>
    public QuestNode? FindChildNode(bool isWin) => GetLoseNode();
}

/// <summary>A node as it travels, naming its children by id.</summary>
public sealed class QuestNodeForFlat : QuestNode
{
    public List<int> link_ids = [];
}

/// <summary>A point on the map; 100 is half a screen.</summary>
public sealed class QuestNodePosition()
{
    public int x;
    public int y;

    public QuestNodePosition(int x, int y) : this() => (this.x, this.y) = (x, y);
}

/// <summary>An answer that the player can give, and the node it leads to.</summary>
public sealed class QuestNodeTalkOption
{
    public int node_id;
    public string text = "";
}

/// <summary>What must hold for a link to be taken; 0 asks for nothing, and a battle result of 1 is a win.</summary>
public sealed class QuestNodeCondition
{
    public int required_character_id;
    public int required_lovepoint;
    public int required_quest_id;
    public int required_flag;
    public int required_badge_id;
    public int required_scenario_choise;
    public int required_battle_result;
}

/// <summary>The staging of a battle.</summary>
public sealed class QuestNodeBattle
{
    public string bgm_id = "";
    public string background_id = "";
    public string enemy_show_id = "";
    public string enemy_name = "";
}

/// <summary>What happened at one walked node; <c>hp</c> is the party's afterwards.</summary>
public sealed class QuestNodeResult
{
    public List<Present> chests = [];
    public QuestBattleResult? battle;
    public string scenario_id = "";
    public int is_end;
    public int end_id;
    public int node_id;
    public int hp;
}

/// <summary>A battle as the server decided it.</summary>
public sealed class QuestBattleResult
{
    public List<Member> ally = [];
    public MasterData.Enemie enemy;
    public int is_win;
    public int final_ally_hp;
    public int final_enemy_hp;
    public int initial_ally_hp;
    public int exp;
    public int love_exp;
    public int credit;
    public List<BattleLog> logs = [];

    public bool IsValid() => logs is { Count: > 0 };
}

/// <summary>One line of the battle that the game replays.</summary>
public sealed class BattleLog
{
    public string actor = "";
    public string target = "";
    public string action = "";
    public string value = "";
    public string effect = "";

    public EBattleLogAction Action => action switch
    {
        "skill" => EBattleLogAction.Skill,
        "attack" => EBattleLogAction.Attack,
        "combo_start" => EBattleLogAction.ComboStart,
        "combo_end" => EBattleLogAction.ComboEnd,
        "end" => EBattleLogAction.End,
        _ => EBattleLogAction.None,
    };
}

public enum EBattleLogAction { None, Skill, Attack, ComboStart, ComboEnd, End }
