/// <summary>The game's classes that templates, scenes and records may name.</summary>
public static class GameTypes
{
    public static void Register() => Registry.Add(
    [
        typeof(BootSetup),
        typeof(LayerManager),
        typeof(VeskSceneManager),
        typeof(ZevLib.EventManager),
        typeof(ZevLib.EventTrigger),
        typeof(ZevLib.GameManager),
        typeof(ZevLib.ResourceManager),
        typeof(ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer),
        typeof(ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayerManager),
    ]);
}
