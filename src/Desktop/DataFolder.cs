using Engine.Platform;

namespace Desktop;

/// <summary>The folder of the player's data, which no other run uses as long as this one has it.</summary>
internal sealed class DataFolder : IDisposable
{
    private readonly IDisposable claim;

    private DataFolder(string path)
    {
        try
        {
            FullName = Directory.CreateDirectory(path).FullName;
            claim = PlayerFiles.Claim(FullName);
        }
        catch (Exception error) when (error is (IOException or UnauthorizedAccessException) and not FolderInUseException)
        {
            throw new IOException($"The game cannot save in {path}: {error.Message}\n--data DIR names another folder.");
        }
    }

    public string FullName { get; }

    /// <summary>Made for this run, and deleted after it.</summary>
    public bool IsTemporary { get; private init; }

    /// <summary>The key to the player's own account is shown to no other server, and no ready account takes its place.</summary>
    /// <exception cref="IOException">Says what the player can do.</exception>
    public static DataFolder Open(Options options)
    {
        if (options.Data != null) return new DataFolder(options.Data);
        if (options.Scene != null) return new DataFolder(Directory.CreateTempSubdirectory("solumea-").FullName) { IsTemporary = true };
        var usual = SystemDevice.DataFolder(Folders.Program);
        if (options.Server != null) usual = Path.Combine(usual, "servers", Uri.EscapeDataString(options.Server.Authority));
        return new DataFolder(usual);
    }

    public void Dispose()
    {
        claim.Dispose();
        if (IsTemporary) Directory.Delete(FullName, recursive: true);
    }
}
