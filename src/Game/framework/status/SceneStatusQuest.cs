/// <summary>The running quest, as its selection, its map, its stories and its battles share it.</summary>
public sealed class SceneStatusQuest : SceneStatusBase
{
    public Mode _m_mode;

    /// <summary>Whose quest it is; 0 for nobody's.</summary>
    public int _m_character_id;

    public int _m_school_id;
    public int _m_select_quest;

    /// <summary>The id of the map's present node.</summary>
    public int _m_statusID;

    /// <summary>How many of that node's actions are done.</summary>
    public int _m_actionCount;

    public string? _m_enemyID;
    public Battle? _m_battle;
    public bool _m_battle_loss_check;
    public bool _m_battle_continue;

    /// <summary>The story to play.</summary>
    public string? _m_scenarioID;

    /// <summary>The node from which the map goes on after a story or a battle.</summary>
    public string? _m_nodeID;

    public bool _m_auto;

    /// <summary>The party's HP on the map; -1 for full.</summary>
    public int _m_hp;

    /// <summary>The story is a replay from the collection.</summary>
    public bool _m_collectionMode;

    public bool _m_quest_end_goto_home;

    public enum Mode { Main, Limit, Event }

    /// <summary>Story, node, battle, school and automatic walking stay as they are.</summary>
    public void Init()
    {
        (_m_mode, _m_hp) = (Mode.Main, -1);
        _m_character_id = _m_statusID = _m_actionCount = 0;
        _m_collectionMode = _m_quest_end_goto_home = false;
    }

    /// <summary>What the battle needs of its node.</summary>
    public sealed class Battle(Packdata.QuestNodeBattle node)
    {
        public string BGMID { get; set; } = node.bgm_id;

        public string BackgroundID { get; set; } = node.background_id;

        /// <summary>The enemy's name: this and the next are filled crosswise, and the battle counts on it.</summary>
        public string EnemyShowID { get; set; } = node.enemy_name;

        /// <summary>The id of the enemy's model, as text.</summary>
        public string EnemyName { get; set; } = node.enemy_show_id;
    }
}
