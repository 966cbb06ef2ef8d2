/// <summary>Lets a body look at an object. Nothing turns until it is given weights.</summary>
public sealed class IKControl : Component
{
    private LookAt? lookAt;
    private GameObject? lookObj;

    public float BodyWeight { get; private set; }

    public float FaceWeight { get; private set; }

    protected override int LateUpdateOrder => LateOrder.Animators;

    public void SetAnimator(Animator anim) => lookAt = anim.GameObject.GetOrAddComponent<LookAt>();

    public void SetLookTarget(GameObject? trans) => lookObj = trans;

    public void SetIK(float headWeight, float bodyWeight) => (FaceWeight, BodyWeight) = (headWeight, bodyWeight);

    protected override void LateUpdate()
    {
        if (lookAt == null || lookObj == null) return;
        (lookAt.Target, lookAt.HeadWeight, lookAt.BodyWeight) = (lookObj.Position, FaceWeight, BodyWeight);
    }
}
