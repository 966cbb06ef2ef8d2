namespace MasterData;

/// <summary>Anything that a present can hold.</summary>
public abstract class Item
{
    public uint id;
    public string code = "";
    public uint category;
    public string name = "";
    public string asset_id = "";
    public string description = "";
}

/// <summary>Something to use up: an AP potion or a draw ticket.</summary>
public sealed class Supply : Item;

/// <summary>A dye, a pattern or a kit.</summary>
public sealed class Material : Item
{
    public const string TYPE_FIX = "pallet_designation";
    public const string TYPE_RANDOM = "pallet_random";
    public const string TYPE_PATTERN = "pallet_pattern";
    public const string TYPE_KIT_COS = "kit_costume";
    public const string TYPE_KIT_ACCE = "kit_accessory";

    public string type = "";
    public uint price;
    public string asset_id_icon = "";
    public uint character_id;
    /// <summary>By type: the packed colour, the pattern number or the costume id.</summary>
    public uint value;
}

/// <summary>A collectible card that gives its wearer attack, HP and skills.</summary>
public sealed class Badge : Item
{
    public uint chara_id;
    public uint rarity;
    public uint max_level;
    public uint atk_base;
    public uint atk_max;
    public uint hp_base;
    public uint hp_max;
    public uint growth_type_exp;
    public uint max_convergence;
    public uint skill1;
    public uint skill2;
    public uint skill1_unlock;
    public uint skill2_unlock;
    public uint skill3_unlock;
}

/// <summary>Something to unlock once: a motion, face, voice, background or chat.</summary>
public sealed class Flag : Item
{
    public string type = "";
    public uint character_id;
    public string asset_id_icon = "";
}

/// <summary>A costume or an accessory, with up to six parts to dye.</summary>
public sealed class Costume : Item
{
    public string tag_name = "";
    public string tag = "";
    public string type = "";
    public uint reality;
    public string group_name = "";
    public uint group_id;
    public uint character_id;
    public string asset_id_model = "";
    /// <summary>The room it takes in the wardrobe; 0 for what cannot be dyed.</summary>
    public uint weight;
    public uint camera_dis;
    public uint part1;
    public string part1_name = "";
    public uint part2;
    public string part2_name = "";
    public uint part3;
    public string part3_name = "";
    public uint part4;
    public string part4_name = "";
    public uint part5;
    public string part5_name = "";
    public uint part6;
    public string part6_name = "";

    public int GetPartsID(int part) => part switch
    {
        0 => (int)part1,
        1 => (int)part2,
        2 => (int)part3,
        3 => (int)part4,
        4 => (int)part5,
        5 => (int)part6,
        _ => 0,
    };

    public bool IsActive(int part) => GetPartsID(part) > 0;

    public string? GetPartsName(int part) =>
        part switch { 0 => part1_name, 1 => part2_name, 2 => part3_name, 3 => part4_name, 4 => part5_name, 5 => part6_name, _ => null };
}

/// <summary>Coins or follow points.</summary>
public sealed class Currency : Item
{
    public string type = "";
    public uint value;
}

/// <summary>The paid currency.</summary>
public sealed class Jewel : Item
{
    public string type = "";
    public uint value;
}

/// <summary>One of an event's ten resources.</summary>
public sealed class EventMaterial : Item
{
    /// <summary>Event id × 100 + resource number.</summary>
    public uint type;
    public uint value;

    public int GetEventId() => (int)(type / 100);

    public int GetResourceIndex() => (int)(type % 100);
}
