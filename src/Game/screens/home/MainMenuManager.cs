/// <summary>The grid of all destinations, which home and the side menu open.</summary>
public sealed class MainMenuManager : Immortal<MainMenuManager>
{
    public VeskSceneBase? Scene { get; private set; }

    public Packdata.Player? Player { get; private set; }

    public void SceneSetup(VeskSceneBase scene, Packdata.Player? player) => (Scene, Player) = (scene, player);

    public void Open() => DialogManager.Instance.OpenNotReady();
}
