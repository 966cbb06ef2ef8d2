using ZevLib;

/// <summary>Drives the boot scene: gets everything ready that all screens rely on, then enters the first.</summary>
public sealed class BootSetup : Component
{
    private readonly FuncFlow funcFlow = new();

    protected override void Start() => funcFlow.NextFunc(FuncInitFinish);

    protected override void Update() => funcFlow.Update();

    private void FuncInitFinish()
    {
        EffectManager.Instance.Setup();
        GameManager.Instance.StartScene();
        funcFlow.NextFunc(null);
    }
}
