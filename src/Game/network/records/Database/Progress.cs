using System.Text.Json.Serialization;

namespace Database;

/// <summary>A quest that was finished; bit n − 1 of <c>quest_end</c> says that route n is done.</summary>
public sealed class Quest
{
    public int id;
    public int nuid;
    public int quest_id;
    public int quest_end;
    public int count;
    [JsonIgnore] public DateTime created_at;
}

/// <summary>How far an order has come.</summary>
public sealed class Order
{
    public int id;
    public int nuid;
    public int order_id;
    public int current_value;
    public int received_reward;
    [JsonIgnore] public DateTime updated_at;
}

/// <summary>How often an offer was traded.</summary>
public sealed class Trade
{
    public int id;
    public int nuid;
    public int shop_content_id;
    public int amount;
    [JsonIgnore] public DateTime updated_at;
}

/// <summary>One entry of the player's line-up in the dye shop.</summary>
public sealed class PalletShops
{
    public int id;
    public int nuid;
    public int content_id;
    public int bought;
}

/// <summary>An unlocked story chapter.</summary>
public sealed class Adventure
{
    public int id;
    public int nuid;
    public int chapter_id;
    public int bought;
    public int created_at;
    public long value;
}

/// <summary>The player's progress and resources in one event.</summary>
public sealed class Event
{
    public uint id;
    public uint nuid;
    public uint event_id;
    public uint ev_progress;
    public uint ev_res_1;
    public uint ev_res_2;
    public uint ev_res_3;
    public uint ev_res_4;
    public uint ev_res_5;
    public uint ev_res_6;
    public uint ev_res_7;
    public uint ev_res_8;
    public uint ev_res_9;
    public uint ev_res_10;

    /// <summary>The count of resource 1 to 10; 0 for any other number.</summary>
    public uint GetResource(int number) => number switch
    {
        1 => ev_res_1,
        2 => ev_res_2,
        3 => ev_res_3,
        4 => ev_res_4,
        5 => ev_res_5,
        6 => ev_res_6,
        7 => ev_res_7,
        8 => ev_res_8,
        9 => ev_res_9,
        10 => ev_res_10,
        _ => 0,
    };
}

/// <summary>What was taken out of a box draw.</summary>
public sealed class Boxgacha
{
    public int id;
    public int nuid;
    public int gacha_id;
    public int boxgacha_index;
    public int amount;
    [JsonIgnore] public DateTime updated_at;
}
