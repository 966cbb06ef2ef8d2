namespace Packdata;

/// <summary>A badge with its strength now and after growing.</summary>
public sealed class Badge
{
    public Database.Badge db_badge;
    public MasterData.Badge master_badge;
    public Status status;
    public List<Skill> skills = [];
    public EstimatedStatus estimated;
    public long created_at_ut;
    public long updated_at_ut;

    public bool IsOKPlusLevel(int plusLevel) => (long)db_badge.level + plusLevel <= master_badge.max_level;

    /// <summary>Strength and sale price at one level, and the levels and coins that lead there.</summary>
    public sealed class Status
    {
        public int atk;
        public int hp;
        public int price;
        public int plus_level;
        public int cost;
    }

    /// <summary>The three steps that the enhance screen offers.</summary>
    public sealed class EstimatedStatus
    {
        public Status plus1;
        public Status plus5;
        public Status plus_max;
    }
}

/// <summary>An owned costume or accessory.</summary>
public sealed class Costume
{
    public Database.Costume db;
    public MasterData.Costume master;
    public long created_at_ut;
    public long updated_at_ut;

    public bool Dye => master.weight != 0;
    public bool IsCostume => master.type == "cos_normal";
}

/// <summary>A stock of one dye, pattern or kit.</summary>
public sealed class Material
{
    public Database.Material db_material;
    public MasterData.Material master_material;
    public long created_at_ut;
    public long updated_at_ut;
}

/// <summary>A stock of one supply.</summary>
public sealed class Supply
{
    public Database.Supply db_supply;
    public MasterData.Supply master_supply;
}

/// <summary>Something unlocked.</summary>
public sealed class Flag
{
    public Database.Flag db_flag;
    public MasterData.Flag master_flag;
}

/// <summary>A school's crest with the way to its next level.</summary>
public sealed class Emblem
{
    public Database.Emblem db_emblem;
    public List<Skill> skills = [];
    public int next_exp_required;
    public int next_exp_progress;
    public long created_at_ut;
    public long updated_at_ut;
}

/// <summary>A currency holding.</summary>
public sealed class Currency
{
    public Database.Currency db_currency;
    public MasterData.Currency master_currency;
}

/// <summary>A holding of any kind, in the field that its category names.</summary>
public sealed class Item
{
    public int category;
    public Supply? supply;
    public Material? material;
    public Badge? badge;
    public Flag? flag;
    public Costume? costume;
    public Currency? currency;
}

/// <summary>All that the player holds after a quest step.</summary>
public sealed class UserResources
{
    public Player player_pack;
    public List<Character> characters = [];
    public List<Flag> flags = [];
    public List<Costume> costumes = [];
    public List<Emblem> emblems = [];
    public List<Supply> supplies = [];
    public List<Material> materials = [];
    public List<Badge> badges = [];
}
