namespace ScenarioWriter;

/// <summary>A parsed text: its runs in order.</summary>
public sealed record TextSource(TextRun[] TextRuns);

/// <summary>A stretch of characters, or a mark between them.</summary>
public abstract class TextRun
{
    /// <summary>The placements that it takes on a line.</summary>
    public virtual int TotalGlyphCount => Length;

    /// <summary>The UTF-16 units of its base text.</summary>
    public virtual int Length => 0;

    /// <summary>A line may break inside it.</summary>
    public virtual bool CanWrap => true;

    /// <summary>Appends one glyph for each unit of its base text.</summary>
    public virtual void GetCharacters(GlyphProvider glyphProvider, TextModifierScope textModifierScope, List<IGlyph> buffer) { }
}

/// <summary>Characters in one style, without a line feed.</summary>
public class TextCharacters(string text) : TextRun
{
    public string RawCharacters { get; } =
        text.Contains('\n') ? throw new ArgumentException("テキストに改行を含めることはできません。LineBreakを利用してください。") : text;

    public override int Length => RawCharacters.Length;

    public override void GetCharacters(GlyphProvider glyphProvider, TextModifierScope textModifierScope, List<IGlyph> buffer) =>
        glyphProvider.GetGlyphsFromString(textModifierScope, RawCharacters, buffer);
}

public enum RubyPosition { Before, After }

/// <summary>A word with its reading above it. It moves between lines only as a whole.</summary>
public sealed class TextCharactersRubyGroup(string text, string rubyText) : TextCharacters(text)
{
    public string RawRubyCharacters => rubyText;

    public RubyPosition RubyPosition => RubyPosition.Before;

    public override int TotalGlyphCount => Length + rubyText.Length;

    public override bool CanWrap => false;

    public void GetRubyCharacters(GlyphProvider glyphProvider, TextModifierScope textModifierScope, List<IGlyph> buffer) =>
        glyphProvider.GetGlyphsFromString((textModifierScope as IRubyTextModifierScope)?.RubyScope ?? textModifierScope, rubyText, buffer);
}

/// <summary>Ends the line.</summary>
public sealed class LineBreak : TextRun
{
    public static LineBreak Default { get; } = new();
}

/// <summary>Opens a stretch in another style. What it leaves unset is inherited.</summary>
public class TextModifier : TextRun
{
    /// <summary>Room added after each glyph, as a share of its advance.</summary>
    public float? Spacing { get; set; }
}

/// <summary>Closes the stretch that the last open modifier began.</summary>
public sealed class TextEndOfSegment : TextRun
{
    public static TextEndOfSegment Default { get; } = new();
}
