using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The player's badges as cards, and the places they go to. A placed badge's card is ticked and takes no press.</summary>
public sealed partial class BadgeDragDropEvent : UIDragDropEvent
{
    public const float BADGE_DRAG_RANGE = DRAG_RANGE;

    public BadgeDragDropEvent(int emptyIndex = -1) : base(emptyIndex)
    {
        OnPress = source => SetSelectBadgeSource((BadgeSource)source);
        OnRelease = _ => Release();
        Init();
    }

    /// <summary>The present touch has chosen a badge, which stays chosen after it. A touch anywhere else chooses none.</summary>
    public bool IsBadgeInfoActive { get; private set; }

    /// <summary>Time to show <see cref="selectSource"/>.</summary>
    public Action? OnChoose { get; set; }

    /// <summary>The badge whose panel the screen shows.</summary>
    public BadgeSource? selectSource { get; private set; }

    /// <summary>How many places are filled.</summary>
    public int SaveCount => SetLocationList.Count(location => location.setData != null);

    /// <summary>In the order of their places.</summary>
    public List<Packdata.Badge> PlacedBadges => [.. Locations.Select(location => location.Get_PackBadge).OfType<Packdata.Badge>()];

    public BadgeSource? GetDragData => DragData as BadgeSource;

    protected override string CardButton => UIStatusAllParamBadge.BUTTON_NAME;

    private IEnumerable<BadgeSetLocation> Locations => SetLocationList.Cast<BadgeSetLocation>();

    private IEnumerable<BadgeSource> Sources => SortDataList.Cast<BadgeSource>();

    public override void Init() => (MasterBadgeList, filterType, sortType) = ([], FilterType.Default, SortType.CharacterID);

    /// <summary>Empty places, named "0", "1" and so on.</summary>
    public void SetBadgeLocationList(IEnumerable<UIStatusAllParamBadge> icons) =>
        SetBadgeLocationList(icons.Select((icon, index) => KeyValuePair.Create($"{index}", icon)));

    public void SetBadgeLocationList(IEnumerable<KeyValuePair<string, UIStatusAllParamBadge>> icons)
    {
        SetLocationList = [.. icons.Select(icon => new BadgeSetLocation(icon.Key, icon.Value))];
        ReloadBadgeDataList();
    }

    public BadgeSetLocation? GetBadgeLocation(int index) => Locations.ElementAtOrDefault(index);

    public BadgeSetLocation? GetBadgeLocation(string name) => FindLocation(name) as BadgeSetLocation;

    public BadgeSource? GetBadgeSourceLocation(string name) => GetBadgeLocation(name)?.badgeSource;

    public UIStatusAllParamBadge? GetAllParamBadgeLocation(int index) => GetBadgeLocation(index)?.allParamBadge;

    public UIStatusAllParamBadge? GetAllParamBadgeLocation(string name) => GetBadgeLocation(name)?.allParamBadge;

    /// <summary>With −1: whether a place is empty.</summary>
    public bool IsLocationBadgeContains(int badgeID) => Locations.Any(location => location.GetBadgeID == badgeID);

    public bool IsContainLockBadge() => PlacedBadges.Exists(badge => badge.db_badge.is_lock == 1);

    public bool IsInfoActive_Location() => Locations.Any(location => location.setData?.sourceIndex == _m_SelectIndex);

    /// <summary>The dragged badge goes to that place. What lay there goes where the badge came from.</summary>
    public void SetLocationRegister(string name)
    {
        if (FindLocation(name) is { } target) PutDragData(target);
        ReloadBadgeDataList();
    }

    /// <summary>The dragged badge goes to the first free place; without one, to the last.</summary>
    public void LocationRegister()
    {
        var target = DragLocation ?? SetLocationList.Find(location => location.setData == null) ?? SetLocationList[^1];
        SetLocationRegister(target.locationName);
    }

    /// <summary>The badge that is dragged from <paramref name="subName"/> changes places with what lies in the other.</summary>
    public void ChangeLocationList(string mainName, string subName)
    {
        if (DragLocation?.locationName == subName) SetLocationRegister(mainName);
    }

    /// <summary>Fills a place without a drag. An id that the player does not own empties it.</summary>
    public void SetLocationBadge(string name, int badgeID)
    {
        FindLocation(name)?.SetSource(SourceOf(badgeID));
        ReloadBadgeDataList();
    }

    /// <param name="putList">The others close up towards the first place.</param>
    public void RemoveLocationBadge(int badgeID, bool putList) => RemoveCheck(location => location.GetBadgeID == badgeID, putList);

    /// <inheritdoc cref="RemoveLocationBadge(int, bool)"/>
    public void RemoveLocationBadge(string name, bool putList) => RemoveCheck(location => location.locationName == name, putList);

    public void RemoveAllBadgeSource() => RemoveCheck(_ => true, putList: false);

