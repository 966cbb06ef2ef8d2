namespace Engine;

/// <summary>Moves the bones below its object with the motions of a controller.</summary>
public sealed class Animator : Component
{
    [Stored] public AnimatorController? Controller { get; set; }

    /// <summary>This body's own way to move: each is played in place of the controller's clip of the same name.</summary>
    [Stored] public AnimationClip[] OwnClips { get; set; } = [];
}
