using ScenarioWriter.Brelk.Components;

namespace CutSceneMaker;

/// <summary>The story that a writer is working on, and the step from which to see it.</summary>
public sealed class ScenarioEditManager : Component
{
    public ScenarioWriterText? scenarioText;
    public GameObject? currentEditingRoot;

    /// <summary>Cleared when the story has come there.</summary>
    public GameObject? StartThisNodeObject;

    private NodeRoot? Root => currentEditingRoot?.GetComponent<NodeRoot>();

    /// <summary>At the first beat from that line of the source on. A line up to the story's start changes nothing.</summary>
    public void StartAtLine(int line)
    {
        if (Root is not { } root || line <= (root.Nodes.Find(node => node is NodeStart)?.sourceLine ?? 0)) return;
        var way = root.WayAhead().ToList();
        var first = way.Find(node => node.Role == NodeRole.Beat && node.sourceLine >= line) ?? way.LastOrDefault();
        StartThisNodeObject = first?.GameObject;
        StartScenarioAtSelectNode();
    }

    /// <summary>Jumps to <see cref="StartThisNodeObject"/>, or to the choice that comes before it.</summary>
    public void StartScenarioAtSelectNode()
    {
        if (StartThisNodeObject == null) return;
        Root?.WayAhead().FirstOrDefault(node => node.GameObject == StartThisNodeObject || node.Role == NodeRole.Stop)?.SkipToThis();
        StartThisNodeObject = null;
    }
}
