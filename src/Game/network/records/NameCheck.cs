using System.Text.RegularExpressions;

/// <summary>Finds what a player's name may not hold, because a text would take it for markup or could not draw it.</summary>
public static partial class NameCheck
{
    public static bool HasMarkup(string? text) => text != null && Tag().IsMatch(text);

    /// <summary>True for emoji, other characters beyond the basic plane, and characters with combining marks.</summary>
    /// <remarks>The half-width voicing marks of ｶﾞｸﾄ are letters of their own.</remarks>
    public static bool HasMultiUnitCharacter(string? text) => text != null && MultiUnit().IsMatch(text);

    /// <summary>True for characters that show nothing and are no blank, turn the direction of writing, or separate paragraphs.</summary>
    public static bool HasHiddenCharacter(string text) => Hidden().IsMatch(text);

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();

    [GeneratedRegex(@"\p{Cs}|.\p{M}", RegexOptions.Singleline)]
    private static partial Regex MultiUnit();

    // The five at the end count as letters or signs, but are empty: the Hangul fillers and the blank Braille cell.
    [GeneratedRegex(@"[\p{Cf}\p{Zl}\p{Zp}\u115F\u1160\u3164\uFFA0\u2800]")]
    private static partial Regex Hidden();
}
