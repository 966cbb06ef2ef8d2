namespace ScenarioWriter;

/// <summary>One link of the chain of styles in force. It reads its own value, else its parent's, and writes only its own.</summary>
public abstract class TextModifierScope(TextModifierScope? parent, TextModifier own)
{
    public TextModifierScope? Parent => parent;

    /// <summary>Its own record, never a run of the source.</summary>
    public TextModifier TextModifier => own;

    public float? Spacing { get => own.Spacing ?? parent?.Spacing; set => own.Spacing = value; }
}

/// <summary>A scope whose record is of a known kind.</summary>
public class TextModifierScope<TTextModifier> : TextModifierScope where TTextModifier : TextModifier, new()
{
    public TextModifierScope(TextModifierScope? parent, TTextModifier? textModifier) : base(parent, new TTextModifier())
    {
        if (textModifier is not null) Apply(textModifier);
    }

    public new TTextModifier TextModifier => (TTextModifier)base.TextModifier;

    /// <summary>Takes over every value, set or not.</summary>
    public virtual void Apply(TTextModifier textModifier) => Spacing = textModifier.Spacing;
}

/// <summary>A scope that sets readings in a style of their own.</summary>
public interface IRubyTextModifierScope
{
    TextModifierScope RubyScope { get; }
}
