namespace StageSelect;

/// <summary>Turns map coordinates, which are hundredths of half the canvas, into canvas units, and knows the screen's middle.</summary>
public sealed class Converter : Component
{
    public GameObject center = null!;

    public static Converter? Instance { get; private set; }

    /// <summary>In the world.</summary>
    public static Vector3 CenterPosition { get; private set; }

    public static Vector3 CenterLocalPosition { get; private set; }

    private static Vector2 halfReferenceResolution => Canvas.Size / 2;

    public static Vector3 GetNodeLocalPosition(float x, float y) => new(new Vector2(x, y) / 100 * halfReferenceResolution, 0);

    public static Vector3 GetNodeLocalPosition(Packdata.QuestNodePosition position) => GetNodeLocalPosition(position.x, position.y);

    protected override void OnEnabled() => (Instance, CenterPosition, CenterLocalPosition) = (this, center.Position, center.LocalPosition);

    protected override void OnDisabled() => Instance = null;
}
