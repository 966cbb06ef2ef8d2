/*
 * Puts the same coloured prefix before each message and a line break after it, then hands it to
 * the engine's log as information, warning or error.
 */
namespace StageSelect;

/// <summary>Writes the map's lines so that they stand out in the log.</summary>
public static class Debug
{
    private const string messageBefore = "<b><color=lime>[StageSelect]</color></b> ";
    private const string messageAfter = "\n";
    /// <summary>
    /// LogException puts the exception's type into {0} and its full text into {1}.
    /// </summary>
    private const string assertFormat = messageBefore + "<color=magenta>{0}</color>\n{1}" + messageAfter;

    public static void Log(object message) => Engine.Log.Info(messageBefore + message + messageAfter);

    public static void LogFormat(string format, params object[] values) => Log(string.Format(format, values));

    public static void LogWarning(object message) => Engine.Log.Warning(messageBefore + message + messageAfter);

    public static void LogException(Exception error) => Engine.Log.Error(string.Format(assertFormat, error.GetType(), error));
}
