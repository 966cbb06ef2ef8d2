namespace ScenarioWriter.Brelk;

/// <summary>A glyph of the game's font in one size, style and colour.</summary>
public sealed class ScenarioGlyph(char character, CharacterInfo characterInfo, Color? color, int height)
    : Glyph(character, characterInfo.Advance, height)
{
    private readonly Quad _baseVertices = new(characterInfo.Area, characterInfo.Texture, Rect.Unit, color ?? Engine.Color.White);

    public CharacterInfo CharacterInfo => characterInfo;

    public Color? Color => color;

    /// <summary>Its four corners counted from the pen, anticlockwise from the lower left.</summary>
    public void FillBaseVertices(Span<UiVertex> target) => (target[0], target[1], target[2], target[3]) =
        (_baseVertices.LowerLeft, _baseVertices.LowerRight, _baseVertices.UpperRight, _baseVertices.UpperLeft);
}

/// <summary>Makes glyphs from the font, and keeps the latest one of each character.</summary>
public sealed class ScenarioGlyphProvider(Font font) : GlyphProvider<ScenarioTextModifierScope>
{
    public const int DefaultFontSize = 24;

    private readonly Dictionary<char, ScenarioGlyph> _recentGlyphCache = [];

    public Font Font => font;

    protected override void GetGlyphsFromStringCore(ScenarioTextModifierScope textModifierScope, string value, List<IGlyph> buffer)
    {
        var (size, color) = (textModifierScope.FontSize ?? DefaultFontSize, textModifierScope.Color);
        var style = textModifierScope.FontStyle ?? FontStyle.Normal;
        for (var i = 0; i < value.Length; i++)
        {
            var info = CodePointAt(value, i) is { } codePoint ? font.GetCharacterInfo(codePoint, size, style) : default;
            var glyph = _recentGlyphCache.GetValueOrDefault(value[i]);
            if (glyph is null || (glyph.CharacterInfo, glyph.Color, glyph.Height) != (info, color, size))
                _recentGlyphCache[value[i]] = glyph = new ScenarioGlyph(value[i], info, color, size);
            buffer.Add(glyph);
        }
    }

    /// <summary>None for what takes no room: a control character, and the second half of a pair whose first half shows it all.</summary>
    private static int? CodePointAt(string text, int index)
    {
        if (char.IsSurrogatePair(text, index)) return char.ConvertToUtf32(text, index);
        return char.IsControl(text[index]) || (index > 0 && char.IsSurrogatePair(text, index - 1)) ? null : text[index];
    }
}
