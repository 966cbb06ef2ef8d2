namespace ZevLib.SpriteStudioEngine;

/// <summary>A picture of a template; it fades with its animated part and with the picture above it.</summary>
public sealed class SpriteStudioEngineCustomImage : Image
{
    /// <summary>Drawn fully transparent. It still takes hits, and what lies below it stays as it is.</summary>
    public bool Invisible;

    private SpriteStudioEngineCustomImage? parent;
    private SpriteStudioEnginePlayer? player;

    protected override int LateUpdateOrder => LateOrder.UiControls;

    internal static SpriteStudioEngineCustomImage? Above(GameObject part) =>
        part.Parent?.GetComponentAbove<SpriteStudioEngineCustomImage>();

    /// <summary>The alpha of a picture or text that follows these two.</summary>
    internal static float AlphaBelow(SpriteStudioEngineCustomImage? parent, SpriteStudioEnginePlayer? player) =>
        (player?.Opacity ?? 1) * (parent is { Invisible: false } ? parent.Alpha : 1);

    protected override void Start() => (parent, player) = (Above(GameObject), GameObject.GetComponentAbove<SpriteStudioEnginePlayer>());

    protected override void LateUpdate() => Alpha = Invisible ? 0 : AlphaBelow(parent, player);
}

/// <summary>What a camera draws, shown in a template; it fades as pictures do.</summary>
public sealed class SpriteStudioEngineCustomRawImage : RawImage
{
    public bool Invisible;

    private SpriteStudioEngineCustomImage? parent;
    private SpriteStudioEnginePlayer? player;

    protected override int LateUpdateOrder => LateOrder.UiControls;

    protected override void Start()
    {
        parent = SpriteStudioEngineCustomImage.Above(GameObject);
        player = GameObject.GetComponentAbove<SpriteStudioEnginePlayer>();
    }

    protected override void LateUpdate() => Alpha = Invisible ? 0 : SpriteStudioEngineCustomImage.AlphaBelow(parent, player);
}
