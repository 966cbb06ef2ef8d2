namespace Engine;

/// <summary>Buttons, labels and pictures, above everything else. Each is there in the frames in which it is asked for.</summary>
/// <remarks>Ask in every update, in the same order. Rectangles are in pixels from the top left of the drawing area.</remarks>
public sealed class Gui
{
    private const float Gap = 2;
    private const float Padding = 8;

    private static readonly Color ButtonColor = new(0.21f, 0.26f, 0.44f, 0.9f);
    private static readonly Color LabelColor = new(0, 0, 0, 0.7f);

    private readonly List<(RawImage Plate, Button Button, Text Text)> boxes = [];
    private GameObject? canvas;
    private int asked;
    private int clicked = -1;

    /// <summary>For a rectangle that is given in canvas units, and so keeps its share of any window.</summary>
    public static Rect ToPixels(Rect units)
    {
        var scale = Host.Current.ScreenSize / Canvas.Size;
        return new Rect(units.Min * scale, units.Size * scale);
    }

    /// <returns>It was clicked in this frame.</returns>
    public bool Button(Rect pixels, string label, bool enabled = true) =>
        Show(pixels, ButtonColor, isButton: true, label, fontSize: 24, enabled: enabled);

    /// <summary>A button that shows nothing, to be laid over pictures.</summary>
    /// <returns>It was clicked in this frame.</returns>
    public bool InvisibleButton(Rect pixels) => Show(pixels, Color.Clear, isButton: true);

    /// <summary>It lets presses through.</summary>
    public void Picture(Rect pixels, Texture picture) => Show(pixels, Color.White, isButton: false, picture: picture);

    /// <summary>A text on a dark plate that lets presses through. One that is too long for it is set smaller.</summary>
    public void Label(Rect pixels, string text, int fontSize = 20) => Show(pixels, LabelColor, isButton: false, text, fontSize);

    /// <summary>What stays is drawn now, and takes the next frame's press before the interface below.</summary>
    internal void EndFrame()
    {
        for (var i = asked; i < boxes.Count; i++) boxes[i].Plate.GameObject.SetActive(false);
        canvas?.Root.SetActive(asked > 0);
        (asked, clicked) = (0, -1);
    }

    private static GameObject NewCanvas()
    {
        var root = new GameObject("Gui");
        root.KeepAcrossScenes();
        var camera = root.AddComponent(new Camera { Order = int.MaxValue, LayerMask = 0 });
        return new GameObject("Boxes", root).AddComponent(new Canvas { Camera = camera }).GameObject;
    }

    private bool Show(
        Rect pixels, Color color, bool isButton, string words = "", int fontSize = 20, Texture? picture = null, bool enabled = true)
    {
        var wasClicked = clicked == asked;
        if (asked == boxes.Count) boxes.Add(NewBox(asked));
        var (plate, button, text) = boxes[asked++];
        var (node, screen) = (plate.GameObject, Host.Current.ScreenSize);
        node.AnchoredPosition = Canvas.ToUnits(new Vector2(pixels.Center.X, screen.Y - pixels.Center.Y));
        node.Size = pixels.Size * Canvas.Size / screen - new Vector2(picture == null ? Gap : 0);
        node.Name = isButton ? words : "Box";      // scripts press a button by its name
        node.SetActive(true);
        if (button.Interactable != enabled) button.Interactable = enabled;
        (plate.Color, plate.Texture, plate.TakesHits) = (color, picture, isButton);
        (text.Value, text.FontSize, text.Alignment) = (words, fontSize, isButton ? TextAlignment.MiddleCenter : TextAlignment.UpperLeft);
        return wasClicked;
    }

    private (RawImage, Button, Text) NewBox(int index)
    {
        var node = new GameObject("Box", canvas ??= NewCanvas());
        var plate = node.AddComponent<RawImage>();
        var button = node.AddComponent(new Button { Face = plate });
        button.Clicked += () => clicked = index;

        var label = new GameObject("Text", node);
        label.Stretch();
        label.SizeDelta = new Vector2(-2 * Padding);
        return (plate, button, label.AddComponent(new Text { ShrinksToFit = true, TakesHits = false }));
    }
}
