using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>Finds what a player's name may not hold, because a text would take it for markup or could not draw it.</summary>
public static partial class NameCheck
{
    public static bool HasMarkup(string? text) => text != null && Tag().IsMatch(text);

    /// <summary>True for emoji, other characters beyond the basic plane, and characters with combining marks.</summary>
    public static bool HasMultiUnitCharacter(string? text) => text != null && new StringInfo(text).LengthInTextElements != text.Length;

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();
}
