namespace ZevLib.SpriteStudioEngine;

/// <summary>Says at which of nine points of its parent a part is anchored.</summary>
public sealed class SpriteStudioEngineCustomAnchor : Component
{
    public Anchor type = Anchor.LowerLeft;

    public enum Anchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

    public Anchor Type => type;

    public static void SetupAnchor(GameObject? rect, Anchor type)
    {
        if (rect == null || !Enum.IsDefined(type)) return;
        var (row, column) = Math.DivRem((int)type, 3);
        rect.AnchorMin = rect.AnchorMax = new Vector2(column, 2 - row) / 2;
    }

    public void EditorSetup(Anchor type) => this.type = type;
}

/// <summary>Puts a template that hangs at the upper or lower edge back where it was drawn.</summary>
public sealed class SpriteStudioEngineCustomAnchorRoot : Component
{
    public Vector2 dataSize = Canvas.Size;
    public SpriteStudioEngineCustomAnchor.Anchor type = SpriteStudioEngineCustomAnchor.Anchor.LowerLeft;

    public SpriteStudioEngineCustomAnchor.Anchor Type => type;

    public void EditorSetup(Vector2 size, SpriteStudioEngineCustomAnchor.Anchor type) => (dataSize, this.type) = (size, type);

    public float GetTypeY() => ((int)type / 3 - 1) * dataSize.Y / 2;

    protected override void Start() => GameObject.AnchoredPosition = GameObject.AnchoredPosition with { Y = GetTypeY() };
}
