/// <summary>Plays a character's motions by name, and returns to its last pose after a timed one.</summary>
public sealed class AutoMotionAdapter : Component
{
    private const int BaseLayer = 0;
    private const int HeadLayer = 1;
    private const int ArmLayer = 2;

    public Animator? animator;

    /// <summary>The last trigger of each layer, which a newer one takes back if it has not been taken yet.</summary>
    private readonly string[] oldTrigger = ["", "", ""];

    private string lastPosName = "Base_motion_000_full_pos_001";
    private float motionTimer;

    /// <param name="time">Seconds until the last pose comes back. At 0 the motion stays, and a pose becomes the one to return to.</param>
    public void TryAnimate(string animationName, float time)
    {
        motionTimer = time;
        if (time == 0 && animationName.Contains("pos")) lastPosName = animationName;
        TryTrigger(animationName + "_trigger");
    }

    public void TryTrigger(string triggerName)
    {
        if (animator == null) return;
        var layer = triggerName.Contains("Head") || triggerName.Contains("head") ? HeadLayer
            : triggerName.Contains("Arm") ? ArmLayer
            : BaseLayer;
        if (oldTrigger[layer] != "")
        {
            Log.Info($"{oldTrigger[layer]} reset {triggerName}");
            animator.ResetTrigger(oldTrigger[layer]);
        }

        var endsLayer = layer != BaseLayer && triggerName.Contains("blendOff");
        oldTrigger[layer] = endsLayer ? "" : triggerName;
        if (layer != BaseLayer) animator.SetLayerWeight(layer, endsLayer ? 0 : 1);
        if (!endsLayer) animator.SetTrigger(triggerName);
    }

    /// <summary>In seconds; 0 for a motion that the character does not know.</summary>
    public float LengthOf(string animationName) => animator?.Clips.FirstOrDefault(clip => clip.Motion == animationName).Length ?? 0;

    public void PauseAnim() => animator?.Speed = 0;

    public void PlayAnim() => animator?.Speed = 1;

    protected override void Update()
    {
        if (motionTimer <= 0) return;
        motionTimer -= Time.Delta;
        if (motionTimer <= 0) TryAnimate(lastPosName, 0);
    }
}
