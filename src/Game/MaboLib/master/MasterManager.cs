/// <summary>The names of the scene objects that the library looks for.</summary>
public static class MaboLibCore
{
    public const string MasterObjectName = "MasterRoot";
    public const string SceneRootObjectName = "SceneRoot";
    public const string LauncherObjectName = "Launcher";
}

/// <summary>Gets the managers on and below its object ready, one after the other. A second master removes itself.</summary>
public class MasterManager : Immortal<MasterManager>
{
    private readonly Queue<Action> initializeQueue = new();

    protected bool isInitialized { get; set; }

    public static new MasterManager? GetInstance()
    {
        if (GameObject.Find(MaboLibCore.MasterObjectName) is not { } master) return null;
        if (master.GetComponent<MasterManager>() is { } manager) return manager;
        Log.Error($"{master.Name} にMasterManagerが存在しません！");
        return null;
    }

    public bool IsInitialized() => isInitialized;

    public void Initialize() => DoNextInitialize();

    public void StartInitialize() => DoNextInitialize();

    public void DoNextInitialize()
    {
        if (initializeQueue.TryDequeue(out var next)) next();
        else OnInitializeSuccess();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        PreInit();
    }

    protected override void Start()
    {
        Log.Info("MasterManager start");
        SetupInitializeQueue();
        DoNextInitialize();
    }

    /// <summary>It looks for the name before it takes it, so in the scene data the object must have another.</summary>
    protected virtual void PreInit()
    {
        if (GameObject.Find(MaboLibCore.MasterObjectName) != null)
        {
            GameObject.Destroy();
            Enabled = false;
            Log.Info("Find MasterObject!");
            return;
        }

        Log.Info("Rename master");
        GameObject.Name = MaboLibCore.MasterObjectName;
    }

    protected virtual void SetupInitializeQueue()
    {
        Log.Info("Start Initialize");
        foreach (var child in GameObject.GetComponentsBelow<MasterChildBase>())
        {
            Log.Info(child.GameObject.Name);
            initializeQueue.Enqueue(child.InitializeMasterChild);
        }
    }

    protected virtual void OnInitializeSuccess()
    {
        isInitialized = true;
        Log.Info("MasterObject Initialize Complete");
    }

    protected virtual void OnInitializeFailed() => Log.Error("InitializeFailed");
}

/// <summary>Finds a manager by its class: below the master, or on the launcher while there is no master.</summary>
public static class MasterController
{
    public static T? GetMasterChild<T>() where T : class => Require(MaboLibCore.MasterObjectName).GetComponentBelow<T>();

    public static T? GetLauncherChild<T>() where T : class => Require(MaboLibCore.LauncherObjectName).GetComponent<T>();

    public static T? GetInstance<T>() where T : class =>
        GameObject.Find(MaboLibCore.MasterObjectName) != null ? GetMasterChild<T>() : GetLauncherChild<T>();

    private static GameObject Require(string name) =>
        GameObject.Find(name) ?? throw new InvalidOperationException("Master, Launcher not found");
}
