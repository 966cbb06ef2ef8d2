using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The player's people as a list of cards, and the places of a team. Nobody is ever pulled out of it, only replaced.</summary>
public sealed class MemberDragDropEvent : UIDragDropEvent
{
    public const string BT_ITEM = "MemberItemRect";

    public MemberDragDropEvent(int emptyIndex = -1) : base(emptyIndex) => Init();

    /// <param name="dropIndex">The place that the dragged person came from; −1 for the list.</param>
    /// <param name="dropData">Who stood in the target before, and has gone there.</param>
    public delegate void CbPointerDrop(int dropIndex, Packdata.Member? dropData, int setIndex, Packdata.Member setData);

    public MemberSource? GetDragData => DragData as MemberSource;

    /// <summary>Those in the places, in their order.</summary>
    public Packdata.Party Party =>
        new() { members = [.. MemberLocations.Select(place => place.memberData?.member).OfType<Packdata.Member>()] };

    protected override string CardButton => BT_ITEM;

    private IEnumerable<MemberSource> sortMemberList => SortDataList.Cast<MemberSource>();

    private IEnumerable<MemberLocation> MemberLocations => SetLocationList.Cast<MemberLocation>();

    public static UIStatusAllPLCharaSD002.TInfo CreateTInfo(MemberSource source) => new()
    {
        _m_name = source.member.master_character.name,
        _m_hp = source.member.total_hp,
        _m_atk = source.member.total_atk,
        _m_heart = source.member.db_character.love_level,
        _m_image = source.image,
    };

    public void SetSortList(IEnumerable<MemberSource> sortList) => SortDataList = [.. sortList];

    public void AddMemberLocation(string name, UIStatusAllPLCharaSD002 manager) => SetLocationList.Add(new MemberLocation(name, manager));

    /// <summary>Makes a card the one of the person at that index, and fills it.</summary>
    public void SetItemParam(int setIndex, UIStatusAllPLCharaSD002 manager)
    {
        SortDataList[setIndex].manager = manager;
        manager.SetParam(CreateTInfo((MemberSource)SortDataList[setIndex]));
    }

    public MemberSource? GetMemberData(int charaID) => sortMemberList.FirstOrDefault(source => source.member.character_id == charaID);

    public bool IsDropID(int ID) => ID > 0 && MemberLocations.Any(place => place.GetMemberID == ID);

    /// <summary>Fills the places without a drag. An id that is not in the list leaves its place empty.</summary>
    public void SetParty(IReadOnlyList<int> characterIDs)
    {
        foreach (var (index, place) in SetLocationList.Index()) place.SetSource(GetMemberData(characterIDs.ElementAtOrDefault(index)));
        Reload();
    }

    /// <summary>The dragged person goes to that place, and whoever stood there goes where they came from.</summary>
    /// <param name="dropFunc">Is not called for a drop onto the person's own place.</param>
    public void PointerDrop(SetLocationBase? target, CbPointerDrop dropFunc)
    {
        if (target == null || target == DragLocation || GetDragData is not { } dragged) return;
        var dropIndex = SetLocationList.IndexOf(DragLocation!);
        var before = PutDragData(target) as MemberSource;
        Reload();
        dropFunc(dropIndex, before?.member, SetLocationList.IndexOf(target), dragged.member);
    }

    protected override TagManager? WidgetToCopy(DropSourceBase source) => source.manager;

    protected override void FillCopy(GameObject copy, DropSourceBase source) =>
        TagManager.Bind<UIStatusAllPLCharaSD002>(copy).SetParam(CreateTInfo((MemberSource)source));

    private void Reload()
    {
        foreach (var place in MemberLocations) place.Show();
        foreach (var source in sortMemberList)
        {
            // Setting it anew would end the card's highlight.
            var isFree = !IsDropID(source.member.character_id);
            if (source.manager is { } card && card.IsButtonEnable(BT_ITEM) != isFree) card.SetButtonEnable(BT_ITEM, isFree);
        }
    }

    /// <summary>One person, with their face.</summary>
    public sealed class MemberSource(Packdata.Member member, Sprite? image) : DropSourceBase
    {
        public readonly Packdata.Member member = member;
        public readonly Sprite? image = image;
    }

    /// <summary>A place in the team. Its card is hidden while it is empty.</summary>
    public sealed class MemberLocation(string name, UIStatusAllPLCharaSD002 param) : SetLocationBase(name, param)
    {
        public MemberSource? memberData => setData as MemberSource;

        public int GetMemberID => memberData?.member.character_id ?? 0;

        public void Show()
        {
            manager.SetActive(memberData != null);
            if (memberData != null) ((UIStatusAllPLCharaSD002)manager).SetParam(CreateTInfo(memberData));
        }
    }
}
