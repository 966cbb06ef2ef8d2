namespace Engine;

/// <summary>All motions that an <see cref="Animator"/> can play, in layers that lie over each other.</summary>
public sealed class AnimatorController : Asset
{
    public AnimatorLayer[] Layers = [];
}

/// <summary>States of which one plays at a time; the first plays from the start.</summary>
public sealed class AnimatorLayer
{
    public string Name = "";

    /// <summary>The bones that the layer moves; none means all.</summary>
    public string[] Bones = [];

    public AnimatorState[] States = [];
}

/// <summary>A motion in a layer. Many states may play the same clip.</summary>
public sealed class AnimatorState
{
    public string Name = "";

    /// <summary>What the game calls the motion, and so its clip.</summary>
    public string Motion = "";

    /// <summary>It leads here from any state of the layer.</summary>
    public string Trigger = "";

    /// <summary>Without one, the layer moves nothing.</summary>
    public AnimationClip? Clip;
}
