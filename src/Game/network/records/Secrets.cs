using System.Text.RegularExpressions;

namespace VeskNetwork.Api;

/// <summary>The members of a message that no log may show, be it the game's or the server's.</summary>
public static partial class Secrets
{
    [GeneratedRegex("""
        ("(?:nsid|nativeToken|UUID|uuid|nativeSessionId|sharedSecurityKey|payment_data|payment_signature|birth_year_month|tagname|k)"
        \s*:\s*)"(?:[^"\\]|\\.)*"?
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Member { get; }

    /// <summary>The JSON with their values left empty. It may be cut off or damaged.</summary>
    public static string Hide(string json) => Member.Replace(json, "$1\"\"");
}
