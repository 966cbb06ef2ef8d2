using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine;

public enum LogLevel { Info, Warning, Error, Exception }

/// <summary>The program's log. Call it from the main thread; workers hand their errors over with their results.</summary>
public static class Log
{
    /// <summary>Lines below this level are dropped.</summary>
    public static LogLevel Level { get; set; }

    public static event Action<LogLevel, string>? Written;

    /// <summary>Every line, whatever <see cref="Level"/> says, with its stack trace. That is slow: listen only while needed.</summary>
    /// <remarks>The trace of an exception begins where it was thrown, any other with the method of this class that was called.</remarks>
    public static event Action<LogLevel, string, string>? Traced;

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Info(string text)
    {
        Write(LogLevel.Info, text);
        Traced?.Invoke(LogLevel.Info, text, $"{new StackTrace()}");
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Warning(string text)
    {
        Write(LogLevel.Warning, text);
        Traced?.Invoke(LogLevel.Warning, text, $"{new StackTrace()}");
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Error(string text)
    {
        Write(LogLevel.Error, text);
        Traced?.Invoke(LogLevel.Error, text, $"{new StackTrace()}");
    }

    public static void Exception(Exception error)
    {
        Write(LogLevel.Exception, error.ToString());
        Traced?.Invoke(LogLevel.Exception, $"{error.GetType().Name}: {error.Message}", error.StackTrace ?? "");
    }

    private static void Write(LogLevel level, string text)
    {
        if (level >= Level) Written?.Invoke(level, text);
    }
}
