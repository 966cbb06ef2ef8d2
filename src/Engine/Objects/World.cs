namespace Engine;

/// <summary>All objects of the loaded scene and the residents, and the order in which their callbacks run.</summary>
public sealed class World
{
    private readonly Queue<Component> starting = new();
    private readonly List<Turn> updates = [];
    private readonly List<Turn> lateUpdates = [];
    private readonly List<(Entity Entity, double Due)> marked = [];
    private bool turnsAreStale;

    /// <summary>The name under which the present scene was asked for.</summary>
    public string SceneName { get; private set; } = "";

    public IReadOnlyList<GameObject> RootObjects => Roots;

    internal List<GameObject> Roots { get; } = [];

    /// <summary>The active ones, in the order in which they were switched on.</summary>
    internal List<Camera> Cameras { get; } = [];

    /// <inheritdoc cref="Cameras"/>
    internal List<Canvas> Canvases { get; } = [];

    /// <inheritdoc cref="Cameras"/>
    internal List<ModelRenderer> Models { get; } = [];

    /// <inheritdoc cref="Cameras"/>
    internal List<Collider> Colliders { get; } = [];

    /// <inheritdoc cref="Cameras"/>
    internal List<Light> Lights { get; } = [];

    /// <inheritdoc cref="Cameras"/>
    internal List<AudioListener> Listeners { get; } = [];

    /// <inheritdoc cref="Cameras"/>
    internal List<NavigationAgent> Agents { get; } = [];

    /// <summary>Components that wait to hear of a switch. Callbacks switch further objects, so it is used as a stack.</summary>
    internal List<Component> Switching { get; } = [];

    /// <summary>Replaces the scene within the call; residents stay. A scene without a file is empty.</summary>
    public void LoadScene(string name) => Enter(name, ReadScene(Host.Current.BuiltIn, name));

    /// <summary>As <see cref="LoadScene"/>, read on a worker and entered between two frames.</summary>
    public IWaitable LoadSceneAsync(string name)
    {
        var shelf = Host.Current.BuiltIn;
        return Host.Current.Workers.Run(() => ReadScene(shelf, name)).Then(load => Enter(name, load.ValueOrLog()));
    }

    /// <summary>The first active component of a class, in tree order.</summary>
    public T? FindComponent<T>() where T : class
    {
        foreach (var root in Roots)
        {
            if (root.IsActive && root.GetComponentBelow<T>() is { } found) return found;
        }

        return null;
    }

    public List<T> FindComponents<T>(bool includeInactive = false) where T : class
    {
        List<T> found = [];
        foreach (var root in Roots)
        {
            if (includeInactive || root.IsActive) root.GetComponentsBelow(includeInactive, found);
        }

        return found;
    }

    internal GameObject? Find(string path)
    {
        var steps = path.Split('/', 2);
        return Roots.OrderBy(root => root.IsResident)
            .SelectMany(root => root.Tree())
            .Where(node => node.Name == steps[0])
            .Select(node => steps is [_, var rest] ? node.FindChild(rest) : node)
            .FirstOrDefault(node => node is { IsActive: true });
    }

    /// <summary>Fills a list with the active cameras in the order in which they draw.</summary>
    internal void CamerasInOrder(List<Camera> found)
    {
        found.Clear();
        foreach (var camera in Cameras) InsertInOrder(found, camera, static camera => camera.Order);
    }

    /// <summary>Fills a list with the canvases that a camera draws, the lowest first.</summary>
    internal void CanvasesOf(Camera camera, List<Canvas> found)
    {
        found.Clear();
        foreach (var canvas in Canvases)
        {
            if (canvas.IsDrawnBy(camera)) InsertInOrder(found, canvas, static canvas => canvas.Order);
        }
    }

    internal void Switched(Component component)
    {
        if (component.IsActive && !component.HasStarted) starting.Enqueue(component);
        if (component.IsActive && component.Callbacks != Callbacks.None) turnsAreStale = true;
    }

    internal void OrderChanged() => turnsAreStale = true;

    internal void Update() => Run(updates, static component => component.Update());

    internal void LateUpdate() => Run(lateUpdates, static component => component.LateUpdate());

    internal void LayOut()
    {
        foreach (var canvas in Canvases) canvas.FollowCamera();
    }

    internal void Mark(Entity entity, float afterSeconds) => marked.Add((entity, Time.SinceStart + afterSeconds));

    internal void DestroyMarked()
    {
        var kept = 0;
        for (var i = 0; i < marked.Count; i++)      // destroying may mark more
        {
            if (marked[i].Due <= Time.SinceStart) marked[i].Entity.DestroyNow();
            else marked[kept++] = marked[i];
        }

        marked.RemoveRange(kept, marked.Count - kept);
    }

    internal void DestroyAll()
    {
        DestroyScene();
        while (Roots.Count > 0) Roots[^1].DestroyNow();
    }

    /// <summary>Behind its equals, which sorting the list would not promise.</summary>
    private static void InsertInOrder<T>(List<T> list, T item, Func<T, float> order)
    {
        var index = list.Count;
        while (index > 0 && order(list[index - 1]) > order(item)) index--;
        list.Insert(index, item);
    }

    private static GameObject? ReadScene(Shelf shelf, string name) =>
        shelf.Has(name + ".scene") ? shelf.Read(name + ".scene") as GameObject : null;

    private void Enter(string name, GameObject? scene)
    {
        DestroyScene();
        SceneName = name;
        scene?.CopyAsScene();
        turnsAreStale = true;       // lets go of the old scene's components
    }

    private void DestroyScene()
    {
        foreach (var root in Roots.FindAll(root => !root.IsResident)) root.DestroyNow();
    }

    private void Run(List<Turn> turns, Action<Component> callback)
    {
        while (starting.TryDequeue(out var next)) next.StartOnce();
        if (turnsAreStale) SortTurns();
        foreach (var turn in turns)
        {
            if (turn.Component.IsActive) turn.Component.Call(callback);
        }
    }

    private void SortTurns()
    {
        updates.Clear();
        lateUpdates.Clear();
        foreach (var root in Roots) CollectTurns(root);
        updates.Sort();
        lateUpdates.Sort();
        turnsAreStale = false;
    }

    private void CollectTurns(GameObject node)
    {
        if (!node.IsActive) return;
        foreach (var component in node.ComponentArray)
        {
            if (!component.IsActive) continue;
            var callbacks = component.Callbacks;
            if ((callbacks & Callbacks.Update) != 0) updates.Add(new Turn(component.UpdateOrder, updates.Count, component));
            if ((callbacks & Callbacks.LateUpdate) != 0) lateUpdates.Add(new Turn(component.LateUpdateOrder, lateUpdates.Count, component));
        }

        foreach (var child in node.ChildList) CollectTurns(child);
    }

    private readonly record struct Turn(int Order, int PlaceInTree, Component Component) : IComparable<Turn>
    {
        public int CompareTo(Turn other) => Order != other.Order ? Order.CompareTo(other.Order) : PlaceInTree.CompareTo(other.PlaceInTree);
    }
}
