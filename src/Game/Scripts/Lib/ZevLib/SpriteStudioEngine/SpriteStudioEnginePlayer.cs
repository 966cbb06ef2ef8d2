using ZevLib.SpriteStudioEngine.KeyFormat;

namespace ZevLib.SpriteStudioEngine;

/// <summary>An animated part: writes the keys that its manager hands it onto its object.</summary>
/// <remarks>It writes in every frame, so whoever moves a part by hand clears that attribute first.</remarks>
public sealed class SpriteStudioEnginePlayer : Component
{
    private const int NoCell = -1;

    private static readonly Color defaultBlendColor = Color.Black;

    /// <summary>The attributes that the animation writes.</summary>
    public ATTR attarFlag = ATTR.ALL;

    /// <summary>Added to the keyed position.</summary>
    public Vector3 offsetPosition;

    public int imageForceCellIdx = NoCell;

    /// <summary>A text whose look follows the chosen cell, as <see cref="CellTagObject"/> lists it.</summary>
    public SpriteStudioEngineCustomText? TextObject;

    public SpriteStudioEngineCustomFrameCellTag? CellTagObject;

    private Graphic? graphic;
    private Image? image;
    private Text? text;
    private SpriteStudioEnginePlayer? opacityParent;
    private Sprite? imageForceSprite;

    /// <summary>Stands for the last wish for a picture that has not come yet.</summary>
    private object? awaitedImage;
    private Vector2 sizeForce;

    [Flags]
    public enum ATTR : uint
    {
        CELL = 1,
        POS = 2,
        ROT = 4,
        SCALE = 8,
        SIZE = 16,
        OPACITY = 32,
        BLEND = 64,
        MERGE = POS | ROT | SCALE | SIZE | OPACITY | BLEND,
        ALL = uint.MaxValue,
    }

    /// <summary>Its own opacity times that of the parts above; the controls on its object copy it.</summary>
    public float Opacity { get; private set; } = 1;

    [Stored] public Color BlendColor { get; set; }

    /// <summary>Whether blend keys colour the picture.</summary>
    public bool MaterialEnable
    {
        set
        {
            SetAttar(ATTR.BLEND, value);
            if (!value) graphic?.Tint = default;
        }
    }

    public static Color SetAlpha(Color color, float alpha) => color with { A = alpha };

    public void SetAttar(ATTR attr, bool flag) => attarFlag = flag ? attarFlag | attr : attarFlag & ~attr;

    public bool IsAttar(ATTR attr) => (attarFlag & attr) != 0;

    /// <summary>Shows one cell whatever the keys say; −1 gives the choice back to them.</summary>
    public void SetImage(int cell)
    {
        imageForceCellIdx = cell;
        CellTagObject?.SetTextFont(TextObject, cell);
    }

    /// <summary>Shows a picture in place of the cells; null gives the choice back to them.</summary>
    public void SetImage(Sprite? sprite) => (imageForceSprite, awaitedImage) = (sprite, null);

    /// <summary>
    /// Shows an archive's picture when it has come, unless another was set or asked for since. Until then, and if it never comes, the
    /// part stays as it is. The archive is given back with the screen.
    /// </summary>
    /// <param name="onShown">Runs when the picture is set; inside this call if it is loaded already.</param>
    public void LoadImage(string? archive, Action<Sprite>? onShown = null, Action? onFailed = null)
    {
        var wish = awaitedImage = new object();
        if (!string.IsNullOrEmpty(archive))
            ResourceManager.Instance.Load(archive, isBundle: true, Show, tag: VeskSceneBase.RESOURCE_HASH_TAG);

        void Show(ResourceItem item, object? _)
        {
            if (IsDestroyed || awaitedImage != wish) return;
            if (item.GetResourceSprite() is not { } sprite)
            {
                onFailed?.Invoke();
                return;
            }

            SetImage(sprite);
            onShown?.Invoke(sprite);
        }
    }

    public Sprite? GetImage() => imageForceSprite;

    /// <summary>Holds the size whatever the keys say; one of length 1 or less is set once and then lets go.</summary>
    public void SetSize(Vector2 size) => GameObject.Size = sizeForce = size;

    public void SetOffset(Vector2 offset) => offsetPosition = new Vector3(offset, 0);

    /// <summary>The nearest manager, here or above, whose table holds this part.</summary>
    public SpriteStudioEnginePlayerManager? GetManager()
    {
        for (var node = GameObject; node != null; node = node.Parent)
        {
            if (node.GetComponent<SpriteStudioEnginePlayerManager>() is { } manager && manager.IsExistPlayer(this)) return manager;
        }

        return null;
    }

