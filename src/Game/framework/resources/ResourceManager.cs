namespace ZevLib;

/// <summary>Loads content by name, a few at a time and in the order of asking, and counts who uses it.</summary>
public class ResourceManager : Immortal<ResourceManager>
{
    public const int RESOUCE_SAME_LOAD_NUM = 5;

    private readonly Dictionary<string, ResourceItem> m_resourceDict = [];
    private readonly List<ResourceItem> m_entryTable = [];
    private readonly ResourceItem?[] slots = new ResourceItem?[RESOUCE_SAME_LOAD_NUM];

    /// <summary>All that is held or still loading.</summary>
    public IReadOnlyCollection<ResourceItem> Items => m_resourceDict.Values;

    /// <summary>Takes one reference. For a name that is loaded already, the callback comes inside this call.</summary>
    /// <param name="isBundle">Whether the name is that of a packed archive, not of a built-in resource.</param>
    /// <param name="tag">Lets <see cref="UnloadHashTag"/> give this reference back.</param>
    public ResourceItem Load(
        string name, bool isBundle, ResourceItem.LoadCompleteFunc? callback = null, object? userdata = null, string? tag = null)
    {
        if (!m_resourceDict.TryGetValue(name, out var item))
        {
            m_resourceDict[name] = item = new ResourceItem(this, name, isBundle);
            m_entryTable.Add(item);
        }

        item.AddReferenceCount(tag);
        item.LoadFuncEntry(callback, userdata);
        return item;
    }

    /// <summary>Starts a waiting load now, without a slot.</summary>
    public void LoadStart(ResourceItem item)
    {
        if (m_entryTable.Remove(item)) item.LoadStart();
    }

    /// <summary>Gives one reference back. After the last nobody is called back, and a load that has not begun never does.</summary>
    public void Unload(ResourceItem? item) => item?.Unload();

    public void Unload(string name) => Unload(GetItem(name));

    /// <summary>Gives back every reference that was taken under the tag.</summary>
    public void UnloadHashTag(string tag)
    {
        foreach (var item in m_resourceDict.Values.ToList())
        {
            for (var left = item.Untag(tag); left > 0; left--) item.Unload();
        }
    }

    public ResourceItem? GetItem(string name) => m_resourceDict.GetValueOrDefault(name);

    internal void Forget(ResourceItem item)
    {
        m_resourceDict.Remove(item.fileName);
        m_entryTable.Remove(item);
    }

    // Late in the frame: a slot whose load has just ended is taken again at once, and what was just asked for starts now.
    protected override void LateUpdate()
    {
        for (var i = 0; i < slots.Length; i++)
        {
            if (slots[i] is { IsComplete: false }) continue;
            slots[i] = m_entryTable is [var next, ..] ? next : null;
            if (slots[i] is { } item) LoadStart(item);
        }
    }
}
