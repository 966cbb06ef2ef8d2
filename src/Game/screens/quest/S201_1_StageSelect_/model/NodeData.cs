using Packdata;
using VeskNetwork.Api.Instance;

namespace StageSelect;

/// <summary>The places of a quest, which of them are seen, and a cursor on the way that the server has walked through them.</summary>
public sealed partial class NodeData : IDisposable
{
    private const float RevealSeconds = 1;

    private readonly Dictionary<QuestNode, Node> nodes = [];
    private readonly Dictionary<int, QuestNode> data = [];
    private readonly QuestNode rootData;
    private Queue<QuestNodeResult> resultHistory = [];
    private QuestNodeResult result = null!;

    /// <exception cref="InvalidDataException">The map is no tree, or the history does not lie on it.</exception>
    public NodeData(Node nodeTemplate, GameObject mapRoot, ResponseQuestExec response)
    {
        Instance = this;
        rootData = response.cache.map;
        Create(rootData);
        foreach (var node in nodes.Values) node.CreateLink();

        SetResultHistory(response.cache.history);
        if (CurrentData == rootData) Status._m_actionCount = 0;
        HideNode(rootData);
        DisplayTowardTheFirst(CurrentData);
        DisplayTowardTheLast(CurrentData);

        var isFought = prevActinType == Node.ActinType.Battle || !HasBattle;
        if (CurrentData.IsBattleBranch() && isFought && resultHistory.TryPeek(out var next)) root.StartTask(Reveal(data[next.node_id]));

        void Create(QuestNode place)
        {
            (nodes[place] = nodeTemplate.CopyBelow(mapRoot)).Init(place);
            data[place.node_id] = place;
            place.links.ForEach(Create);
        }
    }

    /// <summary>The one that was made last, while its map is shown.</summary>
    public static NodeData? Instance { get; private set; }

    /// <summary>What the last visit did. It outlives the map, which so knows that it comes back from a battle.</summary>
    public static Node.ActinType prevActinType { get; private set; }

    public Node root => nodes[rootData];

    public Node Current => nodes[CurrentData];

    public QuestNode CurrentData => data[result.node_id];

    private static SceneStatusQuest Status => Manager.Status;

    private bool HasBattle => result.battle?.IsValid() == true;

    public Node? GetNode(QuestNode place) => nodes.GetValueOrDefault(place);

    /// <summary>Puts the cursor on the stored place; on the first entry if the history does not have that.</summary>
    /// <exception cref="InvalidDataException">It is empty, or leaves the map.</exception>
    public void SetResultHistory(List<QuestNodeResult> history)
    {
        if (history is [] || !history.TrueForAll(entry => data.ContainsKey(entry.node_id)))
            throw new InvalidDataException("The history does not lie on the map.");
        resultHistory = new(history.Skip(Math.Max(0, history.FindIndex(entry => entry.node_id == Status._m_statusID))));
        result = resultHistory.Dequeue();
    }

    public void Next()
    {
        if (!resultHistory.TryDequeue(out var next))
        {
            Debug.Log("end");
            return;
        }

        result = next;
        Status._m_statusID = CurrentData.end_id == 0 ? CurrentData.node_id : 0;
    }

    /// <summary>Whether the battle that the player comes back from was lost, and ends the quest. It says so only once.</summary>
    public bool BattleLossCheck()
    {
        var isLost = Status is { _m_battle_loss_check: true, _m_battle_continue: false } && result.battle?.is_win != 1;
        Status._m_battle_loss_check = Status._m_battle_continue = false;
        return isLost;
    }

    /// <summary>Hides what is blocked and what lies behind a battle's branch, from this place on.</summary>
    public void HideNode(QuestNode place)
    {
        if (place.blocked > 0) HideLinks([place]);
        else if (place.IsBattleBranch()) HideLinks(place.links);
        else place.links.ForEach(HideNode);
    }

    public void HideLinks(List<QuestNode> places)
    {
        foreach (var place in places)
        {
            nodes[place].Displayed = false;
            HideLinks(place.links);
        }
    }

    public void DisplayTowardTheFirst(QuestNode place)
    {
        nodes[place].Displayed = true;
        if (place != rootData && data.TryGetValue(place.parent, out var parent)) DisplayTowardTheFirst(parent);
    }

    /// <summary>Shows the roads ahead up to the next battles that branch, blocked or not.</summary>
    /// <returns>The places on them, this one first.</returns>
    public List<Node> DisplayTowardTheLast(QuestNode place)
    {
        nodes[place].Displayed = true;
        return place.IsBattleBranch() ? [nodes[place]] : [nodes[place], .. place.links.SelectMany(DisplayTowardTheLast)];
    }

    public void Dispose()
    {
        if (Instance == this) Instance = null;
    }

    private IEnumerator Reveal(QuestNode road)
    {
        yield return Wait.Seconds(RevealSeconds);
        foreach (var node in DisplayTowardTheLast(road)) ShowEffect(MapEffect.NewRoad, node);
    }
}
