namespace Engine;

/// <summary>A box in which a tool lines up controls from the top. Each is there in the frames in which it is asked for.</summary>
/// <remarks>Ask in every update, in the same order. Texts wrap, and what is too long for the box scrolls.</remarks>
public sealed class GuiArea : Component
{
    private const float Margin = 6;
    private const float Gap = 2;
    private const float Padding = 5;

    private static readonly Vector2 UpperLeft = Vector2.UnitY;

    private readonly List<Cell> cells = [];
    private GameObject content = null!;
    private int asked;
    private int column;
    private int columns = 1;
    private float top = Margin;

    private enum Kind { Label, Markup, Button, Field, MaskedField, Lines }

    [Stored] public int FontSize { get; set; } = 18;

    [Stored] public float ButtonHeight { get; set; } = 30;

    [Stored] public Color BoxColor { get; set; } = new(0.1f, 0.11f, 0.18f, 0.9f);

    [Stored] public Color ButtonColor { get; set; } = new(0.27f, 0.33f, 0.53f);

    [Stored] public Color FieldColor { get; set; } = Color.Black;

    /// <summary>When off, it lets the pointer through and cannot be scrolled.</summary>
    [Stored] public bool TakesHits { get; set; } = true;

    /// <summary>The next controls, so many, share one line of a button's height.</summary>
    public void Row(int count) => (column, columns) = (0, count);

    /// <summary>Shows the text as it is.</summary>
    public void Label(string text, Color? color = null, int? fontSize = null) => Write(Kind.Label, text, color, fontSize);

    /// <summary>A label that reads the tags of <see cref="TextMarkup"/>.</summary>
    public void Markup(string text) => Write(Kind.Markup, text, color: null, fontSize: null);

    /// <returns>It was clicked in this frame.</returns>
    public bool Button(string label)
    {
        var cell = Next(Kind.Button);
        cell.Node.Name = cell.Text.Value = label;      // scripts press a button by its name
        Place(cell, ButtonHeight);
        return cell.TakeUse();
    }

    /// <returns>The text as the developer has left it in this frame.</returns>
    public string TextField(string text, bool isMasked = false) => Edit(isMasked ? Kind.MaskedField : Kind.Field, text);

    /// <summary>A field of several lines, which grows with its text.</summary>
    /// <inheritdoc cref="TextField"/>
    public string TextArea(string text) => Edit(Kind.Lines, text);

    protected override void OnCreated()
    {
        GameObject.AddComponent(new RawImage { Color = BoxColor, TakesHits = TakesHits });
        GameObject.AddComponent<RectClip>();
        content = Hang("Content", GameObject);
        GameObject.AddComponent(new ScrollView { Content = content, Horizontal = false, Elastic = false });
    }

    protected internal override void LateUpdate()
    {
        for (var i = asked; i < cells.Count; i++) cells[i].Node.DestroyNow();
        cells.RemoveRange(asked, cells.Count - asked);
        content.Size = new Vector2(GameObject.Size.X, top + Margin);
        (asked, top) = (0, Margin);
        Row(1);
    }

    private static GameObject Hang(string name, GameObject parent) =>
        new(name, parent) { AnchorMin = UpperLeft, AnchorMax = UpperLeft, Pivot = UpperLeft, AnchoredPosition = Vector2.Zero };

    private void Write(Kind kind, string text, Color? color, int? fontSize)
    {
        var cell = Next(kind);
        (cell.Text.Value, cell.Text.Color, cell.Text.FontSize) = (text, color ?? Color.White, fontSize ?? FontSize);
        Place(cell, columns > 1 ? ButtonHeight : cell.Text.PreferredHeight + Padding);
    }

    private string Edit(Kind kind, string text)
    {
        var cell = Next(kind);
        var field = cell.Field!;
        if (!cell.TakeUse() && field.Value != text) field.Value = text;
        Place(cell, kind == Kind.Lines ? cell.Text.PreferredHeight + 2 * Padding + Gap : ButtonHeight);
        return field.Value;
    }

    /// <summary>The cell that had this turn in the last frame, if it is of the same kind; as wide as it is to be.</summary>
    private Cell Next(Kind kind)
    {
        if (asked == cells.Count) cells.Add(NewCell(kind));
        if (cells[asked].Kind != kind)
        {
            cells[asked].Node.DestroyNow();
            cells[asked] = NewCell(kind);
        }

        var (cell, pitch) = (cells[asked++], (GameObject.Size.X - 2 * Margin + Gap) / columns);
        cell.Node.AnchoredPosition = new Vector2(Margin + column * pitch, -top);
        cell.Node.Size = cell.Node.Size with { X = pitch - Gap };
        return cell;
    }

    private void Place(Cell cell, float height)
    {
        cell.Node.Size = cell.Node.Size with { Y = height };
        if (++column < columns) return;
        top += height + Gap;
        Row(1);
    }

    private Cell NewCell(Kind kind)
    {
        var node = Hang($"{kind}", content);
        var label = new GameObject("Text", node);
        label.Stretch();
        label.SizeDelta = new Vector2(-2 * Padding, 0);
        var text = label.AddComponent(new Text
        {
            FontSize = FontSize,
            Alignment = kind == Kind.Button ? TextAlignment.MiddleCenter : TextAlignment.MiddleLeft,
            RichText = kind == Kind.Markup,
            ShrinksToFit = kind == Kind.Button,
            TakesHits = false,
        });

        var cell = new Cell(kind, node, text);
        if (kind is Kind.Label or Kind.Markup) return cell;
        var plate = node.AddComponent(new RawImage { Color = kind == Kind.Button ? ButtonColor : FieldColor });
        if (kind == Kind.Button)
        {
            node.AddComponent(new Button { Face = plate }).Clicked += cell.Use;
            return cell;
        }

        cell.Field = new InputField { Label = text, IsMultiline = kind == Kind.Lines, IsMasked = kind == Kind.MaskedField };
        node.AddComponent(cell.Field).Changed += _ => cell.Use();
        return cell;
    }

    private sealed record Cell(Kind Kind, GameObject Node, Text Text)
    {
        private bool isUsed;

        public InputField? Field { get; set; }

        /// <summary>It was clicked, or its text was changed.</summary>
        public void Use() => isUsed = true;

        public bool TakeUse()
        {
            (var wasUsed, isUsed) = (isUsed, false);
            return wasUsed;
        }
    }
}
