/*
 * Turns story nodes into requests to the puppet manager, addressed by puppet id. Requests made
 * through Ask wait, in order, for a puppet that is still being built, while those made through
 * Find pass over it. Moves and shakes run as tweens in the manager, and their nodes count the same
 * seconds down for WaitLoad. Each of these two kinds also keeps a static table of the node last
 * played for a puppet, so that a new one can end its predecessor first. The model motion node
 * stands apart and drives its own animator.
 */
using static AutoMotionAdapter;

namespace CutSceneMaker;

/// <summary>A node that acts on one puppet.</summary>
public abstract class NodeOfPuppet : NodeBase
{
    public int targetpuppetID;

    /// <summary>For those who write stories: the puppet's place among the story's creation nodes.</summary>
    public int actorid;

    /// <summary>
    /// Resolved through actorid, not targetpuppetID, and empty when the index is out of range. The
    /// node must lie below a node root, or the lookup throws.
    /// </summary>
    public string actorName => PuppetManager.GetNodePuppetCreater(FindNodeRoot()!.GameObject).ElementAtOrDefault(actorid)?.uniqueName ?? "";

    public override bool CheckNode() => targetpuppetID != 0;

    public override string DebugText() => targetpuppetID == 0 ? ChoosePuppet : "";
}

/// <summary>Moves and turns a puppet.</summary>
public sealed class NodePuppetMove : NodeOfPuppet
{
    public moveType Mtype;
    public Vector3 toPos;
    public Vector3 rotate;
    public bool isKeepPos;
    public bool isKeepAngle = true;
    public float fadeTime;
    public bool playMotion;
    public string motionName = "";
    public int motionID;

    /// <summary>The hair swings on the way.</summary>
    public bool hairAction = true;

    /// <summary>
    /// Seconds left, counted apart from the tweens. WaitLoad therefore holds for the whole
    /// fadeTime, although a slowing tween of 1 second arrives after about 0.4.
    /// </summary>
    private float time;

    /// <summary>At once, evenly, or slowing down.</summary>
    public enum moveType { moment, animation, lerpAnim }

    /// <summary>The last one that started, by puppet.</summary>
    internal static Dictionary<int, NodePuppetMove> playNodes { get; } = [];

    public override float GetTime => fadeTime;

    public override bool WaitLoad => time <= 0;

    public override string addMessage => AddLabel("パペット移動");

    public override bool CheckNode() => base.CheckNode() && !(playMotion && motionName == "");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        Begin(Mtype == moveType.moment || Player.type == PlayType.Skip ? 0 : fadeTime);
        // Registered only after Begin, which ends whatever node it finds in the table; registered
        // earlier, this node would end its own move.
        playNodes[targetpuppetID] = this;
        yield return null;
    }

    public override void SkipMySelf() => Begin(seconds: 0);

    public override void EndProcess()
    {
        time = 0;
        // A node that has been replaced must not cut short the move of its successor.
        if (playNodes.GetValueOrDefault(targetpuppetID) != this) return;
        playNodes.Remove(targetpuppetID);
        // Neither on stage nor being built: Ask would only log a warning. For a puppet still being
        // built, the ending below queues up behind the start and so runs after it.
        if (Puppets.isComplete(targetpuppetID) && Puppets.Find(targetpuppetID) == null) return;
        Puppets.Ask(targetpuppetID, target =>
        {
            Puppets.EndPuppetMove(targetpuppetID);
            Puppets.EndPuppetAngle(targetpuppetID);
            target.UpdateState();
            target.Controller?.UseDynamicHair = true;
        });
    }

    protected override void Update() => time = Math.Max(0, time - Time.Delta);

    private void Begin(float seconds)
    {
        // The predecessor first jumps to its goal, so that the new tweens start from its final
        // place and angle.
        playNodes.GetValueOrDefault(targetpuppetID)?.EndProcess();
        time = seconds;
        Puppets.Ask(targetpuppetID, target =>
        {
            target.Controller?.UseDynamicHair = hairAction;
            var isEven = Mtype == moveType.animation;
            // Created inside the request because a MoveState takes its starting point on
            // construction. Placed lowers Y by Z: (1, 0, 0.2) becomes (1, -0.2, 0.2), and the
            // puppet is scaled to 1.2 on arrival.
            if (!isKeepPos) Puppets.PuppetMove(new MoveState(target, PuppetManager.Placed(toPos), seconds) { constant = isEven });
            // Turns slow down whatever Mtype says; with 0 seconds they are done at once.
            if (!isKeepAngle) Puppets.PuppetAngle(new RotateState(target, rotate, seconds) { constant = false });
            if (playMotion) Puppets.MotionPuppet(motionName, targetpuppetID);
            target.UpdateState();
        });
    }
}

