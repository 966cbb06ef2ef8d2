/// <summary>The grid of all destinations, which the side menu opens.</summary>
public sealed class MainMenuManager : Immortal<MainMenuManager>
{
    public VeskSceneBase? Scene { get; private set; }

    public Packdata.Player? Player { get; private set; }

    public void SceneSetup(VeskSceneBase scene, Packdata.Player? player) => (Scene, Player) = (scene, player);
}
