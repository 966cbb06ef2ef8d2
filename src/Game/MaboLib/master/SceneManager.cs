// Not global: there it would hide the game's own scene manager from every screen.
namespace MaboLib.Scene;

/// <summary>The library's plain change of scene: the scene root ends, then the next scene is loaded. Screens do not use it.</summary>
public sealed class SceneManager : MasterChildBase
{
    public enum SceneState { Idle, Wait }

    /// <summary>It stays at <see cref="SceneState.Wait"/> after a change until somebody sets it back.</summary>
    public SceneState sceneState { get; private set; }

    public static void ChangeSceneTo(string sceneName)
    {
        Log.Info("ChangeSceneTo" + sceneName);
        if (GameObject.Find(MaboLibCore.SceneRootObjectName)?.GetComponentBelow<SceneRootBase>() is not { } root)
        {
            Log.Error("SceneRoot Not Found");
            return;
        }

        var manager = MasterController.GetInstance<SceneManager>()!;
        manager.ChangeSceneStateTo(SceneState.Wait);
        root.EndScene(() => manager.CompleteSceneEnd(sceneName));
    }

    public void ChangeSceneStateTo(SceneState state) => sceneState = state;

    public void CompleteSceneEnd(string sceneName)
    {
        Host.Current.World.LoadSceneAsync(sceneName);
        GameObject.Find(MaboLibCore.SceneRootObjectName)?.Destroy();
    }
}
