namespace VeskNetwork.Api;

/// <summary>The only way by which a request or reply text reaches the log: in development, and without its secrets.</summary>
internal static class BodyLog
{
    private const int ChunkLength = 2000;

    public static void Write(string heading, string? text)
    {
        if (!VeskGame.Options.Dev) return;
        var chunk = heading;
        foreach (var line in Secrets.Hide(text ?? "").Split('\n'))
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
