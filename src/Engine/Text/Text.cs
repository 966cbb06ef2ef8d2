using System.Diagnostics.CodeAnalysis;

namespace Engine;

public enum TextAlignment { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>An ordinary text in its object's rectangle.</summary>
public class Text : Graphic, ILayoutElement
{
    /// <summary>From one baseline to the next at a line spacing of 1, as a share of the font size.</summary>
    private const float LinePitch = 1.35f;

    private float? preferredWidth;
    private (float Width, float Height)? preferredHeightAt;

    /// <summary>What it shows. None counts as empty.</summary>
    [Stored, AllowNull] public string Value { get; set => Reflow(ref field, value ?? ""); } = "";

    [Stored] public int FontSize { get; set => Reflow(ref field, value); } = 24;

    [Stored] public FontStyle Style { get; set => Reflow(ref field, value); }

    [Stored] public TextAlignment Alignment { get; set => Change(ref field, value); }

    /// <summary>Lines break at the rectangle's width, not only at line feeds.</summary>
    [Stored] public bool Wraps { get; set => Reflow(ref field, value); } = true;

    /// <summary>A factor for the distance between lines.</summary>
    [Stored] public float LineSpacing { get; set => Reflow(ref field, value); } = 1;

    /// <summary>Units added between letters.</summary>
    [Stored] public float LetterSpacing { get; set => Reflow(ref field, value); }

    /// <summary>Reads the tags of <see cref="TextMarkup"/>. For a player's text switch it off, or escape the text.</summary>
    [Stored] public bool RichText { get; set => Reflow(ref field, value); } = true;

    /// <summary>A text that is too large for its rectangle is set smaller, down to <see cref="MinFontSize"/>.</summary>
    [Stored] public bool ShrinksToFit { get; set => Change(ref field, value); }

    [Stored] public int MinFontSize { get; set => Change(ref field, value); } = 12;

    /// <summary>Of the longest line, when lines break only at line feeds.</summary>
    public float PreferredWidth => preferredWidth ??= MathF.Ceiling(LayOut(float.PositiveInfinity).Width);

    public float PreferredHeight
    {
        get
        {
            var width = GameObject.Size.X;
            if (preferredHeightAt?.Width != width) preferredHeightAt = (width, MathF.Ceiling(HeightOf(LayOut(width))));
            return preferredHeightAt.Value.Height;
        }
    }

    /// <summary>As it is set, all of it lies inside the rectangle.</summary>
    public bool FitsItsBox => Fits(Arrange(), GameObject.Size);

    /// <summary>A rectangle of no width before the character at an index, as high as the letters.</summary>
    internal Rect CaretAt(int index)
    {
        var layout = Arrange();
        var before = layout.Letters.Count(letter => letter.Index < index);
        var line = layout.Lines.FindLastIndex(each => each.Start <= before);
        var corner = CornerOf(layout, line, GameObject.Rect);
        for (var i = layout.Lines[line].Start; i < before; i++) corner.X += layout.Advance(layout.Letters[i]);
        return new Rect(corner.X, corner.Y - layout.Size, 0, layout.Size);
    }

    protected override void Build(Rect area, List<Quad> quads)
    {
        var (font, layout) = (Host.Current.Font, Arrange());
        for (var line = 0; line < layout.Lines.Count; line++)
        {
            var pen = CornerOf(layout, line, area) - new Vector2(0, layout.Size * Font.Ascent);
            for (var i = layout.Lines[line].Start; i < layout.Lines[line].End; i++)
            {
                var letter = layout.Letters[i];
                var glyph = font.GetCharacterInfo(letter.Character, layout.Size, letter.Style);
                var place = new Rect(font.Snap(pen) + glyph.Area.Min, glyph.Area.Size);
                if (glyph.Texture is not null) quads.Add(new Quad(place, glyph.Texture, Rect.Unit, letter.Color ?? OpaqueColor));
                pen.X += layout.Advance(letter);
            }
        }
    }

    private TextLayout LayOut(float width)
    {
        var layout = Host.Current.Font.Layout;
        layout.Read(Value, Style, RichText);
        layout.Break(FontSize, LetterSpacing, Wraps ? width : float.PositiveInfinity);
        return layout;
    }

    private TextLayout Arrange()
    {
        var box = GameObject.Size;
        var layout = LayOut(box.X);
        while (ShrinksToFit && layout.Size > MinFontSize && !Fits(layout, box))
            layout.Break(layout.Size - 1, LetterSpacing, Wraps ? box.X : float.PositiveInfinity);
        return layout;
    }

    private bool Fits(TextLayout layout, Vector2 box) => layout.IsWithin(box.X) && HeightOf(layout) <= box.Y;

    private float PitchOf(TextLayout layout) => layout.Size * LinePitch * LineSpacing;

    private float HeightOf(TextLayout layout) => (layout.Lines.Count - 1) * PitchOf(layout) + layout.Size;

    /// <summary>The upper left of a line's first letter.</summary>
    private Vector2 CornerOf(TextLayout layout, int line, Rect area)
    {
        var (row, column) = Math.DivRem((int)Alignment, 3);
        return new Vector2(
            area.X + (area.Width - layout.Lines[line].Width) * column / 2,
            area.Max.Y - (area.Height - HeightOf(layout)) * row / 2 - line * PitchOf(layout));
    }

    private void Reflow<T>(ref T target, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(target, value)) (preferredWidth, preferredHeightAt) = (null, null);
        Change(ref target, value);
    }
}
