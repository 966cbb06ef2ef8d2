/// <summary>Shows a line above its speaker. It faces the player and keeps the size that it has on a canvas, so its letters are sharp.</summary>
public sealed class VrBalloon : Component
{
    public const string Template = "VR/prefab/vricon_003";

    private const float Height = 2;
    private const float Padding = 48;

    public GameObject plate = null!;
    public Text words = null!;

    protected override int LateUpdateOrder => LateOrder.Cameras;

    public static float SecondsToRead(string text) => 0.6f + 0.13f * text.Length;

    /// <summary>Places a speaker's icon. One that is a balloon also gets the line.</summary>
    public static void Show(GameObject? icon, GameObject speaker, string text)
    {
        if (icon == null) return;
        icon.Position = speaker.Position with { Y = Height };
        icon.SetActive(true);
        if (icon.GetComponent<VrBalloon>() is not { } balloon) return;

        balloon.words.Value = text;
        var width = Math.Min(balloon.words.PreferredWidth, balloon.words.GameObject.Size.X);
        balloon.words.Alignment = width < balloon.words.PreferredWidth ? TextAlignment.MiddleLeft : TextAlignment.MiddleCenter;
        balloon.plate.Size = new Vector2(width, balloon.words.PreferredHeight) + new Vector2(Padding);
    }

    protected override void LateUpdate()
    {
        var camera = VrModeManager.Instance.GetCamera();
        var depth = MathF.Abs(camera.GameObject.ToLocal(GameObject.Position).Z);
        GameObject.Rotation = camera.GameObject.Rotation;
        GameObject.LocalScale = new Vector3(depth * 2 * camera.HalfView.Y / Canvas.Size.Y);
    }
}