/// <summary>Makes a puppet tremble.</summary>
public sealed class NodePuppetShake : NodeOfPuppet
{
    private const float Power = 0.03f;

    public float shakeTime = 0.2f;

    /// <summary>The hair swings meanwhile.</summary>
    public bool shakeHair = true;

    private float time;

    /// <summary>The last one that started, by puppet.</summary>
    internal static Dictionary<int, NodePuppetShake> playNodes { get; } = [];

    public override float GetTime => shakeTime;

    public override bool WaitLoad => time <= 0;

    public override string addMessage => AddLabel("パペット揺れ");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        playNodes.GetValueOrDefault(targetpuppetID)?.EndProcess();
        (playNodes[targetpuppetID], time) = (this, shakeTime);
        // Works on the offset, not the position, so a move can run at the same time. The reach
        // shrinks evenly: 0.03 at the start, 0.015 at half time, and zero at the end.
        Puppets.Ask(targetpuppetID, target => Puppets.PuppetShake(new ShakeState(target, Power, shakeTime)));
        // Without waitStop the hair is left as it is, and the tween runs on after this coroutine
        // has ended.
        if (!waitStop) yield break;
        SetHair(shakeHair);
        yield return Wait.Seconds(shakeTime);
        SetHair(swings: true);
    }

    public override void EndProcess()
    {
        time = 0;
        Puppets.EndPuppetShake(targetpuppetID);
        SetHair(swings: true);
    }

    protected override void Update() => time = Math.Max(0, time - Time.Delta);

    /// <summary>
    /// Uses Find rather than Ask, so a puppet that is missing or still being built is passed over
    /// without a warning or a queued request.
    /// </summary>
    private void SetHair(bool swings) => Puppets.Find(targetpuppetID)?.Controller?.UseDynamicHair = swings;
}

/// <summary>Sets the motions, face, gaze and accessories of one puppet or several.</summary>
public sealed class NodePuppetMotion : NodeBase
{
    private const string Keep = "前の動作を引き継ぐ";

    public int[] targetpuppetIDs = [0];
    public string motionName = "None";

    /// <summary>Lies over the body's motion until <c>blendOff</c> takes it away; so does the arms'.</summary>
    public string motionNameHead = "None";

    public string motionNameArm = "None";

    /// <summary>Seconds until they return to the pose that they held; at 0 the motions stay.</summary>
    public float motionTimer;

    public bool isWeaponVisible;
    public bool isHeadTargetCamera;
    public int faceanimid;
    public bool isMaintainFace;

    /// <summary>Only of the first puppet. The same index of the two lists means the same accessory.</summary>
    public List<string> accessoryNames = [];

    public List<bool> accessoryVisibles = [];

    // For those who write stories.
    public string motionTag = "立ちポーズ";
    public string motionNameInJapanese = Keep;
    public string motionNameInJapaneseHead = Keep;
    public string motionNameInJapaneseArm = Keep;
    public int actorid;
    public string targetpuppetName = "";

    public override string addMessage => "<color=orange>パペットモーションノードの追加</color>";

    public static string[] ExtractContentByString(string text, string[] entries) => Array.FindAll(entries, entry => entry.Contains(text));

    /// <summary>
    /// A 0 marks a puppet not yet chosen, as in the default. An empty array passes, and the node
    /// then does nothing.
    /// </summary>
    public override bool CheckNode() => !targetpuppetIDs.Contains(0);

    public override string DebugText() => (CheckNode() ? "" : ChoosePuppet + "\n") + (motionName == "" ? "モーション名を選択してください。\n" : "");

