/// <summary>Plays a character's motions by name.</summary>
public sealed class AutoMotionAdapter : Component;
