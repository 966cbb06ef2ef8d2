/// <summary>Everyday work on an object's children.</summary>
public static class GameObjectExtension
{
    /// <summary>They go at the end of the frame, and are counted until then.</summary>
    public static void DeleteAllChild(this GameObject parent)
    {
        foreach (var child in parent.Children) child.Destroy();
    }

    public static void DeleteAllChildNow(this GameObject parent)
    {
        foreach (var child in parent.Children.ToArray()) child.DestroyNow();
    }

    public static void SetActiveAllChild(this GameObject? parent, bool on)
    {
        foreach (var child in parent?.Children.ToArray() ?? []) child.SetActive(on);
    }

    /// <summary>A copy of the template in the middle of the parent, at scale 1 unless another is given.</summary>
    public static GameObject InstantiatePrefabParentOf(this GameObject parent, GameObject template, Vector3? scale = null)
    {
        var copy = template.Copy(parent);
        copy.LocalPosition = Vector3.Zero;
        copy.LocalScale = scale ?? Vector3.One;
        return copy;
    }

    public static GameObject DupulicateObjectParentOf(this GameObject parent, GameObject original) =>
        parent.InstantiatePrefabParentOf(original);

    /// <summary>The first active object without a parent, whichever object is asked.</summary>
    public static GameObject? GetRoot(this GameObject _) => Host.Current.World.RootObjects.FirstOrDefault(root => root.IsActive);
}
