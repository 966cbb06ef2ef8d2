namespace Engine;

public enum CanvasMode
{
    /// <summary>Fills the view of its camera, and is drawn by that camera only.</summary>
    Screen = 1,

    /// <summary>Stands in the world, and is drawn by the cameras that draw its object's layer.</summary>
    World = 2,
}

/// <summary>The root of some graphics. They are drawn in tree order and take hits in the opposite one.</summary>
public sealed class Canvas : Component
{
    /// <summary>How far before its camera a screen canvas stands.</summary>
    private const float Distance = 100;

    /// <summary>Every canvas has this size in units, with the origin in the centre and y up.</summary>
    public static Vector2 Size => new(1136, 640);

    [Stored] public CanvasMode Mode { get; set; } = CanvasMode.Screen;

    [Stored]
    public Camera? Camera
    {
        get;
        set
        {
            field = value;
            if (IsActive) FollowCamera();
        }
    }

    /// <summary>Of the canvases of one camera, higher numbers draw later.</summary>
    [Stored] public int Order { get; set; }

    public static Vector2 ToUnits(Vector2 pixel) => (pixel / Host.Current.ScreenSize - new Vector2(0.5f)) * Size;

    public static Vector2 ToPixels(Vector2 units) => (units / Size + new Vector2(0.5f)) * Host.Current.ScreenSize;

    public bool IsDrawnBy(Camera camera) => Mode == CanvasMode.Screen ? Camera == camera : camera.Draws(GameObject.Layer);

    internal void FollowCamera()
    {
        if (Mode != CanvasMode.Screen || Camera == null) return;
        var halfHeight = Camera.HalfView.Y * (Camera.Orthographic ? 1 : Distance);
        GameObject.Position = Camera.GameObject.Position + Camera.GameObject.Forward * Distance;
        GameObject.Rotation = Camera.GameObject.Rotation;
        GameObject.WorldScale = new Vector3(2 * halfHeight / Size.Y);
    }

    protected override void OnEnabled()
    {
        GameObject.Size = Size;
        Host.Current.World.Canvases.Add(this);
        FollowCamera();
    }

    protected override void OnDisabled() => Host.Current.World.Canvases.Remove(this);
}

/// <summary>Fades and locks the graphics of its object and all below.</summary>
public sealed class CanvasGroup : Component
{
    [Stored] public float Alpha { get; set; } = 1;

    /// <summary>When off, the standard controls below ignore the pointer.</summary>
    [Stored] public bool Interactable { get; set; } = true;

    /// <summary>When off, the pointer passes through everything below.</summary>
    [Stored] public bool BlocksHits { get; set; } = true;
}

/// <summary>
/// Makes one picture of the models below its object, which lies among the canvas's graphics in tree order.
/// Like them it fades with a <see cref="CanvasGroup"/> and takes no colour from the light; masks and clips do not cut it.
/// </summary>
public sealed class ModelGroup : Component;

/// <summary>Cuts the graphics below its object, and their hits, to the object's rectangle.</summary>
public sealed class RectClip : Component;

/// <summary>Shows the graphics below its object only where the object's own graphic is. Hits are cut to its rectangle.</summary>
public sealed class Mask : Component
{
    [Stored] public bool ShowsGraphic { get; set; } = true;
}
