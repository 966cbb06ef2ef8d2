namespace MasterData;

// No reply carries the tables of this file.

/// <summary>The price of a draw.</summary>
public sealed class Gacha
{
    public uint id;
    public string table_name = "";
    public string name = "";
    public uint follow_point;
    public uint crystal;
    public string supply_code = "";
    public uint count;
}

/// <summary>The experience of one player level.</summary>
public sealed class Exp_user
{
    public uint id;
    public uint level;
    public uint experience;
}

/// <summary>The experience of one affection level.</summary>
public sealed class Exp_lovepoint
{
    public uint id;
    public uint level;
    public uint experience;
}

/// <summary>The experience of one badge level.</summary>
public sealed class Exp_badgeItem
{
    public uint id;
    public uint level;
    public uint experience;
}

/// <summary>All player levels.</summary>
public sealed class Exp_userTable
{
    public List<Exp_user> table = [];
}

/// <summary>All affection levels.</summary>
public sealed class Exp_lovepointTable
{
    public List<Exp_lovepoint> table = [];
}

/// <summary>All badge levels, one list for each way of growing.</summary>
public sealed class Exp_badgeTable
{
    public List<Exp_badgeItem>?[] table = new List<Exp_badgeItem>?[(int)ExpBadgeType.length];
}

public enum ExpBadgeType
{
    n_early, n_normal, n_mature,
    hn_early, hn_normal, hn_mature,
    r_early, r_normal, r_mature,
    sr_early, sr_normal, sr_mature,
    ur_early, ur_normal, ur_mature,
    length,
}

/// <summary>The present of one login day.</summary>
public sealed class LoginbonusItem
{
    public uint id;
    public uint days;
    public string item_code = "";
    public uint amount;
}

/// <summary>All login presents, one list for each kind of bonus.</summary>
public sealed class Loginbonus
{
    public List<LoginbonusItem>?[] table = new List<LoginbonusItem>?[(int)LoginbonusType.length];
}

public enum LoginbonusType { normal, rookie, total, length }

/// <summary>A group of quests that opens together.</summary>
public sealed class Quest_block
{
    public uint id;
    public string name = "";
    public uint required_questblock;
    public string unlock_date_from = "";
    public string unlock_date_to = "";
    public uint required_character;
}

/// <summary>One node of a quest map as a table row.</summary>
public sealed class Quest_map_001
{
    public uint id;
    public uint node_id;
    public uint node_type;
    public uint pos_x;
    public uint pos_y;
    public string bg_asset_id = "";
    public uint grade1;
    public uint grade2;
    public uint grade3;
    public uint grade4;
    public uint grade_sum;
    public string enemy_table = "";
    public string scenario_id = "";
    public uint link1;
    public string link1_condition = "";
    public uint link2;
    public string link2_condition = "";
    public uint link3;
    public string link3_condition = "";
}
