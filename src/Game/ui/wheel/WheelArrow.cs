/// <summary>An arrow beside a wheel. A click on it counts as a flick; drags and the mouse wheel go on to the grip above it.</summary>
public sealed class WheelArrow : Component, IPointerHandler
{
    public bool isOnward;

    public void OnPointerClick(PointerEvent pointer) => GameObject.GetComponentAbove<WheelGrip>()?.Report(isOnward);
}
