namespace VeskAPITester;

/// <summary>The two texts of the API tester's output. They outlast its screen.</summary>
public static class Logger
{
    public static string logText { get; private set; } = "";

    public static string resultText { get; private set; } = "";

    public static void AddLog(string text) => logText += text + "\n";

    public static void AddResult(string text) => resultText += text + "\n";

    public static void Delete() => (logText, resultText) = ("", "");
}
