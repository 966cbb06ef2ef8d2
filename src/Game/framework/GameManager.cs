namespace ZevLib;

/// <summary>Enters the first screen. Frame tasks that must outlive a scene run on it.</summary>
public sealed class GameManager : Immortal<GameManager>
{
    /// <summary>The id of the screen that follows the boot.</summary>
    public int m_FirstBootScene { get; set; } = ZevLibDefine.FIRST_SCENE;

    public void StartScene(Action<SceneRootBase>? onLoadComplete = null)
    {
        if (Host.Current.World.SceneName != ZevLibDefine.BOOT_SCENE) return;
        SceneManager.Instance.Next(new(m_FirstBootScene, sceneSubID: 0), onLoadComplete);
    }
}
