using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>Files of the data folder that only their owner may read.</summary>
internal static class PrivateFiles
{
    /// <summary>32 random bytes in hexadecimal, made at first use.</summary>
    public static string Key(string path) => File.ReadAllText(Ensure(path, RandomNumberGenerator.GetHexString(64, lowercase: true))).Trim();

    /// <summary>The file's path. A missing one is written beside and moved in, so that a crash leaves no half of it.</summary>
    public static string Ensure(string path, string firstText)
    {
        if (File.Exists(path)) return path;

        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(path + ".new", options))
        {
            file.Write(Encoding.UTF8.GetBytes(firstText));
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path);
        return path;
    }
}
