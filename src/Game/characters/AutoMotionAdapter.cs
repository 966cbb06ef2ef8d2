/// <summary>Plays a character's motions by name, and returns to its last pose after a timed one.</summary>
public sealed class AutoMotionAdapter : Component
{
    private const string Release = "blendOff";

    public Animator? animator;

    /// <summary>The last trigger of each layer, which a newer one takes back if it has not been taken yet.</summary>
    private readonly string[] oldTrigger = ["", "", ""];

    /// <summary>The seconds until each layer above the base is let go; 0 for one that stays.</summary>
    private readonly float[] overlayTimer = new float[3];

    private string lastPosName = "Base_motion_000_full_pos_001";
    private float motionTimer;

    public enum MotionLayer { Base, Head, Arm }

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
        var kind = triggerName.Contains("Head") || triggerName.Contains("head") ? MotionLayer.Head
            : triggerName.Contains("Arm") ? MotionLayer.Arm
            : MotionLayer.Base;
        var layer = (int)kind;
        if (oldTrigger[layer] != "")
        {
            Log.Info($"{oldTrigger[layer]} reset {triggerName}");
            animator.ResetTrigger(oldTrigger[layer]);
        }

        var endsLayer = kind != MotionLayer.Base && triggerName.Contains(Release);
        oldTrigger[layer] = endsLayer ? "" : triggerName;
        if (kind != MotionLayer.Base) animator.SetLayerWeight(layer, endsLayer ? 0 : 1);
        if (!endsLayer) animator.SetTrigger(triggerName);
    }

    /// <summary>Lays a motion over the head or the arms alone, whatever its name suggests; <c>blendOff</c> takes it away.</summary>
    /// <param name="time">Seconds until it is taken away; at 0 it stays.</param>
    public void Overlay(MotionLayer layer, string animationName, float time)
    {
        var ends = animationName.Contains(Release);
        overlayTimer[(int)layer] = ends ? 0 : time;
        animator?.SetLayerWeight((int)layer, ends ? 0 : 1);
        if (!ends) animator?.BlendTo(animationName, (int)layer);
    }

    /// <summary>Takes the pose in which a motion ends, at once, and keeps it.</summary>
    public void Hold(MotionLayer layer, string animationName)
    {
        if (animator == null || (layer != MotionLayer.Base && animationName.Contains(Release))) return;
        if (layer == MotionLayer.Base) lastPosName = animationName;
        animator.SetLayerWeight((int)layer, 1);
        animator.Play(layer == MotionLayer.Base ? "st_" + animationName : animationName, (int)layer, normalisedTime: 1);
    }

    /// <summary>In seconds; 0 for a motion that the character does not know.</summary>
    public float LengthOf(string animationName) => animator?.Clips.FirstOrDefault(clip => clip.Motion == animationName).Length ?? 0;

    public void PauseAnim() => animator?.Speed = 0;

    public void PlayAnim() => animator?.Speed = 1;

    protected override void Update()
    {
        for (var layer = 0; layer < overlayTimer.Length; layer++)
        {
            if (overlayTimer[layer] > 0 && (overlayTimer[layer] -= Time.Delta) <= 0) Overlay((MotionLayer)layer, Release, 0);
        }

        if (motionTimer <= 0) return;
        motionTimer -= Time.Delta;
        if (motionTimer <= 0) TryAnimate(lastPosName, 0);
    }
}