    public override void SkipMySelf()
    {
        Puppets.HairPuppets(targetpuppetIDs);
        Puppets.MotionPuppets(motionName, targetpuppetIDs, motionTimer, isWeaponVisible);
        Puppets.MotionPuppets(motionNameHead, targetpuppetIDs, motionTimer, isWeaponVisible, MotionLayer.Head);
        // Each layer also sets the weapon, so the last numbered pose decides: motion_pos_20010 on
        // the body shows it, and motion_pos_00010 on the arms hides it again unless
        // isWeaponVisible is set.
        Puppets.MotionPuppets(motionNameArm, targetpuppetIDs, motionTimer, isWeaponVisible, MotionLayer.Arm);
        Puppets.PuppetHeadTargetCamera(targetpuppetIDs, isHeadTargetCamera);
        if (!isMaintainFace) Puppets.FacialMotions(faceanimid, targetpuppetIDs);
        // Zip pairs the lists by index and stops at the shorter one.
        if (targetpuppetIDs is [var first, ..] && accessoryNames.Count > 0)
            Puppets.AccessorySetting(first, [.. accessoryNames.Zip(accessoryVisibles, (name, shown) => new AccessoryState(name, shown))]);
    }

    public override IEnumerator PlayMySelf(AnimationType type) => AtOnce();

    public void AddAccessoryState(string name, bool visible)
    {
        accessoryNames.Add(name);
        accessoryVisibles.Add(visible);
    }

    /// <summary>
    /// Both lists must shrink together, or later names would take their neighbour's visibility.
    /// </summary>
    public void RemoveAccessoryState(int index)
    {
        accessoryNames.RemoveAt(index);
        accessoryVisibles.RemoveAt(index);
    }

    public List<string> GetAccessoryNames() => accessoryNames;

    public List<bool> GetAccessoryVisibles() => accessoryVisibles;
}

/// <summary>Shows or hides a puppet, which stays on stage.</summary>
public sealed class NodePuppetVisible : NodeOfPuppet
{
    public const float FadeSeconds = 0.5f;

    public bool visible = true;
    public bool isFade;

    public float fadeTime => isFade ? FadeSeconds : 0;

    /// <summary>
    /// A puppet that is absent, unbuilt or without a model counts as not fading, so it never holds
    /// the story up.
    /// </summary>
    public override bool WaitLoad => !Puppets.IsPuppetFade(targetpuppetID);

    public override string addMessage => AddLabel("パペット表示切替");

    public override IEnumerator PlayMySelf(AnimationType type) => AtOnce();

    public override void SkipMySelf() => Puppets.VisiblePuppet(targetpuppetID, visible, fadeTime);

    public override void EndProcess() => Puppets.VisiblePuppetEnd(targetpuppetID);
}

/// <summary>Takes one puppet off the stage for good, or all of them.</summary>
public sealed class NodePuppetDeleter : NodeOfPuppet
{
    public deleteType Dtype;

    public enum deleteType { single, All }

    public override string addMessage => AddLabel("パペット削除");

    /// <summary>
    /// A single deletion needs an id, because 0 means Everybody to DeletePuppet and would clear the
    /// stage.
    /// </summary>
    public override bool CheckNode() => Dtype == deleteType.All || base.CheckNode();

    public override IEnumerator PlayMySelf(AnimationType type) => AtOnce();

    public override void SkipMySelf() => Puppets.DeletePuppet(Dtype == deleteType.All ? PuppetManager.Everybody : targetpuppetID);
}

/// <summary>Starts a motion of a model that belongs to the story itself and is no puppet.</summary>
public sealed class NodeModelMotion : NodeBase
{
    public Animator? animator;
    public string motion = "";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        SkipMySelf();
        // The wait does not depend on the animator: it runs its time, and one frame more, even
        // when there is none.
        yield return Wait.Seconds(type switch { AnimationType.NoTime => 0.01f, AnimationType.Auto => 0.3f, _ => fixedTime });
        yield return null;
    }

    public override void SkipMySelf()
    {
        animator?.SetTrigger("DoExit");
        animator?.SetTrigger(motion);
    }
}

/// <summary>Has no effect: a puppet's weapon comes with its stance.</summary>
public sealed class NodePuppetEquipment : NodeBase
{
    public int puppetID;
    public int equipmentID;
}

/// <summary>Has no effect: a puppet looks where its head points.</summary>
public sealed class NodePuppetEyeLine : NodeBase
{
    public int targetpuppetID;
    public int lookID;

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        // This call has an empty body, so playing the node costs a frame and changes nothing.
        Puppets.EyeLineAtObject(targetpuppetID, lookID);
        yield return null;
    }
}
