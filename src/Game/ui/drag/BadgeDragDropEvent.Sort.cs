using Localdata;
using static BadgeDragDropEvent.BadgeSource;

// Which badges the list shows, and in what order. The values are the numbers of the sort dialog's buttons.
public sealed partial class BadgeDragDropEvent
{
    public static readonly IReadOnlyDictionary<FilterType, string> FilterName = new Dictionary<FilterType, string>
    {
        [FilterType.Default] = "すべて",
        [FilterType.NotEquip] = "未装備",
        [FilterType.Equip] = "装備中",
        [FilterType.RMore] = "R以上",
        [FilterType.SRMore] = "SR以上",
        [FilterType.Team] = "チーム",
        [FilterType.URMore] = "UR以上",
        [FilterType.Holo] = "ホロ有り",
        [FilterType.Skill] = "スキル有り",
        [FilterType.Bonus] = "ボーナス有り",
        [FilterType.EvSkill] = "イベ特効有り",
        [FilterType.Favolrite] = "お気に入り",
        [FilterType.Member] = "メンバー",
    };

    private static readonly Dictionary<SortType, (string Name, CompareState[] Keys)> Sorts = new()
    {
        [SortType.CharacterID] = ("キャラクター順", [C_CharaAsc, C_RareAsc]),
        [SortType.LvAsc] = ("高レベル順", [C_LVAsc, C_TotalAsc, C_CharaAsc, C_RareAsc]),
        [SortType.LvDesc] = ("低レベル順", [C_LVDesc, C_TotalDesc, C_CharaAsc, C_RareDesc]),
        [SortType.RareAsc] = ("高レア順", [C_RareAsc, C_CharaAsc, C_TotalAsc]),
        [SortType.RareDesc] = ("低レア順", [C_RareDesc, C_CharaAsc, C_TotalDesc]),
        [SortType.Convert] = ("収束多い順", [C_ConvergenceAsc, C_CharaAsc, C_RareAsc]),
        [SortType.NewGet] = ("入手新しい順", [C_CreateAsc, C_CharaAsc, C_RareAsc]),
        [SortType.oldGet] = ("入手古い順", [C_CreateDesc, C_CharaAsc, C_RareAsc]),
        [SortType.HpMore] = ("高HP順", [C_HpAsc, C_CharaAsc, C_RareAsc]),
        [SortType.AtkMore] = ("高ATK順", [C_AtkAsc, C_CharaAsc, C_RareAsc]),
    };

    public static readonly IReadOnlyDictionary<SortType, string> SortName = Sorts.ToDictionary(sort => sort.Key, sort => sort.Value.Name);

    public enum FilterType { Default = 1, NotEquip, Equip, RMore, SRMore, Team, URMore, Holo, Skill, Bonus, EvSkill, Favolrite, Member }

    public enum SortType { CharacterID = 15, LvAsc, LvDesc, RareAsc, RareDesc, Convert, NewGet, oldGet, HpMore, AtkMore, Reset = 28 }

    public FilterType filterType { get; set; }

    public SortType sortType { get; set; }

    /// <summary>The badges that the player owns.</summary>
    public List<Packdata.Badge> MasterBadgeList { get; private set; } = [];

    /// <summary>Those that the list shows, in its order.</summary>
    public List<Packdata.Badge> SortBadgeList { get; private set; } = [];

    /// <summary>What a screen's sort button says.</summary>
    public string SortLabel => $"{FilterName[filterType]}\n{SortName.GetValueOrDefault(sortType)}";

    /// <param name="data">Null for the team in use.</param>
    public static bool isBadgeCheck(Packdata.Badge badge, FilterType filter, LocalDataSet? data)
    {
        var master = badge.master_badge;
        return filter switch
        {
            FilterType.NotEquip => !Set().isEquip((int)master.id),
            FilterType.Equip => Set().isEquip((int)master.id),
            FilterType.RMore => master.rarity >= 3,
            FilterType.SRMore => master.rarity >= 4,
            // A badge that belongs to nobody is not that of an empty slot.
            FilterType.Team => master.chara_id != 0 && Set().party.character_ids.Contains((int)master.chara_id),
            _ => true,
        };

        LocalDataSet Set() => data ?? LocalDataUtilty.LoadDataSet(0);
    }

