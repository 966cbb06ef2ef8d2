using Engine.Platform;

namespace Desktop;

/// <summary>The folder of the player's data, held for one run: two games in one folder would overwrite each other's saves.</summary>
public sealed class DataFolder : IDisposable
{
    private const int MostScenesSideBySide = 16;

    private readonly FileStream hold;

    private DataFolder(string path)
    {
        FullName = Directory.CreateDirectory(path).FullName;
        hold = File.Open(Path.Combine(FullName, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
    }

    public string FullName { get; }

    /// <exception cref="IOException">Says what the player can do.</exception>
    public static DataFolder Open(Options options)
    {
        var paths = Choices(options);
        return paths.Select(OpenUnlessHeld).FirstOrDefault(folder => folder != null)
            ?? throw new IOException($"The game is already running with the data in {paths[0]}. Close it, or give this one --data DIR.");
    }

    public void Dispose() => hold.Dispose();

    /// <summary>The key to the player's own account is shown to no other server, and no ready account takes its place.</summary>
    private static string[] Choices(Options options)
    {
        if (options.Data != null) return [options.Data];
        var usual = SystemDevice.DataFolder(Folders.Program);
        if (options.Server != null) usual = Path.Combine(usual, "servers", Uri.EscapeDataString(options.Server.Authority));
        if (options.Scene == null) return [usual];
        return [.. Enumerable.Range(1, MostScenesSideBySide).Select(number => Path.Combine(usual, $"scenes{number}"))];
    }

    private static DataFolder? OpenUnlessHeld(string path)
    {
        try
        {
            return new DataFolder(path);
        }
        catch (IOException error) when (IsHeld(error))
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The game cannot save in {path}: {error.Message}\n--data DIR names another folder.");
        }
    }

    /// <summary>Each system has its own number for a file that another holds.</summary>
    private static bool IsHeld(IOException error) =>
        (ushort)error.HResult == (OperatingSystem.IsWindows() ? 32 : OperatingSystem.IsLinux() ? 11 : 35);
}