    /// <summary>Nothing shows until the first frame of the new animation has been applied.</summary>
    public void StartAnimation() => Opacity = 0;

    public void UpdateAnimation(
        float timeFrame, float timeFrameOld, AttrKeyData keys, Sprite?[]? sprites, SpriteStudioEnginePlayerManager manager)
    {
        var count = keys.countCache ??= new AttrKeyData.CountCache(keys);
        if (image is not null && IsAttar(ATTR.CELL)) Show(image, imageForceSprite ?? Cell(keys, count, sprites, timeFrame));
        if (count.Poses is { } poses) Take(in poses[Math.Min((int)timeFrame, poses.Length - 1)], manager.Invisible);
        else Take(Pose.At(keys, timeFrame), manager.Invisible);
        UpdateSize(keys, count, timeFrame);
        if (IsAttar(ATTR.BLEND)) graphic?.Tint = keys._colorBlendList.TintAt(timeFrame, new Tint(Blend.Mix, defaultBlendColor, Rate: 0));
        if (count.eventData > 0) FireEvents(keys._eventDataList, timeFrame, timeFrameOld);
    }

    public void ImportSetupFrameCell(int cell) => SetImage(cell);

    /// <summary>Takes over another part's keys, for the attributes of the mask, in all animations of that part's manager.</summary>
    public void ImportMergeAnimation(SpriteStudioEnginePlayer? source, ATTR mask)
    {
        if (source == null || source.GetManager() is not { } from || GetManager() is not { } to) return;
        to.UnshareAnimations();
        var own = to.GetAnimData();
        foreach (var animation in from.GetAnimData())
        {
            var merged = own.Find(known => known.animName == animation.animName);
            if (merged is null)
            {
                merged = own[0].Clone();
                (merged.animName, merged.canvasSize) = (animation.animName, animation.canvasSize);
                (merged.frameMax, merged.frameRate) = (animation.frameMax, animation.frameRate);
                own.Add(merged);
            }

            merged.attrs[to.GetPlayerIndex(this)]?.Override(animation.attrs[from.GetPlayerIndex(source)], mask);
        }
    }

    protected override void Start()
    {
        graphic = GetComponent<Graphic>();
        image = graphic as Image;
        text = graphic as Text;
        opacityParent = GameObject.Parent?.GetComponentAbove<SpriteStudioEnginePlayer>();
    }

    private static void Show(Image image, Sprite? picture)
    {
        if (picture is null || ReferenceEquals(picture, image.Sprite)) return;
        image.Sprite = picture;
        // A stretched part has no size keys that would put it back into its box.
        if (image.GameObject.AnchorMin == image.GameObject.AnchorMax) image.SetNativeSize();
        image.Enabled = true;
    }

    /// <summary>Cell numbers come from the server too; one that the set lacks leaves the picture as it is.</summary>
    private Sprite? Cell(AttrKeyData keys, AttrKeyData.CountCache count, Sprite?[]? sprites, float frame)
    {
        if (imageForceCellIdx < 0 && count.cell == 0) return null;
        var cell = imageForceCellIdx >= 0 ? imageForceCellIdx : keys._cellList.CellAt(frame);
        return cell >= 0 && cell < sprites?.Length ? sprites[cell] : null;
    }

    private void Take(in Pose pose, bool invisible)
    {
        if (IsAttar(ATTR.POS)) GameObject.LocalPosition = pose.Position + offsetPosition;
        if (IsAttar(ATTR.ROT)) GameObject.LocalAngles = pose.Angles;
        if (IsAttar(ATTR.SCALE)) GameObject.LocalScale = pose.Scale;
        Opacity = pose.IsHidden || invisible ? 0 : (opacityParent?.Opacity ?? 1) * pose.Opacity;
        if (pose.IsHidden || IsAttar(ATTR.OPACITY)) text?.Alpha = Opacity;
    }

    private void UpdateSize(AttrKeyData keys, AttrKeyData.CountCache count, float frame)
    {
        if (sizeForce.LengthSquared() > 1)
        {
            GameObject.Size = sizeForce;
        }
        else if (count.sizeX + count.sizeY > 0 && IsAttar(ATTR.SIZE) && GameObject.IsRect)
        {
            var size = GameObject.Size;
            GameObject.Size = new Vector2(keys._sizeXList.ValueAt(frame, size.X), keys._sizeYList.ValueAt(frame, size.Y));
        }
    }

    // A key at frame 0 fires twice and a looping wrap fires none. Templates may count on both.
    private void FireEvents(EventUserKey[] events, float frame, float frameBefore)
    {
        foreach (var key in events)
        {
            if ((frame == 0 && key.frame == 0) || (frameBefore <= key.frame && key.frame < frame)) key.CallFunc(this);
        }
    }
}
