using static VeskDefine;

namespace CutSceneMaker;

/// <summary>Moves, turns or zooms the view. The background follows the figures' camera, and exaggerates it.</summary>
public class NodeCamera : NodeBase
{
    private const int CAMERA_ANGLE_DEF = 0;
    private const int CAMERA_ANGLE_UP = 1;
    private const int CAMERA_ANGLE_DOWN = 2;
    private const float UsualSeconds = 0.5f;
    private const float UsualHalfHeight = 2.5f;

    private static readonly Vector3[] TDCameraPos = [new(0, 1.35f, 5), new(0, 0, 5), new(0, 1.9f, 5)];
    private static readonly Vector3[] TDCameraRotateE = [new(0, 180, 0), new(-18, 180, 0), new(15, 180, 0)];
    private static readonly Vector3[] BGCameraPos = [new(0, 0, -10), new(0, 1.1f, -1.5f), new(0, -1.1f, -1.2f)];
    private static readonly Vector3[] BGCameraRotateE = [Vector3.Zero, new(-18, 0, 0), new(15, 0, 0)];

    /// <summary>How often the view has been set at once. A move that finds the count changed has been passed by a jump.</summary>
    private static int cuts;

    public Vector3 postPos;
    public Quaternion postRotate = Angles.ToRotation(TDCameraRotateE[CAMERA_ANGLE_DEF]);
    public float bgZoom;
    public bool isChangePos;
    public bool isChangeAngle = true;
    public bool isLookUpAngle;
    public bool isLookDownAngle;
    public bool isBgZoom;

    public override string addMessage => AddLabel("カメラ");

    private static DefaultCameraState World => Rig.GetDefaultState(CAMERA_TYPE.WORLD3D);

    private static DefaultCameraState Behind => Rig.GetDefaultState(CAMERA_TYPE.BG);

    private static Camera BGCamera => LayerManager.Instance.GetCamera(CAMERA_TYPE.BG);

    public static float GetEaseInOutTime(float currentTime, float totalTime)
    {
        if (totalTime == 0) return 0;
        var (half, u) = (totalTime / 2, 2 * currentTime / totalTime);
        return u < 1 ? half * u * u : MathF.Min(totalTime, -half * ((u - 1) * (u - 3) - 1));
    }

    public static float ToRoundDown(float value, int digits) => MathF.Round(value, digits, MidpointRounding.ToZero);

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        if (isLookUpAngle || isLookDownAngle) this.type = AnimationType.NoTime;
        if (this.type == AnimationType.NoTime) SkipMySelf();
        if (type == AnimationType.NoTime) yield break;
        var seconds = this.type == AnimationType.Fixed ? fixedTime : UsualSeconds;
        yield return PlayInternal(seconds, LayerManager.Instance.GetCameraObject(CAMERA_TYPE.WORLD3D));
    }

    public override void SkipMySelf()
    {
        cuts++;
        var preset = isLookUpAngle ? CAMERA_ANGLE_UP : isLookDownAngle ? CAMERA_ANGLE_DOWN : CAMERA_ANGLE_DEF;
        (World.pos, World.rotate) = (TDCameraPos[preset], Angles.ToRotation(TDCameraRotateE[preset]));
        (Behind.pos, Behind.rotate) = (BGCameraPos[preset], Angles.ToRotation(BGCameraRotateE[preset]));
        BGCamera.Orthographic = preset == CAMERA_ANGLE_DEF;
        if (preset == CAMERA_ANGLE_DEF) Show(postPos, postRotate, UsualHalfHeight - bgZoom);
        else BGCamera.FieldOfView = 85.4f;
    }

    /// <summary>Each frame's share of the way, up to and with 1.</summary>
    protected static IEnumerable<float> Progress(float seconds)
    {
        for (var elapsed = Time.Delta; elapsed < seconds; elapsed += Time.Delta) yield return elapsed / seconds;
        yield return 1;
    }

    protected virtual IEnumerator PlayInternal(float playTime, GameObject camera)
    {
        var (position, rotation, size, cut) = (World.pos, World.rotate, BGCamera.HalfHeight, cuts);
        foreach (var progress in Progress(playTime))
        {
            if (cut != cuts) yield break;
            var share = GetEaseInOutTime(progress, 1);
            var place = Vector3.Distance(postPos, World.pos) > 0.01f ? Vector3.Lerp(position, postPos, share) : (Vector3?)null;
            Show(place, Quaternion.Lerp(rotation, postRotate, share), float.Lerp(size, UsualHalfHeight - bgZoom, share));
            yield return null;
        }
    }

    private void Show(Vector3? position, Quaternion rotation, float size)
    {
        if (isChangePos && position is { } place) (World.pos, Behind.pos) = (place, -5 * place);
        if (isBgZoom) BGCamera.HalfHeight = size;
        if (!isChangeAngle) return;
        var angles = Angles.Of(World.rotate = rotation);
        Behind.rotate = Angles.ToRotation(new Vector3(3 * angles.X, -3 * (180 - angles.Y), Angles.Of(Behind.rotate).Z));
    }
}

/// <summary>Flies the figures' camera itself, evenly. When it has arrived, the view is back at its base.</summary>
public sealed class NodeAnglarCamera : NodeCamera
{
    protected override IEnumerator PlayInternal(float playTime, GameObject camera)
    {
        var (position, rotation) = (camera.Position, camera.Rotation);
        if (Vector3.Distance(postPos, position) <= 0.01f) yield break;
        foreach (var share in Progress(playTime))
        {
            (camera.Position, camera.Rotation) = (Vector3.Lerp(position, postPos, share), Quaternion.Lerp(rotation, postRotate, share));
            yield return null;
        }
    }
}

