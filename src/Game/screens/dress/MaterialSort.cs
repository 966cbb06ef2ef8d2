/// <summary>How a list of dyes, kits or clothes is narrowed and ordered. The numbers are those of the sort dialog's buttons.</summary>
public abstract class MaterialSort
{
    private const int FirstFriend = 5;

    private static readonly string[] Friends = ["みさき", "がく", "すず", "りひと", "くるみ", "うめ", "ようた", "なごむ", "しおり", "ほたる", "あゆむ", "こよい"];

    public enum FilterType
    {
        Default = 2, NotEquip, Equip,
        Chara_5 = 9, Chara_6, Chara_7, Chara_8, Chara_9, Chara_10, Chara_11, Chara_12, Chara_13, Chara_14, Chara_15, Chara_16,
    }

    public enum SortType { CharaID = 23, NewGet, OldGet, Reset = 29 }

    public FilterType filterType { get; private set; } = FilterType.Default;

    public SortType sortType { get; private set; } = SortType.CharaID;

    public string FilterName => filterType switch
    {
        FilterType.NotEquip => "未装着",
        FilterType.Equip => "装着中",
        _ => Friend is { } id ? Friends[id - FirstFriend] : "全て",
    };

    public string SortName => sortType switch { SortType.NewGet => "入手新しい順", SortType.OldGet => "入手古い順", _ => "キャラクター順" };

    /// <summary>Whose things are listed; null for everybody's.</summary>
    protected int? Friend =>
        filterType is >= FilterType.Chara_5 and <= FilterType.Chara_16 ? FirstFriend + (filterType - FilterType.Chara_5) : null;

    public void Set_Filter_SortType(FilterType filter, SortType sort) => (filterType, sortType) = (filter, sort);

    /// <summary>Newest first, and from then on oldest and newest by turns.</summary>
    public SortType ChangeSort() => sortType = sortType == SortType.NewGet ? SortType.OldGet : SortType.NewGet;
}

/// <summary>Lists entries of one kind as the player has chosen.</summary>
public abstract class MaterialSort<T>(Func<T, (uint Character, uint ID, long Acquired)> keysOf) : MaterialSort
{
    /// <summary>A new list of those that pass the filter. Equal entries keep their order.</summary>
    public List<T> SortList(IEnumerable<T> entries) =>
    [
        .. from entry in entries
           let keys = keysOf(entry)
           where Friend == null || keys.Character == Friend
           orderby sortType switch { SortType.NewGet => -keys.Acquired, SortType.OldGet => keys.Acquired, _ => 0 }, keys.Character, keys.ID
           select entry,
    ];
}

/// <summary>For dyes and kits.</summary>
public sealed class MaterialListSort_Model() : MaterialSort<ModelMaterial.ModelMaterialData>(entry =>
    (entry.pack.master_material.character_id, entry.pack.master_material.id, entry.pack.created_at_ut));

/// <summary>For clothes.</summary>
public sealed class MaterialListSort_DyeModel() : MaterialSort<ModelCostumeDye.Model>(entry =>
    (entry.costume.master.character_id, entry.costume.master.id, entry.costume.created_at_ut));
