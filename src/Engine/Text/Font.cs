using System.Text;
using SkiaSharp;

namespace Engine;

[Flags]
public enum FontStyle { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 }

/// <summary>One character at one size and style, in canvas units.</summary>
/// <param name="Area">What its whole picture covers, counted from the pen on the baseline, y up.</param>
/// <param name="Texture">White; none for a blank.</param>
public readonly record struct CharacterInfo(int Advance, Rect Area, Texture? Texture);

/// <summary>The game's one font. It always answers: from a second typeface where the first has a gap, and else with a box.</summary>
/// <remarks>Glyphs are painted at the screen's scale, while every measure is in units and the same at all window sizes.</remarks>
public sealed class Font
{
    /// <summary>The same for all sizes.</summary>
    public const int LineHeight = 28;

    /// <summary>The share of a kanji's square that lies above the baseline.</summary>
    public const float Ascent = 0.87f;

    private const float Slant = -0.2f;
    private const int BlanksInATab = 4;

    private readonly Lazy<Typeface?> regular;
    private readonly Lazy<Typeface?> bold;
    private readonly Lazy<Typeface?> fallBack;
    private readonly Dictionary<(int CodePoint, bool Bold), Shape> shapes = [];
    private readonly Dictionary<(int CodePoint, int Size, FontStyle Style), CharacterInfo> painted = [];

    internal Font(Shelf shelf)
    {
        regular = Open("MPLUSRounded1c_500Medium");
        bold = Open("MPLUSRounded1c_700Bold");
        fallBack = Open("ZenMaruGothic_500Medium");
        Layout = new TextLayout(this);

        Lazy<Typeface?> Open(string name) => new(() => shelf.Has(name) ? shelf.Load<Typeface>(name) : null);
    }

    /// <summary>The screen's scale has changed, so records that were taken before would look soft. Never during a mesh build.</summary>
    public event Action? TextureRebuilt;

    /// <summary>Pixels for one unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>All texts are laid out in this one, one after the other.</summary>
    internal TextLayout Layout { get; }

    /// <summary>How far the pen moves, as a share of the font size.</summary>
    public float Advance(int codePoint, FontStyle style) => ShapeOf(codePoint, style).Advance;

    public CharacterInfo GetCharacterInfo(int codePoint, int size, FontStyle style = FontStyle.Normal)
    {
        if (size <= 0) return default;
        if (painted.TryGetValue((codePoint, size, style), out var known)) return known;
        return painted[(codePoint, size, style)] = Paint(ShapeOf(codePoint, style), size, style);
    }

    /// <summary>The nearest point that is whole pixels from the origin. A glyph whose pen stands there is drawn pixel for pixel.</summary>
    public Vector2 Snap(Vector2 point) => Vector2.Round(point * Scale) / Scale;

    internal void FollowScreen()
    {
        var scale = Host.Current.ScreenSize.Y / Canvas.Size.Y;
        if (scale == Scale || scale <= 0) return;
        Scale = scale;
        painted.Clear();
        foreach (var text in Host.Current.World.FindComponents<Text>(includeInactive: true)) text.MarkStale();
        TextureRebuilt?.Invoke();
    }

    private static bool IsInvisible(int codePoint) =>
        codePoint is < ' ' or (>= 0x7F and < 0xA0) or (>= 0x200B and <= 0x200F) or (>= 0xFE00 and <= 0xFE0F) or 0xFEFF;

    private static SKPath Box(float width, float height)
    {
        var outer = new SKRect(width * 0.12f, height * -0.76f, width * 0.88f, 0);
        using var box = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        box.AddRect(outer);
        box.AddRect(SKRect.Inflate(outer, height * -0.06f, height * -0.06f));
        return box.Detach();
    }

    private Shape ShapeOf(int codePoint, FontStyle style)
    {
        var key = (codePoint, Bold: (style & FontStyle.Bold) != 0);
        return shapes.TryGetValue(key, out var known) ? known : shapes[key] = Find(codePoint, key.Bold);
    }

    private Shape Find(int codePoint, bool isBold)
    {
        if (codePoint == '\t') return new Shape(Advance(' ', FontStyle.Normal) * BlanksInATab, IsBlank: true);
        if (IsInvisible(codePoint)) return new Shape(0, IsBlank: true);

        var isCharacter = Rune.TryCreate(codePoint, out var rune);
        var found = isCharacter ? In(isBold ? bold : regular) ?? In(fallBack) : null;
        return found ?? new Shape(codePoint < 0x100 ? 0.5f : 1, IsBlank: isCharacter && Rune.IsWhiteSpace(rune));

        Shape? In(Lazy<Typeface?> file) => file.Value is { } face && face.GlyphOf(codePoint) is > 0 and var glyph
            ? new Shape(face.Advance(glyph), IsBlank: false, face, glyph)
            : null;
    }

    private CharacterInfo Paint(Shape shape, int size, FontStyle style)
    {
        var blank = new CharacterInfo((int)MathF.Round(shape.Advance * size), default, null);
        if (shape.IsBlank) return blank;
        var pixels = size * Scale;
        using var outline = shape.Face?.Outline(shape.Glyph, pixels) ?? Box(shape.Advance * pixels, pixels);
        if (outline.IsEmpty) return blank;

        var slant = SKMatrix.CreateSkew((style & FontStyle.Italic) != 0 ? Slant : 0, 0);
        // A clear rim lets the edge fade out when the text is moved or scaled.
        var bounds = SKRectI.Inflate(SKRectI.Ceiling(slant.MapRect(outline.Bounds), outwards: true), 1, 1);
        using var bitmap = new SKBitmap(bounds.Width, bounds.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear();
        canvas.Translate(-bounds.Left, -bounds.Top);
        canvas.Concat(slant);
        canvas.DrawPath(outline, white);

        var texture = new Texture(bounds.Width, bounds.Height, bitmap.Bytes, new PictureInfo(Scale));
        return blank with { Area = new Rect(new Vector2(bounds.Left, -bounds.Bottom) / Scale, texture.Size), Texture = texture };
    }

    /// <summary>Where a character comes from. One that is neither blank nor in a typeface is a box.</summary>
    private readonly record struct Shape(float Advance, bool IsBlank, Typeface? Face = null, ushort Glyph = 0);
}
