/// <summary>A component that takes the six messages by which an object moves between its in state and its out state.</summary>
public interface ITransition
{
    /// <summary>From where it is.</summary>
    void In();

    /// <inheritdoc cref="In"/>
    void Out();

    void InToOut();

    void OutToIn();

    /// <summary>Without delay or duration.</summary>
    void InNow();

    /// <inheritdoc cref="InNow"/>
    void OutNow();
}

/// <summary>What all transition actions have, whatever they move: a state, a timing and a curve.</summary>
public abstract class EzActionRoot : Component, ITransition
{
    /// <summary>Where the last transition leads. It changes when that starts.</summary>
    public bool isIn = true;

    public float delayTime;
    public float tweenTime;
    public Ease easeType;

    public enum CoroutineAction { In, Out, InToOut, OutToIn }

    public static CoroutineAction GetCounterAction(CoroutineAction act) => act switch
    {
        CoroutineAction.In => CoroutineAction.Out,
        CoroutineAction.InToOut => CoroutineAction.OutToIn,
        CoroutineAction.OutToIn => CoroutineAction.InToOut,
        _ => CoroutineAction.In,
    };

    public abstract void In();

    public abstract void Out();

    public abstract void InToOut();

    public abstract void OutToIn();

    public abstract void InNow();

    public abstract void OutNow();

    /// <summary>Starts a transition and waits for its time, and one frame more.</summary>
    public virtual IEnumerator Co(CoroutineAction act)
    {
        switch (act)
        {
            case CoroutineAction.In: In(); break;
            case CoroutineAction.Out: Out(); break;
            case CoroutineAction.InToOut: InToOut(); break;
            case CoroutineAction.OutToIn: OutToIn(); break;
        }

        yield return Wait.Seconds(tweenTime + delayTime);
        yield return null;
    }
}
