/// <summary>The menu at the right edge of most screens.</summary>
public sealed class SideMenuManager : Immortal<SideMenuManager>
{
    public bool Active { get; set; }

    public VeskSceneBase? Scene { get; private set; }

    public void SceneSetup(VeskSceneBase scene) => Scene = scene;
}
