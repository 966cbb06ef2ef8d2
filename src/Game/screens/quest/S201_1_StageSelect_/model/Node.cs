using Packdata;

namespace StageSelect;

/// <summary>A place as it is seen on the map.</summary>
public sealed class Node : Component
{
    public Image picture = null!;
    public NodeSpriteData spriteData = null!;
    public Condition condition = null!;
    public Text? rewardText;
    public Text debugInfoText = null!;
    public Link linkTemplate = null!;

    public event Action? DisplayedChanged;

    /// <summary>What a visit does.</summary>
    public enum ActinType { None, Talk, Battle, Present, HPRecovery, End, Goal }

    public QuestNode Data { get; private set; } = null!;

    public List<Link> links { get; } = [];

    public bool Displayed
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var part in (Component?[])[picture, condition, rewardText, debugInfoText]) part?.GameObject.SetActive(value);
            DisplayedChanged?.Invoke();
        }
    } = true;

    public void Init(QuestNode data)
    {
        Data = data;
        GameObject.LocalPosition = Converter.GetNodeLocalPosition(data.position);
        SetSprite(data.Type);
        debugInfoText.GameObject.SetActive(false);
    }

    /// <summary>A kind without a picture of its own keeps the template's.</summary>
    public void SetSprite(NodeType type) => picture.Sprite = spriteData.Find(type) ?? picture.Sprite;

    /// <summary>The roads to its children, whose places must exist.</summary>
    public void CreateLink()
    {
        foreach (var child in Data.links)
        {
            var link = linkTemplate.CopyBelow(GameObject.Parent!);
            link.GameObject.SiblingIndex = 1;       // over the town, under the places
            link.Init(Data, child);
            links.Add(link);
        }
    }

    /// <param name="count">Which call of this visit it is, from 1.</param>
    public ActinType GetActinType(int count) => (count, Data.Type) switch
    {
        (1, _) when Data.IsTalk() => ActinType.Talk,
        (1, _) when Data.IsBattle() => ActinType.Battle,
        (1, NodeType.Present) => ActinType.Present,
        (1, NodeType.HPRecovery) => ActinType.HPRecovery,
        (1, NodeType.End) => ActinType.End,
        (1, NodeType.Goal) => ActinType.Goal,
        (2, _) when Data.IsTalk() && Data.IsBattle() => ActinType.Battle,
        _ => ActinType.None,
    };
}

/// <summary>Room below a place for what it takes to get there.</summary>
public sealed class Condition : Component
{
    public GameObject? layout;
    public Text? textTemplate;
}

/// <summary>The picture of each kind of place.</summary>
public sealed class NodeSpriteData : Asset
{
    public Entry[] sprites = [];

    private Dictionary<NodeType, Sprite?> ByType => field ??= sprites.ToDictionary(entry => entry.type, entry => entry.sprite);

    public Sprite? Find(NodeType type) => ByType.GetValueOrDefault(type);

    public sealed class Entry
    {
        public NodeType type;
        public Sprite? sprite;
    }
}
