/// <summary>Keeps its object on the floor under the hips of the figure that it hangs below, however far that leaps.</summary>
public sealed class FigureShadow : Component
{
    private GameObject? hips;

    protected override void Start() => hips = GameObject.GetComponentAbove<VeskCharacterController>()?.GameObject.FindBelow("Hips");

    protected override void LateUpdate()
    {
        if (hips != null) GameObject.Position = hips.Position with { Y = GameObject.Position.Y };
    }
}
