/// <summary>A transition of an object's position, angles or scale.</summary>
public abstract class EzActionPose : EzActionBase<Vector3>
{
    protected sealed override Tween Action(Vector3 from, Vector3 to, TweenTime time) =>
        Tween.Value(GameObject, from, to, time, OnUpdateAction, OnCompleteAction);

    protected abstract void OnUpdateAction(Vector3 value);
}

/// <summary>Moves an object between two anchored positions. "In" and "Out" start from its local position.</summary>
public sealed class EzActionMove : EzActionPose
{
    public override Vector3 GetCurrentValue() => GameObject.LocalPosition;

    protected override void OnUpdateAction(Vector3 value) => GameObject.AnchoredPosition = value.AsVector2();
}

/// <summary>Turns an object between two sets of angles.</summary>
public sealed class EzActionRotate : EzActionPose
{
    public override Vector3 GetCurrentValue() => GameObject.LocalAngles;

    protected override void OnUpdateAction(Vector3 value) => GameObject.LocalAngles = value;
}

/// <summary>Lets an object grow and shrink.</summary>
public sealed class EzActionScale : EzActionPose
{
    /// <summary>Makes it one that pops up to its full size.</summary>
    public void EzActionInit() => (isIn, tweenTime, inValue, isDoingAction) = (false, 0.3f, Vector3.One, true);

    public override Vector3 GetCurrentValue() => GameObject.LocalScale;

    protected override void OnUpdateAction(Vector3 value) => GameObject.LocalScale = value;
}
