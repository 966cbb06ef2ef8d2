/// <summary>
/// What updates before everything else: a scene changes before events are offered, and screens act on them in the same frame.
/// </summary>
internal static class GameUpdateOrder
{
    public const int Scenes = -200;

    /// <summary>A long press is offered in the frame in which it fires. A frame later it would swallow a click that came between.</summary>
    public const int Triggers = -150;

    public const int Events = -100;
}
