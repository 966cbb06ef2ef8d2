using static EzActionRoot;

/// <summary>Plays a list of transition actions one after the other. It takes no transition messages itself.</summary>
public abstract class EzActionAdapterBase : Component
{
    public List<EzActionRoot> actionList = [];

    protected IEnumerator PlayAll(bool ascending, CoroutineAction action)
    {
        for (var i = 0; i < actionList.Count; i++) yield return DoAction(ascending ? i : actionList.Count - 1 - i, action);
    }

    protected virtual IEnumerator DoAction(int index, CoroutineAction action) => actionList[index].Co(action);
}

/// <summary>Plays the actions of its object in their order on the way in, and backwards on the way out.</summary>
public sealed class EzActionAdapterSequencer : EzActionAdapterBase
{
    /// <summary>The index of the action that plays.</summary>
    public int currentValue { get; private set; }

    /// <summary>The last sequence ran forwards.</summary>
    public bool isIn { get; private set; } = true;

    /// <summary>How many actions it has found.</summary>
    public int inValue => actionList.Count;

    public void SeqIn() => Action(ascending: true, CoroutineAction.In);

    public void SeqOut() => Action(ascending: false, CoroutineAction.Out);

    public void SeqInToOut() => Action(ascending: true, CoroutineAction.InToOut);

    public void SeqOutToIn() => Action(ascending: false, CoroutineAction.OutToIn);

    protected override void OnCreated() => actionList = GameObject.GetComponents<EzActionRoot>();

    protected override IEnumerator DoAction(int index, CoroutineAction action) => base.DoAction(currentValue = index, action);

    private void Action(bool ascending, CoroutineAction action)
    {
        isIn = ascending;
        StartTask(PlayAll(ascending, action));
    }
}

/// <summary>Plays its actions forwards, and then undoes them backwards, again and again.</summary>
public sealed class EzActionAdapterPingpong : EzActionAdapterBase
{
    /// <summary>Below 1 for ever.</summary>
    public int maxloop;

    /// <summary>The rounds of its whole life: once they are used up, it never plays again.</summary>
    public int loopCount { get; private set; }

    public void InLoop() => StartTask(Action(CoroutineAction.In));

    public void OutLoop() => StartTask(Action(CoroutineAction.Out));

    public bool LoopOK() => maxloop < 1 || loopCount < maxloop;

    private IEnumerator Action(CoroutineAction action)
    {
        for (; LoopOK() && actionList.Count > 0; loopCount++)
        {
            yield return PlayAll(ascending: true, action);
            yield return PlayAll(ascending: false, GetCounterAction(action));
        }
    }
}
