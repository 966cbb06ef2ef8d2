namespace CutSceneMaker;

// The walk plays the beats of one sequence, one after another. Beside each beat a run plays the sub nodes that follow it.
// Both are tasks of the root or chunk whose sequence it is. There is one run at a time, whichever sequence it belongs to.
public abstract partial class NodeBase
{
    /// <summary>Started by the run and not settled yet.</summary>
    private static readonly List<NodeBase> playNodeList = [];

    private static NodeBase? subCoroutineObj;
    private static FrameTask? subCoroutine;
    private static NodeBase? playWaitSubCoroutine;

    /// <summary>The last node that the run has taken over: the story has come so far once the run has ended.</summary>
    private static NodeBase? lastCollected;

    private static NodeBase? playingBeat;

    private readonly List<NodeBase> PuppetCreateNode = [];
    private readonly Queue<NodeBase> SubNodeQueue = new();

    /// <summary>Collected before the story's start. They are applied at once, while the screen is still loading.</summary>
    private readonly Queue<NodeBase> startWaitNode = new();

    /// <summary>The seconds of the last beat that was passed.</summary>
    private float oldTime;

    /// <summary>The sub nodes of the present beat are still at work.</summary>
    public static bool isPlayCorutine => subCoroutine is { IsDone: false };

    /// <summary>A background is on its way. Walk and jump wait for it.</summary>
    public static bool BackgroundIsDue => nodeBG != null && !nodeBG.WaitLoad;

    protected static NodeBase? nodeBG { get; set; }

    /// <summary>Walks its children up to the first stop. It must be started as a task of this node.</summary>
    public virtual IEnumerator PlayNode()
    {
        if (Root.playNode == this) Log.Warning("同じノードを対象にしてノード再生を行っています！");
        Root.playNode = this;
        yield return PlayMySelf();
        yield return WalkFrom(0);
    }

    /// <summary>Plays the sub nodes behind a step, and lasts until they have settled.</summary>
    public virtual IEnumerator PlaySubNode(int startStep)
    {
        Collect(startStep + 1);
        var lastsUntil = 0.0;
        while (SubNodeQueue.TryDequeue(out var node))
        {
            SetPlayNodeNum(node);
            if (Player.type == PlayType.Skip)
            {
                node.SkipSelf();
                continue;
            }

            yield return StartSubNode(node);
            if (node.GetTime > -1) lastsUntil = Math.Max(lastsUntil, Time.SinceStart + node.GetTime);
        }

        while (playNodeList.Count > 0)
        {
            playNodeList.RemoveAll(static node => node.playend && node.WaitLoad);
            yield return null;
        }

        if (lastsUntil > Time.SinceStart) yield return Wait.Seconds((float)(lastsUntil - Time.SinceStart));
    }

    /// <summary>Cuts short what the run has started, and applies at once what it has not.</summary>
    public void SkipSubCoroutine()
    {
        playWaitSubCoroutine?.EndProcess();
        playWaitSubCoroutine = null;
        foreach (var node in playNodeList) node.EndProcess();
        playNodeList.Clear();
        while (SubNodeQueue.TryDequeue(out var node)) node.SkipSelf();
    }

    /// <summary>What is kept class-wide must not act on the next story.</summary>
    private protected static void ForgetStory()
    {
        playNodeList.Clear();
        subCoroutine = null;
        subCoroutineObj = playWaitSubCoroutine = lastCollected = playingBeat = nodeBG = null;
        NodeSpeak.playContent = "";
        NodePuppetMove.playNodes.Clear();
        NodePuppetShake.playNodes.Clear();
        NodePrefabCreate.AllDelete();
    }

    private static void EndRun()
    {
        subCoroutineObj?.SkipSubCoroutine();
        subCoroutine?.Stop();
        lastCollected?.SetPlayNodeNum(lastCollected);
        (subCoroutineObj, subCoroutine, lastCollected) = (null, null, null);
    }

    /// <summary>Lets what runs across beats make up the time that a beat would have taken.</summary>
    private static void PassTime(float seconds)
    {
        Effects.Fade.AddFadeTime(seconds);
        NodePrefabCreate.AddTime(seconds);
    }

    private IEnumerator WalkFrom(int firstStep)
    {
        for (var step = firstStep; step < GameObject.Children.Count; step++)
        {
            yield return MakeWayFor(step);
            foreach (var node in Root.Numbered(GameObject.Children[step].GetComponentsBelow<NodeBase>(includeInactive: true)))
            {
                if (node.Role == NodeRole.Beat) yield return PlayBeat(node, step);
                if (node.Role != NodeRole.Stop) continue;
                PlayStop(node);
                yield break;
            }
        }

        EndRun();
        Root.isInit = true;
        EndAtDeadEnd();
    }

    private IEnumerator MakeWayFor(int step)
    {
        while (Player.IsHeld) yield return null;
        if (PuppetCreateNode.Count > 0 && (!Root.isInit || Player.isStartScene))
        {
            if (!Root.HasStart) Root.isInit = true;
            while (!PuppetCreateNode.TrueForAll(static node => node.WaitLoad)) yield return null;
            PuppetCreateNode.Clear();
        }

        while (startWaitNode.TryDequeue(out var node)) node.SkipSelf();
        EndRun();
        if (step >= 2 && GameObject.Children[step - 1].GetComponent<NodeBase>() is (NodeSpeak or NodeKey) and var passed)
        {
            PassTime(oldTime);
            oldTime = passed.GetNodeTime;
        }

        while (BackgroundIsDue) yield return null;
    }

    private IEnumerator PlayBeat(NodeBase beat, int step)
    {
        EndRun();
        SetPlayNodeNum(beat);
        if (!Root.HasSetUp) Root.isInit = true;
        (subCoroutineObj, playingBeat) = (this, beat);
        subCoroutine = StartTask(PlaySubNode(step));
        yield return beat.PlayMySelf();
        playingBeat = null;
    }

    private void PlayStop(NodeBase stop)
    {
        SetPlayNodeNum(stop);
        Root.isInit = true;
        StartTask(stop.PlayMySelf());
    }

    private void Collect(int firstStep)
    {
        foreach (var node in Root.Numbered(GameObject.Children.Skip(firstStep).SelectMany(step => step.GetComponents<NodeBase>())))
        {
            if (node.Role is NodeRole.Beat or NodeRole.Stop or NodeRole.Boundary && node is not NodeInitSetting) return;
            lastCollected = node;
            if (node.Role == NodeRole.Creation)
            {
                PuppetCreateNode.Add(node);
                StartTask(node.PlayMySelf());
            }
            else
            {
                (Root.isInit ? SubNodeQueue : startWaitNode).Enqueue(node);
            }
        }
    }

    private IEnumerator StartSubNode(NodeBase node)
    {
        if (!node.WaitStop)
        {
            playNodeList.Add(node);
            StartTask(node.PlayMySelf());
            yield break;
        }

        playWaitSubCoroutine = node;
        yield return node.PlayMySelf();
        playWaitSubCoroutine = null;
    }
}
