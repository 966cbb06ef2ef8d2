namespace GameEvent;

/// <summary>A short text as a row of pictures, one slot for each character.</summary>
public sealed class ImageText : Component
{
    public ImageTextData? data;

    /// <summary>From left to right, below one object.</summary>
    public ImageTextChild[] images = [];

    /// <summary>How far the row moves to the right for each slot that the text does not reach. 0 keeps it to the left.</summary>
    public float slack;

    private string text = "";

    /// <summary>A character without a picture leaves its slot empty; those beyond the last slot are dropped.</summary>
    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value;
            for (var i = 0; i < images.Length; i++) images[i].Set(i < text.Length ? data?.GetSprite(text[i]) : null);
            images.FirstOrDefault()?.GameObject.Parent?.AnchoredPosition = new(slack * Math.Max(0, images.Length - text.Length), 0);
        }
    }
}

/// <summary>One slot of an image text.</summary>
public sealed class ImageTextChild : Component
{
    public Image? image;

    public void Set(Sprite? picture)
    {
        image?.Sprite = picture;
        GameObject.SetActive(picture != null);
    }
}

/// <summary>The picture of each character that an image text can show.</summary>
public sealed class ImageTextData : Asset
{
    public List<SpriteKeyValuePair> table = [];

    private Dictionary<char, Sprite?>? tableCache;

    public Sprite? GetSprite(char character) =>
        (tableCache ??= table.ToDictionary(pair => pair.key, pair => pair.value)).GetValueOrDefault(character);

    /// <summary>One character.</summary>
    public sealed class SpriteKeyValuePair
    {
        public char key = '\n';
        public Sprite? value;
    }
}
