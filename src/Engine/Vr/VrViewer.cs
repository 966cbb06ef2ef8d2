namespace Engine;

/// <summary>Stands in for a headset: one picture or two, and a head that the pointer turns by presses on the graphics below.</summary>
public sealed class VrViewer : Component, IDragHandler, IPointerHandler
{
    private const float EyeDistance = 0.064f;
    private const float SteepestLook = 60;
    private const float SecondsToTurn = 0.3f;

    private Camera[] eyes = [];

    /// <summary>The picture in which the present press began, and the direction in the world that it took hold of.</summary>
    private (Camera Eye, Vector3 Direction) grabbed;

    /// <summary>It draws the single view. The two eyes are made below it, and see what it would.</summary>
    public Camera Head
    {
        get;
        set
        {
            field = value;
            eyes = [NewEye("LeftEye", half: 0), NewEye("RightEye", half: 1)];
        }
    } = null!;

    public bool IsStereo
    {
        get;
        set
        {
            (field, Head.Enabled) = (value, !value);
            foreach (var eye in eyes) eye.Enabled = value;
        }
    }

    float IDragHandler.DragThreshold => 8;

    /// <summary>Looks straight ahead again.</summary>
    public void Recenter()
    {
        Tween.StopAll(Head.GameObject);
        Head.GameObject.Rotation = Quaternion.Identity;
    }

    void IDragHandler.OnDragPossible(PointerEvent pointer)
    {
        Tween.StopAll(Head.GameObject);
        var eye = !IsStereo ? Head : eyes[0].Covers(pointer.Position) ? eyes[0] : eyes[1];
        grabbed = (eye, eye.ScreenToRay(pointer.Position).Direction);
    }

    void IDragHandler.OnBeginDrag(PointerEvent pointer) { }

    /// <summary>Finds the one upright pose in which the grabbed direction lies under the pointer.</summary>
    void IDragHandler.OnDrag(PointerEvent pointer)
    {
        var (head, wanted) = (Head.GameObject, grabbed.Direction);
        var seen = Vector3.Transform(grabbed.Eye.ScreenToRay(pointer.Position).Direction, Quaternion.Conjugate(head.Rotation));
        var (rise, reach) = (MathF.Atan2(seen.Y, seen.Z), float.Hypot(seen.Y, seen.Z));
        var steepest = float.DegreesToRadians(SteepestLook);
        var pitch = Math.Clamp(rise - MathF.Asin(Math.Clamp(wanted.Y / reach, -1, 1)), -steepest, steepest);
        var yaw = MathF.Atan2(wanted.X, wanted.Z) - MathF.Atan2(seen.X, reach * MathF.Cos(rise - pitch));
        head.Rotation = Quaternion.CreateFromYawPitchRoll(yaw, pitch, 0);
    }

    void IDragHandler.OnEndDrag(PointerEvent pointer) { }

    void IPointerHandler.OnPointerClick(PointerEvent pointer)
    {
        var head = Head.GameObject;
        var (from, to) = (Angles.Facing(head.Forward), Angles.Facing(grabbed.Direction));
        to = new Vector3(Math.Clamp(to.X, -SteepestLook, SteepestLook), from.Y + Angles.Wrap(to.Y - from.Y + 180) - 180, 0);
        Tween.Value(head, from, to, new TweenTime(SecondsToTurn, Ease.InOutSine), angles => head.Angles = angles);
    }

    private Camera NewEye(string name, int half) =>
        new GameObject(name, Head.GameObject) { LocalPosition = new Vector3((half - 0.5f) * EyeDistance, 0, 0) }.AddComponent(new Camera
        {
            Enabled = false,
            Viewport = new Rect(half / 2f, 0, 0.5f, 1),
            Orthographic = false,
            FieldOfView = Head.FieldOfView,
            LayerMask = Head.LayerMask,
            Order = Head.Order,
        });
}
