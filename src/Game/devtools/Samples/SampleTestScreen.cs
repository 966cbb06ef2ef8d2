using MaboJump;
using MaboLib.DebugTools;

/// <summary>Three small samples on one screen: the load of an archive, a debug entrance, and a manager below a master.</summary>
public sealed class SampleTestScreen : ToolScreen
{
    public GuiArea area = null!;
    public AssetBundleTest archive = null!;
    public RandomJudge judge = null!;

    private string verdict = "";

    protected override void AlwaysUpdate()
    {
        if (judge == null) return;
        area.Label($"{archive.testad}: {archive.Fetched}");
        if (area.Button("Judge 1/2")) verdict = $"{judge.Judge(1, 2)}, {judge.TotalJudgeCount} in all";
        area.Label(verdict);
    }

    /// <summary>A master outlives its scene.</summary>
    protected override void Term() => judge.GameObject.Root.DestroyNow();
}

/// <summary>Loads one archive and logs what is in it.</summary>
public sealed class AssetBundleTest : Component
{
    public string testad = "badge_00001";

    public object? Fetched { get; private set; }

    public void AssetBundleLoadDone(bool isSuccess, string? error)
    {
        Log.Info($"{error}");
        Fetched = AssetBundleManager.GetAsset(testad, testad);
        Log.Info($"{Fetched}");
    }

    protected override void Start() => AssetBundleManager.LoadAssetBundle("Badge/badge_00001", AssetBundleLoadDone);
}

/// <summary>The smallest debug entrance: two sections with a label each.</summary>
public sealed class DebugEntranceSample : DebugEntranceBase
{
    protected override void OnCreated()
    {
        debugContents["Scene"] = () => Host.Current.Gui.Label(GetContentButtonRect(0, 0), "SceneChange!!");
        debugContents["Test"] = () => Host.Current.Gui.Label(GetContentButtonRect(0, 0), "TestDebug!!");
    }
}
