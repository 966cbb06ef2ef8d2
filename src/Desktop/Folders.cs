namespace Desktop;

/// <summary>Where the program finds its content and puts photos.</summary>
public static class Folders
{
    /// <summary>The name by which the system knows the program.</summary>
    public const string Program = "Solumea";

    /// <summary>A published program has all content beside it. Any other runs from <c>build/bin/PROJECT/release</c>.</summary>
    private static readonly bool IsPublished = Directory.Exists(Path.Combine(AppContext.BaseDirectory, "content"));

    /// <summary>The folder of a published program, or else the repository.</summary>
    public static string Root { get; } = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, IsPublished ? "" : "../../../.."));

    public static string BuiltIn => Built("builtin");

    public static string Archives => Built("packed");

    public static string GameData => Path.Combine(Root, "content", "server");

    /// <summary>None for a user who has no folder for pictures.</summary>
    public static string? Pictures =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify) is [_, ..] pictures
            ? Path.Combine(pictures, Program)
            : null;

    private static string Built(string shelf) => Path.Combine(Root, IsPublished ? "" : "build", "content", shelf);
}
