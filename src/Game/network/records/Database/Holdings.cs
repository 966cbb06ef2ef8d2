namespace Database;

/// <summary>An owned character, with affection and the row ids of what they wear.</summary>
public sealed class Character
{
    public const int Slots = 9;

    public int id;
    public int nuid;
    public int character_id;
    public int love_exp;
    public int love_level;
    public int motivation;
    public int costume1;
    public int costume2;
    public int costume3;
    public int costume4;
    public int costume5;
    public int costume6;
    public int costume7;
    public int costume8;
    public int costume9;

    public int CostumeID(int slot) => slot switch
    {
        0 => costume1,
        1 => costume2,
        2 => costume3,
        3 => costume4,
        4 => costume5,
        5 => costume6,
        6 => costume7,
        7 => costume8,
        8 => costume9,
        _ => 0,
    };

    public List<int> CostumeIDList() => [.. Enumerable.Range(0, Slots).Select(CostumeID).Where(worn => worn > 0)];
}

/// <summary>An owned badge; <c>item_id</c> is its master id.</summary>
public sealed class Badge
{
    public int id;
    public int nuid;
    public int item_id;
    public int level;
    public int convergence;
    public int is_favorite;
    public int holo_type;
    public int holo_unlock;
    public int is_lock;
    public int created_at;
    public int updated_at;
}

/// <summary>An owned costume with the pattern and colour of each part. Parts 7 and 8 are never used.</summary>
public sealed class Costume
{
    public int id;
    public int nuid;
    public int item_id;
    public int tex_1;
    public int color_1;
    public int tex_2;
    public int color_2;
    public int tex_3;
    public int color_3;
    public int tex_4;
    public int color_4;
    public int tex_5;
    public int color_5;
    public int tex_6;
    public int color_6;
    public int tex_7;
    public int color_7;
    public int tex_8;
    public int color_8;
    public string created_at = "";

    /// <summary>The pattern number of part 0 to 5; below 1 for none.</summary>
    public int PatternOf(int part) => part switch { 0 => tex_1, 1 => tex_2, 2 => tex_3, 3 => tex_4, 4 => tex_5, 5 => tex_6, _ => 0 };

    /// <summary>Red, green, blue and alpha of part 0 to 5, from the top byte down; alpha 0 is undyed.</summary>
    public int PackedColorOf(int part) =>
        part switch { 0 => color_1, 1 => color_2, 2 => color_3, 3 => color_4, 4 => color_5, 5 => color_6, _ => 0 };

    public bool IsSetup(int part) => PatternOf(part) >= 1 || (PackedColorOf(part) & 0xFF) > 0;
}

/// <summary>The stock of one dye, pattern or kit.</summary>
public sealed class Material
{
    public int id;
    public int nuid;
    public int item_id;
    public int amount;
    public int created_at;
}

/// <summary>The stock of one supply; <c>value</c> is its master id.</summary>
public sealed class Supply
{
    public int id;
    public int nuid;
    public int value;
    public int amount;
}

/// <summary>Something unlocked: <c>type</c> is a <see cref="ConstData.FlagType"/>, <c>value</c> the master id.</summary>
public sealed class Flag
{
    public int id;
    public int type;
    public int value;
}

/// <summary>An item in the present box or in a reward; <c>category</c> is a <see cref="ConstData.PresentItemCategory"/>.</summary>
public sealed class Present
{
    public int id;
    public int nuid;
    public int category;
    public int item_id;
    public int amount;
    public string msg = "";
    public int created_at;
    public int received_at;
}

/// <summary>The crest of one school; <c>emblem_id</c> is the school.</summary>
public sealed class Emblem
{
    public int id;
    public int nuid;
    public int emblem_id;
    public int experience;
    public int level;
}

/// <summary>A currency holding; the game reads nothing of it.</summary>
public sealed class Currency;
