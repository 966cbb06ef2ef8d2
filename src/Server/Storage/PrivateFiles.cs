using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Server;

/// <summary>Files of the data folder that only their owner may read.</summary>
internal static class PrivateFiles
{
    private const int KeyDigits = 64;

    /// <summary>32 random bytes in hexadecimal, made at first use. A file that holds anything else is set aside.</summary>
    /// <exception cref="IOException">The user may not read it.</exception>
    public static string Key(string path, Action<string> log)
    {
        if (File.Exists(path))
        {
            Demand(path, FileAccess.Read);
            if (File.ReadAllText(path).Trim() is { Length: KeyDigits } found && found.All(char.IsAsciiHexDigit)) return found;
            log($"{Path.GetFileName(path)} is damaged. It was set aside as {SetAside(path)} and made anew.");
        }

        var key = RandomNumberGenerator.GetHexString(KeyDigits, lowercase: true);
        Replace(path, beside => File.WriteAllBytes(beside, Encoding.ASCII.GetBytes(key)));
        return key;
    }

    /// <summary>Has a file beside the path filled, and moves it in, so that a crash leaves no half of it.</summary>
    public static void Replace(string path, Action<string> fill)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = path + ".new";
        File.Delete(beside);
        try
        {
            // Not on Windows, where a virus scanner would have the empty file open just when it is to be filled.
            if (!OperatingSystem.IsWindows())
            {
                const UnixFileMode mode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
                var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = mode };
                new FileStream(beside, options).Dispose();
            }

            fill(beside);
            BusyFile.WhenFree(() =>
            {
                using var file = File.OpenHandle(beside, FileMode.Open, FileAccess.ReadWrite);
                RandomAccess.FlushToDisk(file);
            });
            BusyFile.WhenFree(() => File.Move(beside, path, overwrite: true));
        }
        finally
        {
            File.Delete(beside);        // on a full disk, half a file would take the last room
        }
    }

    /// <summary>Moves a file to a name of its own. What was set aside earlier stays.</summary>
    /// <returns>That name.</returns>
    public static string SetAside(string path)
    {
        var aside = path + ".broken";
        for (var number = 2; File.Exists(aside); number++) aside = $"{path}.broken{number}";
        File.Move(path, aside);
        return Path.GetFileName(aside);
    }

    /// <exception cref="IOException">The file is there, but not for this use. Says what the player can do.</exception>
    public static void Demand(string path, FileAccess access)
    {
        try
        {
            if (File.Exists(path)) BusyFile.WhenFree(() => File.OpenHandle(path, FileMode.Open, access, FileShare.ReadWrite).Dispose());
        }
        catch (UnauthorizedAccessException)
        {
            throw new IOException($"The game may not use {path}. Allow your user to read and write that file, then start again.");
        }
    }
}
