/// <summary>
/// Shows a line above its speaker, or at the edge of the view on the side where the speaker is.
/// It faces the player and keeps the size that it has on a canvas, so its letters are sharp.
/// </summary>
public sealed class VrBalloon : Component
{
    public const string Template = "VR/prefab/vricon_003";

    private const float Height = 2;
    private const float Padding = 48;

    /// <summary>Between the plate and the edge of the view. Two eyes see it up to 22 units to either side.</summary>
    private const float Rim = 24;

    /// <summary>Between the tip and the plate's corner.</summary>
    private const float Corner = 40;

    /// <summary>It never comes closer. A speaker who is less far ahead stands beside the player or behind.</summary>
    private const float NearestDepth = 1;

    public GameObject plate = null!;
    public GameObject point = null!;
    public Text words = null!;

    private Vector3 place;

    protected override int LateUpdateOrder => LateOrder.Cameras;

    public static float SecondsToRead(string text) => 0.6f + 0.13f * text.Length;

    /// <summary>Places a speaker's icon. One that is a balloon also gets the line.</summary>
    public static void Show(GameObject? icon, GameObject speaker, string text)
    {
        if (icon == null) return;
        icon.Position = speaker.Position with { Y = Height };
        icon.SetActive(true);
        if (icon.GetComponent<VrBalloon>() is not { } balloon) return;

        balloon.place = icon.Position;
        balloon.words.Value = text;
        var width = Math.Min(balloon.words.PreferredWidth, balloon.words.GameObject.Size.X);
        balloon.words.Alignment = width < balloon.words.PreferredWidth ? TextAlignment.MiddleLeft : TextAlignment.MiddleCenter;
        balloon.plate.Size = new Vector2(width, balloon.words.PreferredHeight) + new Vector2(Padding);
    }

    protected override void LateUpdate()
    {
        var vr = VrModeManager.Instance;
        var head = vr.GetObjCamera();
        var speaker = head.ToLocal(place);
        var depth = MathF.Max(speaker.Z, NearestDepth);
        var unit = depth * 2 * vr.GetCamera().HalfView.Y / Canvas.Size.Y;

        var view = vr.IsVRMode() ? Canvas.Size with { X = Canvas.Size.X / 2 } : Canvas.Size;
        var room = (view - plate.Size) / 2 - new Vector2(Rim);
        var wanted = new Vector2(speaker.Z < NearestDepth ? MathF.CopySign(view.X, speaker.X) : speaker.X / unit, speaker.Y / unit);
        var shown = Vector2.Clamp(wanted, -room, room);

        var reach = plate.Size.X / 2 - Corner;
        point.AnchoredPosition = point.AnchoredPosition with { X = Math.Clamp(wanted.X - shown.X, -reach, reach) };
        GameObject.Position = head.ToWorld(new Vector3(shown * unit, depth));
        GameObject.Rotation = head.Rotation;
        GameObject.LocalScale = new Vector3(unit);
    }
}
