namespace CutSceneMaker;

// A jump: all that lies between the present node and a target is applied at once, and then the target plays.
public abstract partial class NodeBase
{
    /// <summary>Ends the line or wait that is playing, and goes on with this node, which lies on <see cref="NodeRoot.WayAhead"/>.</summary>
    public void SkipToThis()
    {
        Root.isJump = true;
        EndRun();
        Root.playNode?.StopAllTasks();
        playingBeat?.StopAllTasks();
        playingBeat?.EndProcess();
        playingBeat = null;
        StartTask(SkipCoroutine([.. Root.WayAhead().TakeWhile(node => node != this)]));
    }

    private IEnumerator SkipCoroutine(List<NodeBase> passed)
    {
        foreach (var background in passed.Where(node => node.Role == NodeRole.Background)) background.SkipSelf();
        while (BackgroundIsDue) yield return null;

        NodeBase? earlierBeat = null;
        foreach (var node in passed.Where(node => node.Role != NodeRole.Background))
        {
            node.SkipSelf();
            if (node is not (NodeSpeak or NodeKey)) continue;
            if (earlierBeat != null) PassTime(earlierBeat.GetNodeTime);
            earlierBeat = node;
        }

        Root.isJump = false;
        Root.playNode = Role == NodeRole.Stop ? null : GameObject.Parent!.GetComponent<NodeBase>();
        if (Root.playNode is { } sequence) sequence.StartTask(sequence.WalkFrom(GameObject.SiblingIndex));
        else Root.PlayStop(this);
    }
}
