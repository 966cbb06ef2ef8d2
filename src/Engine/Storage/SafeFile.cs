namespace Engine;

/// <summary>Writes the player's files: each is replaced whole or not at all, whenever the power goes. Safe on any thread.</summary>
public static class SafeFile
{
    /// <summary>Writes beside the file, flushes and swaps. Only the user can read it. The folder is made if need be.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, BufferSize = 0 };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using var file = new FileStream(beside, options);
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        catch (IOException) when (File.Exists(beside))
        {
            File.Delete(beside);        // on a full disk, half a file would keep the last room from the player's save
            throw;
        }

        BusyFile.WhenFree(() => File.Move(beside, path, overwrite: true));
    }
}
