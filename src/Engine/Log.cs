namespace Engine;

public enum LogLevel { Info, Warning, Error, Exception }

/// <summary>The program's log. Call it from the main thread; workers hand their errors over with their results.</summary>
public static class Log
{
    /// <summary>Lines below this level are dropped.</summary>
    public static LogLevel Level { get; set; }

    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception error) => Write(LogLevel.Exception, error.ToString());

    private static void Write(LogLevel level, string text)
    {
        if (level >= Level) Written?.Invoke(level, text);
    }
}
