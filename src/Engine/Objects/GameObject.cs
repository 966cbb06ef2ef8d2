using System.Collections.Immutable;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A node of the scene: a name, a switch, a pose, ordered children and ordered components.</summary>
public sealed partial class GameObject : Entity
{
    private static readonly List<GameObject> NoChildren = [];

    private bool dying;

    /// <summary>Makes an empty, active object in the loaded scene.</summary>
    public GameObject(string name, GameObject? parent = null)
    {
        Name = name;
        IsTemplate = parent?.IsTemplate ?? false;
        Layer = parent?.Layer ?? 0;
        Attach(parent);
        IsActive = parent?.IsActive ?? true;
    }

    private GameObject(string name, bool isTemplate) => (Name, IsTemplate) = (name, isTemplate);

    public string Name { get; set; }

    /// <summary>The render layer, 0 to 31, by which cameras choose what they draw.</summary>
    public int Layer { get; set; }

    /// <summary>Part of a stored tree: in no scene and never active, only there to be copied.</summary>
    public bool IsTemplate { get; }

    /// <summary>Its own switch.</summary>
    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Its own switch and those of all ancestors are on.</summary>
    public bool IsActive { get; private set; }

    public GameObject? Parent { get; private set; }

    public GameObject Root => Parent?.Root ?? this;

    /// <summary>Later siblings draw on top. In code that runs each frame, walk it by index.</summary>
    public IReadOnlyList<GameObject> Children => ChildList;

    public ImmutableArray<Component> Components => ImmutableCollectionsMarshal.AsImmutableArray(ComponentArray);

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || !siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            if (IsActive) Host.Current.World.OrderChanged();
        }
    }

    /// <summary>The names from the root down to here, as in <c>Canvas/Count</c>.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    internal List<GameObject> ChildList { get; private set; } = NoChildren;

    /// <summary>Replaced, never changed, so that callbacks may add and remove components while it is walked.</summary>
    internal Component[] ComponentArray { get; private set; } = [];

    internal bool IsResident { get; private set; }

    private List<GameObject>? Siblings => Parent?.ChildList ?? (IsTemplate ? null : Host.Current.World.Roots);

    /// <summary>Makes the root of a template. Unlike scene objects, templates may be built on any thread.</summary>
    public static GameObject NewTemplate(string name) => new(name, isTemplate: true);

    public void SetActive(bool on)
    {
        if (ActiveSelf == on || dying) return;
        ActiveSelf = on;
        RefreshActiveState();
    }

    /// <summary>
    /// Moves it below another object, as the last child. It keeps its local pose unless told to keep its place in the world.
    /// </summary>
    public void SetParent(GameObject? parent, bool keepWorldPose = false)
    {
        if (dying || parent is { dying: true } || ReferenceEquals(parent, Parent)) return;
        if (parent is not null && (parent.IsTemplate != IsTemplate || parent.IsBelow(this)))
            throw new InvalidOperationException($"{Path} cannot hang below {parent.Path}.");

        var world = keepWorldPose ? (Position, Rotation, WorldScale) : default;
        Detach();
        Attach(parent);
        RectChanged();
        if (keepWorldPose) (Position, Rotation, WorldScale) = world;
        if (IsActive) Host.Current.World.OrderChanged();
        RefreshActiveState();
    }

    /// <summary>True for the object itself too.</summary>
    public bool IsBelow(GameObject ancestor) => ReferenceEquals(this, ancestor) || (Parent?.IsBelow(ancestor) ?? false);

    /// <summary>Sets the render layer here and on everything below.</summary>
    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (var child in ChildList) child.SetLayerOfTree(layer);
    }

    /// <summary>Keeps the whole hierarchy that this object is part of when another scene is loaded.</summary>
    public void KeepAcrossScenes() => Root.IsResident = true;

    public T AddComponent<T>() where T : Component, new() => AddComponent(new T());

    /// <summary>Adds a component that was set up beforehand, so that its creation callback sees the values.</summary>
    public T AddComponent<T>(T component) where T : Component
    {
        component.GameObject = this;
        component.Callbacks = StoredType.CallbacksOf(component.GetType());
        ComponentArray = [.. ComponentArray, component];
        if (dying) component.DestroyNow();
        else component.FollowActiveState();
        return component;
    }

    public override void DestroyNow()
    {
        if (dying) return;
        dying = true;
        var components = ComponentArray;    // the callbacks may add and remove some, which empties the present one
        RefreshActiveState();
        foreach (var component in components) component.DestroyNow();
        while (ChildList.Count > 0)
        {
            var child = ChildList[^1];
            child.DestroyNow();
            child.Detach();     // it may be in the middle of its own destruction
        }

        Detach();
        IsDestroyed = true;
    }

    public override string ToString() => Name;

    internal void Remove(Component component) =>
        ComponentArray = dying ? [] : Array.FindAll(ComponentArray, other => !ReferenceEquals(other, component));

    private void Attach(GameObject? parent)
    {
        Parent = parent;
        if (parent?.ChildList == NoChildren) parent.ChildList = [];
        Siblings?.Add(this);
    }

    private void Detach()
    {
        if (Siblings?.LastIndexOf(this) is int index and >= 0) Siblings.RemoveAt(index);
        Parent = null;
    }

    /// <summary>All switches are settled before the first callback runs, so callbacks find each other's objects active.</summary>
    private void RefreshActiveState()
    {
        if (IsTemplate) return;
        var switched = Host.Current.World.Switching;
        var first = switched.Count;
        SettleActiveState(switched);
        Notify(switched, first);
    }

    private void SettleActiveState(List<Component> switched)
    {
        var active = ActiveSelf && !dying && (Parent?.IsActive ?? true);
        if (active == IsActive) return;
        IsActive = active;
        switched.AddRange(ComponentArray.AsSpan());
        foreach (var child in ChildList) child.SettleActiveState(switched);
    }

    private static void Notify(List<Component> switched, int first)
    {
        var end = switched.Count;
        for (var i = first; i < end; i++) switched[i].FollowActiveState();
        switched.RemoveRange(first, end - first);
    }
}