    /// <summary>Level 0 marks a badge that the player does not own. The list stays as it is until it is filtered.</summary>
    public void SetMasterBadgeList(List<Packdata.Badge> badgeList)
    {
        MasterBadgeList = badgeList.FindAll(badge => badge.db_badge.level > 0);
        SortBadgeList = [.. MasterBadgeList];
    }

    public void FilterList(FilterType type, SortType sort, LocalDataSet? data)
    {
        sortType = sort;
        FilterList(type, data);
    }

    /// <summary>Placed badges stay in their places, unless the player no longer owns them.</summary>
    public void FilterList(FilterType type, LocalDataSet? data = null)
    {
        filterType = type;
        SortDataList = [.. MasterBadgeList.Where(badge => isBadgeCheck(badge, type, data)).Select(badge => new BadgeSource(badge))];
        SortList(sortType);
    }

    public void SortList(SortType type)
    {
        sortType = type;
        if (Sorts.TryGetValue(type, out var sort)) SortDataList.Sort((a, b) => CompareStart((BadgeSource)a, (BadgeSource)b, sort.Keys));
        SortBadgeList = [.. Sources.Select(source => source.badge)];
        foreach (var (index, source) in SortDataList.Index()) source.sourceIndex = index;
        RenewLocations();
    }

    // But for the character's, a key that ends in "Asc" puts the higher value first.
    public sealed partial class BadgeSource
    {
        public delegate int CompareState(BadgeSource a, BadgeSource b);

        /// <summary>The four who run the counters come after the pupils.</summary>
        private uint convCharaID => badge.master_badge.chara_id is var id and >= 1 and <= 4 ? id + 100 : badge.master_badge.chara_id;

        private int Total => badge.status.atk + badge.status.hp;

        /// <summary>The first key that tells them apart decides, and in the end the id.</summary>
        public static int CompareStart(BadgeSource a, BadgeSource b, CompareState[] keys)
        {
            foreach (var key in keys)
            {
                if (key(a, b) is var order and not 0) return order;
            }

            return CompareIDAsc(a, b);
        }

        public static int CompareIDAsc(BadgeSource a, BadgeSource b) => a.badge.master_badge.id.CompareTo(b.badge.master_badge.id);

        public static int C_CharaAsc(BadgeSource a, BadgeSource b) => a.convCharaID.CompareTo(b.convCharaID);

        public static int C_LVAsc(BadgeSource a, BadgeSource b) => C_LVDesc(b, a);

        public static int C_LVDesc(BadgeSource a, BadgeSource b) => a.badge.db_badge.level.CompareTo(b.badge.db_badge.level);

        public static int C_RareAsc(BadgeSource a, BadgeSource b) => C_RareDesc(b, a);

        public static int C_RareDesc(BadgeSource a, BadgeSource b) => a.badge.master_badge.rarity.CompareTo(b.badge.master_badge.rarity);

        public static int C_ConvergenceAsc(BadgeSource a, BadgeSource b) =>
            b.badge.db_badge.convergence.CompareTo(a.badge.db_badge.convergence);

        public static int C_HpAsc(BadgeSource a, BadgeSource b) => b.badge.status.hp.CompareTo(a.badge.status.hp);

        public static int C_AtkAsc(BadgeSource a, BadgeSource b) => b.badge.status.atk.CompareTo(a.badge.status.atk);

        public static int C_TotalAsc(BadgeSource a, BadgeSource b) => C_TotalDesc(b, a);

        public static int C_TotalDesc(BadgeSource a, BadgeSource b) => a.Total.CompareTo(b.Total);

        public static int C_CreateAsc(BadgeSource a, BadgeSource b) => C_CreateDesc(b, a);

        public static int C_CreateDesc(BadgeSource a, BadgeSource b) => a.badge.created_at_ut.CompareTo(b.badge.created_at_ut);
    }
}
