using Packdata;

namespace StageSelect;

/// <summary>The road between two places, with its stepping stones. It is shown while both of them are.</summary>
public sealed class Link : Component
{
    /// <summary>In map coordinates.</summary>
    private const float LengthPerDot = 20;

    public GameObject road = null!;
    public LinkDot dotTemplate = null!;

    public List<LinkDot> linkDotList { get; } = [];

    /// <summary>Where the stones of a road lie, from 0 to 1. Both ends leave a step and a half for the places.</summary>
    public static IEnumerable<float> DotShares(float length)
    {
        var count = (int)MathF.Round(length / LengthPerDot, MidpointRounding.ToEven);
        return Enumerable.Range(0, count).Select(i => (i + 1.5f) / (count + 2));
    }

    public void Init(QuestNode from, QuestNode to)
    {
        var (start, end) = (NodeData.Instance!.GetNode(from)!, NodeData.Instance.GetNode(to)!);
        LayRoad(start.GameObject.LocalPosition, end.GameObject.LocalPosition);
        CreateLinkDot(new(from.position.x, from.position.y), new(to.position.x, to.position.y));
        start.DisplayedChanged += FollowEnds;
        end.DisplayedChanged += FollowEnds;

        void FollowEnds() => Display(start.Displayed && end.Displayed);
    }

    /// <summary>Between two points in map coordinates.</summary>
    public void CreateLinkDot(Vector2 from, Vector2 to)
    {
        foreach (var share in DotShares(Vector2.Distance(from, to)))
        {
            var dot = dotTemplate.CopyBelow(GameObject);
            dot.Init(Vector2.Lerp(from, to, share));
            linkDotList.Add(dot);
        }
    }

    public void Display(bool shown)
    {
        road.SetActive(shown);
        foreach (var dot in linkDotList) dot.Display(shown);
    }

    public void Set(bool active)
    {
        foreach (var dot in linkDotList) dot.Set(active);
    }

    private void LayRoad(Vector3 from, Vector3 to)
    {
        road.Size = road.Size with { X = Vector3.Distance(from, to) };
        road.LocalPosition = (from + to) / 2;
        road.LocalAngles = Vector3.UnitZ * float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X));
    }
}

/// <summary>One stepping stone.</summary>
public sealed class LinkDot : Component
{
    public Image picture = null!;
    public Sprite? activeSprite;
    public Sprite? inactiveSprite;

    /// <param name="position">In map coordinates.</param>
    public void Init(Vector2 position) => GameObject.LocalPosition = Converter.GetNodeLocalPosition(position.X, position.Y);

    public void Display(bool shown) => picture.GameObject.SetActive(shown);

    public void Set(bool active) => picture.Sprite = active ? activeSprite : inactiveSprite;
}
