/// <summary>Moves a character's face.</summary>
public sealed class VeskCharacterFaceAnimator : Component;
