namespace ScenarioWriter;

/// <summary>What line breaking needs to know of something that stands on a line.</summary>
public interface IGlyph
{
    /// <summary>The font size that it was made for, not the height of its outline.</summary>
    int Height { get; }

    int AdvanceWidth { get; }

    bool IsWhiteSpaceOrControl { get; }
}

/// <summary>One UTF-16 unit with its measures.</summary>
public class Glyph(char character, int advanceWidth, int height) : IGlyph
{
    public static Glyph Empty { get; } = new(' ', 0, 0);

    public char Character => character;

    public int AdvanceWidth => advanceWidth;

    public int Height => height;

    public bool IsWhiteSpaceOrControl => char.IsControl(character) || char.IsWhiteSpace(character);

    public override string ToString() => $"Glyph: {character}";
}

/// <summary>A glyph on a line.</summary>
/// <param name="Y">Downwards from the line's baseline, so a reading has a negative one.</param>
/// <param name="Index">It appears when the visible length passes this. A reading shares it with the glyph below.</param>
public readonly record struct GlyphPlacement(IGlyph Glyph, int X, int Y, int Index)
{
    /// <summary>Stands for the blank that is dropped at the start of a line, until the line is finished.</summary>
    public static GlyphPlacement Empty { get; } = new(ScenarioWriter.Glyph.Empty, 0, 0, 0);
}

/// <summary>Gives the glyphs of characters in the style that is in force.</summary>
public abstract class GlyphProvider
{
    /// <summary>Appends exactly one glyph for each UTF-16 unit.</summary>
    public abstract void GetGlyphsFromString(TextModifierScope textModifierScope, string value, List<IGlyph> buffer);
}

/// <summary>A provider for one kind of scope.</summary>
public abstract class GlyphProvider<T> : GlyphProvider where T : TextModifierScope
{
    public sealed override void GetGlyphsFromString(TextModifierScope textModifierScope, string value, List<IGlyph> buffer) =>
        GetGlyphsFromStringCore((T)textModifierScope, value, buffer);

    protected abstract void GetGlyphsFromStringCore(T textModifierScope, string value, List<IGlyph> buffer);
}
