namespace Engine;

/// <summary>Buttons for tools, above everything else. Each is there in the frames in which it is asked for.</summary>
public sealed class Gui
{
    private readonly List<Button> buttons = [];
    private GameObject? canvas;
    private int asked;
    private int clicked = -1;

    /// <summary>Call it in every update, in the same order as the others.</summary>
    /// <param name="pixels">Counted from the top left of the drawing area.</param>
    /// <returns>It was clicked in this frame.</returns>
    public bool Button(Rect pixels, string label)
    {
        if (asked == buttons.Count) buttons.Add(NewButton(asked));
        var node = buttons[asked].GameObject;
        var screen = Host.Current.ScreenSize;
        node.AnchoredPosition = Canvas.ToUnits(new Vector2(pixels.Center.X, screen.Y - pixels.Center.Y));
        node.Size = pixels.Size * Canvas.Size / screen;
        node.SetActive(true);
        node.GetComponentBelow<Text>()!.Value = label;
        return clicked == asked++;
    }

    /// <summary>What stays is drawn now, and takes the next frame's press before the interface below.</summary>
    internal void EndFrame()
    {
        for (var i = asked; i < buttons.Count; i++) buttons[i].GameObject.SetActive(false);
        canvas?.Root.SetActive(asked > 0);
        (asked, clicked) = (0, -1);
    }

    private static GameObject NewCanvas()
    {
        var root = new GameObject("Gui");
        root.KeepAcrossScenes();
        var camera = root.AddComponent(new Camera { Order = int.MaxValue, LayerMask = 0 });
        return new GameObject("Buttons", root).AddComponent(new Canvas { Camera = camera }).GameObject;
    }

    private Button NewButton(int index)
    {
        var node = new GameObject("Button", canvas ??= NewCanvas());
        var button = node.AddComponent(new Button { Face = node.AddComponent(new Image { Color = new Color(0.21f, 0.26f, 0.44f, 0.9f) }) });
        button.Clicked += () => clicked = index;

        var label = new GameObject("Label", node);
        label.Stretch();
        label.AddComponent(new Text { Alignment = TextAlignment.MiddleCenter, ShrinksToFit = true, TakesHits = false });
        return button;
    }
}
