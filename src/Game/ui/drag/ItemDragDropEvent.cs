using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Costumes and accessories as a list of cards. There are no places: the screen judges where one is let go.</summary>
public sealed class ItemDragDropEvent : UIDragDropEvent
{
    public ItemDragDropEvent(int emptyIndex = -1) : base(emptyIndex) => Init();

    public enum SortType { Default, HP, ATK }

    /// <summary>All that the screen offers, in its order.</summary>
    public List<ItemSource> MasterItemList { get; set; } = [];

    public ItemSource? GetDragData => DragData as ItemSource;

    protected override string CardButton => UIStatusWdItem001.BUTTON_NAME;

    private IEnumerable<ItemSource> Sources => SortDataList.Cast<ItemSource>();

    public override void Init() => MasterItemList = [];

    public void SetMasterItemList(List<ItemSource> itemList) => MasterItemList = itemList;

    /// <summary>Clothes have neither HP nor ATK, so those orders show nothing.</summary>
    public void SortList(SortType type)
    {
        SortDataList = type == SortType.Default ? [.. MasterItemList] : [];
        foreach (var (index, source) in SortDataList.Index()) source.sourceIndex = index;
    }

    /// <summary>Makes a row of the list the card of the item at that index, and fills it.</summary>
    public void SetItemParam(int setIndex, UIStatusWdItemM001 setParam)
    {
        if (GetItemSource_index(setIndex) is not { } source) return;
        source.manager = setParam;
        setParam.SetButtonID(CardButton, setIndex);
        Fill(setParam, source);
    }

    public ItemSource GetSelectItemSource() => (ItemSource)GetSelectSource();

    public ItemSource? GetItemSource_ID(int itemID) => Sources.FirstOrDefault(source => source.itemID == itemID);

    public ItemSource? GetItemSource_index(int index) => Sources.FirstOrDefault(source => source.sourceIndex == index);

    public int GetItemIndex(int itemID) => GetItemSource_ID(itemID)?.sourceIndex ?? -1;

    protected override void FillCopy(GameObject copy, DropSourceBase source) =>
        Fill(TagManager.Bind<UIStatusWdItemM001>(copy), (ItemSource)source);

    private static void Fill(UIStatusWdItemM001 card, ItemSource item)
    {
        card.SetText(item.itemName);
        card.SetParam(UIStatusWdItemM001.NoStamp, item.itemImage, item.itemAssetID);

        // Its name is enough to find it by, should the picture never come.
        card.SetActive(true);
    }

    /// <summary>One costume or accessory.</summary>
    public sealed class ItemSource : DropSourceBase
    {
        public int itemCategory;

        /// <summary>The holding's row.</summary>
        public int itemID;

        public string itemName = "";
        public string itemAssetID = "";

        /// <summary>Without it, a card loads the picture by itself.</summary>
        public Sprite? itemImage;

        public UIStatusWdItemM001? itemTagMgr => manager as UIStatusWdItemM001;

        public static ItemSource Of(Packdata.Costume holding, Sprite? image) => new()
        {
            itemCategory = (int)holding.master.category,
            itemID = holding.db.id,
            itemName = holding.master.name,
            itemAssetID = holding.master.asset_id,
            itemImage = image,
        };
    }
}
