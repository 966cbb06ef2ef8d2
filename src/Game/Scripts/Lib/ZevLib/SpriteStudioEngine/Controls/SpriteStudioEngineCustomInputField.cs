namespace ZevLib.SpriteStudioEngine;

/// <summary>A field of a template that the player types into.</summary>
public sealed class SpriteStudioEngineCustomInputField : InputField
{
    /// <summary>Fills the field, and shows the same as its hint once the player has emptied it.</summary>
    public void SetDefaultText(string text)
    {
        // It is often the player's own name.
        if (Placeholder is SpriteStudioEngineCustomText hint) (hint.RichText, hint.Value) = (false, text);
        Value = text;
    }

    public string GetText() => Value;
}
