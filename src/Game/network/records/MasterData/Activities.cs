using System.Text.Json.Serialization;

namespace MasterData;

/// <summary>A quest with its price and the rewards of its routes.</summary>
public sealed class Quest
{
    public uint id;
    public int event_id;
    public string main_title = "";
    public string sub_title = "";
    public string map_id = "";
    public uint required_ap;
    public uint required_character;
    public uint difficulty;
    public uint unlock_day;
    public uint unlock_date_from;
    public uint unlock_date_to;
    public string ending_reward1 = "";
    public uint reward_amount1;
    public string ending_reward2 = "";
    public uint reward_amount2;
    public string ending_reward3 = "";
    public uint reward_amount3;

    public bool IsQuestMain() => required_character != 0;

    public bool IsQuestEvent() => required_character == 0 && event_id > 0;

    public bool IsQuestLimit() => required_character == 0 && event_id == 0;
}

/// <summary>A task that pays a reward once its count is reached.</summary>
public sealed class Order
{
    public int id;
    public int type;
    public string name = "";
    public string description = "";
    public string order_condition = "";
    public string specification = "";
    public int value;
    public string reward_code = "";
    public int reward_amount;
    public string start_time = "";
    public string end_time = "";
}

/// <summary>A story chapter that the collection can play again.</summary>
public sealed class Adventure
{
    public int id;
    public int category;
    public string code = "";
    public int character_id;
    public int chapter_id;
    public string name = "";
    public string description = "";
    public string asset_id_icon = "";
    public string asset_id = "";
    public string line = "";
}

/// <summary>An offer of the trading post, paid in a material or, when <c>material_amount</c> is 0, in an event resource.</summary>
public sealed class Trade
{
    public int id;
    public string name = "";
    public string item_code = "";
    public int item_amount;
    public int tab_id;
    public string asset_id = "";
    public string description = "";
    public string material_code = "";
    public int material_amount;
    public string start_time = "";
    public string end_time = "";
    public string suffix = "";
    public string suffix_reward = "";
    public int enable_count;
    public int display;
    public int event_id;
    public int event_res_index;
    public int event_res_amount;
}

/// <summary>A bonus entry of a trade; the game reads nothing of it.</summary>
public sealed class TradeBonus;

/// <summary>An offer of the dye shop, priced in coins or in jewels.</summary>
public sealed class PalletShops
{
    public uint id;
    public string item_code = "";
    public uint price_credit;
    public uint price_jewel;
    public uint rate;
    public uint grade;
}

/// <summary>An event with its pictures and its ten resources.</summary>
public sealed class Event
{
    public uint id;
    public string name = "";
    [JsonIgnore] public DateTime start_time;
    [JsonIgnore] public DateTime end_time;
    [JsonIgnore] public DateTime delete_time;
    public string start_end_string = "";
    public string bg = "";
    public string tutorial_data = "";
    public string banner_main = "";
    public string banner_gacha = "";
    public string banner_explain = "";
    public string res1_name = "";
    public string res1_asset = "";
    public string res2_name = "";
    public string res2_asset = "";
    public string res3_name = "";
    public string res3_asset = "";
    public string res4_name = "";
    public string res4_asset = "";
    public string res5_name = "";
    public string res5_asset = "";
    public string res6_name = "";
    public string res6_asset = "";
    public string res7_name = "";
    public string res7_asset = "";
    public string res8_name = "";
    public string res8_asset = "";
    public string res9_name = "";
    public string res9_asset = "";
    public string res10_name = "";
    public string res10_asset = "";

    /// <summary>The name of resource 1 to 10; empty for any other number.</summary>
    public string GetResource(int number) => number switch
    {
        1 => res1_name,
        2 => res2_name,
        3 => res3_name,
        4 => res4_name,
        5 => res5_name,
        6 => res6_name,
        7 => res7_name,
        8 => res8_name,
        9 => res9_name,
        10 => res10_name,
        _ => "",
    };
}

/// <summary>A pack of jewels in the store.</summary>
public sealed class Shop
{
    public uint id;
    public string name = "";
    public uint coin_payment;
    public uint coin_free;
    public uint coin_free_firsttime;
    public string asset_id = "";
    public string description = "";
    public string product_id = "";
    public uint yen;
    public uint display;
    public uint device_type;

    public uint BrelkPrice() => yen;

    public uint TotalAmount() => coin_payment + coin_free;
}
