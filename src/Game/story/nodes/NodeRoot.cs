using System.Text.RegularExpressions;

namespace CutSceneMaker;

/// <summary>The top of a story: its children are the main sequence, and it knows how far the story has come.</summary>
public sealed partial class NodeRoot : NodeBase
{
    public string titleText = "";

    private Dictionary<NodeBase, int> numbers = [];

    /// <summary>Whose sequence is being walked: the root's own, or a chunk's.</summary>
    public NodeBase? playNode { get; set; }

    public int playNodeNum { get; set; }

    public bool isJump { get; set; }

    /// <summary>What comes before the story's start has been applied, so the screen may come in.</summary>
    public bool isInit { get; set; }

    /// <summary>All that were switched on when the story started, in tree order. One that is switched off later keeps its number.</summary>
    public List<NodeBase> Nodes { get; private set; } = [];

    public NodeBase? CurrentNode => Nodes.ElementAtOrDefault(playNodeNum);

    /// <summary>Such as 第1章: from the first setting node, or else from a name like <c>story_main_1_open</c>.</summary>
    public string ChapterLabel => GameObject.GetComponentBelow<NodeInitSetting>() is { } setting
        ? ChapterInSetting().Match(setting.content).Groups["num"].Value
        : ChapterInName().Match(GameObject.Name).Groups["num"].Value + "章";

    internal bool HasStart => Nodes.Exists(static node => node is NodeStart);

    /// <summary>Some node will say when the screen may come in.</summary>
    internal bool HasSetUp => Nodes.Exists(static node => node is NodeStart or { Role: NodeRole.Creation });

    public void StartScenario()
    {
        Nodes = GameObject.GetComponentsBelow<NodeBase>();
        numbers = Nodes.Index().ToDictionary(node => node.Item, node => node.Index);
        (isInit, isJump, playNodeNum) = (false, false, 0);
        Baloon.ClearSelections();
        StartTask(PlayNode());
    }

    public void SetPlayNodeNum(int number) => playNodeNum = number;

    public void ChangeIsJump() => isJump = !isJump;

    /// <summary>
    /// The nodes that follow the present one, up to and with the next choice or end. Jumps are followed and not listed.
    /// Where a branch leads nowhere, or round in a circle, the list ends without a stop.
    /// </summary>
    public IEnumerable<NodeBase> WayAhead()
    {
        HashSet<NodeJump> followed = [];
        for (var number = CurrentNode is NodeJump ? playNodeNum : playNodeNum + 1; number < Nodes.Count;)
        {
            switch (Nodes[number++])
            {
                case NodeJump jump when followed.Add(jump) && jump.Target is { } target:
                    number = NumberOf(target) + (target is NodeChunk ? 1 : 0);
                    break;
                case NodeJump or NodeChunk:
                    yield break;
                case var node:
                    yield return node;
                    if (node.Role == NodeRole.Stop) yield break;
                    break;
            }
        }
    }

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        Log.Info("PlayMyself:" + GameObject.Name);
        yield return null;
    }

    internal int NumberOf(NodeBase node) => numbers.GetValueOrDefault(node, Nodes.Count);

    internal IEnumerable<NodeBase> Numbered(IEnumerable<NodeBase> nodes) => nodes.Where(numbers.ContainsKey);

    protected override void Start() => isInit |= Nodes is [];

    protected override void OnDestroyed() => ForgetStory();

    [GeneratedRegex("_(?<num>.*章)")]
    private static partial Regex ChapterInSetting();

    [GeneratedRegex("_.*_(?<num>.*)_")]
    private static partial Regex ChapterInName();
}
