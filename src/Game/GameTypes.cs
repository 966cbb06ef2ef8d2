/// <summary>The game's classes that templates, scenes and records may name.</summary>
public static class GameTypes
{
    /// <summary>
    /// WrapClass.GetType cuts a name such as "ZevLib.EventManager" to "EventManager" for
    /// Registry.Find, then compares it with the found type's short and full names. A class that is
    /// never registered comes back from there as null.
    /// </summary>
    public static void Register() => Registry.Add(
    [
        typeof(AutoMotionAdapter),
        typeof(BootSetup),
        typeof(LayerManager),
        typeof(VeskAccessoryController),
        typeof(VeskCharacterController),
        typeof(VeskCharacterFaceAnimator),
        typeof(VeskCharacterFaceData),
        typeof(VeskColorController),
        typeof(VeskSceneManager),
        typeof(ZevLib.EventManager),
        typeof(ZevLib.EventTrigger),
        typeof(ZevLib.GameManager),
        typeof(ZevLib.ResourceManager),
        typeof(ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer),
        typeof(ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayerManager),
    ]);
}
