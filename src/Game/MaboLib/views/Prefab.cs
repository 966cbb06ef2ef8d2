namespace External;

/// <summary>A stored reference to a template.</summary>
public sealed class Prefab
{
    [Stored] public GameObject? GameObject { get; private set; }
}
