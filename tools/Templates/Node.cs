using Engine;

namespace ContentBuilder.Templates;

/// <summary>An object of a template while its shape is being written out.</summary>
internal sealed class Node
{
    private readonly Node? parent;
    private int idsGiven;

    /// <param name="line">Its plain line, which gathers its flags, its settings and its components.</param>
    public Node(TreeLine line, Node? parent)
    {
        Line = line;
        this.parent = parent;
        Label = line.Name;
        parent?.Children.Add(this);
    }

    public TreeLine Line { get; }

    public List<Node> Children { get; } = [];

    /// <summary>What the source calls it: its name, or its tag.</summary>
    public string Label { get; init; }

    /// <summary>Its centre, counted from its parent's, and its size.</summary>
    public Rect Box { get; init; }

    public Vector2 Size => Box.Size;

    /// <summary>The animations of this object and of what is below it, if it has a player manager.</summary>
    public Animations? Animations { get; set; }

    /// <summary>It gets a player: code or an animation changes it, or it has an opacity of its own to follow.</summary>
    public bool IsAnimated { get; set; }

    /// <summary>Its cells; <see cref="Cell"/> is the one that it shows at rest.</summary>
    public List<string> Pictures { get; } = [];

    public int Cell { get; set; }

    public float Opacity { get; set; } = 1;

    /// <summary>The nearest animations, its own included.</summary>
    public Animations? Scope => Animations ?? parent?.Scope;

    /// <summary>Its size follows its parent's, so no key may set it.</summary>
    public bool IsStretched => Line.HasFlag("stretch") || Line["anchors"] is TreeValue.Word anchors && anchors.Numbers()?.Length == 4;

    /// <summary>How other objects of the same file refer to it or to one of its components.</summary>
    public TreeValue Reference => $"@{TreeText.Write(Line["id"] ??= $"_{++Root.idsGiven}")}";

    private Node Root => parent?.Root ?? this;

    /// <summary>Adds a component, or what the one of that class still lacks.</summary>
    public TreeLine Add<T>(params ReadOnlySpan<(string Key, TreeValue? Value)> settings) where T : Component
    {
        var wanted = Line.Derive("+", typeof(T).Name, settings);
        if (Component(wanted.Name) is not { } present)
        {
            Line.Children.Add(wanted);
            return wanted;
        }

        present.Inherit(wanted);
        return present;
    }

    /// <summary>A <c>+</c> line of the source: it changes the component that the shape made, or adds one.</summary>
    public void Override(TreeLine component)
    {
        if (Component(component.Name) is not { } made)
        {
            Line.Children.Add(component);
            return;
        }

        component.Inherit(made);
        component.Children.InsertRange(0, made.Children);
        Line.Children[Line.Children.IndexOf(made)] = component;
    }

    /// <summary>One of the numbers of a setting as it was written, such as the y of <c>at</c>.</summary>
    public float Written(string key, int index, float otherwise) => (Line[key] as TreeValue.Word)?.Numbers() switch
    {
        null => otherwise,
        [var all] => all,
        var numbers => numbers[index],
    };

    /// <summary>This object and those below it, in tree order, as far as no other player manager takes over.</summary>
    public IEnumerable<Node> OwnTree() =>
        Children.Where(child => child.Animations is null && child.Line.Word == "object").SelectMany(child => child.OwnTree()).Prepend(this);

    public TreeLine ToLine()
    {
        Animations?.Write();
        Line.Children.AddRange(Children.Select(child => child.ToLine()));
        return Line;
    }

    private TreeLine? Component(string name) => Line.Children.Find(component => component.Name == name);
}
