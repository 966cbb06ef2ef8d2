/*
 * Ties line formatting to one font, size and colour, from which the overrides make the glyph
 * provider and the outermost style.
 */
namespace ScenarioWriter.Brelk;

/// <summary>Sets text in the game's font, with readings at half its size.</summary>
public class ScenarioTextFormatter : TextFormatter
{
    public ScenarioTextFormatter(Font font, int fontSize, Color color)
    {
        (Font, FontSize, Color) = (font, fontSize, color);
        // The overrides read these three properties, so they are set first.
        Initialize();
    }

    public Font Font { get; }

    /// <summary>
    /// Fixed for life: ScenarioWriterText makes a new formatter when its size or colour differs.
    /// </summary>
    public int FontSize { get; }

    public Color Color { get; }

    /// <summary>
    /// A null modifier, as FormatText passes for the outermost scope, or one of another kind gives
    /// the default style.
    /// </summary>
    public override TextModifierScope CreateTextModifierScope(TextModifierScope? parent, TextModifier? textModifier) =>
        new ScenarioTextModifierScope(
            parent as ScenarioTextModifierScope, textModifier as ScenarioTextModifier ?? CreateDefaultTextModifier());

    protected override GlyphProvider CreateGlyphProvider() => new ScenarioGlyphProvider(Font);

    protected virtual ScenarioTextModifier CreateDefaultTextModifier() =>
        new() { FontSize = FontSize, FontStyle = FontStyle.Normal, Spacing = 0, RubyFontScale = 0.5f, Color = Color };
}
