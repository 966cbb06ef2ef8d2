/*
 * Holds the style that a tag sets and resolves it against the tags around it. Null in a
 * ScenarioTextModifier means not set here. Each scope copies a modifier into its own record
 * through Apply, and its getters return that value or ask Parent, link by link; null comes back if
 * none sets it.
 */
namespace ScenarioWriter.Brelk;

/// <summary>Size, style and colour of a stretch and of the readings in it.</summary>
public sealed class ScenarioTextModifier : TextModifier
{
    public const int MaxFontSize = 200;

    public Color? RubyColor { get; set; }

    public float? RubyFontScale { get; set; }

    public FontStyle? RubyFontStyle { get; set; }

    public int? FontSize { get; set; }

    public FontStyle? FontStyle { get; set; }

    public Color? Color { get; set; }
}

/// <summary>Resolves the values of <see cref="ScenarioTextModifier"/> along the chain of open tags.</summary>
public sealed class ScenarioTextModifierScope(ScenarioTextModifierScope? parent, ScenarioTextModifier? textModifier)
    : TextModifierScope<ScenarioTextModifier>(parent, textModifier), IRubyTextModifierScope
{
    /// <summary>
    /// The cast holds because the constructor accepts no other kind of parent.
    /// </summary>
    public new ScenarioTextModifierScope? Parent => (ScenarioTextModifierScope?)base.Parent;

    public int? FontSize { get => TextModifier.FontSize ?? Parent?.FontSize; set => TextModifier.FontSize = value; }

    public FontStyle? FontStyle { get => TextModifier.FontStyle ?? Parent?.FontStyle; set => TextModifier.FontStyle = value; }

    public Color? Color { get => TextModifier.Color ?? Parent?.Color; set => TextModifier.Color = value; }

    public Color? RubyColor { get => TextModifier.RubyColor ?? Parent?.RubyColor; set => TextModifier.RubyColor = value; }

    public float? RubyFontScale { get => TextModifier.RubyFontScale ?? Parent?.RubyFontScale; set => TextModifier.RubyFontScale = value; }

    public FontStyle? RubyFontStyle
    {
        get => TextModifier.RubyFontStyle ?? Parent?.RubyFontStyle;
        set => TextModifier.RubyFontStyle = value;
    }

    /// <summary>
    /// Built anew on each read. A null colour or style falls back to this scope's, that of the
    /// word. The size is always set: a missing size or scale counts as 1, and the cast drops
    /// fractions, so 25 at 0.5 gives 12, while 200 at 1.5 stays at 200.
    /// </summary>
    public TextModifierScope RubyScope => new ScenarioTextModifierScope(this, null)
    {
        Color = RubyColor,
        FontSize = (int)Math.Clamp((FontSize ?? 1) * (RubyFontScale ?? 1), 0, ScenarioTextModifier.MaxFontSize),
        FontStyle = RubyFontStyle,
    };

    /// <summary>
    /// The base constructor calls it once record and parent are set. Nulls are copied too, so what
    /// the modifier leaves out is inherited.
    /// </summary>
    public override void Apply(ScenarioTextModifier textModifier)
    {
        base.Apply(textModifier);
        (FontSize, FontStyle, Color) = (textModifier.FontSize, textModifier.FontStyle, textModifier.Color);
        (RubyFontScale, RubyFontStyle, RubyColor) = (textModifier.RubyFontScale, textModifier.RubyFontStyle, textModifier.RubyColor);
    }
}
