using static VeskDefine;

namespace CutSceneMaker;

/// <summary>Where a camera stands before moves and shakes are added.</summary>
public sealed class DefaultCameraState
{
    public Vector3 pos;
    public Quaternion rotate = Quaternion.Identity;

    public void Reset() => (pos, rotate) = (Vector3.Zero, Quaternion.Identity);
}

/// <summary>The resident rig of the story's cameras: a base pose for each, and a child whose own pose is added to it.</summary>
public sealed class ScenarioCameraAnimation : Component
{
    public const string STOP_TRIGGER = "停止";

    public string stopAnimTrigger = STOP_TRIGGER;

    private readonly DefaultCameraState[] state = [.. CameraTable.Select(_ => new DefaultCameraState())];
    private Animator animator = null!;

    public static ScenarioCameraAnimation instance { get; private set; } = null!;

    public string StopAnimName
    {
        get => stopAnimTrigger;
        set => stopAnimTrigger = value;
    }

    public bool IsPlay => animator.StateOf(0).NormalisedTime < 1;

    private static LayerManager Layers => LayerManager.Instance;

    /// <summary>Takes the camera's present pose as its base.</summary>
    public void SetDefaultState(CAMERA_TYPE type)
    {
        var (camera, basis) = (Layers.GetCameraObject(type), GetDefaultState(type));
        (basis.pos, basis.rotate) = (camera.LocalPosition, camera.Rotation);
    }

    public DefaultCameraState GetDefaultState(CAMERA_TYPE type) => state[(int)type];

    public GameObject GetAnimObj(CAMERA_TYPE type) => GameObject.Children[(int)type];

    /// <summary>Puts the camera at its base pose plus its offset.</summary>
    public void SetTotalStateCamera(CAMERA_TYPE type)
    {
        var (basis, offset) = (GetDefaultState(type), GetAnimObj(type));
        Layers.SetCameraPosition(type, basis.pos + offset.LocalPosition);
        Layers.SetCameraRotate(type, Angles.Of(basis.rotate * offset.Rotation));
    }

    public bool Knows(string trigger) => animator.Parameters.Contains(trigger);

    public void SetAnimTrigger(string trigger)
    {
        animator.Step(0);
        animator.SetTrigger(trigger);
    }

    /// <summary>Eases back to rest.</summary>
    public void StayAnim() => animator.SetTrigger(stopAnimTrigger == "" ? STOP_TRIGGER : stopAnimTrigger);

    /// <summary>At rest at once, whatever was playing or about to.</summary>
    public void Rest()
    {
        animator.Step(0);
        animator.Play(STOP_TRIGGER, normalisedTime: 1);
        foreach (var type in Enum.GetValues<CAMERA_TYPE>()) ResetAnimObj(type);
    }

    public void ResetAnimObj(CAMERA_TYPE type)
    {
        var offset = GetAnimObj(type);
        (offset.LocalPosition, offset.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    protected override void OnCreated()
    {
        animator = GetComponent<Animator>()!;
        if (instance == null) instance = this;
        else Log.Error("カメラアニメーションが2種類作られようとしています！");
    }
}
