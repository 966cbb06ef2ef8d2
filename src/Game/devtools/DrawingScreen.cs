/*
 * Builds a page of drawing samples in code, straight under the UI layer, without a loaded
 * template. onInit creates the page, the cards, the text rows, a button, a text field and a star,
 * and switches events on as its last step. OnGUIEvent then reacts to two things: a click on the
 * blur button, and a release on the bare screen, which moves the star and writes the position.
 * Both report through the pressed label. The page hangs under the layer root, so OnDestroyed has
 * to destroy it explicitly.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine;

/// <summary>Shows each way of drawing, and what pointer and keys do. It is the screen to look at in windows of other sizes.</summary>
public sealed class DrawingScreen : SceneRootBase
{
    private const TextAlignment Centred = TextAlignment.MiddleCenter;

    private static readonly Color Ink = new Color32(43, 52, 84);
    private static readonly Color Coral = new Color32(255, 111, 97);

    private GameObject page = null!;
    private Text pressed = null!;
    private Image cursor = null!;
    /// <summary>
    /// Counts the cards placed so far. Sample derives the place of the next one from it, so the
    /// order of the Sample calls is the order on the page.
    /// </summary>
    private int samples;

    protected override SceneBase? CreateSceneSubName(int subID) => null;

    protected override void onInit()
    {
        page = new GameObject(nameof(DrawingScreen), LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI)) { Size = Canvas.Size };
        page.AddComponent(new Image { Color = new Color32(226, 240, 247) });
        ShowTints();
        ShowCuts();

        // The index moves each line down by 34: size 14 sits at y -130, size 20 at -164 and size
        // 28 at -198.
        foreach (var (row, size) in ((int[])[14, 20, 28]).Index())
            Label(page, "潮風の薫る放課後、鮮やかな魔法。Solumea 0123", new Vector2(0, -130 - row * 34), size);
        var button = Picture(page, "ui_button_plain", new Vector2(400, -260), new Vector2(240, 72));
        button.GameObject.AddComponent(new SpriteStudioEngineCustomButton { buttonName = "BT_Blur" });
        Label(button.GameObject, "ぼかす", Vector2.Zero);
        pressed = Label(page, "どこかを押してください", new Vector2(0, -260));
        pressed.GameObject.AddComponent(new SpriteStudioEngineCustomTag { tagType = "Text", tagName = "Pressed" });
        ShowField();
        cursor = Picture(page, "mark_star", new Vector2(-170, -260), new Vector2(40));
        // The star lies where the pointer was last released, so if it took hits it would catch the
        // next press there instead of the screen.
        cursor.TakesHits = false;
        // Comes last because OnGUIEvent uses pressed and cursor, which are null until the lines
        // above have run.
        EventActive = true;
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is { type: EventTrigger.Type.PointerClick, buttonName: "BT_Blur" })
        {
            var blur = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.UI).GetComponent<Blur>()!;
            blur.Enabled = !blur.Enabled;
            pressed.Value = blur.Enabled ? "ぼかしあり" : "ぼかしなし";
            return true;
        }

        if (info is not { type: EventTrigger.Type.PointerUp, buttonName: EventInfo.Screen }) return false;
        cursor.GameObject.AnchoredPosition = info.pos;
        // Rounds to the nearest ten, so a release at 123.4 shows 120. Small differences in the
        // pointer position thus mostly leave the text the same.
        pressed.Value = $"{(int)MathF.Round(info.pos.X / 10) * 10}, {(int)MathF.Round(info.pos.Y / 10) * 10}";
        return true;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The field stays null if onInit never ran, hence the check in spite of its type.
        page?.Destroy();
    }

    private static Image Picture(GameObject parent, string name, Vector2 at = default, Vector2? size = null) =>
        new GameObject(name, parent) { Size = size ?? new Vector2(104), AnchoredPosition = at }
            .AddComponent(new Image { Sprite = Host.Current.BuiltIn.Load<Sprite>(name) });

    private static Text Label(GameObject parent, string text, Vector2 at, int size = 22) =>
        new GameObject("Label", parent) { Size = new Vector2(800, 40), AnchoredPosition = at }
            .AddComponent(new Text { Value = text, FontSize = size, Color = Ink, Alignment = Centred, TakesHits = false });

    private void ShowTints()
    {
        Picture(Sample("Plain"), "icon_jewel");
        // Takes the blends from the enum, so a new blend gets a card by itself and pushes the
        // later cards along.
        foreach (var blend in Enum.GetValues<Blend>())
            Picture(Sample(blend.ToString()), "icon_jewel").Tint = new Tint(blend, Coral, Rate: 0.6f);
    }

    private void ShowCuts()
    {
        // The picture inside is 170 wide and the clip 96, so its edges stick out and the cut
        // becomes visible.
        var clip = new GameObject("Clip", Sample("Clip")) { Size = new Vector2(96) };
        clip.AddComponent<RectClip>();
        Picture(clip, "icon_jewel", size: new Vector2(170));

        var mask = Picture(Sample("Mask"), "icon_heart").GameObject;
        // The heart only lends its shape: it is not drawn itself, and the larger jewel below it
        // shows through that outline.
        mask.AddComponent(new Mask { ShowsGraphic = false });
        Picture(mask, "icon_jewel", size: new Vector2(200));

        // Two pixels of four bytes each, opaque black and opaque white, which make the 2 by 1 rule
        // texture for the wipe.
        byte[] blackToWhite = [0, 0, 0, 255, 255, 255, 255, 255];
        new GameObject("Wipe", Sample("Wipe")) { Size = new Vector2(104) }
            .AddComponent(new FadeImage { Color = Coral, Range = 0.6f, Rule = new Texture(2, 1, blackToWhite, new PictureInfo(Scale: 1)) });

        var glow = Sample("Glow");
        Picture(glow, "icon_jewel");
        Picture(glow, "icon_heart", new Vector2(20, -10), new Vector2(70)).Material = new Material { Shader = UiShaders.ParticleAdd };
        Picture(Sample("Turned"), "icon_jewel").GameObject.LocalAngles = new Vector3(0, 0, 20);
    }

    private void ShowField()
    {
        var box = Picture(page, "ui_input", new Vector2(-400, -260), new Vector2(260, 60)).GameObject;
        // Label makes a centred box 800 wide. The next line narrows it to 220 and aligns it left,
        // so that typed text starts inside the 260 wide field.
        var typed = Label(box, "", Vector2.Zero);
        (typed.GameObject.Size, typed.Alignment) = (new Vector2(220, 40), TextAlignment.MiddleLeft);
        typed.GameObject.AddComponent(new SpriteStudioEngineCustomTag { tagType = "Text", tagName = "Typed" });
        box.AddComponent(new InputField { Label = typed });
    }

    /// <returns>The middle of the next card.</returns>
    private GameObject Sample(string caption)
    {
        // Five cards make a row. The eighth card has samples at 7, which gives row 1 and column 2,
        // so it lands at x 0 and y 5. Columns run from x -432 to 432.
        var (row, column) = Math.DivRem(samples++, 5);
        var card = Picture(page, "ui_card", new Vector2(column * 216 - 432, 205 - row * 200), new Vector2(200, 184)).GameObject;
        Label(card, caption, new Vector2(0, -60));
        return new GameObject("Middle", card) { Size = Vector2.Zero, AnchoredPosition = new Vector2(0, 20) };
    }
}
