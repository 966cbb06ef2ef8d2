using Engine.Platform;

namespace Desktop;

/// <summary>Where the program finds its content and keeps the player's data.</summary>
public static class Folders
{
    /// <summary>The name by which the system knows the program.</summary>
    public const string Program = "Solumea";

    /// <summary>Beside a published program; in the repository, where the builder writes it.</summary>
    public static string Content { get; } = Path.GetFullPath(
        Path.Combine(AppContext.BaseDirectory, Directory.Exists(Path.Combine(AppContext.BaseDirectory, "content")) ? "" : "../../..", "content"));

    public static string BuiltIn => Path.Combine(Content, "builtin");

    public static string Data(Options options) =>
        Path.GetFullPath(options.Data ?? Path.Combine(SystemDevice.DataFolder(Program), options.Scene == null ? "" : "scenes"));
}
