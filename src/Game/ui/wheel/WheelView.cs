using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A view whose entries go round on six slots, one of them in front. Its template part is wheel.</summary>
/// <remarks>A turn fills the slots for where it ends, and then moves them there: slot 3 ends in front going forward, 2 going back.</remarks>
public abstract class WheelView<T> : TagManager where T : class
{
    public const int Slots = 6;

    private const int FrontGoingForward = 3;
    private const int FrontGoingBack = 2;

    private readonly SpriteStudioEnginePlayerManager? _m_PlayerManager;
    private List<T> _m_list = [];
    private int _m_index;

    protected WheelView(GameObject root) : base(root, force: true)
    {
        _m_listTag = CreateParamTag("LIST", "MAIN");
        _m_PlayerManager = GetComponentInChildren<SpriteStudioEnginePlayerManager>("LIST", "MAIN");
        HideIfPresent("DECO", "DECO_KOSYO");
    }

    /// <summary>The wheel is turning.</summary>
    public bool GetIsAnim { get; set; }

    protected TagManager _m_listTag { get; }

    /// <summary>The parts of the slot in front.</summary>
    protected TagManager _m_activeTag { get; private set; } = new();

    /// <summary>The entry in front; null while there are none.</summary>
    protected T? Front => EntryAt(_m_index);

    protected int Count => _m_list.Count;

    protected virtual bool CanTurn => Count > 0;

    /// <summary>Begins with the first entry in front.</summary>
    public virtual void SetupLoopList(List<T> list)
    {
        (_m_list, _m_index) = (list, 0);
        Fill(FrontGoingForward);
    }

    /// <summary>For a screen to call first with each event: turns the wheel if the event asks for that.</summary>
    /// <returns>True while the wheel turns, when the screen takes no events.</returns>
    public bool TurnsOn(EventInfo info)
    {
        if (GetIsAnim || info.buttonName != WheelGrip.EventName) return GetIsAnim;
        if (info.flickType == EventInfo.Flick.UP) PlayAnimeNext();
        else PlayAnimePrev();
        return GetIsAnim;
    }

    public void PlayAnimeNext() => Turn(+1, FrontGoingForward, "out");

    public void PlayAnimePrev() => Turn(-1, FrontGoingBack, "in");

    public void EndAnim() => GetIsAnim = false;

    /// <param name="entry">Null if the list is empty.</param>
    /// <param name="front">The number of the slot that is in front, or on its way there.</param>
    protected abstract void FillSlot(TagManager slot, T? entry, int number, int front);

    /// <summary>Another entry is in <see cref="Front"/>, and the slots have begun to move.</summary>
    protected virtual void OnTurned() { }

    private T? EntryAt(int index) => Count == 0 ? null : _m_list[Wrapped(index)];

    private int Wrapped(int index) => (index % Count + Count) % Count;

    private void Turn(int step, int front, string animation)
    {
        if (!CanTurn) return;
        _m_index = Wrapped(_m_index + step);
        Fill(front);
        GetIsAnim = true;
        _m_PlayerManager?.PlayAnimation(animation, loop: false, EndAnim);
        OnTurned();
    }

    private void Fill(int front)
    {
        for (var number = 0; number < Slots; number++)
        {
            var slot = _m_listTag.CreateParamTag("LIST", $"Item{number:00}");
            if (number == front) _m_activeTag = slot;
            FillSlot(slot, EntryAt(_m_index + number - front), number, front);
        }
    }
}
