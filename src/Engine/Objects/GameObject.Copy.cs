namespace Engine;

public sealed partial class GameObject
{
    /// <summary>
    /// Copies this template or object, with everything below it, into the scene as its name + <c>(Clone)</c>.
    /// Stored references inside the tree point into the copy; all others, and assets, are shared.
    /// </summary>
    public GameObject Copy(GameObject? parent = null)
    {
        var copy = CopyAsleep(parent == null ? null : parent);
        copy.Name += "(Clone)";
        copy.RefreshActiveState();
        return copy;
    }

    /// <summary>Copies the children of a scene's template into the world, as its roots.</summary>
    internal void CopyAsScene()
    {
        var holder = CopyAsleep(parent: null);
        var switched = Host.Current.World.Switching;
        var first = switched.Count;
        foreach (var root in holder.ChildList.ToArray())
        {
            root.Detach();
            root.Attach(parent: null);
            root.SettleActiveState(switched);
        }

        holder.Detach();
        Notify(switched, first);
    }

    private GameObject CopyAsleep(GameObject? parent)
    {
        var copy = MakeTwins();
        FillTwins();
        ForgetTwins();
        copy.Attach(parent);
        copy.RectChanged();
        return copy;
    }

    private GameObject MakeTwins()
    {
        var twin = new GameObject(Name, isTemplate: false)
        {
            Layer = Layer,
            ActiveSelf = ActiveSelf,
            IsRect = IsRect,
            offset = offset,
            rotation = rotation,
            angles = angles,
            scale = scale,
            anchorMin = anchorMin,
            anchorMax = anchorMax,
            pivot = pivot,
            sizeDelta = sizeDelta,
        };
        Twin = twin;

        if (ComponentArray.Length > 0) twin.ComponentArray = new Component[ComponentArray.Length];
        for (var i = 0; i < ComponentArray.Length; i++)
        {
            var source = ComponentArray[i];
            var component = (Component)StoredType.Of(source.GetType()).New();
            (component.GameObject, component.Callbacks) = (twin, source.Callbacks);
            source.Twin = twin.ComponentArray[i] = component;
        }

        if (ChildList.Count > 0) twin.ChildList = new List<GameObject>(ChildList.Count);
        foreach (var child in ChildList)
        {
            var childTwin = child.MakeTwins();
            childTwin.Parent = twin;
            twin.ChildList.Add(childTwin);
        }

        return twin;
    }

    private void FillTwins()
    {
        foreach (var component in ComponentArray) StoredType.Of(component.GetType()).CopyFields(component, component.Twin!);
        foreach (var child in ChildList) child.FillTwins();
    }

    private void ForgetTwins()
    {
        Twin = null;
        foreach (var component in ComponentArray) component.Twin = null;
        foreach (var child in ChildList) child.ForgetTwins();
    }
}

public static class ComponentCopies
{
    /// <summary>Copies the object of a component, and gives the copy's counterpart of it.</summary>
    public static T CopyBelow<T>(this T template, GameObject parent) where T : Component =>
        template.GameObject.Copy(parent).GetComponent<T>()!;
}