/// <summary>Widens or narrows the view of the background. It shows only while the story looks up or down.</summary>
public sealed class NodeBackGroundCamera : NodeBase
{
    public float bgCamerafieldofview = 85;
    public float movetime;

    private float fromPers;
    private float time;

    public override float GetTime => movetime;

    public override bool WaitLoad => time <= 0;

    public override string addMessage => AddLabel("背景カメラ操作");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        (time, fromPers) = (movetime, LayerManager.Instance.GetCamera(CAMERA_TYPE.BG).FieldOfView);
        if (time <= 0) EndProcess();
        while (waitStop && time > 0) yield return null;
    }

    public override void SkipMySelf() => EndProcess();

    public override void EndProcess()
    {
        time = 0;
        LayerManager.Instance.SetCameraPers(CAMERA_TYPE.BG, bgCamerafieldofview);
    }

    protected override void Update()
    {
        if (time <= 0) return;
        time -= Time.Delta;
        if (time <= 0) EndProcess();
        else LayerManager.Instance.SetCameraPers(CAMERA_TYPE.BG, float.Lerp(bgCamerafieldofview, fromPers, time / movetime));
    }
}

/// <summary>Plays one of the rig's moves. It is taken back at once unless the node has <see cref="NodeBase.waitStop"/>.</summary>
public sealed class NodePlayerCamera : NodeBase
{
    public string cameraTrigger = "";

    public override bool WaitLoad => !Rig.IsPlay;

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        if (Rig.Knows(cameraTrigger))
        {
            Rig.SetAnimTrigger(cameraTrigger);
            if (waitStop) yield return null;    // the animator takes it late in this frame
            while (waitStop && Rig.IsPlay) yield return null;
        }
        else if (cameraTrigger != "")
        {
            Log.Warning($"The camera has no move {cameraTrigger}.");
        }

        Rig.SetAnimTrigger(ScenarioCameraAnimation.STOP_TRIGGER);
    }

    public override void EndProcess()
    {
        StopAllTasks();
        Rig.StayAnim();
    }
}

/// <summary>Shakes the view of the background, of the figures, or of both.</summary>
public sealed class NodeShake : NodeBase
{
    public static readonly IReadOnlyList<string> shakeName = ["大", "中", "小"];
    public static readonly IReadOnlyList<float> shakeMag = [1, 0.5f, 0.25f];

    public float shaketime;
    public bool isBGShake;
    public bool isCharaShake;

    /// <summary>The hair swings meanwhile.</summary>
    public bool isCharaHairShake = true;

    /// <summary>A row of <see cref="shakeMag"/>.</summary>
    public int selectShakenum = 1;

    private ShakeState? bgState;
    private ShakeState? charaState;

    public bool IsShake => bgState is { isShake: true } || charaState is { isShake: true };

    public override float GetTime => shaketime;

    public override bool WaitLoad => !IsShake;

    public override string addMessage => AddLabel("シェイクカメラ");

    /// <summary>After the screen, which places the cameras.</summary>
    protected override int UpdateOrder => 1;

    public override string DebugText() => "Error";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        Stop();
        var strength = shakeMag[Math.Clamp(selectShakenum, 0, shakeMag.Count - 1)];
        if (isBGShake) bgState = new ShakeState(Rig.GetAnimObj(CAMERA_TYPE.BG), shaketime, strength);
        if (isCharaShake)
        {
            charaState = new ShakeState(Rig.GetAnimObj(CAMERA_TYPE.WORLD3D), shaketime, strength);
            SetHair(isCharaHairShake);
        }

        if (waitStop) yield return Wait.Seconds(shaketime);
        if (!isCharaHairShake) SetHair(swings: true);
    }

    public override void SkipMySelf() => EndProcess();

    public override void EndProcess()
    {
        Stop();
        if (!isCharaHairShake) SetHair(swings: true);
    }

    // The offset has been seen. Left on, it would be lost to the rig's animator, which poses the same objects before the next step.
    protected override void Update() => TakeBack();

    protected override void LateUpdate()
    {
        bgState?.Step();
        charaState?.Step();
    }

    protected override void OnDisabled() => Stop();

    private static void SetHair(bool swings)
    {
        foreach (var actor in Puppets.actors) actor.Controller?.UseDynamicHair = swings;
    }

    private void TakeBack()
    {
        bgState?.TakeBack();
        charaState?.TakeBack();
    }

    private void Stop()
    {
        TakeBack();
        bgState = charaState = null;
    }

    /// <summary>It only ever adds its own offset and takes that back, so several can shake one object.</summary>
    private sealed class ShakeState(GameObject target, float time, float strength)
    {
        private readonly float power = 0.2f * strength;
        private Vector3 shakeVector;
        private float playSec;

        public bool isShake => playSec < time;

        public void Step()
        {
            if (!isShake) return;
            shakeVector = CutSceneMaker.ShakeState.Jitter(power * (1 - playSec / time));
            target.LocalPosition += shakeVector;
            playSec += Time.Delta;
        }

        public void TakeBack()
        {
            target.LocalPosition -= shakeVector;
            shakeVector = Vector3.Zero;
        }
    }
}
