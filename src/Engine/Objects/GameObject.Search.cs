namespace Engine;

// Tree order is depth first: the object itself, then its children in order. Derived classes and interfaces count.
// Below an object, "active" counts only the switches from there downwards, so a hidden list can be filled.
public sealed partial class GameObject
{
    /// <summary>The first active object of that name, or path such as <c>Canvas/Count</c>. The loaded scene wins over residents.</summary>
    public static GameObject? Find(string path) => Host.Current.World.Find(path);

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in ComponentArray)
        {
            if (component is T found) return found;
        }

        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    public List<T> GetComponents<T>() where T : class => [.. ComponentArray.OfType<T>()];

    /// <summary>The nearest one, here or above.</summary>
    public T? GetComponentAbove<T>() where T : class => GetComponent<T>() ?? Parent?.GetComponentAbove<T>();

    /// <summary>The first one in tree order, here or below.</summary>
    public T? GetComponentBelow<T>(bool includeInactive = false) where T : class
    {
        if (GetComponent<T>() is { } own) return own;
        foreach (var child in ChildList)
        {
            if ((includeInactive || child.ActiveSelf) && child.GetComponentBelow<T>(includeInactive) is { } found) return found;
        }

        return null;
    }

    /// <summary>All of them in tree order, here and below; appended to <paramref name="found"/> if one is given.</summary>
    public List<T> GetComponentsBelow<T>(bool includeInactive = false, List<T>? found = null) where T : class
    {
        found ??= [];
        foreach (var component in ComponentArray)
        {
            if (component is T match) found.Add(match);
        }

        foreach (var child in ChildList)
        {
            if (includeInactive || child.ActiveSelf) child.GetComponentsBelow(includeInactive, found);
        }

        return found;
    }

    /// <summary>A direct child by name, or a deeper one by path; inactive ones too.</summary>
    public GameObject? FindChild(ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        foreach (var child in ChildList)
        {
            if (path.SequenceEqual(child.Name)) return child;
            if (slash >= 0 && path[..slash].SequenceEqual(child.Name) && child.FindChild(path[(slash + 1)..]) is { } found) return found;
        }

        return null;
    }

    /// <summary>The first object of that name in tree order, here or below; inactive ones too.</summary>
    public GameObject? FindBelow(string name)
    {
        if (Name == name) return this;
        foreach (var child in ChildList)
        {
            if (child.FindBelow(name) is { } found) return found;
        }

        return null;
    }

    /// <summary>This object and all below it in tree order, inactive ones too.</summary>
    public List<GameObject> Tree()
    {
        List<GameObject> all = [];
        Collect(this);
        return all;

        void Collect(GameObject node)
        {
            all.Add(node);
            foreach (var child in node.ChildList) Collect(child);
        }
    }
}