    /// <summary>Makes the cards anew, after <see cref="FilterList(FilterType, Localdata.LocalDataSet)"/>.</summary>
    /// <param name="iconOf">What a badge's card shows. One with the set mark takes no press.</param>
    public void ShowList(SpriteStudioEngineCustomScrollRect? list, Func<Packdata.Badge, UIStatusAllParamBadge.TInfo> iconOf)
    {
        list?.CreateList(SortDataList.Count, FuncListItemEvent);

        void FuncListItemEvent(SpriteStudioEngineCustomScrollRect.ItemEvent happened, int index, GameObject row)
        {
            if (happened != SpriteStudioEngineCustomScrollRect.ItemEvent.Create || GetBadgeSource(index) is not { } source) return;
            var (card, icon) = (TagManager.Bind<UIStatusAllParamBadge>(row), iconOf(source.badge));
            card.SetButtonID(CardButton, index);
            card.SetParam(icon);
            source.isWorn = icon._m_set;
            SetSortBadgeParam(index, card);
        }
    }

    public void SetSortBadgeParam(int setIndex, UIStatusAllParamBadge setParam)
    {
        SortDataList[setIndex].manager = setParam;
        MarkCard((BadgeSource)SortDataList[setIndex]);
    }

    public BadgeSource? GetBadgeSource(int index) => SortDataList.ElementAtOrDefault(index) as BadgeSource;

    public BadgeSource? GetSelectBadgeSource() => GetBadgeSource(_m_SelectIndex);

    public int GetBadgeIndex(int badgeID) => SortBadgeList.FindIndex(badge => badge.master_badge.id == badgeID);

    /// <param name="all">A new source without a card, also for a badge that the filter hides.</param>
    public BadgeSource? GetBadgeSourceID(int badgeID, bool all) =>
        !all ? GetBadgeSource(GetBadgeIndex(badgeID))
        : ParamUtility.GetPackDataBadge(badgeID, MasterBadgeList) is { } badge ? new BadgeSource(badge) : null;

    public void SetSelectBadgeSource(BadgeSource? source)
    {
        (selectSource, IsBadgeInfoActive) = (source, source != null);
        if (source == null) Highlight(null);
        OnChoose?.Invoke();
    }

    /// <summary>Draws all places and the marks of all cards as they are now.</summary>
    public void ReloadBadgeDataList()
    {
        foreach (var location in Locations)
        {
            location.allParamBadge.SetParam(UIStatusAllParamBadge.TInfo.Of(location.Get_PackBadge));
            location.allParamBadge.SetButtonID(CardButton, location.setData?.sourceIndex ?? EMPTY_INDEX);
        }

        foreach (var source in Sources) MarkCard(source);
    }

    protected override void FillCopy(GameObject copy, DropSourceBase source) =>
        TagManager.Bind<UIStatusAllParamBadge>(copy).SetParam(UIStatusAllParamBadge.TInfo.Of(((BadgeSource)source).badge));

    private void Release()
    {
        if (!IsBadgeInfoActive && !DialogManager.Instance.GetActive()) SetSelectBadgeSource(null);
        IsBadgeInfoActive = false;
    }

    private BadgeSource? SourceOf(int badgeID) => GetBadgeSourceID(badgeID, all: false) ?? GetBadgeSourceID(badgeID, all: true);

    /// <summary>A new list has new sources, and perhaps newer badges. The places take those, so their marks go to the new cards.</summary>
    private void RenewLocations()
    {
        foreach (var location in Locations) location.SetSource(SourceOf(location.GetBadgeID));
        selectSource = SourceOf(selectSource?.GetBadgeID ?? EMPTY_INDEX);
        ReloadBadgeDataList();
    }

    private void RemoveCheck(Func<BadgeSetLocation, bool> leaves, bool putList)
    {
        var staying = Locations.Select(location => leaves(location) ? null : location.setData).ToList();
        if (putList) staying.RemoveAll(source => source == null);
        foreach (var (index, location) in SetLocationList.Index()) location.SetSource(staying.ElementAtOrDefault(index));
        ReloadBadgeDataList();
    }

    private void MarkCard(BadgeSource source)
    {
        if (source.allParamBadge is not { } card) return;
        var isPlaced = source.locationName != "";
        var isFree = !isPlaced && !source.isWorn;
        card.VisibleCheckBox(isPlaced);
        // Setting it anew would end the card's highlight.
        if (card.IsButtonEnable(CardButton) != isFree) card.SetEnableButton(isFree);
    }

    /// <summary>One owned badge.</summary>
    public sealed partial class BadgeSource(Packdata.Badge badge) : DropSourceBase
    {
        public readonly Packdata.Badge badge = badge;

        /// <summary>Its card has the set mark.</summary>
        public bool isWorn;

        public UIStatusAllParamBadge? allParamBadge => manager as UIStatusAllParamBadge;

        public int GetBadgeID => (int)badge.master_badge.id;
    }

    /// <summary>A place for one badge. Its icon is hidden while it is empty.</summary>
    public sealed class BadgeSetLocation(string name, UIStatusAllParamBadge param) : SetLocationBase(name, param)
    {
        public UIStatusAllParamBadge allParamBadge => (UIStatusAllParamBadge)manager;

        public BadgeSource? badgeSource => setData as BadgeSource;

        public Packdata.Badge? Get_PackBadge => badgeSource?.badge;

        public int GetBadgeID => badgeSource?.GetBadgeID ?? -1;
    }
}
