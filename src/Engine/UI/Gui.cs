namespace Engine;

/// <summary>Buttons and labels for tools, above everything else. Each is there in the frames in which it is asked for.</summary>
/// <remarks>Ask in every update, in the same order. Rectangles are in pixels from the top left of the drawing area.</remarks>
public sealed class Gui
{
    private const float Gap = 2;
    private const float Padding = 8;

    private static readonly Color ButtonColor = new(0.21f, 0.26f, 0.44f, 0.9f);
    private static readonly Color LabelColor = new(0, 0, 0, 0.7f);

    private readonly List<(Image Plate, Text Text)> boxes = [];
    private GameObject? canvas;
    private int asked;
    private int clicked = -1;

    /// <returns>It was clicked in this frame.</returns>
    public bool Button(Rect pixels, string label)
    {
        var wasClicked = clicked == asked;
        Show(pixels, label, fontSize: 24, isButton: true);
        return wasClicked;
    }

    /// <summary>A text on a dark plate that lets presses through. One that is too long for it is set smaller.</summary>
    public void Label(Rect pixels, string text, int fontSize = 20) => Show(pixels, text, fontSize, isButton: false);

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

    private void Show(Rect pixels, string words, int fontSize, bool isButton)
    {
        if (asked == boxes.Count) boxes.Add(NewBox(asked));
        var (plate, text) = boxes[asked++];
        var (node, screen) = (plate.GameObject, Host.Current.ScreenSize);
        node.AnchoredPosition = Canvas.ToUnits(new Vector2(pixels.Center.X, screen.Y - pixels.Center.Y));
        node.Size = pixels.Size * Canvas.Size / screen - new Vector2(Gap);
        node.SetActive(true);
        (plate.Color, plate.TakesHits) = (isButton ? ButtonColor : LabelColor, isButton);
        (text.Value, text.FontSize, text.Alignment) = (words, fontSize, isButton ? TextAlignment.MiddleCenter : TextAlignment.UpperLeft);
    }

    private (Image, Text) NewBox(int index)
    {
        var node = new GameObject("Box", canvas ??= NewCanvas());
        var plate = node.AddComponent<Image>();
        node.AddComponent(new Button { Face = plate }).Clicked += () => clicked = index;

        var label = new GameObject("Text", node);
        label.Stretch();
        label.SizeDelta = new Vector2(-2 * Padding);
        return (plate, label.AddComponent(new Text { ShrinksToFit = true, TakesHits = false }));
    }
}
