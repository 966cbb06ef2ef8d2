namespace CutSceneMaker;

/// <summary>One answer of a choice, and where it leads.</summary>
public sealed class TitleJumpPair
{
    public string jumpTitle = "";
    public NodeChunk? jumpNode;

    /// <summary>The choice that follows directly; only without a chunk.</summary>
    public NodeSelection? selectionNode;

    /// <summary>It is shown, but cannot be taken.</summary>
    public bool isLock;
}

/// <summary>Asks the reader to choose. The story goes on with the answer's branch.</summary>
public sealed class NodeSelection : NodeBase
{
    public List<TitleJumpPair> jumpTargets = [];
    public bool isVisibleQuestion = true;

    /// <summary>Empty to show the last line again.</summary>
    public string question = "";

    public override NodeRole Role => NodeRole.Stop;

    public override string DebugText() => "";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        SkipMySelf();
        yield break;
    }

    public override void SkipMySelf()
    {
        SetPlayNodeNum(this);
        if (jumpTargets.Count is >= 1 and <= BaloonManager.MostChoices) Baloon.CreateSelections(jumpTargets, isVisibleQuestion, question);
        else EndAtDeadEnd();
    }

    public void Resume() => SkipMySelf();

    public bool IsContainsJumpTarget(GameObject target) => jumpTargets.Exists(choice => choice.jumpNode?.GameObject == target);
}

/// <summary>A branch: its children are a sequence, which a choice or a jump leads into and which ends in a stop.</summary>
public sealed class NodeChunk : NodeBase
{
    public override NodeRole Role => NodeRole.Boundary;

    public override IEnumerator PlayMySelf()
    {
        Log.Info("NodeChunk:" + GameObject.Name);
        SetPlayNodeNum(this);
        yield return null;
    }

    public void Resume() => StartTask(PlayNode());

    public NodeSelection? FindParentSelection()
    {
        var found = FindNodeRoot()?.GameObject.GetComponentsBelow<NodeSelection>().Find(choice => choice.IsContainsJumpTarget(GameObject));
        if (found == null) Log.Warning("Chunk Link Missing!");
        return found;
    }
}

/// <summary>Goes on with a branch, or else shows a choice again.</summary>
public sealed class NodeJump : NodeBase
{
    public NodeChunk? jumpChunk;
    public NodeSelection? jumpSelect;
    public string nodechunkname = "";

    public override NodeRole Role => NodeRole.Stop;

    public NodeBase? Target => (NodeBase?)jumpChunk ?? jumpSelect;

    public override bool CheckNode() => Target != null && nodechunkname != "";

    public override string DebugText() => CheckNode() ? "" : "ジャンプ先を選択してください。";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        if (jumpChunk != null) jumpChunk.Resume();
        else if (jumpSelect != null) jumpSelect.Resume();
        else EndAtDeadEnd();
        yield return null;
    }

    public override void SkipMySelf() => jumpChunk?.Resume();
}

/// <summary>Ends the story.</summary>
public sealed class NodeEnd : NodeBase
{
    /// <summary>The node from which the quest's map goes on; empty for the one that follows anyway.</summary>
    public string NextScenarioID = "";

    public override NodeRole Role => NodeRole.Stop;

    public override string addMessage => AddLabel("終了");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        OnEnd();
        yield return null;
    }

    public override void SkipMySelf() => OnEnd();

    public void OnEnd() => Player.EndScenario(NextScenarioID);
}
