namespace CutSceneMaker;

/// <summary>The first beat of a story. It carries the chapter, and the sub nodes behind it set the stage.</summary>
public sealed class NodeInitSetting : NodeBase
{
    /// <summary>Holds the chapter behind an underscore, as in <c>x_第1章</c>.</summary>
    public string content = "";

    public bool isFade;
    public string title = "";

    public override NodeRole Role => NodeRole.Beat;

    public override string addMessage => AddLabel("初期設定");

    public override string DebugText() => "";

    public override IEnumerator PlayMySelf(AnimationType type) => AtOnce();

    public override void SkipMySelf()
    {
        if (content != "") Baloon.SetTitle(content);
    }
}

/// <summary>From here on the story is seen. What stands before it is applied while the screen loads.</summary>
public sealed class NodeStart : NodeBase
{
    public override NodeRole Role => NodeRole.Beat;

    public override string addMessage => AddLabel("スタート");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        SkipMySelf();
        yield break;
    }

    public override void SkipMySelf() => FindNodeRoot()!.isInit = true;
}

/// <summary>A beat without a line. It takes its time, or at the shortest time as long as its sub nodes take.</summary>
public sealed class NodeKey : NodeBase
{
    public const float MinWait = 0.1f;
    public const float MaxWait = 10;

    public float waittime;
    public bool waitEndSub = true;

    private float time;

    public override NodeRole Role => NodeRole.Beat;

    public override string addMessage => AddLabel("キー");

    public override float GetNodeTime => waittime;

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        waitEndSub &= waittime <= MinWait && FindNodeRoot()!.isInit;
        for (time = waittime; (waitEndSub ? isPlayCorutine : time > 0) && Player.type != PlayType.Skip; time -= Time.Delta)
            yield return null;
    }

    public override void EndProcess() => time = 0;
}

/// <summary>Holds back the sub nodes behind it.</summary>
public sealed class NodeWait : NodeBase
{
    public const float MinWait = NodeKey.MinWait;
    public const float MaxWait = NodeKey.MaxWait;

    public float waittime;

    private float time;

    public override string addMessage => AddLabel("ウェイト");

    public override float GetTime => waittime;

    public override bool WaitStop => true;

    public override bool WaitLoad => time > 0;

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        for (time = waittime; time > 0; time -= Time.Delta) yield return null;
    }

    public override void EndProcess() => time = 0;
}

/// <summary>The sub nodes behind it are not played with the beat before it.</summary>
public sealed class NodeEndTimeline : NodeBase
{
    public override NodeRole Role => NodeRole.Boundary;

    public override string addMessage => AddLabel("タイムライン終了");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        yield break;
    }
}

/// <summary>Sets the balloon's title, where a template shows one.</summary>
public sealed class NodeTitle : NodeBase
{
    public string content = "";
    public Image? textBackgroundImage;

    public override string DebugText() => "Error";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        Baloon.SetTitle(content);
        yield return null;
    }
}

/// <summary>Only a gap between steps, for whoever reads the source.</summary>
public sealed class NodeNewLine : NodeBase
{
    public override string addMessage => AddLabel("改行");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        yield break;
    }
}
