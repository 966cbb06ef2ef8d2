namespace Server;

/// <summary>Checks the texts that players write, which other players' screens will show.</summary>
internal static class Names
{
    public const int NicknameLength = 6;

    public static string UserName(GameData data, string text) => Checked(data, text, min: 2, max: 16);

    public static string Nickname(GameData data, string text) => Checked(data, text, min: 1, NicknameLength);

    public static string Message(GameData data, string text) => Checked(data, text, min: 0, max: 60);

    private static string Checked(GameData data, string text, int min, int max)
    {
        Refusal.Unless(text.Trim().Length >= min, Error.NameTooShort);
        var isDrawable = !text.Any(char.IsControl) && !NameCheck.HasMultiUnitCharacter(text) && !NameCheck.HasHiddenCharacter(text);
        var isForbidden = data.ForbiddenWords.Exists(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));
        Refusal.Unless(text.Length <= max && isDrawable && !NameCheck.HasMarkup(text) && !isForbidden, Error.ForbiddenName);
        return text;
    }
}
