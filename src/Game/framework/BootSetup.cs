using ZevLib;

/// <summary>Drives the boot scene: gets everything ready that all screens rely on, then enters the first.</summary>
public sealed class BootSetup : Component
{
    private readonly FuncFlow funcFlow = new();

    protected override void Start() => funcFlow.NextFunc(FuncInitStart);

    protected override void Update() => funcFlow.Update();

    private void FuncInitStart()
    {
        MiniTutorialView.Instance.LoadSetup();
        funcFlow.NextFunc(FuncInitWait);
    }

    private void FuncInitWait()
    {
        if (MiniTutorialView.Instance.IsLoadComplete()) funcFlow.NextFunc(FuncInitFinish);
    }

    private void FuncInitFinish()
    {
        EffectManager.Instance.Setup();
        MiniTutorialView.Instance.Setup();
        GameManager.Instance.StartScene();
        funcFlow.NextFunc(null);
    }
}
