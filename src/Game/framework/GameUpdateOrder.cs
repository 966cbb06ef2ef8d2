/// <summary>What updates before everything else: a scene changes before events are offered, and screens act on them in the same frame.</summary>
internal static class GameUpdateOrder
{
    public const int Scenes = -200;
    public const int Events = -100;
}
