namespace ZevLib;

/// <summary>One named asset or template, shared by all who asked for it. A name that does not exist completes with nothing.</summary>
public sealed class ResourceItem : IWaitable
{
    private readonly List<TCallbackEvent> onLoadCompleteFuncs = [];

    /// <summary>One entry for each reference that was taken under a tag.</summary>
    private readonly List<string> tags = [];

    private int refCount;
    private bool hasStarted;
    private bool holdsArchive;

    internal ResourceItem(ResourceManager owner, string fileName, bool isBundle) =>
        (Owner, this.fileName, this.isBundle) = (owner, fileName, isBundle);

    public delegate void LoadCompleteFunc(ResourceItem item, object? userdata);

    public string fileName { get; }

    /// <summary>The name of its archive, and of the archive's main asset.</summary>
    public string shortName => AssetName.Of(fileName);

    public bool isBundle { get; }

    public object? resource { get; private set; }

    /// <summary>The load has ended, with or without a resource.</summary>
    public bool IsComplete { get; private set; }

    public bool IsAssetBundleLoadDone => isBundle && IsComplete;

    public bool IsCompleteResource => IsAssetBundleLoadDone && resource != null;

    bool IWaitable.IsDone => IsComplete;

    internal ResourceManager Owner { get; }

    internal bool IsLoading => hasStarted && !IsComplete;

    /// <summary>Null while it loads, and for another kind of asset.</summary>
    public T? GetResource<T>() where T : class => Shelf.As(typeof(T), resource) as T;

    public Sprite? GetResourceSprite() => GetResource<Sprite>();

    public string GetName() => fileName;

    public int GetReferenceCount() => refCount;

    public void AddReferenceCount(string? tag = null)
    {
        refCount++;
        if (tag != null) tags.Add(tag);
    }

    /// <summary>Calls back once, when the load ends; inside this call if it has.</summary>
    public void LoadFuncEntry(LoadCompleteFunc? func, object? userdata)
    {
        if (func == null) return;
        if (IsComplete) func(this, userdata);
        else onLoadCompleteFuncs.Add(new TCallbackEvent(func, userdata));
    }

    internal void LoadStart()
    {
        if (hasStarted) return;
        hasStarted = true;
        if (isBundle || AssetBundleManager.StandsInFor(fileName))
        {
            AssetBundleManager.LoadAssetBundle(fileName, OnAssetBundleLoad);
            return;
        }

        Log.Info($"{fileName} is GetReource : {Host.Current.BuiltIn.Has(fileName)}");
        Host.Current.BuiltIn.LoadAsync<object>(fileName).Then(load => Complete(load.Value));
    }

    /// <summary>Forgets the tag on all references that carry it.</summary>
    /// <returns>How many did.</returns>
    internal int Untag(string tag) => tags.RemoveAll(other => other == tag);

    internal void Unload()
    {
        if (refCount == 0) return;
        refCount--;
        // A tagged reference that was given back by hand must not be given back again with its tag.
        if (tags.Count > refCount) tags.RemoveAt(0);
        if (refCount > 0) return;
        onLoadCompleteFuncs.Clear();
        if (!IsLoading) Release();
    }

    private void Release()
    {
        Owner.Forget(this);
        if (holdsArchive) AssetBundleManager.Unload(shortName);
        holdsArchive = false;
    }

    private void OnAssetBundleLoad(bool isSuccess, string? error)
    {
        holdsArchive = isSuccess;
        var asset = isSuccess ? AssetBundleManager.GetAsset(shortName) : null;
        if (!isSuccess) Log.Error($"{fileName} : {error}");
        if (asset == null) Log.Info("リソースがNULLです: " + fileName);
        Complete(asset);
    }

    private void Complete(object? loaded)
    {
        (resource, IsComplete) = (loaded, true);
        if (refCount == 0) Release();
        while (onLoadCompleteFuncs is [var next, ..])       // a callback may give the item back, which clears the list
        {
            onLoadCompleteFuncs.RemoveAt(0);
            try
            {
                next.func(this, next.userdata);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }

    private readonly record struct TCallbackEvent(LoadCompleteFunc func, object? userdata);
}
