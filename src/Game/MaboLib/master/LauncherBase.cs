/// <summary>Gets the managers of a first scene ready as a master does, and removes itself once the master is ready too.</summary>
public class LauncherBase : MasterManager
{
    private const float DockingSeconds = 0.2f;

    protected override void Start()
    {
        SetupInitializeQueue();
        Initialize();
        StartTask(TryDocking());
    }

    protected override void PreInit() => PreInitInternal();

    protected virtual void PreInitInternal() { }

    protected override void OnInitializeSuccess()
    {
        isInitialized = true;
        Log.Info("Launcher Initialize Complete");
    }

    protected virtual void DoDocking()
    {
        Log.Info("Docking Start");
        StartTask(Docking());
    }

    protected virtual IEnumerator Docking()
    {
        yield return Wait.Seconds(DockingSeconds);

        // The managers below it are residents, and must not go with it.
        foreach (var child in GameObject.Children.Where(child => child.GetComponentBelow<MasterChildBase>() != null).ToList())
        {
            child.SetParent(null, keepWorldPose: true);
            child.KeepAcrossScenes();
        }

        GameObject.Destroy();
        Log.Info("Docking Complete");
    }

    private IEnumerator TryDocking()
    {
        yield return Wait.Until(IsFindMasterObject);
        Log.Info("FindMaster");
        Log.Info("Master Initialized!!!");
        DoDocking();
    }

    private bool IsFindMasterObject() => isInitialized && GetInstance()?.IsInitialized() == true;
}
