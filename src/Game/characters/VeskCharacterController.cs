/// <summary>The root of one character, which is put together from a body, a head, hair and accessories.</summary>
public sealed class VeskCharacterController : Component
{
    /// <summary>The child that the head looks at.</summary>
    public GameObject? ikTarget;
}
