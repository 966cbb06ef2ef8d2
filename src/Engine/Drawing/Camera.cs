namespace Engine;

public enum ClearMode { Color = 2, Depth = 3 }

/// <summary>Draws some render layers, looking along its object's z axis.</summary>
public sealed class Camera : Component
{
    /// <summary>An orthographic camera draws this far before and behind itself.</summary>
    private const float Reach = 500;

    internal const float NearestInPerspective = 0.05f;

    [Stored] public ClearMode Clear { get; set; } = ClearMode.Depth;

    [Stored] public Color Background { get; set; } = Color.Black;

    /// <summary>One bit for each render layer that it draws.</summary>
    [Stored] public int LayerMask { get; set; } = -1;

    /// <summary>Higher numbers draw later. A scene's own camera finds a place between any two others.</summary>
    [Stored] public float Order { get; set; }

    [Stored] public bool Orthographic { get; set; } = true;

    /// <summary>Half the height of the view in world units, while it is orthographic.</summary>
    [Stored] public float HalfHeight { get; set; } = 5;

    /// <summary>From bottom to top in degrees, while it is not orthographic.</summary>
    [Stored] public float FieldOfView { get; set; } = 60;

    /// <summary>None for the screen.</summary>
    [Stored] public RenderTexture? Target { get; set; }

    /// <summary>The part of its target that it draws, from 0 to 1. A background always fills the whole.</summary>
    [Stored] public Rect Viewport { get; set; } = Rect.Unit;

    /// <summary>From the world to the target, in which x, y and the depth run from −1 to 1.</summary>
    public Matrix4x4 ViewProjection => View * Projection;

    /// <summary>From the world into the camera's own space, whatever its scale.</summary>
    internal Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-GameObject.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(GameObject.Rotation));

    internal Matrix4x4 Projection
    {
        get
        {
            var projection = Matrix4x4.CreateScale(new Vector3(Vector2.One / HalfView, 1 / Reach));
            var intoViewport = Matrix4x4.CreateScale(new Vector3(Viewport.Size, 1))
                * Matrix4x4.CreateTranslation(new Vector3(Viewport.Center * 2 - Vector2.One, 0));
            if (Orthographic) return projection * intoViewport;

            projection.M33 = (Reach + NearestInPerspective) / (Reach - NearestInPerspective);
            projection.M43 = -2 * Reach * NearestInPerspective / (Reach - NearestInPerspective);
            (projection.M34, projection.M44) = (1, 0);
            return projection * intoViewport;
        }
    }

    /// <summary>Half the width and height of the view; in perspective, at a distance of 1.</summary>
    public Vector2 HalfView =>
        Canvas.Size * Viewport.Size / (Canvas.Size.Y * Viewport.Height)
        * (Orthographic ? HalfHeight : MathF.Tan(float.DegreesToRadians(FieldOfView / 2)));

    public bool Draws(int layer) => (LayerMask >> layer & 1) != 0;

    /// <summary>Whether a pixel of the drawing area lies in its viewport.</summary>
    public bool Covers(Vector2 pixel) => Viewport.Contains(pixel / Host.Current.ScreenSize);

    /// <summary>In pixels from the lower left of the drawing area.</summary>
    public Vector2 WorldToScreen(Vector3 point)
    {
        var seen = Vector4.Transform(point, ViewProjection);
        return (seen.AsVector2() / seen.W + Vector2.One) / 2 * Host.Current.ScreenSize;
    }

    /// <summary>What is seen at a point of the view, which runs from (0, 0) at the lower left to (1, 1), so far ahead.</summary>
    public Vector3 ViewportToWorld(Vector2 point, float distance)
    {
        var aside = (point * 2 - Vector2.One) * HalfView * (Orthographic ? 1 : distance);
        return GameObject.Position + Vector3.Transform(new Vector3(aside, distance), GameObject.Rotation);
    }

    /// <summary>The ray through a pixel. It begins where the camera begins to draw.</summary>
    public Ray ScreenToRay(Vector2 pixel)
    {
        var aside = ((pixel / Host.Current.ScreenSize - Viewport.Min) / Viewport.Size * 2 - Vector2.One) * HalfView;
        var (position, rotation) = (GameObject.Position, GameObject.Rotation);
        return Orthographic
            ? new Ray(position + Vector3.Transform(new Vector3(aside, -Reach), rotation), GameObject.Forward)
            : new Ray(position, Vector3.Normalize(Vector3.Transform(new Vector3(aside, 1), rotation)));
    }

    /// <summary>The point of an object's x–y plane that is seen at a pixel, in the object's own space.</summary>
    public bool TryScreenToLocal(GameObject target, Vector2 pixel, out Vector2 localPoint) =>
        target.TryMeet(ScreenToRay(pixel), out localPoint);

    protected override void OnEnabled() => Host.Current.World.Cameras.Add(this);

    protected override void OnDisabled() => Host.Current.World.Cameras.Remove(this);
}

/// <summary>The one directional light; of several, the newest counts. Models take its colour, but their shadows are drawn.</summary>
public sealed class Light : Component
{
    private Lazy<Color> color = new(Color.White);

    [Stored] public Color Color { get => color.Value; set => color = new(value); }

    [Stored] public float Intensity { get; set; } = 1;

    /// <summary>What the colours of models are multiplied by.</summary>
    internal static Color Tint =>
        Host.Current.World.Lights is [.., var light] ? Color.Lerp(Color.Black, light.Color with { A = 1 }, light.Intensity) : Color.White;

    /// <summary>For a colour that takes work: it is found when it is first wanted, and so never while nothing is drawn.</summary>
    public void SetColorOnDemand(Func<Color> find) => color = new(find);

    protected override void OnEnabled() => Host.Current.World.Lights.Add(this);

    protected override void OnDisabled() => Host.Current.World.Lights.Remove(this);
}

/// <summary>Blurs all that has been drawn when the camera on its object has finished, while it is enabled.</summary>
public sealed class Blur : Component
{
    /// <summary>From 0 to 1.</summary>
    [Stored] public float Strength { get; set; } = 1;
}
