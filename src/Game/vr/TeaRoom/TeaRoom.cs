/// <summary>A trial of an event for two in VR: one friend speaks to the player, who answers by looking. No screen leads here.</summary>
public sealed class TeaRoom : VrScene, IOperations
{
    private VRPairManager? pairManager;

    bool IOperations.Perform(string operation)
    {
        if (operation != "BackHome") return false;
        Push(VeskSceneDefine.eSCENE.S100_Home);
        return true;
    }

    protected override void LoadEntry()
    {
        base.LoadEntry();
        pairManager = GameObject.Find("VRPairManager")?.GetComponent<VRPairManager>();
        pairManager?.LoadEntry();
    }

    protected override bool LoadWait() => pairManager?.IsLoading() != true;

    protected override void LoadFinish()
    {
        base.LoadFinish();
        if (GameObject.Find("CameraPos") is { } seat) VrModeManager.Instance.GetObjCamera().Position = seat.Position;
        pairManager?.LoadFinish();
    }

    /// <summary>The event's fades would get in the way of the screen's own.</summary>
    protected override void TermStart() => pairManager?.Enabled = false;

    protected override void Term() => pairManager?.DestroyNow();
}
