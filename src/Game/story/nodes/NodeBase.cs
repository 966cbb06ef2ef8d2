namespace CutSceneMaker;

/// <summary>How the walk through a story treats a node.</summary>
public enum NodeRole
{
    /// <summary>Played beside the beat before it.</summary>
    Sub,

    /// <summary>The walk waits for it, and so it gives the story its pace.</summary>
    Beat,

    /// <summary>The walk ends here; the story goes on only through what the node starts.</summary>
    Stop,

    /// <summary>What follows it no longer belongs to the beat before.</summary>
    Boundary,

    /// <summary>A sub node that starts ahead of the others. The walk goes on only when its <see cref="NodeBase.WaitLoad"/> holds.</summary>
    Creation,

    /// <summary>A sub node that a jump applies ahead of the others, and waits for through <see cref="NodeBase.nodeBG"/>.</summary>
    Background,
}

/// <summary>One thing that happens in a story. Each child of a root or a chunk is a step, and carries such nodes.</summary>
public abstract partial class NodeBase : Component
{
    public string memo = "";
    public AnimationType type;

    /// <summary>In seconds, for <see cref="AnimationType.Fixed"/>.</summary>
    public float fixedTime;

    /// <summary>The sub nodes behind it start only when it has ended.</summary>
    public bool waitStop;

    public enum AnimationType { NoTime, Auto, Fixed }

    /// <summary>It has been played or skipped at least once.</summary>
    public bool playend { get; private set; }

    public virtual NodeRole Role => NodeRole.Sub;

    /// <summary>The seconds that its beat's run lasts at least; −1 for no such wish.</summary>
    public virtual float GetTime => -1;

    public virtual bool WaitStop => waitStop;

    /// <summary>True when it has settled. Like all waits in this game it answers true when the story may go on.</summary>
    public virtual bool WaitLoad => true;

    /// <summary>The seconds that a beat is meant to take. Fades hurry to make them up when the reader was quicker.</summary>
    public virtual float GetNodeTime => 0;

    protected static ScenePlayer Player => ScenarioUtil.FindScenePlayer()!;

    protected static BaloonManager Baloon => ScenarioUtil.FindBaloonManager()!;

    protected static PuppetManager Puppets => PuppetManager.instance!;

    protected static ScenarioCameraAnimation Rig => ScenarioCameraAnimation.instance;

    protected static ImageEffectManager Effects => ScenarioUtil.FindImageEffectManager!;

    private NodeRoot Root => FindNodeRoot()!;

    public virtual void SetVoice(NodePuppetVoice voice) { }

    /// <summary>What the node does, for as long as it takes.</summary>
    public virtual IEnumerator PlayMySelf(AnimationType type)
    {
        yield return null;
    }

    /// <summary>Plays it and waits. The play is a task of the node's own, so it outlives whoever waits here.</summary>
    public virtual IEnumerator PlayMySelf()
    {
        var play = StartTask(PlayMySelf(type));
        if (!play.IsDone) yield return play;
        playend = true;
    }

    /// <summary>Brings about at once what would be left after playing it.</summary>
    public virtual void SkipMySelf() { }

    /// <summary>Cuts its play short. It may be called after the play has ended.</summary>
    public virtual void EndProcess() { }

    public void SkipSelf()
    {
        SkipMySelf();
        playend = true;
    }

    public T? GetNode<T>() where T : NodeBase => this as T;

    public NodeRoot? FindNodeRoot() => GameObject.GetComponentAbove<NodeRoot>();

    /// <summary>Its place in <see cref="NodeRoot.Nodes"/>; their count if it takes no part.</summary>
    public int GetThisNodeNum() => Root.NumberOf(this);

    public void SetPlayNodeNum(NodeBase node) => Root.playNodeNum = node.GetThisNodeNum();

    protected void EndAtDeadEnd() => Player.EndAtDeadEnd(GameObject.Path);

    /// <summary>The play of a node that does the same when it is skipped.</summary>
    protected IEnumerator AtOnce()
    {
        SkipMySelf();
        yield return null;
    }
}
