/// <summary>The game's classes that templates, scenes and records may name.</summary>
public static class GameTypes
{
    public static void Register() => Registry.Add(
    [
        typeof(ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer),
        typeof(ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayerManager),
    ]);
}
