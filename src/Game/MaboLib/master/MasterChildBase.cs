/// <summary>A manager that the master gets ready in its turn.</summary>
public interface IMasterChild
{
    void InitializeMasterChild();

    void OnEndOfInitializeMasterChild();
}

/// <summary>The base of the master's managers. Each reports when it is ready, at once or later; only then the next begins.</summary>
public abstract class MasterChildBase : Immortal<MasterChildBase>, IMasterChild
{
    public static T? GetInstance<T>() where T : class => GameObject.Find(MaboLibCore.MasterObjectName)?.GetComponent<T>();

    public virtual void InitializeMasterChild()
    {
        Log.Info($"Initialize {GetType().Name}");
        OnEndOfInitializeMasterChild();
    }

    /// <summary>It reports to the manager above it: a launcher would wait for ever if its children told the master.</summary>
    public virtual void OnEndOfInitializeMasterChild() =>
        (GameObject.GetComponentAbove<MasterManager>() ?? MasterController.GetInstance<MasterManager>())?.DoNextInitialize();
}
