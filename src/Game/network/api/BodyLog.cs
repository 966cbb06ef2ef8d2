using System.Text.RegularExpressions;

namespace VeskNetwork.Api;

/// <summary>The only way by which a request or reply text reaches the log: in development, and without its secrets.</summary>
internal static partial class BodyLog
{
    private const int ChunkLength = 2000;

    [GeneratedRegex("""
        ("(?:nsid|nativeToken|UUID|uuid|nativeSessionId|sharedSecurityKey|payment_data|payment_signature|birth_year_month|tagname|k)"
        \s*:\s*)"(?:[^"\\]|\\.)*"?
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Secret { get; }

    public static void Write(string heading, string? text)
    {
        if (!VeskGame.Options.Dev) return;
        var chunk = heading;
        foreach (var line in Secret.Replace(text ?? "", "$1\"\"").Split('\n'))
        {
            if (chunk.Length > ChunkLength)
            {
                Log.Info(chunk);
                chunk = "";
            }

            chunk += line + "\n";
        }

        Log.Info(chunk);
    }
}
