namespace CutSceneMaker;

/// <summary>Plays a built-in story with a player of its own, in a scene that brings the balloon and the other managers.</summary>
public sealed class ScenarioManager : MasterChildBase
{
    public GameObject? masterChildScenePlayerPrefab;

    private GameObject? scenePlayer;

    public static GameObject? ScenarioObject(string path) => Host.Current.BuiltIn.Load<GameObject>(path);

    public override void InitializeMasterChild()
    {
        Log.Info("ScenarioPlayer Initialize");
        base.InitializeMasterChild();
    }

    public void PlayScenario(string path)
    {
        if (masterChildScenePlayerPrefab == null || ScenarioObject(path) is not { } template) return;
        scenePlayer = masterChildScenePlayerPrefab.Copy(GameObject);
        scenePlayer.Name = "ScenePlayer";
        if (Host.Current.World.FindComponent<Light>() == null)
            new GameObject("ScenarioLight", scenePlayer).AddComponent(new Light { Color = new Color(0.7f, 0.7f, 0.7f) });

        var (player, scenario) = (scenePlayer.GetComponent<ScenePlayer>()!, template.Copy(scenePlayer));
        player.FadeSetup();
        scenePlayer.SetActive(true);
        player.StartScenario(scenario);
    }

    /// <summary>The puppets go with their player.</summary>
    public void EndScenario() => scenePlayer?.DestroyNow();
}
