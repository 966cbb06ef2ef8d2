/*
 * Turns touches into movements of the 3D camera. Update reads one or two fingers each frame and
 * passes them to Follow, which compares them with the frame before and calls Orbit, Shift or Zoom.
 * The pose consists of the camera's place, rotation and half height and the model's rotation;
 * SaveInfoData keeps it, and LoadInfoData and End put it back. Start must come before a new round
 * of touches, so that none is measured against an old position.
 */
using Localdata;

/// <summary>The free camera: one finger goes round the friend's head, two fingers shift or zoom.</summary>
public sealed class ViewCameraControll
{
    private const float m_fMoveSpeed = 0.1f;
    private const float m_fRotSpeed = 4;
    private const float m_fZoomSpeed = 0.5f;
    private const float m_fZoomMin = 0.1f;
    private const float m_fZoomMax = 1.5f;

    /// <summary>Further from the head than this, the camera only shifts towards it.</summary>
    private const float m_fDistanceMax = 2.7f;

    /// <summary>Fingers whose distance changes by less in a frame are moving together.</summary>
    private const float LeastPinch = 13;

    private ViewCostume beforeCameraData = new();
    private Vector2 beforeTouchPosition;
    private float m_fOldDist;
    private int beforeTouchCount;

    private static Camera controllCamera => LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);

    private static ViewCharacterInstance controllModel => ViewCharacterManager.Instance.GetCharaMain;

    private static GameObject Eye => controllCamera.GameObject;

    private static Vector3 Head => controllModel.GetBonePos(ViewCharacterInstance.eBONE.Head);

    /// <summary>
    /// SetCameraData writes the same four values back to the same properties, so a change to one
    /// needs the same change in the other.
    /// </summary>
    public static ViewCostume GetCameraData() => new()
    {
        CameraPos = Eye.LocalPosition,
        CameraParse = controllCamera.HalfHeight,
        CameraRotate = Eye.Rotation,
        ModelRotate = controllModel.Rotate,
    };

    public static void SetCameraData(ViewCostume pose)
    {
        (Eye.LocalPosition, Eye.Rotation) = (pose.CameraPos, pose.CameraRotate);
        (controllCamera.HalfHeight, controllModel.Rotate) = (pose.CameraParse, pose.ModelRotate);
    }

    public void Start() => beforeTouchCount = 0;

    /// <summary>Goes back to the pose that was saved last; before any, to the usual one.</summary>
    public void End() => LoadInfoData();

    public void LoadInfoData() => SetCameraData(beforeCameraData);

    public void SaveInfoData(ViewCostume? record)
    {
        // Kept here even without a record, so that End returns to this pose.
        beforeCameraData = GetCameraData();
        record?.CopyViewCamera(beforeCameraData);
    }

    public void Update()
    {
        var input = Host.Current.Input;
        // Three or more fingers count as none, so the next one or two begin afresh.
        Follow(input.TouchCount switch { 1 => [input.GetTouch(0)], 2 => [input.GetTouch(0), input.GetTouch(1)], _ => [] });
    }

    /// <summary>One frame of one or two fingers. When their number changes, the first may be another: then nothing moves.</summary>
    public void Follow(ReadOnlySpan<Touch> touches)
    {
        var areTheSame = touches.Length == beforeTouchCount;
        beforeTouchCount = touches.Length;
        if (touches is not [var first, ..]) return;

        var way = first.Position - beforeTouchPosition;
        // Stored even when nothing moves, so that the next frame measures from here and does not
        // jump.
        beforeTouchPosition = first.Position;
        var hasMoved = areTheSame && first.Phase == TouchPhase.Moved;
        if (touches is not [_, var second])
        {
            // A way of 30 in a frame of 0.02 seconds turns by 30 * 0.02 * 4 = 2.4 degrees.
            if (hasMoved) Orbit(way * Time.Delta * m_fRotSpeed);
            return;
        }

        var distance = Vector2.Distance(first.Position, second.Position);
        // A new pair has no earlier distance; measured against an old one it would zoom at once.
        if (!areTheSame || second.Phase == TouchPhase.Began) m_fOldDist = distance;
        if (!hasMoved || second.Phase != TouchPhase.Moved) return;
        // The way is negated: the camera goes against the fingers, so the picture goes with them.
        // Otherwise, fingers 100 further apart lower the half height by 100 / 1000 * 0.5 = 0.05.
        if (MathF.Abs(distance - m_fOldDist) < LeastPinch) Shift(new Vector3(-way * Time.Delta * m_fMoveSpeed, 0));
        else Zoom((m_fOldDist - distance) / 1000 * m_fZoomSpeed);
        m_fOldDist = distance;
    }

    private static void Orbit(Vector2 degrees)
    {
        Turn(Vector3.UnitY, degrees.X);
        Turn(-Vector3.UnitX, degrees.Y);

        static void Turn(Vector3 ownAxis, float degrees)
        {
            // The axis is the camera's own, taken anew for each turn, so the second turn already
            // builds on the first.
            var turn = Quaternion.CreateFromAxisAngle(Vector3.Transform(ownAxis, Eye.Rotation), float.DegreesToRadians(degrees));
            Eye.Position = Head + Vector3.Transform(Eye.Position - Head, turn);
            // Normalized so that rounding errors do not add up over many frames.
            Eye.Rotation = Quaternion.Normalize(turn * Eye.Rotation);
        }
    }

    private static void Shift(Vector3 step)
    {
        var place = Eye.LocalPosition + Vector3.Transform(step, Eye.LocalRotation);
        // From a distance of 3 a step to 2.9 is taken and one to 3.1 is not; from 2, steps to
        // anywhere below 2.7 are.
        if (Vector3.Distance(Head, place) < MathF.Max(Vector3.Distance(Head, Eye.LocalPosition), m_fDistanceMax)) Eye.LocalPosition = place;
    }

    private static void Zoom(float change)
    {
        // A step that would reach or pass a limit is dropped whole, not cut to the limit: from
        // 0.12, a change of -0.05 leaves 0.12.
        if (controllCamera.HalfHeight + change is > m_fZoomMin and < m_fZoomMax and var size) controllCamera.HalfHeight = size;
    }
}
