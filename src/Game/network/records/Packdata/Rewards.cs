using static ConstData;

namespace Packdata;

/// <summary>An amount of one item, whose master row stands in the field that the category names.</summary>
public sealed class Present
{
    public Database.Present db_present;
    public MasterData.Supply? supplies;
    public MasterData.Material? materials;
    public MasterData.Badge? badges;
    public MasterData.Flag? flags;
    public MasterData.Costume? costumes;
    public MasterData.Currency? currencies;
    public MasterData.Jewel? jewels;
    public MasterData.EventMaterial? event_materials;
    public int bonus;
    public long received_at_ut;
    public long created_at_ut;
    public long limitdate_ut;

    public MasterData.Item? master => (PresentItemCategory?)db_present?.category switch
    {
        PresentItemCategory.Supply => supplies,
        PresentItemCategory.Material => materials,
        PresentItemCategory.Badge => badges,
        PresentItemCategory.Flag => flags,
        PresentItemCategory.Costume => costumes,
        PresentItemCategory.Currency => currencies,
        PresentItemCategory.Jewel => jewels,
        PresentItemCategory.EventMaterial => event_materials,
        _ => null,
    };

    public string Name => master?.name ?? "";

    /// <summary>The item's picture. A flag's own asset is the thing it unlocks and a dye's is its tile, so their icons stand in.</summary>
    public string assetPath => master switch
    {
        MasterData.Flag flag => flag.asset_id_icon,
        MasterData.Material material => material.asset_id_icon,
        _ => master?.asset_id ?? "",
    };
}

/// <summary>A present that did not fit, and what the player got instead.</summary>
public sealed class Overflow
{
    public Present item;
    public int overflow_credit;
    public Present? overflow_material;
}

/// <summary>A badge whose convergence rose because another copy came.</summary>
public sealed class EvConvergence
{
    public Badge badge;
    public int from;
    public int to;
}

/// <summary>A present that was turned into another on receipt.</summary>
public sealed class EvItemConvert
{
    public Present convert_from;
    public Present convert_to;
}

/// <summary>The presents of all login days; <c>current</c> is today's, counted from 1, or 0 when there is none to show.</summary>
public sealed class LoginBonus
{
    public List<Present> presents = [];
    public int current;

    public Present? getTodaysLoginBonus() => presents.ElementAtOrDefault(current - 1);
}

/// <summary>An order with its progress and reward.</summary>
public sealed class Order
{
    public Database.Order db_order;
    public MasterData.Order master_order;
    public Present reward;
}
