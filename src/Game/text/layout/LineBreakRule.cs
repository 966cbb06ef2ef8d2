using System.Buffers;

namespace ScenarioWriter;

/// <summary>Which glyphs may begin and end a line.</summary>
public class LineBreakRule
{
    public SearchValues<char> LineBreakRuleNotAllowedAtBeginOfLine { get; } = LineRules.NotAtStart;

    public SearchValues<char> LineBreakRuleNotAllowedAtEndOfLine { get; } = LineRules.NotAtEnd;

    /// <summary>When off, Latin words and numbers stay whole where they can.</summary>
    public bool IsWordWrapBreakword { get; set; } = true;

    public virtual bool IsLineBreakRuleNotAllowedAtBeginOfLine(IGlyph? glyph) =>
        glyph is Glyph letter && LineBreakRuleNotAllowedAtBeginOfLine.Contains(letter.Character);

    public virtual bool IsLineBreakRuleNotAllowedAtEndOfLine(IGlyph? glyph) =>
        glyph is Glyph letter && LineBreakRuleNotAllowedAtEndOfLine.Contains(letter.Character);

    public virtual bool IsInWord(IGlyph? glyph) =>
        glyph is Glyph { Character: var c } && (char.IsUpper(c) || char.IsLower(c) || char.IsDigit(c));

    /// <summary>The glyph takes the one before it along to the next line.</summary>
    public virtual bool CanWrap(IGlyph? glyph) => IsLineBreakRuleNotAllowedAtBeginOfLine(glyph);
}
