namespace ZevLib.SpriteStudioEngine;

/// <summary>A number or short code drawn as a row of pictures, one slot for each character.</summary>
public sealed class SpriteStudioEngineCustomImageText : Component
{
    public const string DEFAULT_FONT_STYLE = "Default";

    public List<TImageTable> imageListTable = [];

    /// <summary>A longer text is cut.</summary>
    public int limitNum = 1;

    /// <summary>The slots, from left to right.</summary>
    public GameObject[] imageTable = [];

    /// <summary>From the centre of one glyph to the next; 0 or less means the object's own width.</summary>
    public float margin = -1;

    /// <summary>A change shows at the next update.</summary>
    public string text = "";

    public TextAlignment alignment = TextAlignment.UpperCenter;

    private Dictionary<char, TImageItem>? imageDicionary;
    private string? textTemp;
    private TextAlignment alignmentTemp = TextAlignment.UpperCenter;

    /// <summary>With a name that no table has, the glyphs stay.</summary>
    public void SetFontType(string name)
    {
        imageDicionary = TableNamed(name) ?? imageDicionary;
        BuildText();
    }

    public void SetMargin(float margin)
    {
        this.margin = margin;
        BuildText();
    }

    public void BuildText()
    {
        var count = Math.Min(text.Length, Math.Min(limitNum, imageTable.Length));
        var step = margin > 0 ? margin : GameObject.SizeDelta.X;
        var (row, column) = Math.DivRem((int)alignment, 3);
        var width = 0f;
        for (var i = 0; i < count; i++) width += RoomOf(text[i], step);

        var (x, y) = (-width * column / 2, GameObject.SizeDelta.Y * (1 - row) / 2);
        for (var i = 0; i < imageTable.Length; i++)
        {
            imageTable[i].SetActive(i < count);
            if (i >= count) continue;
            var room = RoomOf(text[i], step);
            Show(imageTable[i], GetImage(text[i]), new Vector2(x + room / 2, y));
            x += room;
        }

        (textTemp, alignmentTemp) = (text, alignment);
    }

    public Sprite? GetImage(char character) => Find(character).imageTex;

    // A row that scrolls into view is drawn before its first update.
    protected override void OnEnabled() => Update();

    protected override void Update()
    {
        if (text != textTemp || alignment != alignmentTemp) BuildText();
    }

    private static void Show(GameObject slot, Sprite? glyph, Vector2 position)
    {
        slot.LocalPosition = new Vector3(position, 0);
        slot.LocalScale = Vector3.One;
        // Left on, an image without a picture would be a white box.
        if (slot.GetComponent<SpriteStudioEngineCustomImage>() is { } image) (image.Sprite, image.Enabled) = (glyph, glyph is not null);
    }

    private float RoomOf(char character, float step) => step * (1 - Find(character).trim);

    // The default table is taken on demand, not at creation: a list row may choose its own before it is first switched on.
    private TImageItem Find(char character) =>
        (imageDicionary ??= TableNamed(DEFAULT_FONT_STYLE))?.GetValueOrDefault(character) ?? default;

    private Dictionary<char, TImageItem>? TableNamed(string name)
    {
        foreach (var table in imageListTable)
        {
            if (table.name == name) return table.Glyphs;
        }

        return null;
    }

    /// <summary>A named set of glyphs.</summary>
    [Shared]
    public sealed class TImageTable
    {
        public string name = "";
        public List<TImageItem> table = [];

        internal Dictionary<char, TImageItem> Glyphs => field ??= table.ToDictionary(item => item.cText);
    }

    /// <summary>The picture of one character.</summary>
    public struct TImageItem
    {
        public char cText;
        public Sprite? imageTex;

        /// <summary>The share of its step that a narrow character leaves to its neighbours. A comma would stand apart otherwise.</summary>
        public float trim;
    }
}
